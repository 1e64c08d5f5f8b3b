/*
 * Turns a loosely typed tournament record into one whose fields have kinds that the client can
 * rely on. Four readers each build a group of fields from the same source, for names, terms,
 * people and course, and `readTournament` merges the groups. Fields that must be there fall back
 * to a value such as 0, an empty text or an empty list, while the others become undefined or null.
 * Nothing is stored between calls, so the exported functions can be used in any order.
 */
import type {
  TicketPrize,
  TournamentActiveRoom,
  TournamentPlayer,
  TournamentRankingRow,
  TournamentRecord,
  TournamentStatus,
} from '../../protocol/tournament';
import {
  isRecord,
  toAmount,
  toFiniteNumber,
  toFlag,
  toIdentifier,
  toList,
  toRecord,
  toText,
  withFields,
  type JsonRecord,
} from '../../protocol/values';

/**
 * `satisfies` lets the compiler refuse an entry that is no TournamentStatus, but it doesn't notice
 * one that is missing. The wider string type lets `includes` take any text.
 */
const statuses: readonly string[] = [
  'registering',
  'registration',
  'late_registration',
  'starting',
  'running',
  'paused',
  'completed',
  'cancelled',
] satisfies TournamentStatus[];

const gameTypes: readonly string[] = ['texas', 'aof', 'omaha'];

/**
 * A tournament as the lobby's feed, the schedule or its own lobby describes it. What is left out or of another kind
 * counts as not said. `others`: what the record shall have besides, though nobody here knows it.
 */
export function readTournament(source: JsonRecord, gameId: string, others: object = {}): TournamentRecord {
  // A schedule has thousands of them, and one literal of all these spreads takes many times as long.
  const record = withFields(others, readNames(source, gameId));
  // Assigning copies undefined too, so a field that these three readers list replaces one of the
  // same name in `others` even when the source doesn't say it. The groups share no field, so their
  // order doesn't matter.
  return Object.assign(record, readTerms(source), readPeople(source), readCourse(source));
}

/** Null for a status that this client doesn't know. */
export function normalizeTournamentStatus(status: unknown): TournamentStatus | null {
  // Case and outer spaces don't count: " Running " is read as "running". What isn't text becomes
  // an empty name, which no list holds, and so gives null.
  const name = readName(status);
  if (name === 'scheduled') return 'registration';
  return statuses.includes(name) ? (name as TournamentStatus) : null;
}

/**
 * For whoever needs some status in any case. An unknown one can't be told from a real
 * "registration" afterwards; ask `normalizeTournamentStatus` where that matters.
 */
export function statusOrRegistration(status: unknown): TournamentStatus {
  return normalizeTournamentStatus(status) ?? 'registration';
}

/**
 * Null for an unknown game, so that the caller picks the fallback.
 */
export function normalizeGameType(gameType: unknown): string | null {
  const name = readName(gameType);
  return gameTypes.includes(name) ? name : null;
}

/**
 * Here a missing username becomes an empty text, where `readPlayer` leaves it undefined. A missing
 * balance counts as 0, but a missing position or prize stays undefined, so it can't pass for a
 * real 0.
 */
export function readRankingRow(row: JsonRecord): TournamentRankingRow {
  return withFields(readPlayer(row), {
    username: toText(row.username) ?? '',
    balance: toAmount(row.balance) ?? 0,
    position: toAmount(row.position) ?? undefined,
    prize: toAmount(row.prize) ?? undefined,
    eliminationTime: toText(row.eliminationTime),
    registrationTime: toText(row.registrationTime),
    chipsBeforeElimination: toFiniteNumber(row.chipsBeforeElimination),
  });
}

/**
 * The game id is the caller's; the source's own `gameId` isn't read. It also stands in for a
 * missing tournament id. An empty `gameType` gives way to `type`, but a filled one that is unknown
 * doesn't: "chess" with the type "aof" ends as "texas".
 */
function readNames(source: JsonRecord, gameId: string) {
  return {
    gameId,
    tournamentId: toIdentifier(source.tournamentId) ?? gameId,
    tournamentGameId: toIdentifier(source.tournamentGameId) ?? undefined,
    tournamentTemplateId: toIdentifier(source.tournamentTemplateId) ?? undefined,
    templateId: toIdentifier(source.templateId) ?? undefined,
    templateName: toText(source.templateName) ?? undefined,
    name: toText(source.name) ?? toText(source.tournamentName) ?? '',
    imageName: toText(source.imageName) ?? undefined,
    type: normalizeGameType(source.gameType || source.type) ?? 'texas',
    isSatellite: source.isSatellite === true,
    isEvent: source.isEvent === true,
    isPasswordProtected: toFlag(source.isPasswordProtected),
    hasPasswordAccess: toFlag(source.hasPasswordAccess),
    accessRequired: toFlag(source.accessRequired),
    accessCode: toText(source.accessCode) ?? undefined,
  };
}

