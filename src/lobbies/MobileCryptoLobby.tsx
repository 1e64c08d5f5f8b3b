import { MobileRoomList } from './MobileRoomList';
import type { LobbyProps } from './RoomList';

export default function MobileCryptoLobby(props: LobbyProps) {
  return <MobileRoomList {...props} list="crypto" />;
}
