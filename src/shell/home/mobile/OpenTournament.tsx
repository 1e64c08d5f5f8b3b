/*
 * Turns the id of a chosen tournament into its lobby dialog. The record is looked up in the shared
 * home tournaments at each render, and closing is left to the parent, which holds the id.
 */
import { TournamentLobbyDialog } from '../../../tournaments/lobby/TournamentLobbyDialog';
import { useOpenTournament } from '../../../tournaments/schedule/mobile/useOpenTournament';
import { useAppState, useInteractionHandler } from '../../AppShellContext';
import { useHomeTournaments } from '../HomeTournaments';

interface OpenTournamentProps {
  gameId: string;
  onClose: () => void;
}

/** The lobby of a tournament, over the home. */
export default function OpenTournament({ gameId, onClose }: OpenTournamentProps) {
  const interactionHandler = useInteractionHandler();
  const userState = useAppState(({ user }) => user);
  const { tournaments } = useHomeTournaments();
  // The home has no filtered view, so the same list serves as rows and as tournaments.
  const tournament = useOpenTournament(gameId, { rows: tournaments, tournaments });
  if (!tournament) return null;
  return (
    <TournamentLobbyDialog
      open
      tournament={tournament}
      userState={userState}
      interactionHandler={interactionHandler}
      onClose={onClose}
    />
  );
}
