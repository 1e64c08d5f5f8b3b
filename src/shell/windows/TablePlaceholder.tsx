/*
 * Renders a table's record as plain facts and a list of players, with buttons that lead to the
 * lobby or leave the table. It holds no state of its own: the dialog is open while the room's
 * record says so, and closing it writes that flag back through `updateRoomState`, so it goes only
 * when a new record comes in.
 */
import { Button } from '../../ui/Button';
import { Dialog } from '../../ui/Dialog';
import styles from './TablePlaceholder.module.css';
import type { TableViewProps } from './TableView';

/** Stands in for the table's screen: the record as a list, and the way out. */
export default function TablePlaceholder(props: TableViewProps) {
  const { roomState: room, leaveRoom, confirmLeaveRoom, switchToLobby, updateRoomState } = props;
  const { roomId } = room;
  // Carries only the changed flag together with the room's id, not a whole record.
  const closeDialog = (): void => updateRoomState({ roomId, state: { showLeaveRoomDialog: false } });
  const confirm = (): void => {
    closeDialog();
    // `confirmLeaveRoom` is optional and gets no id. Without it the dialog ends in the same
    // `leaveRoom` call as the button in the header, which opens no dialog here.
    if (confirmLeaveRoom) confirmLeaveRoom();
    else leaveRoom(roomId);
  };
  return (
    <div className={styles.table}>
      <header className={styles.head}>
        <h1>{room.name}</h1>
        <Button size="small" variant="quiet" onClick={switchToLobby}>
          Back to lobby
        </Button>
        <Button size="small" onClick={() => leaveRoom(roomId)}>
          Leave table
        </Button>
      </header>
      <dl className={styles.facts}>
        <dt>Stakes</dt>
        <dd>
          {room.smallBlind} / {room.bigBlind} {room.currency}
        </dd>
        <dt>Hand</dt>
        <dd>{room.handId}</dd>
        <dt>Board</dt>
        <dd>{room.communityCards.join(' ') || '–'}</dd>
        <dt>Pot</dt>
        <dd>{room.pot ?? 0}</dd>
      </dl>
      <ul className={styles.players}>
        {room.players.map((player) => (
          <li key={player.userId} data-active={player.userId === room.activePlayerId || undefined}>
            <span>{player.username}</span>
            <span>{player.cards?.join(' ')}</span>
            <span>{player.balance}</span>
          </li>
        ))}
      </ul>
      <Dialog
        open={room.showLeaveRoomDialog}
        onClose={closeDialog}
        title="Are you sure you want to leave this room?"
        actions={
          <>
            <Button onClick={closeDialog}>Cancel</Button>
            <Button variant="primary" onClick={confirm}>
              Leave
            </Button>
          </>
        }
      />
    </div>
  );
}
