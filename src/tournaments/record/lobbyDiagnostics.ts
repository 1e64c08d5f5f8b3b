/*
 * Writes what is known of one chosen tournament to the console at several stages: the raw schedule
 * row, the live rows, the details and the merges. The choice is read from local storage on each
 * call, so it can be changed while the page is running. With nothing stored the functions print
 * nothing and change no data.
 */
import type { TournamentRecord } from '../../protocol/tournament';
import { isRecord, toList, toRecord, type JsonRecord } from '../../protocol/values';

/** Names the one tournament whose data is written to the console, to find out where a wrong figure comes from. */
const SWITCH_KEY = 'vlmTournamentLobbyDebugGameId';

const recordFields = [
  'activeRooms',
  'tableStructure',
  'activePlayerCount',
  'playersRemaining',
  'remainingPlayerCount',
  'projectionVersion',
  'serverTime',
] as const;

export function readTournamentLobbyDebugGameId(): string | null {
  try {
    // An empty entry counts as switched off. The optional chaining covers surroundings that have
    // no local storage.
    return globalThis.localStorage?.getItem(SWITCH_KEY) || null;
  } catch {
    // A browser that blocks storage throws on the mere access, and diagnostics must not break the
    // lobby.
    return null;
  }
}

export function traceTournamentLobby(tag: string, payload: unknown): void {
  // Any stored id turns this on; the payload is not checked for belonging to that tournament.
  if (readTournamentLobbyDebugGameId()) console.debug(`[tournament-lobby:${tag}]`, payload);
}

export function logLobbyDetailsDebug(tag: string, record: TournamentRecord | undefined, extra: JsonRecord = {}): void {
  // The other fields are not read before the check, so an unwatched record costs one look into
  // storage.
  if (!record || !isWatched(record.gameId)) return;
  const { gameId, status, activeRooms, updatedAt = null } = record;
  const activeRoomsLength = activeRooms?.length ?? 0;
  // The extra fields are spread last and win over those of the record with the same name.
  console.debug(`[tournament-lobby:${tag}]`, {
    gameId,
    status,
    activeRoomsLength,
    ...pick(record),
    updatedAt,
    ...extra,
  });
}

export function logScheduleItemDebug(item: unknown): void {
  if (!isRecord(item) || !isWatched(item.gameId)) return;
  const { gameId, status, updatedAt = null, endTime = null } = item;
  console.debug('[tournament-lobby:graphql-row]', { gameId, status, ...pick(item), updatedAt, endTime });
}

export function logLiveRowsDebug(tag: string, request: unknown, answer: { serverTime?: string; items: unknown }): void {
  const gameId = readTournamentLobbyDebugGameId();
  if (!gameId) return;
  // Only the first row with the id is reported. A missing row is still logged, with present set to
  // false, which shows that the answer came without it.
  const row = toList(answer.items)
    .filter(isRecord)
    .find((item) => item.gameId === gameId);
  const { isUserRegistered, status, updatedAt = null } = toRecord(row);
  console.debug(`[tournament-lobby:${tag}]`, {
    gameId,
    present: row !== undefined,
    request,
    responseServerTime: answer.serverTime,
    status,
    isUserRegistered,
    ...pick(toRecord(row)),
    updatedAt,
  });
}

export function logMergeDebug(
  base: TournamentRecord,
  source: TournamentRecord,
  merged: TournamentRecord,
  sources: Record<'status' | 'activeRooms' | 'activePlayerCount' | 'playersRemaining', string> & {
    /**
     * Only live rows say whether the player is registered, so a merge of details leaves this out.
     */
    isUserRegistered?: string;
  },
): void {
  if (!isWatched(merged.gameId)) return;
  // Puts the status before, from the source and after the merge side by side, while sources names
  // where the merged values were taken from.
  console.debug('[tournament-lobby-merge]', {
    gameId: merged.gameId,
    sourceGraphqlStatus: base.status,
    sourceLiveStatus: source.status,
    mergedStatus: merged.status,
    activeRoomsLength: merged.activeRooms?.length ?? 0,
    ...pick(merged),
    updatedAt: merged.updatedAt ?? null,
    sources,
  });
}

/** The watched tournament is in the list, but no details have come for it. */
export function logMissingDetails(records: readonly TournamentRecord[], details: readonly TournamentRecord[]): void {
  const gameId = readTournamentLobbyDebugGameId();
  const record = gameId ? records.find((other) => other.gameId === gameId) : undefined;
  // Stays silent once details are there, since merging them writes its own entry.
  if (!record || details.some((other) => other.gameId === gameId)) return;
  const { activeRooms, status, updatedAt = null } = record;
  console.debug('[tournament-lobby-merge]', {
    gameId,
    sourceGraphqlStatus: status,
    sourceLiveStatus: null,
    mergedStatus: status,
    activeRoomsLength: activeRooms.length,
    updatedAt,
  });
}

function isWatched(gameId: unknown): boolean {
  // The check for a string matters: with the switch off the stored id is null, and a record whose
  // gameId is null would otherwise count as watched.
  return typeof gameId === 'string' && gameId === readTournamentLobbyDebugGameId();
}

function pick(record: object): JsonRecord {
  const fields = toRecord(record);
  // A field the record lacks is listed as undefined, so its absence can be seen in the console.
  return Object.fromEntries(recordFields.map((field) => [field, fields[field]]));
}
