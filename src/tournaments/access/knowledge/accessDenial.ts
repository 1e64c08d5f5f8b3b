import type { TournamentAccessFlags } from '../../../protocol/tournament';

/** Whether the player may not see a tournament, by what it says of itself and by what is known otherwise. */
export function isTournamentAccessDenied(record: TournamentAccessFlags, knownAccess?: boolean): boolean {
  if (knownAccess === false) return true;
  if (knownAccess !== true && record.accessRequired === true) return true;
  return record.isPasswordProtected === true && (knownAccess ?? record.hasPasswordAccess) !== true;
}

interface KnownTournament extends TournamentAccessFlags {
  knownAccess?: boolean;
}

export function isKnownTournamentLocked(tournament: KnownTournament): boolean {
  const { hasPasswordAccess, isPasswordProtected, knownAccess } = tournament;
  if (knownAccess !== undefined) return !knownAccess;
  return isPasswordProtected === true && hasPasswordAccess !== true;
}
