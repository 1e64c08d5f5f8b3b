import type { TicketPrize, TournamentActiveRoom, TournamentRecord } from '../../protocol/tournament';
import {
  isRecord,
  toAmount,
  toFiniteNumber,
  toFlag,
  toList,
  toRecord,
  toText,
  type JsonRecord,
} from '../../protocol/values';
import { redactTournamentDetails, redactTournamentRecord } from '../access/redaction/redactTournament';
import { enrichRankingCountries } from './rankingCountries';
import {
  normalizeGameType,
  normalizeTournamentStatus,
  resolveTournamentGameId,
  statusOrRegistration,
} from './tournamentNames';

export interface LiveRowsAnswer {
  serverTime?: string;
  items: TournamentRecord[];
}

/** An answer about one tournament. Its record stands under `tournament`, beside what else the server said. */
export type LobbyDetailsAnswer = JsonRecord & { tournament?: TournamentRecord };

const emptyRecord = {
  tournamentId: '',
  gameId: '',
  name: '',
  status: 'registration',
  type: 'texas',
  startTime: '',
  buyIn: 0,
  entryFee: 0,
  prizePool: 0,
  currency: '',
  currencyType: 'fiat',
  minPlayers: 0,
  maxPlayers: 0,
  registeredPlayerCount: 0,
  registeredPlayers: [],
  playerList: [],
  rankings: [],
  tables: [],
  activeRooms: [],
  viewerRoomId: null,
  currentLevel: 0,
  blindStructureSnapshot: [],
  isSatellite: false,
  isEvent: false,
} satisfies TournamentRecord;

/** Of the schedule. Null for an item that lacks what a list needs. */
export function normalizeScheduleItem(item: unknown): TournamentRecord | null {
  const gameId = resolveTournamentGameId(item);
  if (!isRecord(item) || !gameId) return null;
  const status = normalizeTournamentStatus(item.status);
  const type = normalizeGameType(item.gameType);
  const isNamed = [item.tournamentId, item.name, item.startTime].every((text) => toText(text) !== null);
  if (!isNamed || !status || !type) return null;
  return redactTournamentRecord({
    ...emptyRecord,
    ...readFlags(item),
    ...readRegistration(item),
    tournamentId: item.tournamentId as string,
    gameId,
    tournamentTemplateId: toText(item.tournamentTemplateId) ?? undefined,
    name: item.name as string,
    imageName: toText(item.imageName) ?? undefined,
    status,
    type,
    startTime: item.startTime as string,
    ...readMoney(item),
    maxPlayers: toFiniteNumber(item.maxPlayers) ?? 0,
    registeredPlayerCount: toFiniteNumber(item.registeredPlayerCount) ?? 0,
    registrationEntryMode: toText(item.registrationEntryMode) ?? undefined,
    isSatellite: item.isSatellite === true,
    isEvent: item.isEvent === true,
  });
}

/** How a tournament stands this moment. */
export function normalizeLiveRow(row: unknown): TournamentRecord {
  const live = toRecord(row);
  const gameId = resolveTournamentGameId(live) ?? '';
  return redactTournamentRecord({
    ...emptyRecord,
    ...readFlags(live),
    ...readRegistration(live),
    tournamentId: toText(live.tournamentId) ?? gameId,
    gameId,
    status: statusOrRegistration(live.status),
    startTime: toText(live.startTime) ?? '',
    prizePool: toFiniteNumber(live.prizePool) ?? 0,
    guaranteedPrizePool: toNumber(live.guaranteedPrizePool),
    minPlayers: toFiniteNumber(live.minPlayers) ?? 0,
    maxPlayers: toFiniteNumber(live.maxPlayers) ?? 0,
    registeredPlayerCount: toFiniteNumber(live.registeredPlayerCount) ?? 0,
    ...readTotals(live),
    ...readRemaining(live),
    isUserRegistered: live.isViewerRegistered === true,
    scheduledBreakActive: toFlag(live.scheduledBreakActive),
    addonBreakActive: toFlag(live.addonBreakActive),
    currentLevel: toFiniteNumber(live.currentLevel) ?? 0,
    updatedAt: toText(live.updatedAt) ?? undefined,
    serverTime: toText(live.serverTime) ?? undefined,
  });
}

export function normalizeLiveRowsAnswer(answer: unknown): LiveRowsAnswer {
  const { items, ...rest } = toRecord(answer);
  return { ...rest, items: toList(items).map(normalizeLiveRow) };
}

/** Everything about one tournament. An answer that names none passes as it is. */
export function normalizeLobbyDetails(answer: unknown): LobbyDetailsAnswer {
  const details = toRecord(answer);
  const flags = readFlags(toRecord(details.tournament));
  if (!toText(toRecord(details.tournament).gameId)) return details as LobbyDetailsAnswer;
  const redacted = redactTournamentDetails(details, flags);
  return { ...redacted, tournament: redactTournamentRecord(buildDetailsRecord(redacted)) };
}

