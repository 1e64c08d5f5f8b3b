import { MobileRoomList } from './MobileRoomList';
import type { LobbyProps } from './RoomList';

export default function MobileCashLobby(props: LobbyProps) {
  return <MobileRoomList {...props} list="cash" />;
}
