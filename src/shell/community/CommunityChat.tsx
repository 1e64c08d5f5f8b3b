import { useMemo } from 'react';
import { buildPokerLinkCatalog } from '../../account/pages/chat/buildPokerLinkCatalog';
import type { CommunityChatPanelProps } from '../../account/pages/chat/CommunityChatPanel';
import { preloadLobbyRoomArtwork } from '../../lobbies/CashLobbyRoomVisibility';
import { useTournamentLobbyWindows } from '../../tournaments/lobby/windows/useTournamentLobbyWindows';
import { useHomeTournamentSummary } from '../../tournaments/schedule/useHomeTournamentSummary';
import { useWindowContext } from '../../ui/WindowContext';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { CommunityChatPanel } from './chatPanel';

type CommunityChatProps = Omit<
  CommunityChatPanelProps,
  'onOpenPokerCashTable' | 'onOpenPokerTournament' | 'pokerLinkCatalog'
>;

/** The chat, in which the lobby's tables and tournaments can be linked and opened. */
export function CommunityChat(props: CommunityChatProps) {
  const { joinRoom } = useInteractionHandler();
  const { openTournamentLobby } = useTournamentLobbyWindows();
  const { window } = useWindowContext();
  const rooms = useAppState(({ lobby }) => lobby.rooms);
  const { tournaments } = useHomeTournamentSummary();
  const pokerLinkCatalog = useMemo(() => buildPokerLinkCatalog(rooms, tournaments), [rooms, tournaments]);

  const openTable = (linkedId: string): void => {
    const roomId = linkedId.trim();
    if (!roomId) return;
    const room = rooms.find((candidate) => candidate.roomId === roomId);
    if (room) void preloadLobbyRoomArtwork(room, 'desktop');
    joinRoom(roomId, null, window);
  };
  const openTournament = (gameId: string): void => {
    const initialTournament = tournaments.find(({ gameId: id, tournamentId }) => id === gameId || tournamentId === gameId);
    openTournamentLobby({ tournamentGameId: gameId, initialTournament, sourceWindow: window });
  };
  return (
    <CommunityChatPanel
      {...props}
      onOpenPokerCashTable={openTable}
      onOpenPokerTournament={openTournament}
      pokerLinkCatalog={pokerLinkCatalog}
    />
  );
}
