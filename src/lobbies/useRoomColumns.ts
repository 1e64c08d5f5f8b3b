import { useMemo } from 'react';
import { getCurrentLanguage, i18n, useTexts } from '../i18n';
import type { IJoinedRoomState } from '../protocol/room';
import type { JoinLobbyRoom, RoomColumn, RoomListContext } from './roomColumns';

export type CreateRoomColumns = (context: RoomListContext) => RoomColumn[];

/** The columns of a list, which stay the same until one of them would look different. */
export function useRoomColumns(
  createColumns: CreateRoomColumns,
  namespace: string,
  joinedRooms: readonly IJoinedRoomState[],
  joinRoom: JoinLobbyRoom,
): RoomColumn[] {
  useTexts(namespace);
  const language = getCurrentLanguage();
  const openedRoomIds = joinedRooms.map(({ roomId }) => roomId).join();
  return useMemo(() => {
    const opened = new Set(openedRoomIds.split(','));
    const t = rememberTexts(i18n.getFixedT(language, namespace));
    return createColumns({ t, isOpened: ({ roomId }) => opened.has(roomId), joinRoom });
  }, [createColumns, namespace, language, openedRoomIds, joinRoom]);
}

/** A list that scrolls asks for the same few texts hundreds of times a second. */
function rememberTexts(lookUp: RoomListContext['t']): RoomListContext['t'] {
  const texts = new Map<string, string>();
  return (key, values) => {
    const id = `${key} ${values?.count}`;
    const text = texts.get(id) ?? lookUp(key, values);
    texts.set(id, text);
    return text;
  };
}
