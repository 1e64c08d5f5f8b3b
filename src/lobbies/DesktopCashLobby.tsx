import { createHoldemColumns } from './holdemColumns';
import { RoomList, type LobbyProps } from './RoomList';

/** Hold'em for money. */
export default function DesktopCashLobby(props: LobbyProps) {
  return <RoomList {...props} list="cash" namespace="DesktopCashLobby" createColumns={createHoldemColumns} />;
}
