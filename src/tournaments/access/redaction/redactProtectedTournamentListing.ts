/*
 * Turns an entry of the rankings into what the player may see, given what is known of their
 * access. A denied entry goes to `lock`, which strips the private fields and stamps the locked or
 * unchecked flags on a copy. Any other goes to `withKnownAccess`, which touches the flags alone
 * and hands back the very same object when there is nothing new to say.
 */
import type { TournamentAccessFlags } from '../../../protocol/tournament';
import type { JsonRecord } from '../../../protocol/values';
import { isTournamentAccessDenied } from '../knowledge/accessDenial';
import { getLockedTournamentFlags } from './redactProtectedTournament';
import { protectedTournamentDetailFields, protectedTournamentListFields } from './redactTournament';

const privateFields = [...protectedTournamentListFields, ...protectedTournamentDetailFields];

/** An entry of the rankings as the player may see it. `access`: undefined while nobody knows. */
export function redactProtectedTournamentListing<Entry extends TournamentAccessFlags>(
  entry: Entry,
  access: boolean | undefined,
): Entry {
  return isTournamentAccessDenied(entry, access) ? lock(entry) : withKnownAccess(entry, access);
}

/** An entry that isn't denied, saying of the player's access what is known by now. */
export function withKnownAccess<Entry extends TournamentAccessFlags>(entry: Entry, access: boolean | undefined): Entry {
  // An access check that was still open is settled here: `{ accessRequired: true, accessCode: 'X'
  // }` with access true becomes `{ hasPasswordAccess: true, accessRequired: false }`, without any
  // code.
  if (access === true && (entry.accessRequired === true || entry.accessCode)) {
    const { accessCode: _settled, ...open } = entry;
    return { ...open, hasPasswordAccess: true, accessRequired: false } as Entry;
  }
  if (access === undefined || access === entry.hasPasswordAccess) return entry;
  return { ...entry, hasPasswordAccess: access };
}

function lock<Entry extends TournamentAccessFlags>(entry: Entry): Entry {
  // The fields are deleted from a shallow copy, so the caller's entry keeps them.
  const locked = { ...entry } as JsonRecord;
  for (const field of privateFields) delete locked[field];
  // The flags come after the copied fields so that they override the entry's own. Only a literal
  // true counts as known protection; undefined gives the unchecked flags.
  return {
    ...locked,
    ...getLockedTournamentFlags(entry.isPasswordProtected === true),
    rankings: [],
    standings: [],
    tableStructureHistory: null,
  } as unknown as Entry;
}
