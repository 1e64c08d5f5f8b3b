/**
 * On a desktop every table gets a window of its own, beside the others where there is room. One that comes by itself
 * rests first, lest it catch what was meant for another table; one that is raised beside all others takes clicks at
 * once, but no keys. Where a window is too small for seats, bets and board to lie side by side, the table is shown as a
 * smaller picture of itself.
 *
 * While the link is lost the windows stay as they are, under a sign that lets no press through: an ordinary browser
 * would open no new ones. One whose table doesn't come back says why, and closes a little later.
 *
 * `DetachedTables` decides where each table is shown, and `TurnQueue` which one comes to the front.
 */
import { createContext, useContext, type ReactNode } from 'react';
import { useAppState } from '../AppShellContext';
import { useJoinedRooms } from '../useJoinedRooms';
import { DetachedRoomWindow } from '../windows/DetachedRoomWindow';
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
