/*
 * Builds a list's columns through the factory it is given, handing over a translator, a test for
 * opened tables and the join action.
 */
import { useMemo } from 'react';
import { useTexts } from '../i18n';
import type { OpenTable } from './lobbyRoom';
import type { JoinLobbyRoom, RoomColumn, RoomListContext } from './roomColumns';

export type CreateRoomColumns = (context: RoomListContext) => RoomColumn[];

/** The columns of a list, which stay the same until one of them would look different. */
export function useRoomColumns(
  createColumns: CreateRoomColumns,
  namespace: string,
  joinedRooms: readonly OpenTable[],
  joinRoom: JoinLobbyRoom,
): RoomColumn[] {
  const lookUp = useTexts(namespace);
  // As one text, the ids keep the memo below when only the array is new; the same ids in another
  // order still rebuild it.
  const openedRoomIds = joinedRooms.map(({ roomId }) => roomId).join();
  return useMemo(() => {
    const opened = new Set(openedRoomIds.split(','));
    const t: RoomListContext['t'] = (key, values) => lookUp(key.includes(':') ? key : `${namespace}:${key}`, values);
    return createColumns({ t, isOpened: ({ roomId }) => opened.has(roomId), joinRoom });
  }, [createColumns, namespace, lookUp, openedRoomIds, joinRoom]);
}
