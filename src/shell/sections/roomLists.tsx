import type { ComponentType } from 'react';
import { getCashFundingNotice } from '../../cash/vocabulary/fundingNotice';
import type { DesktopLobbyProps } from '../../lobbies/RoomList';
import type { IJoinedRoomState } from '../../protocol/room';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { lazyScreen } from '../lazyScreen';

type LoadRoomList = () => Promise<{ default: ComponentType<DesktopLobbyProps> }>;

export const CashLobbySection = createRoomListSection(() => import('../../lobbies/DesktopCashLobby'));
export const AofLobbySection = createRoomListSection(() => import('../../lobbies/DesktopAofLobby'));
export const CryptoLobbySection = createRoomListSection(() => import('../../lobbies/DesktopCryptoLobby'));
export const TournamentRoomsSection = createRoomListSection(() => import('../../lobbies/DesktopTournamentRoomsLobby'));

function createRoomListSection(load: LoadRoomList): ComponentType {
  const RoomList = lazyScreen(load);
  return () => <RoomList {...useRoomListProps()} />;
}

function useRoomListProps(): DesktopLobbyProps {
  const { isCashQuickJoinFundingBlocked, joinRoom, sendChatMessage } = useInteractionHandler();
  return {
    userState: useAppState(({ user }) => user),
    lobbyState: useAppState(({ lobby }) => lobby),
    selectedRoomId: useAppState(({ user }) => user.singleViewRoomId),
    joinedRoomsState: useAppState(({ joinedRooms }) => joinedRooms, haveSameIds),
    fundingNotice: useAppState((state) => getCashFundingNotice(state, isCashQuickJoinFundingBlocked())),
    joinRoom,
    sendChatMessage,
  };
}

/** The lists only say which tables are open, so they need not follow what happens at them. */
function haveSameIds(one: readonly IJoinedRoomState[], other: readonly IJoinedRoomState[]): boolean {
  return one.length === other.length && one.every(({ roomId }, index) => roomId === other[index]!.roomId);
}
