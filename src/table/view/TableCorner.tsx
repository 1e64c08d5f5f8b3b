/*
 * Fills the corner of the table with the player's options for coming hands and the game info
 * panel. Both the wishes and the room's figures come from the table; the activity messages are
 * joined from the room and the model's store. Whether there are options to show also settles the
 * layout, since the panel's trigger then stands inline beside them.
 */
import { useMemo } from 'react';
import { useStore } from '../../ui/useStore';
import { findSizingAction } from '../controls/betSizing';
import { GameInfoPanel } from '../panels/GameInfoPanel';
import type { LiveTable } from './LiveTable';
import { hasSeatOptions } from './PlayerControls';
import { hasWishes } from '../picture/tableWishes';
import { getTotalPot } from '../presentation/potFigures';
import { SeatWishes } from './SeatWishes';
import styles from './TableCorner.module.css';

/** At the lower left of a desktop table: what a player settles for the next hands, and what has happened so far. */
export function TableCorner({ table }: { table: LiveTable }) {
  const { props, state, viewer, formatCurrency } = table;
  const { roomState: room } = props;
  const { activityMessages } = room;
  const gameplayActivityMessages = useStore(table.model.store, (shown) => shown.gameplayActivityMessages);
  // The room's messages come first and those from the store after them, without sorting by time.
  // The memo keeps the same array until one of the two lists changes.
  const messages = useMemo(
    () => [...activityMessages, ...gameplayActivityMessages],
    [activityMessages, gameplayActivityMessages],
  );
  const isOffered = hasSeatOptions(table) && !viewer.isCashReloadPending && !room.isTournamentTable;
  // A wish outlives its offer. For a player who sits out with a wish still on, isOffered is false
  // but hasOptions is true, so SeatWishes appears with only the chosen options, which he can
  // switch off.
  const hasOptions = isOffered || hasWishes(table.picture.wishes, props.userState.id);
  return (
    <div className={hasOptions ? styles.corner : undefined}>
      {hasOptions && (
        <SeatWishes
          playerId={props.userState.id}
          roomType={room.type}
          wishes={table.picture.wishes}
          requests={table.model.requests}
          offersSitOut={isOffered}
          offersTopUp={isOffered}
          iconOnly
        />
      )}
      <GameInfoPanel
        players={room.players}
        pot={getTotalPot(room, state.heldPots ?? room, false)}
        currentBet={room.currentBet ?? 0}
        roundName={room.roundName}
        activePlayerId={room.activePlayerId}
        dealerId={room.dealerId}
        bigBlindId={room.bigBlindId}
        smallBlindId={room.smallBlindId}
        bigBlind={room.bigBlind}
        smallBlind={room.smallBlind}
        ante={room.ante}
        roomType={room.type}
        formatCurrency={formatCurrency}
        activityMessages={messages}
        inlineTrigger={hasOptions}
        makesRoom={viewer.isOnTurn && findSizingAction(room.availableActions?.actions ?? []) !== undefined}
      />
    </div>
  );
}
