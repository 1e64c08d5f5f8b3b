import { useEffect, useState } from 'react';
import { serverClock } from '../../core/ServerClock';
import { includesUser, isSittingOut } from '../../core/rooms/presence';
import { isManualSeatingRoom } from '../../core/rooms/quickJoinPool';
import { getTournamentId } from '../../core/rooms/tournamentMarks';
import { useTournamentTicketPrizes } from '../../tournaments/schedule/useTournamentByGameId';
import { lazyDialog } from '../../ui/lazyDialog';
import { OfferReminder } from '../panels/OfferReminder';
import { WinTournamentModal } from '../panels/WinTournamentModal';
import { isMoneyPending } from '../picture/viewer';
import { ExitDialog } from './ExitDialog';
import type { LiveTable } from './LiveTable';
import { NoMoneyDialog } from './NoMoneyDialog';

const BuyinModal = lazyDialog(() => import('../panels/BuyinModal'));

/** What opens over a table because its record says so. */
export function TableDialogs({ table }: { table: LiveTable }) {
  const { props, model } = table;
  const { roomState: room, userState } = props;
  const { requests } = model;
  // A seat is kept, and chips are offered, only for seconds: nobody should spend them waiting for the dialog.
  useEffect(() => BuyinModal.preload(), []);
  return (
    <>
      {isBuyinOpen(table) && (
        <BuyinModal
          // After a lost link nobody knows for a moment how his money stands.
          open={!isMoneyPending(table.viewer)}
          sitOptions={room.sitOptions}
          roomName={room.name}
          type={room.type}
          smallBlind={room.smallBlind}
          bigBlind={room.bigBlind}
          ante={room.ante}
          currency={room.currency}
          currencyType={table.currency.currencyType}
          currencyPrecision={table.currency.currencyPrecision}
          userBalance={userState.balance}
          onConfirm={requests.handleSitOptionsConfirm}
          onClose={requests.closeSitOptions}
        />
      )}
      {!room.showSitOptionsModal && (
        <OfferReminder
          sitOptions={room.sitOptions}
          isAboveSeatStatus={isSeatStatusShown(table)}
          onOpen={requests.reopenOffer}
        />
      )}
      {room.showSitFailedNoMoneyAlert && <NoMoneyDialog onClose={requests.closeNoMoneyAlert} />}
      <ExitDialog
        exit="leaveSeat"
        open={room.showLeaveSeatDialog}
        onClose={requests.keepSeat}
        onConfirm={requests.handleStandFromTable}
      />
      <ExitDialog
        exit="leaveRoom"
        open={room.showLeaveRoomDialog}
        onClose={requests.stayInRoom}
        onConfirm={requests.confirmLeave}
      />
      {room.showTournamentWinModal && <TournamentWin table={table} />}
    </>
  );
}

function TournamentWin({ table }: { table: LiveTable }) {
  const { roomState: room, userState } = table.props;
  const { closeLastTableUponWinSeconds, rankingData, winnerInformation } = room.tournamentEndedInfo ?? {};
  // Who comes to the table later finds the rest of the time.
  const [secondsToClose] = useState(() =>
    room.tournamentCloseAt
      ? (room.tournamentCloseAt - serverClock.now()) / 1000
      : readSeconds(closeLastTableUponWinSeconds),
  );
  return (
    <WinTournamentModal
      winnerInformation={winnerInformation}
      rankingData={rankingData}
      ticketPrizes={useTournamentTicketPrizes(getTournamentId(room))}
      secondsToClose={secondsToClose}
      currentUsername={userState.username}
      onRead={table.model.requests.noteResultRead}
      onClose={table.model.requests.closeTournament}
    />
  );
}

/**
 * A stack is topped up only while its player has a seat. Seats of a pool are given out by the server; at a tournament's
 * table the dialog sells more chips, however its players got there.
 */
function isBuyinOpen({ props, viewer }: LiveTable): boolean {
  const { roomState: room } = props;
  const isSelling = isManualSeatingRoom(room) || room.isTournamentTable;
  const isTopUp = Boolean(room.sitOptions?.gameState?.balanceWarning);
  return room.showSitOptionsModal && (isTopUp ? viewer.isSeated : isSelling);
}

/** It stands where the player would find the way back to an offer, and leads him back into the game. */
function isSeatStatusShown({ props, viewer }: LiveTable): boolean {
  const { player } = viewer;
  return player !== null && (isSittingOut(player) || includesUser(props.roomState.playersWaitingForBB, player.userId));
}

function readSeconds(value: unknown): number | undefined {
  return typeof value === 'number' ? value : undefined;
}
