/** How the player stands to a tournament, as the server says when it is asked. */
export interface TournamentAccessStatusRecord {
  gameId: string;
  isPasswordProtected: boolean;
  hasAccess: boolean;
  isRegistered: boolean;
}

export function tournamentStatusAllowsAccess(status: TournamentAccessStatusRecord): boolean {
  return status.hasAccess || !status.isPasswordProtected;
}
