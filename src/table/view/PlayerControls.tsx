import { useState } from 'react';
import { includesUser, isSittingOut } from '../../core/rooms/presence';
import { usePresenceWithExit } from '../surface/usePresenceWithExit';
import { AutoActionOptions } from '../controls/AutoActionOptions';
import { ControlPlace } from '../controls/ControlPlace';
import { ShowCardsOptions } from '../controls/ShowCardsOptions';
import { TurnActionControls } from '../controls/TurnActionControls';
import { PanelPlace } from '../controls/useControlPlace';
import type { LiveTable } from './LiveTable';
import { getPreActionFoldLabel, isAutoActionsEnabled } from '../controls/preActionRules';
import { findTurnCommand } from '../picture/viewer';

const noActions = { actions: [] };
/** The server says first whose turn it is, and right after that what the player can do. */
const TURN_COMMAND_WAIT_MS = 150;

/** What a seated player decides: the action in turn, the one ahead of it, and which cards to show. */
export function PlayerControls({ table }: { table: LiveTable }) {
  const { props, state, model, viewer, formatCurrency, isMicroDesktop } = table;
  const { roomState: room, userState } = props;
  const { requests } = model;
  const { player } = viewer;
  const [place] = useState(() => new ControlPlace());
  if (!player) return null;
  const { isSitOut = false, isTournamentSitOut = false } = player;
  const { presentationEpoch, presentationHandKey } = state;
  // The way back into the game stands in the same place, and comes first.
  const canShowCards = room.showCardsOptions && !isSittingOut(player);
  return (
    <PanelPlace value={place}>
      <TurnActionControls
        turnKey={[presentationEpoch, presentationHandKey, room.turnId, room.actionRequestId].join(' ')}
        gameType={room.type}
        isSitOut={isSitOut}
        isTournamentSitOut={isTournamentSitOut}
        sitOutBank={player.sitOutBank}
        isWaitingForBigBlind={includesUser(room.playersWaitingForBB, userState.id)}
        isCurrentPlayerTurn={viewer.isOnTurn}
        availableActions={findTurnCommand(room, userState.id) ?? noActions}
        betAmount={state.betAmount}
        playerCurrentBet={player.currentBet ?? 0}
        currencyDecimals={table.currency.currencyPrecision}
        formatCurrency={formatCurrency}
        onBetAmountChange={requests.handleBetAmountChange}
        onSendAction={requests.sendAction}
        onRejoinClick={isTournamentSitOut ? requests.handleSitBackInClick : requests.handleRejoinButtonClick}
        microDesktopPresentation={isMicroDesktop}
      />
      <PreActions table={table} />
      {canShowCards && <ShowCardsOptions cards={player.cards ?? []} onOptionSelect={requests.handleShowCards} />}
    </PanelPlace>
  );
}

/** The actions that can be armed before the turn comes. They stand, but take no more taps, until those of the turn do. */
export function PreActions({ table, isInMenu }: { table: LiveTable; isInMenu?: boolean }) {
  const { props, state, model, viewer, formatCurrency, isMicroDesktop } = table;
  const { roomState: room } = props;
  const { player } = viewer;
  const options = player && hasSeatOptions(table) && isAutoActionsEnabled(room, viewer) && (
    <AutoActionOptions
      type={room.type}
      isEnabled
      potentialActions={player.potentialActions}
      selectedAutoAction={state.selectedAutoAction?.type}
      preActionFoldLabel={getPreActionFoldLabel(room, viewer)}
      formatCurrency={formatCurrency}
      onAutoActionChange={model.requests.handleAutoActionSelect}
      microDesktopPresentation={isMicroDesktop}
      isInMenu={isInMenu}
    />
  );
  const { rendered, isExiting } = usePresenceWithExit(options || null, TURN_COMMAND_WAIT_MS, '');
  if (!rendered || (isExiting && (!viewer.isOnTurn || findTurnCommand(room, props.userState.id)))) return null;
  return (
    <div style={{ display: 'contents' }} inert={isExiting}>
      {rendered}
    </div>
  );
}

/** Whoever sits out, or still waits for a seat, has nothing to settle for the next hands. */
export function hasSeatOptions({ viewer }: LiveTable): boolean {
  const { player, isSeated, isCashSeatPending } = viewer;
  return isSeated && !isCashSeatPending && player !== null && !isSittingOut(player);
}
