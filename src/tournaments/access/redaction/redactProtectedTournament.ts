import type { TournamentAccessFlags } from '../../../protocol/tournament';
import { isRecord, toRecord, toText, type JsonRecord } from '../../../protocol/values';
import {
  protectedTournamentDetailFields,
  protectedTournamentListFields,
  redactTournamentDetails,
} from './redactTournament';

/** Parts of an answer that speak of the same tournament. */
const partNames = ['tournament', 'scheduled', 'live'] as const;

const lockedFlags: TournamentAccessFlags = { isPasswordProtected: true, hasPasswordAccess: false };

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

function tournamentGameIdOf(record: JsonRecord): string | null {
  const own = toText(record.gameId) ?? toText(record.tournamentGameId);
  if (own) return own;
  const parts = partNames.map((name) => toText(toRecord(record[name]).gameId));
  return parts.find((gameId) => gameId !== null) ?? null;
}

function isAlreadyRedactedTournament(record: JsonRecord, isKnownProtected = true): boolean {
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

/**
 * Finds the tournament anywhere in a value and takes out what only players with access may see. Whatever hasn't
 * changed stays the very same list or record. Only plain data is searched: a window, say, is left alone.
 */
export function redactProtectedTournamentData<Value>(value: Value, gameId: string, isKnownProtected = true): Value {
  if (!gameId || typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return redactParts(value, gameId, isKnownProtected);
  if (!isPlainRecord(value)) return value;

  const redacted = redactParts(value, gameId, isKnownProtected);
  const isOther = tournamentGameIdOf(value) !== gameId;
  if (isOther || isAlreadyRedactedTournament(value, isKnownProtected)) return redacted;
  return lock(redacted, gameId, isKnownProtected) as Value;
}

/** Runs over thousands of records at a time, so nothing is built for those that stay as they are. */
function redactParts<Whole extends object>(whole: Whole, gameId: string, isKnownProtected: boolean): Whole {
  let changed: Whole | null = null;
  for (const name in whole) {
    const part = whole[name];
    if (typeof part !== 'object' || part === null) continue;
    const redacted = redactProtectedTournamentData(part, gameId, isKnownProtected);
    if (redacted === part) continue;
    changed ??= (Array.isArray(whole) ? [...whole] : { ...whole }) as Whole;
    changed[name] = redacted;
  }
  return changed ?? whole;
}

function lock(record: JsonRecord, gameId: string, isKnownProtected: boolean): JsonRecord {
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

function isPlainRecord(value: object): value is JsonRecord {
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}
