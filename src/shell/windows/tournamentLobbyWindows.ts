import type { TournamentRecord } from '../../protocol/tournament';
import type { IJoinedRoomState } from '../../protocol/room';

export interface TournamentLobbyRequest {
  tournamentGameId: string;
  initialTournament?: TournamentRecord;
  /** The table from which the lobby is asked for, and the window that shows it. */
  sourceRoomId?: string;
  sourceWindow?: Window;
  roomTournamentData?: IJoinedRoomState;
  isCurrent?: () => boolean;
}

/** The lobbies of single tournaments, each in a window of its own. */
export interface TournamentLobbyWindows {
  openTournamentLobby(request: TournamentLobbyRequest): boolean;
  /** Runs one of the two once it is known whether the player may see the tournament. */
  guardTournamentDetails(request: TournamentLobbyRequest, onAllowed: () => void, onCancelled?: () => void): boolean;
}

const noLobbies: TournamentLobbyWindows = {
  openTournamentLobby: () => false,
  guardTournamentDetails: () => false,
};

/** A client without tournaments opens none of their lobbies. */
export function useTournamentLobbyWindows(): TournamentLobbyWindows {
  return noLobbies;
}
