/**
 * Takes out of data what only players with access to a tournament may see. What is at hand says which function it is:
 * - `redactTournamentRecord`: a record that may be locked. Its own flags say so.
 * - `redactTournamentDetails`: a whole answer about one tournament, and the flags that hold for it.
 * - `redactProtectedTournament`: a listed record of a tournament that is denied, whatever its flags say.
 * - `redactProtectedTournamentData`: anything in which a denied tournament may stand: a record, a list, pages of lists.
 * - `redactDeniedTournaments`: the same of many tournaments.
 * - `redactProtectedTournamentListing`: an entry of the rankings, and what is known of the player's access.
 *
 * `redactTournamentQueries` goes through all that the page has loaded, and `ProtectedData` through the client's state.
 */
import type { TournamentAccessFlags, TournamentRecord } from '../../../protocol/tournament';
import { isRecord, toRecord, toText, type JsonRecord } from '../../../protocol/values';
import {
  isExplicitlyLockedTournament,
  isTournamentAccessDenied,
  type DeniedTournaments,
} from '../knowledge/accessDenial';
import { getLockedTournamentFlags, lockedFlags, withKnownAccess } from './accessFlags';
import { protectedTournamentDetailFields, protectedTournamentListFields } from './protectedFields';

/** Parts of an answer that speak of the same tournament. */
const partNames = ['tournament', 'scheduled', 'live'] as const;

const privateFields = [...protectedTournamentListFields, ...protectedTournamentDetailFields];

export function redactTournamentRecord(record: TournamentRecord): TournamentRecord {
  return redactTournamentDetails(record, record);
}

export function redactTournamentDetails<Details extends object>(
  details: Details,
  flags: TournamentAccessFlags,
): Details {
  if (!isExplicitlyLockedTournament(flags)) return details;
  const redacted = redactFields(details) as JsonRecord;
  if (isRecord(redacted.live)) redacted.live = { ...redactFields(redacted.live), viewerRoomId: null };
  if (isRecord(redacted.tournament)) redacted.tournament = redactFields(redacted.tournament);
  return redacted as Details;
}

/** `isKnownProtected`: somebody has said that there is a password. Else access has only to be checked. */
export function redactProtectedTournament(record: TournamentRecord, isKnownProtected = true): TournamentRecord {
  const gameId = record.gameId || record.tournamentGameId;
  const redacted = gameId
    ? redactProtectedTournamentData(record, gameId, isKnownProtected)
    : redactTournamentDetails(record, lockedFlags);
  return {
    ...redacted,
    ...getLockedTournamentFlags(isKnownProtected),
    registeredPlayers: [],
    playerList: [],
    tables: [],
    activeRooms: [],
    rankings: [],
    results: [],
    blindStructureSnapshot: [],
    viewerRoomId: null,
  };
}

export function redactProtectedTournamentData<Value>(value: Value, gameId: string, isKnownProtected = true): Value {
  return gameId ? redactDeniedTournaments(value, new Map([[gameId, isKnownProtected]])) : value;
}

/** Whatever hasn't changed stays the very same list or record. Only plain data is searched: a window is left alone. */
export function redactDeniedTournaments<Value>(value: Value, denied: DeniedTournaments): Value {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return redactParts(value, denied);
  if (!isPlainRecord(value)) return value;

  const redacted = redactParts(value, denied);
  const gameId = tournamentGameIdOf(value) ?? '';
  const isKnownProtected = denied.get(gameId);
  if (isKnownProtected === undefined || isAlreadyRedactedTournament(value, isKnownProtected)) return redacted;
  return lockWithParts(redacted, gameId, isKnownProtected) as Value;
}

/** `access`: undefined while nobody knows. */
export function redactProtectedTournamentListing<Entry extends TournamentAccessFlags>(
  entry: Entry,
  access: boolean | undefined,
): Entry {
  if (!isTournamentAccessDenied(entry, access)) return withKnownAccess(entry, access);
  const locked = { ...entry } as JsonRecord;
  for (const field of privateFields) delete locked[field];
  return {
    ...locked,
    ...getLockedTournamentFlags(entry.isPasswordProtected === true),
    rankings: [],
    standings: [],
    tableStructureHistory: null,
  } as unknown as Entry;
}

function redactFields<Value extends object>(value: Value): Value {
  const redacted = { ...value } as JsonRecord;
  for (const field of protectedTournamentListFields) if (field in redacted) redacted[field] = [];
  for (const field of protectedTournamentDetailFields) delete redacted[field];
  if ('viewerRoomId' in redacted) redacted.viewerRoomId = null;
  return redacted as Value;
}

/** Runs over thousands of records at a time, so nothing is built for those that stay as they are. */
function redactParts<Whole extends object>(whole: Whole, denied: DeniedTournaments): Whole {
  let changed: Whole | null = null;
  for (const name in whole) {
    const part = whole[name];
    if (typeof part !== 'object' || part === null) continue;
    const redacted = redactDeniedTournaments(part, denied);
    if (redacted === part) continue;
    changed ??= (Array.isArray(whole) ? [...whole] : { ...whole }) as Whole;
    changed[name] = redacted;
  }
  return changed ?? whole;
}

function lockWithParts(record: JsonRecord, gameId: string, isKnownProtected: boolean): JsonRecord {
  const flags = getLockedTournamentFlags(isKnownProtected);
  const locked: JsonRecord = { ...redactTournamentDetails(record, lockedFlags), ...flags };
  for (const name of partNames) {
    const part = locked[name];
    if (!isRecord(part)) continue;
    const partGameId = tournamentGameIdOf(part);
    if (partGameId === null || partGameId === gameId) locked[name] = { ...part, ...flags };
  }
  return locked;
}

function tournamentGameIdOf(record: JsonRecord): string | null {
  const own = toText(record.gameId) ?? toText(record.tournamentGameId);
  if (own) return own;
  const parts = partNames.map((name) => toText(toRecord(record[name]).gameId));
  return parts.find((gameId) => gameId !== null) ?? null;
}

function isAlreadyRedactedTournament(record: JsonRecord, isKnownProtected: boolean): boolean {
  const flags = Object.entries(getLockedTournamentFlags(isKnownProtected));
  return (
    flags.every(([name, value]) => record[name] === value) &&
    !toText(record.viewerRoomId) &&
    protectedTournamentListFields.every((name) => !(name in record) || isEmptyList(record[name])) &&
    protectedTournamentDetailFields.every((name) => !(name in record))
  );
}

function isEmptyList(value: unknown): boolean {
  return Array.isArray(value) && value.length === 0;
}

function isPlainRecord(value: object): value is JsonRecord {
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}
