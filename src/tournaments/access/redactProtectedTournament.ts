import type { TournamentAccessFlags } from '../../protocol/tournament';
import { isRecord, toRecord, toText, type JsonRecord } from '../../protocol/values';
import { protectedTournamentDetailFields, protectedTournamentListFields, redactTournamentDetails } from './redactTournament';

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

export function tournamentGameIdOf(record: JsonRecord): string | null {
  const own = toText(record.gameId) ?? toText(record.tournamentGameId);
  if (own) return own;
  const parts = partNames.map((name) => toText(toRecord(record[name]).gameId));
  return parts.find((gameId) => gameId !== null) ?? null;
}

export function isAlreadyRedactedTournament(record: JsonRecord, isKnownProtected = true): boolean {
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
  if (!gameId) return value;
  if (Array.isArray(value)) return redactList(value, gameId, isKnownProtected) as Value;
  return isPlainRecord(value) ? (redactRecord(value, gameId, isKnownProtected) as Value) : value;
}

function redactList(list: unknown[], gameId: string, isKnownProtected: boolean): unknown[] {
  const redacted = list.map((entry) => redactProtectedTournamentData(entry, gameId, isKnownProtected));
  return redacted.some((entry, index) => entry !== list[index]) ? redacted : list;
}

function redactRecord(record: JsonRecord, gameId: string, isKnownProtected: boolean): JsonRecord {
  const fields = Object.entries(record);
  const changes = fields
    .map(([name, value]) => [name, redactProtectedTournamentData(value, gameId, isKnownProtected)] as const)
    .filter(([name, value]) => value !== record[name]);
  const copy = changes.length > 0 ? { ...record, ...Object.fromEntries(changes) } : record;
  const isOther = tournamentGameIdOf(record) !== gameId;
  return isOther || isAlreadyRedactedTournament(record, isKnownProtected) ? copy : lock(copy, gameId, isKnownProtected);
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

function isPlainRecord(value: unknown): value is JsonRecord {
  if (!isRecord(value)) return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}
