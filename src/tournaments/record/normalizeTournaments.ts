/*
 * Turns unknown answers of the server into tournament records for the schedule, the live rows and
 * the lobby details. The path is the same for all three: find the gameId, read the fields, then
 * redact. Schedule items are held to the strictest check, because a list cannot show one without
 * name, start, status or game type.
 */
import {
  normalizeGameType,
  normalizeTournamentStatus,
  readTournament,
  statusOrRegistration,
} from '../../core/model/readTournament';
import type { TournamentAccessFlags, TournamentRecord } from '../../protocol/tournament';
import { isRecord, toIdentifier, toList, toRecord, toText, type JsonRecord } from '../../protocol/values';
import { redactTournamentDetails, redactTournamentRecord } from '../access/redaction/redactTournament';
import { enrichRankingCountries } from './rankingCountries';
import { isFinishedTournamentStatus } from './registration';
import { resolveTournamentGameId } from './tournamentNames';

export interface LiveRowsAnswer {
  serverTime?: string;
  items: TournamentRecord[];
}

/** An answer about one tournament. Its record stands under `tournament`, beside what else the server said. */
export type LobbyDetailsAnswer = JsonRecord & { tournament?: TournamentRecord };

/** Of the schedule. Null for an item that lacks what a list needs. */
export function normalizeScheduleItem(item: unknown): TournamentRecord | null {
  const gameId = resolveTournamentGameId(item);
  // Both checks are needed: the id may be resolved, but the fields below can only be read from an
  // object.
  if (!isRecord(item) || !gameId) return null;
  const isNamed = Boolean(toIdentifier(item.tournamentId) && toText(item.name) && toText(item.startTime));
  if (!isNamed || !normalizeTournamentStatus(item.status) || !normalizeGameType(item.gameType)) return null;
  return redactTournamentRecord(readTournament(item, gameId));
}

/** How a tournament stands this moment. */
export function normalizeLiveRow(row: unknown): TournamentRecord {
  const live = toRecord(row);
  // A row without an id gets an empty one. It then matches nothing in a merge, where records
  // without an id are left out.
  const record = readTournament(live, resolveTournamentGameId(live) ?? '');
  // Anything but a plain true means not registered.
  return redactTournamentRecord({ ...record, isUserRegistered: live.isViewerRegistered === true });
}

export function normalizeLiveRowsAnswer(answer: unknown): LiveRowsAnswer {
  const { items, ...rest } = toRecord(answer);
  // Other fields of the answer, such as serverTime, pass through unchanged.
  return { ...rest, items: toList(items).map(normalizeLiveRow) };
}

/** Everything about one tournament. An answer that names none passes as it is. */
export function normalizeLobbyDetails(answer: unknown): LobbyDetailsAnswer {
  const details = toRecord(answer);
  const tournament = toRecord(details.tournament);
  const gameId = toIdentifier(tournament.gameId);
  if (!gameId) return details as LobbyDetailsAnswer;
  // The parts are redacted before the record is built from them, so hidden lists do not reach it.
  // The finished record is redacted once more.
  const redacted = redactTournamentDetails(details, tournament as TournamentAccessFlags);
  return { ...redacted, tournament: redactTournamentRecord(buildDetailsRecord(redacted, gameId)) };
}

export function detailsTournament(answer: LobbyDetailsAnswer | null | undefined): TournamentRecord | undefined {
  return toText(answer?.tournament?.gameId) ? answer!.tournament : undefined;
}

/** Each part of the answer says what it knows of the tournament. */
function buildDetailsRecord({ live: liveDetails, tournament: terms, ...lists }: JsonRecord, gameId: string) {
  const tournament = toRecord(terms);
  const live = toRecord(liveDetails);
  // The live part is the fresher one, but its status counts only when it holds text.
  const status = statusOrRegistration(toText(live.status) ?? tournament.status);
  const currentLevel = live.currentLevel ?? tournament.currentLevel;
  // Later parts win: lists over the tournament, live over both. The status and level worked out
  // above come last, so that an empty live value cannot wipe them out. Countries are looked up in
  // the players and results of the same answer.
  return {
    ...readTournament({ ...tournament, ...lists, ...live, status, currentLevel }, gameId),
    isUserRegistered: live.isViewerRegistered === true,
    rankings: enrichRankingCountries(lists.rankings, lists.playerList, lists.results),
    ...(isFinishedTournamentStatus(status) && { ...noneRemaining, activeRooms: [] }),
  };
}

/**
 * Shared with the merging of details, so that a finished tournament is emptied the same way in
 * both.
 */
export const noneRemaining = { activePlayerCount: 0, playersRemaining: 0, remainingPlayerCount: 0 };