/** What it costs, what there is to win, and who gets in until when. */
function readTerms(source: JsonRecord) {
  // Only the buy-in stays null when it is unknown, so that it differs from a buy-in of 0.
  // `payoutStructure` passes unchecked, and every currency type but "crypto" counts as "fiat".
  // `ticketPrizes` is undefined without a list, but empty when the list has no usable prize.
  return {
    buyIn: toAmount(source.buyIn),
    entryFee: toAmount(source.entryFee) ?? 0,
    prizePool: toAmount(source.prizePool) ?? 0,
    guaranteedPrizePool: toAmount(source.guaranteedPrizePool) ?? undefined,
    payoutStructure: source.payoutStructure,
    ticketPrizes: Array.isArray(source.ticketPrizes) ? source.ticketPrizes.filter(isTicketPrize) : undefined,
    currency: toText(source.currency) ?? '',
    currencyType: readName(source.currencyType) === 'crypto' ? 'crypto' : 'fiat',
    startingChips: toAmount(source.startingChips) ?? undefined,
    minPlayers: toAmount(source.minPlayers) ?? 0,
    maxPlayers: toAmount(source.maxPlayers) ?? 0,
    registrationEntryMode: toText(source.registrationEntryMode) ?? undefined,
    isRegistrationOpen: toFlag(source.isRegistrationOpen),
    isLateRegistrationActive: toFlag(source.isLateRegistrationActive),
    registrationEndsAt: toText(source.registrationEndsAt),
    lateRegistrationClosedAt: toText(source.lateRegistrationClosedAt),
    lateRegistrationMinutes: toAmount(source.lateRegistrationMinutes) ?? undefined,
    registrationDurationMinutes: toAmount(source.registrationDurationMinutes) ?? undefined,
  };
}

/**
 * The number of registered players is the first that is said: `registeredPlayerCount`, then
 * `playerCount`, then the length of `playerList`. With two listed players and no count it is 2.
 * `registeredPlayers` has no say in it.
 */
function readPeople(source: JsonRecord) {
  const playerList = listRecords(source.playerList).map(readPlayer);
  const playerCount = toAmount(source.playerCount) ?? undefined;
  return {
    playerList,
    playerCount,
    registeredPlayers: listRecords(source.registeredPlayers).map(readPlayer),
    registeredPlayerCount: toAmount(source.registeredPlayerCount) ?? playerCount ?? playerList.length,
    totalRegisteredPlayerCount: toAmount(source.totalRegisteredPlayerCount) ?? undefined,
    activePlayerCount: toAmount(source.activePlayerCount) ?? undefined,
    playersRemaining: toAmount(source.playersRemaining) ?? undefined,
    remainingPlayerCount: toAmount(source.remainingPlayerCount) ?? undefined,
    isUserRegistered: toFlag(source.isUserRegistered),
    rankings: listRecords(source.rankings).map(readRankingRow),
    results: Array.isArray(source.results) ? listRecords(source.results) : undefined,
  };
}

/** When it is played, where, and how far it has come. */
function readCourse(source: JsonRecord) {
  // A viewer's room id of nothing but spaces ends as null, which is why `||` follows the trim.
  // Active rooms without an id are filtered out, whereas the entries of `tables` and the value of
  // `currentBlindLevel` are passed on unchecked.
  return {
    status: statusOrRegistration(source.status),
    startTime: toText(source.startTime) ?? '',
    endTime: toText(source.endTime) ?? undefined,
    scheduledBreakActive: toFlag(source.scheduledBreakActive),
    addonBreakActive: toFlag(source.addonBreakActive),
    currentLevel: toAmount(source.currentLevel) ?? 0,
    currentBlindLevel: source.currentBlindLevel,
    blindStructureSnapshot: listRecords(source.blindStructureSnapshot),
    tournamentExtraInformation: isRecord(source.tournamentExtraInformation)
      ? source.tournamentExtraInformation
      : undefined,
    tables: toList(source.tables),
    activeRooms: toList(source.activeRooms)
      .map(readActiveRoom)
      .filter((room) => room !== null),
    viewerRoomId: toIdentifier(source.viewerRoomId)?.trim() || null,
    updatedAt: toText(source.updatedAt) ?? undefined,
    serverTime: toText(source.serverTime) ?? undefined,
  };
}

/**
 * A player without an id is kept with an empty one, so he still counts in the list's length. Code
 * that looks players up by id must expect several with the id "".
 */
function readPlayer(player: JsonRecord): TournamentPlayer {
  return withFields(player, {
    userId: toIdentifier(player.userId) ?? toIdentifier(player.playerId) ?? '',
    username: toText(player.username) ?? undefined,
  });
}

/** Some lists hold only the tables' ids. */
function readActiveRoom(value: unknown): TournamentActiveRoom | null {
  const room = toRecord(value);
  // A bare "r1" is an id itself and becomes a room with an empty table name. For a record,
  // `roomId` goes before `tableId`.
  const roomId = toIdentifier(value) ?? toIdentifier(room.roomId) ?? toIdentifier(room.tableId);
  if (roomId === null) return null;
  return withFields(room, {
    roomId,
    tableName: toText(room.tableName) ?? '',
    playerCount: toAmount(room.playerCount) ?? undefined,
    maximumPlayers: toAmount(room.maximumPlayers) ?? undefined,
    isFinalTournamentTable: toFlag(room.isFinalTournamentTable),
  });
}

/**
 * Null and other non-records go through `toRecord` first, since taking fields out of null would
 * throw. The position must be a finite number, but its range isn't checked.
 */
function isTicketPrize(value: unknown): value is TicketPrize {
  const { position, ticketName } = toRecord(value);
  return toFiniteNumber(position) !== null && toText(ticketName) !== null;
}

/**
 * Gives an empty list when there is none, and leaves out single entries that aren't records, so
 * the row readers can take fields without asking.
 */
function listRecords(value: unknown): JsonRecord[] {
  return toList(value).filter(isRecord);
}

/**
 * The empty text stands for everything that isn't text, so callers can compare without a check for
 * null.
 */
function readName(value: unknown): string {
  return typeof value === 'string' ? value.trim().toLowerCase() : '';
}
