import { MobileRoomList } from './MobileRoomList';
import type { LobbyProps } from './RoomList';

export default function MobileAofLobby(props: LobbyProps) {
  return <MobileRoomList {...props} list="aof" />;
}
