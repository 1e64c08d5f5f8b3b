import type { TournamentAccessFlags } from '../../../protocol/tournament';

/**
 * Tournaments that the player may not see, by game id. True: somebody has said that there is a password. Else access has
 * only to be checked.
 */
export type DeniedTournaments = ReadonlyMap<string, boolean>;

/** Whether the player may not see a tournament, by what it says of itself and by what is known otherwise. */
export function isTournamentAccessDenied(record: TournamentAccessFlags, knownAccess?: boolean): boolean {
  if (knownAccess === false) return true;
  if (knownAccess !== true && record.accessRequired === true) return true;
  return record.isPasswordProtected === true && (knownAccess ?? record.hasPasswordAccess) !== true;
}

interface KnownTournament extends TournamentAccessFlags {
  knownAccess?: boolean;
}

export function isKnownTournamentLocked({ knownAccess, ...record }: KnownTournament): boolean {
  return knownAccess === undefined ? isExplicitlyLockedTournament(record) : !knownAccess;
}

/** The record itself says that it needs a password that this player hasn't given. */
export function isExplicitlyLockedTournament({
  hasPasswordAccess,
  isPasswordProtected,
}: TournamentAccessFlags): boolean {
  return isPasswordProtected === true && hasPasswordAccess !== true;
}
