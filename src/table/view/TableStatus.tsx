/*
 * Feeds the status bar from three sources: the room record, the view's state and the throwables'
 * store. It keeps nothing itself, and a notice that was read is closed through the model's
 * requests.
 */
import { useStore } from '../../ui/useStore';
import { TableStatusBar } from '../panels/TableStatusBar';
import type { LiveTable } from './LiveTable';

/** The strip over the table that says what it waits for. */
export function TableStatus({ table }: { table: LiveTable }) {
  const { props, state, model, throwables } = table;
  const { roomState: room } = props;
  // Selected from the store, since this status is part of neither the room nor the view's state.
  const tableReactionStatus = useStore(throwables, (throwing) => throwing.tableReactionStatus);
  return (
    <TableStatusBar
      eliminationNotice={room.eliminationNotice}
      onEliminationRead={model.requests.closeEliminationNotice}
      isTableClosed={room.isTableClosed}
      isTournamentStarting={room.isTournamentStarting}
      isPausedForTableOperation={room.isPausedForTableOperation}
      tournamentExtraInformation={room.tournamentExtraInformation}
      gameStartingIn={room.gameStartingIn}
      notification={state.statusNotification}
      tableReactionStatus={tableReactionStatus}
    />
  );
}
