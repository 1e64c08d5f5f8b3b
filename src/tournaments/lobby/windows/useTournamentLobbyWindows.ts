import { createContext, useContext } from 'react';
import type { IJoinedRoomState } from '../../../core/model/IJoinedRoomState';
import type { TournamentRecord } from '../../../protocol/tournament';

export interface TournamentLobbyRequest {
  tournamentGameId: string;
  /** What the caller knows of the tournament. */
  initialTournament?: TournamentRecord;
  /** The table from which it is asked for. */
  sourceRoomId?: string;
  roomTournamentData?: IJoinedRoomState;
  /** Where the player clicked. */
  sourceWindow?: Window | null;
  isCurrent?(): boolean;
}

export interface TournamentLobbyWindows {
  /** False when nothing could be done. */
  openTournamentLobby(request: TournamentLobbyRequest): boolean;
  /** For a lobby that is shown elsewhere: asks for the tournament's password first if need be. */
  guardTournamentDetails(request: TournamentLobbyRequest, onAllowed: () => void, onCancelled?: () => void): boolean;
  closeTournamentLobby(gameId: string): void;
}

export const TournamentLobbyWindowsContext = createContext<TournamentLobbyWindows | null>(null);

export function useTournamentLobbyWindows(): TournamentLobbyWindows {
  const windows = useContext(TournamentLobbyWindowsContext);
  if (!windows) throw new Error('useTournamentLobbyWindows must be used inside TournamentLobbyWindowProvider');
  return windows;
}
