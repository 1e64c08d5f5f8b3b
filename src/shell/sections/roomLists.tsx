import type { ComponentType } from 'react';
import { getCashFundingNotice } from '../../cash/vocabulary/fundingNotice';
import type { LobbyProps } from '../../lobbies/RoomList';
import type { IJoinedRoomState } from '../../protocol/room';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { lazyPart } from '../../ui/lazyPart';
import { useAppState, useInteractionHandler } from '../AppShellContext';

type LoadRoomList = () => Promise<{ default: ComponentType<LobbyProps> }>;

export const CashLobbySection = createRoomListSection(
  () => import('../../lobbies/DesktopCashLobby'),
  () => import('../../lobbies/MobileCashLobby'),
);
export const AofLobbySection = createRoomListSection(
  () => import('../../lobbies/DesktopAofLobby'),
  () => import('../../lobbies/MobileAofLobby'),
);
export const CryptoLobbySection = createRoomListSection(
  () => import('../../lobbies/DesktopCryptoLobby'),
  () => import('../../lobbies/MobileCryptoLobby'),
);
export const TournamentRoomsSection = createRoomListSection(
  () => import('../../lobbies/DesktopTournamentRoomsLobby'),
  () => import('../../lobbies/MobileTournamentRoomsLobby'),
);

function createRoomListSection(loadDesktop: LoadRoomList, loadMobile: LoadRoomList): ComponentType {
  const RoomList = lazyPart(isMobileLayout ? loadMobile : loadDesktop);
  return () => <RoomList {...useRoomListProps()} />;
}

function useRoomListProps(): LobbyProps {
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
