/**
 * On a desktop every table gets a window of its own, beside the others where there is room. One that comes by itself
 * rests first, lest it catch what was meant for another table; one that is raised beside all others takes clicks at
 * once, but no keys. Where a window is too small for seats, bets and board to lie side by side, the table is shown as a
 * smaller picture of itself.
 *
 * While the link is lost the windows stay as they are, under a sign that lets no press through: an ordinary browser
 * would open no new ones. One whose table doesn't come back says why, and closes a little later.
 *
 * Where a table is shown, these decide:
 * - `DetachedTables`: whether it has a window of its own, and what the main one shows when a table leaves it. `TurnQueue`
 *   says which table comes to the front.
 * - `JoiningTables`, for the main window, which is all that a telephone has: a table that the player chooses comes there
 *   at once. One that comes by itself passes `bringToMainView`, and waits while he has to act at another. Which of them
 *   want to be there, `TableSnapshots` says.
 * - `TableMoves`: a tournament's next table takes the place of the last one, in one change of the state.
 * - `LeavingTables`: what the main window shows when its table is gone.
 */
import { createContext, useContext, useEffect, type ReactNode } from 'react';
import { useAppState } from '../AppShellContext';
import { useJoinedRooms } from '../useJoinedRooms';
import { DetachedRoomWindow } from '../windows/DetachedRoomWindow';
import { detachedWindows } from '../windows/pageWindows';
import type { DetachedTables } from './DetachedTables';
import { useBeforeUnloadPrompt } from './useBeforeUnloadPrompt';
import { useDetachedTables } from './useDetachedTables';

const TableWindowsContext = createContext<DetachedTables | null>(null);

export function useTableWindows(): DetachedTables {
  const tables = useContext(TableWindowsContext);
  if (!tables) throw new Error('This component belongs inside TableWindows.');
  return tables;
}

/** The tables' own windows, around the content of the main one. They outlive it while the link is lost. */
export function TableWindows({ children }: { children: ReactNode }) {
  const { tables, state } = useDetachedTables();
  const joinedRooms = useJoinedRooms();
  const hasGames = useAppState(({ casinoSessions }) => casinoSessions.length > 0);
  useBeforeUnloadPrompt(joinedRooms.length > 0 || hasGames);
  // Those of the last session have asked the player to sign in again.
  useEffect(() => detachedWindows.endLastWords(), []);

  const detachedRooms = joinedRooms.filter(({ roomId }) => state.tables.get(roomId)?.place === 'ownWindow');
  return (
    <TableWindowsContext value={tables}>
      {children}
      {detachedRooms.map((room) => (
        <DetachedRoomWindow
          key={`${room.roomId}:${state.tables.get(room.roomId)?.windowNumber}`}
          roomState={room}
          onClose={tables.handleDetachedWindowClose}
          onPopupBlocked={tables.handleDetachedPopupBlocked}
          onReady={tables.handleDetachedWindowReady}
        />
      ))}
    </TableWindowsContext>
  );
}
