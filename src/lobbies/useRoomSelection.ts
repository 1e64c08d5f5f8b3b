import { useState } from 'react';
import type { LobbyRoom } from '../protocol/lobby';

/**
 * The room that the panel beside a list shows. It follows the feed; a room that leaves the feed stays as it was last
 * seen. `openedRoomId`: the table in the main view, which is selected whenever it changes.
 */
export function useRoomSelection(
  rooms: readonly LobbyRoom[],
  openedRoomId?: string | null,
): [room: LobbyRoom | null, select: (room: LobbyRoom) => void] {
  const [selected, setSelected] = useState<LobbyRoom | null>(null);
  const [seen, setSeen] = useState({ rooms, openedRoomId });

  const isOtherTable = seen.openedRoomId !== openedRoomId;
  if (isOtherTable || seen.rooms !== rooms) {
    setSeen({ rooms, openedRoomId });
    const roomId = isOtherTable ? openedRoomId : selected?.roomId;
    const room = rooms.find((candidate) => candidate.roomId === roomId);
    setSelected(room ?? (isOtherTable ? null : selected));
  }

  return [selected, setSelected];
}
