import type { ComponentType } from 'react';
import { getCashFundingNotice } from '../../cash/vocabulary/fundingNotice';
import type { LobbyProps } from '../../lobbies/RoomList';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { lazyPart } from '../../ui/lazyPart';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { useOpenTables } from '../useJoinedRooms';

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
    joinedRoomsState: useOpenTables(),
    fundingNotice: useAppState((state) => getCashFundingNotice(state, isCashQuickJoinFundingBlocked())),
    joinRoom,
    sendChatMessage,
  };
}
