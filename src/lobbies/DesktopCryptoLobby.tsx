import { createAllInOrFoldColumns } from './allInOrFoldColumns';
import type { RoomColumn, RoomListContext } from './roomColumns';
import { RoomList, type LobbyProps } from './RoomList';

/** All-in or fold for coins. */
export default function DesktopCryptoLobby(props: LobbyProps) {
  return <RoomList {...props} list="crypto" namespace="DesktopCryptoLobby" createColumns={createColumns} />;
}

function createColumns(context: RoomListContext): RoomColumn[] {
  return createAllInOrFoldColumns(context, { currency: 'columns.coin', ante: 'labels.ante' });
}
