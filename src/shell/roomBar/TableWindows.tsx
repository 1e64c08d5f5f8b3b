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
