import { createAllInOrFoldColumns } from './allInOrFoldColumns';
import type { RoomColumn, RoomListContext } from './roomColumns';
import { RoomList, type LobbyProps } from './RoomList';

/** All-in or fold, for dollars and for coins. */
export default function DesktopAofLobby(props: LobbyProps) {
  return <RoomList {...props} list="aof" namespace="DesktopAofLobby" createColumns={createColumns} />;
}

function createColumns(context: RoomListContext): RoomColumn[] {
  return createAllInOrFoldColumns(context, { currency: 'columns.currency', ante: 'columns.ante' });
}
