import type { ComponentType } from 'react';
import type { InteractionHandler } from '../../core/controller/InteractionHandler';
import type { LobbyState, UserState } from '../../core/model/AppState';
import { selectLobbyRooms, type LobbyList } from '../../lobbies/lobbyRoom';
import type { IJoinedRoomState } from '../../protocol/room';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { lazyScreen } from '../lazyScreen';
import { OpenTables } from '../home/OpenTables';
import styles from '../home/StartLobby.module.css';

/** What the lists of tables are given. */
export interface RoomListProps {
  userState: UserState;
  lobbyState: LobbyState;
  selectedRoomId: string | null;
  joinRoom: InteractionHandler['joinRoom'];
  /** Renewed when a table is joined or left, not with every event at one of them. */
  joinedRoomsState: readonly IJoinedRoomState[];
  sendChatMessage: InteractionHandler['sendChatMessage'];
}

type RoomList = ComponentType<RoomListProps>;

const modules = import.meta.glob<{ default: RoomList }>('../../lobbies/Desktop{Cash,Aof,Crypto}Lobby.tsx');

export const CashLobbySection = createRoomListSection('DesktopCashLobby', 'cash');
export const AofLobbySection = createRoomListSection('DesktopAofLobby', 'aof');
export const CryptoLobbySection = createRoomListSection('DesktopCryptoLobby', 'crypto');

/** Until a list's own screen is there, the plain one stands in for it. */
function createRoomListSection(name: string, list: LobbyList): ComponentType {
  const load = modules[`../../lobbies/${name}.tsx`];
  if (!load) return () => <PlainRoomList list={list} />;
  const List = lazyScreen(load);
  return () => <List {...useRoomListProps()} />;
}

function useRoomListProps(): RoomListProps {
  const { joinRoom, sendChatMessage } = useInteractionHandler();
  return {
    userState: useAppState(({ user }) => user),
    lobbyState: useAppState(({ lobby }) => lobby),
    selectedRoomId: useAppState(({ user }) => user.singleViewRoomId),
    joinedRoomsState: useAppState(({ joinedRooms }) => joinedRooms, haveSameIds),
    joinRoom,
    sendChatMessage,
  };
}

const titles: Partial<Record<LobbyList, string>> = {
  cash: 'Hold’em tables',
  aof: 'All-in or Fold tables',
  crypto: 'Crypto tables',
};

function PlainRoomList({ list }: { list: LobbyList }) {
  const rooms = useAppState(({ lobby }) => lobby.rooms);
  return (
    <div className={styles.page}>
      <OpenTables title={titles[list] ?? ''} rooms={selectLobbyRooms(rooms, list)} />
    </div>
  );
}

function haveSameIds(one: readonly IJoinedRoomState[], other: readonly IJoinedRoomState[]): boolean {
  return one.length === other.length && one.every(({ roomId }, index) => roomId === other[index]!.roomId);
}
