import type { TournamentAccessFlags } from '../../../protocol/tournament';

export const lockedFlags: TournamentAccessFlags = { isPasswordProtected: true, hasPasswordAccess: false };

/** Access has to be checked, and nobody has said that there is a password. */
const uncheckedFlags: TournamentAccessFlags = {
  isPasswordProtected: undefined,
  hasPasswordAccess: false,
  accessRequired: true,
  accessCode: 'ACCESS_CONFIGURATION_ERROR',
};

/** How a tournament without access says so in every record of it. */
export function getLockedTournamentFlags(isKnownProtected: boolean): TournamentAccessFlags {
  return isKnownProtected ? lockedFlags : uncheckedFlags;
}

/** A record that isn't denied, saying of the player's access what is known by now. */
export function withKnownAccess<Entry extends TournamentAccessFlags>(entry: Entry, access: boolean | undefined): Entry {
  if (access === true && (entry.accessRequired === true || entry.accessCode)) {
    const { accessCode: _settled, ...open } = entry;
    return { ...open, hasPasswordAccess: true, accessRequired: false } as Entry;
  }
  if (access === undefined || access === entry.hasPasswordAccess) return entry;
  return { ...entry, hasPasswordAccess: access };
}