export function detailsTournament(answer: LobbyDetailsAnswer | null | undefined): TournamentRecord | undefined {
  return toText(answer?.tournament?.gameId) ? answer!.tournament : undefined;
}

function buildDetailsRecord(details: JsonRecord): TournamentRecord {
  const tournament = toRecord(details.tournament);
  const live = toRecord(details.live);
  const gameId = tournament.gameId as string;
  const status = statusOrRegistration(toText(live.status) ?? tournament.status);
  const isOver = status === 'completed' || status === 'cancelled';
  return {
    ...tournament,
    ...emptyRecord,
    ...readFlags(tournament),
    tournamentId: toText(tournament.tournamentId) ?? gameId,
    gameId,
    name: toText(tournament.name) ?? '',
    imageName: toText(tournament.imageName) ?? undefined,
    status,
    type: normalizeGameType(tournament.gameType || tournament.type) ?? 'texas',
    startTime: toText(tournament.startTime) ?? '',
    ...readMoney(tournament),
    currency: toText(tournament.currency) ?? '',
    currencyType: tournament.currencyType === 'crypto' ? 'crypto' : 'fiat',
    minPlayers: toFiniteNumber(tournament.minPlayers) ?? 0,
    maxPlayers: toFiniteNumber(tournament.maxPlayers) ?? 0,
    registeredPlayerCount: toFiniteNumber(tournament.registeredPlayerCount) ?? 0,
    ...readTotals(live),
    ...(isOver ? noneRemaining : readRemaining(live)),
    isUserRegistered: live.isViewerRegistered === true,
    isSatellite: tournament.isSatellite === true,
    isEvent: tournament.isEvent === true,
    currentLevel: toFiniteNumber(live.currentLevel ?? tournament.currentLevel) ?? 0,
    currentBlindLevel: details.currentBlindLevel,
    blindStructureSnapshot: toRecords(details.blindStructureSnapshot),
    payoutStructure: details.payoutStructure,
    tournamentExtraInformation: details.tournamentExtraInformation as TournamentRecord['tournamentExtraInformation'],
    ticketPrizes: Array.isArray(details.ticketPrizes) ? details.ticketPrizes.filter(isTicketPrize) : undefined,
    playerList: toRecords(details.playerList),
    results: toRecords(details.results),
    rankings: enrichRankingCountries(details.rankings, details.playerList, details.results),
    activeRooms: isOver
      ? []
      : toRecords<TournamentActiveRoom>(details.activeRooms).filter(({ roomId }) => toText(roomId)),
    viewerRoomId: toText(live.viewerRoomId)?.trim() || null,
    serverTime: toText(details.serverTime) ?? undefined,
  };
}

export const noneRemaining = { activePlayerCount: 0, playersRemaining: 0, remainingPlayerCount: 0 };

function readRemaining(live: JsonRecord): Partial<TournamentRecord> {
  return {
    activePlayerCount: toNumber(live.activePlayerCount),
    playersRemaining: toNumber(live.playersRemaining),
    remainingPlayerCount: toNumber(live.remainingPlayerCount),
  };
}

function readTotals(live: JsonRecord): Partial<TournamentRecord> {
  return {
    playerCount: toNumber(live.playerCount),
    totalRegisteredPlayerCount: toNumber(live.totalRegisteredPlayerCount),
  };
}

function readMoney(
  source: JsonRecord,
): Pick<TournamentRecord, 'buyIn' | 'entryFee' | 'prizePool' | 'guaranteedPrizePool'> {
  return {
    buyIn: toAmount(source.buyIn),
    entryFee: toAmount(source.entryFee) ?? 0,
    prizePool: toAmount(source.prizePool) ?? 0,
    guaranteedPrizePool: toAmount(source.guaranteedPrizePool) ?? undefined,
  };
}

function readRegistration(source: JsonRecord): Partial<TournamentRecord> {
  return {
    isRegistrationOpen: toFlag(source.isRegistrationOpen),
    isLateRegistrationActive: toFlag(source.isLateRegistrationActive),
    registrationEndsAt: toTextOrNull(source.registrationEndsAt),
    lateRegistrationClosedAt: toTextOrNull(source.lateRegistrationClosedAt),
  };
}

function readFlags(source: JsonRecord): Pick<TournamentRecord, 'isPasswordProtected' | 'hasPasswordAccess'> {
  return {
    isPasswordProtected: toFlag(source.isPasswordProtected),
    hasPasswordAccess: toFlag(source.hasPasswordAccess),
  };
}

function toRecords<Entry>(value: unknown): Entry[] {
  return toList(value).filter(isRecord) as Entry[];
}

function isTicketPrize(value: unknown): value is TicketPrize {
  const { position, ticketName } = toRecord(value);
  return toFiniteNumber(position) !== null && toText(ticketName) !== null;
}

function toNumber(value: unknown): number | undefined {
  return toFiniteNumber(value) ?? undefined;
}

function toTextOrNull(value: unknown): string | null | undefined {
  return typeof value === 'string' || value === null ? value : undefined;
}
