import { useMemo } from 'react';
import { buildPokerLinkCatalog } from '../../account/pages/chat/buildPokerLinkCatalog';
import type { CommunityChatPanelProps } from '../../account/pages/chat/CommunityChatPanel';
import { preloadLobbyRoomArtwork } from '../../lobbies/CashLobbyRoomVisibility';
import { useHomeTournamentSummary } from '../../tournaments/schedule/useHomeTournamentSummary';
import { useWindowContext } from '../../ui/WindowContext';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { useFramedPages } from '../framedPages/FramedPagesContext';
import { CommunityChatPanel } from './chatPanel';

type CommunityChatProps = Omit<
  CommunityChatPanelProps,
  'onOpenWheel' | 'onOpenPokerCashTable' | 'onOpenPokerTournament' | 'pokerLinkCatalog'
>;

/** The chat, in which the lobby's tables and tournaments can be linked and opened. */
export function CommunityChat(props: CommunityChatProps) {
  const { joinRoom } = useInteractionHandler();
  const { openPage, tournamentLobbies } = useFramedPages();
  const { window: chatWindow } = useWindowContext();
  const isConnected = useAppState(({ connected }) => connected);
  const rooms = useAppState(({ lobby }) => lobby.rooms);
  const { tournaments } = useHomeTournamentSummary();
  const pokerLinkCatalog = useMemo(() => buildPokerLinkCatalog(rooms, tournaments), [rooms, tournaments]);

  const openTable = (linkedId: string): void => {
    const roomId = linkedId.trim();
    // This window may outlive the link.
    if (!roomId || !isConnected) return;
    const room = rooms.find((candidate) => candidate.roomId === roomId);
    if (room) void preloadLobbyRoomArtwork(room, 'desktop');
    joinRoom(roomId, null, chatWindow);
  };
  const openTournament = (gameId: string): void => {
    const initialTournament = tournaments.find(
      ({ gameId: id, tournamentId }) => id === gameId || tournamentId === gameId,
    );
    tournamentLobbies?.openTournamentLobby({ tournamentGameId: gameId, initialTournament, sourceWindow: chatWindow });
  };
  const openWheel = (): void => {
    // The chat's own window may lie before this one.
    window.focus();
    openPage('wheel');
  };
  return (
    <CommunityChatPanel
      {...props}
      onOpenWheel={openWheel}
      onOpenPokerCashTable={openTable}
      onOpenPokerTournament={openTournament}
      pokerLinkCatalog={pokerLinkCatalog}
    />
  );
}
