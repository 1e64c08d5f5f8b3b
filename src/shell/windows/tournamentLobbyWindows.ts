import type { GameRoomViewProps } from '../../table/view/GameRoomViewProps';

/** The lobbies of single tournaments, each in a window of its own. */
export type TournamentLobbyWindows = Pick<GameRoomViewProps, 'openTournamentLobby' | 'guardTournamentDetails'>;

const noLobbies: TournamentLobbyWindows = {
  openTournamentLobby: () => false,
  guardTournamentDetails: () => false,
};

/** A client without tournaments opens none of their lobbies. */
export function useTournamentLobbyWindows(): TournamentLobbyWindows {
  return noLobbies;
}
