/*
 * Turns the server's untyped answers into the history's records. Each exported reader takes an
 * unknown value, passes it through toRecord and converts it field by field, so a record holds just
 * the fields named here and nothing else the server may add. Nested parts go to the private
 * readers below, which work the same way, and lists are read item by item. Nothing is cached or
 * shared between calls.
 */
import { toFiniteNumber, toFlag, toIdentifier, toList, toRecord, toText } from '../../../protocol/values';
import type {
  CashCurrencyOption,
  CashHandDetailsRecord,
  CashHandHistoryItem,
  CashHandPlayer,
  HandAction,
  HandBlinds,
  HandWinner,
  HistoryPage,
  HistoryTime,
  OwnHand,
  ShownHand,
  TournamentHistoryItem,
  TournamentLeaderboardEntry,
  TournamentResult,
} from './historyRecords';

/**
 * Pages of different lists share this reader and differ in `readItem`. It is handed straight to
 * map, which also passes an index and the array, so a reader with an optional second parameter
 * would receive the index there.
 */
export function readHistoryPage<Item>(value: unknown, readItem: (item: unknown) => Item): HistoryPage<Item> {
  const { items, nextCursor } = toRecord(value);
  // The cursor has the same three forms as a time, text, number or null, so toTime reads it too.
  // No date is parsed on the way.
  return { items: toList(items).map(readItem), nextCursor: toTime(nextCursor) };
}

/**
 * Also the base of readCashHandDetails: a field added here turns up in the details as well.
 */
export function readCashHand(value: unknown): CashHandHistoryItem {
  const hand = toRecord(value);
  return {
    gameId: toIdentifier(hand.gameId),
    roomId: toIdentifier(hand.roomId),
    roomName: toText(hand.roomName),
    gameType: toText(hand.gameType),
    tableType: toText(hand.tableType),
    startedAt: toTime(hand.startedAt),
    finishedAt: toTime(hand.finishedAt),
    blinds: readBlinds(hand.blinds),
    communityCards: toCards(hand.communityCards),
    pot: toFiniteNumber(hand.pot),
    currency: toText(hand.currency),
    user: readOwnHand(hand.user),
    winners: toList(hand.winners).map(readWinner),
  };
}

/**
 * Reads the same value twice: readCashHand takes what a list row has too, and the three lists are
 * added to it. The spread also brings `roomId` along at run time, though the details' type doesn't
 * declare it.
 */
export function readCashHandDetails(value: unknown): CashHandDetailsRecord {
  const { players, showdownCards, turnHistory } = toRecord(value);
  return {
    ...readCashHand(value),
    players: toList(players).map(readPlayer),
    showdownCards: toList(showdownCards).map(readShownHand),
    turnHistory: toList(turnHistory).map(readAction),
  };
}

/**
 * Fills the fields that the type marks as optional too, with null where nothing can be read.
 * `user` becomes an object even if its fields are all null. A missing key therefore comes from the
 * redaction that may follow, not from here. The two password flags must be read, as that redaction
 * works with them.
 */
export function readPlayedTournament(value: unknown): TournamentHistoryItem {
  const tournament = toRecord(value);
  return {
    tournamentGameId: toIdentifier(tournament.tournamentGameId),
    tournamentTemplateId: toIdentifier(tournament.tournamentTemplateId),
    name: toText(tournament.name),
    gameType: toText(tournament.gameType),
    status: toText(tournament.status),
    startTime: toTime(tournament.startTime),
    endTime: toTime(tournament.endTime),
    buyIn: toFiniteNumber(tournament.buyIn),
    entryFee: toFiniteNumber(tournament.entryFee),
    prizePool: toFiniteNumber(tournament.prizePool),
    totalPlayers: toFiniteNumber(tournament.totalPlayers),
    totalHandCount: toFiniteNumber(tournament.totalHandCount),
    isPasswordProtected: toFlag(tournament.isPasswordProtected),
    hasPasswordAccess: toFlag(tournament.hasPasswordAccess),
    user: readResult(tournament.user),
  };
}

export function readLeaderboardEntry(value: unknown): TournamentLeaderboardEntry {
  const entry = toRecord(value);
  // `entry` has been through toRecord already; readName accepts any value and simply does so
  // again.
  return { ...readName(entry), position: toFiniteNumber(entry.position), prize: toFiniteNumber(entry.prize) };
}

/** Without a currency and its type there is nothing to choose. */
export function readCurrencyOptions(values: unknown[]): CashCurrencyOption[] {
  // An empty array drops the option and an array of one keeps it, so flatMap filters and converts
  // in one pass. An empty text is falsy and drops the option as well, while a missing base
  // currency only becomes null.
  return values.flatMap((value) => {
    const option = toRecord(value);
    const currency = toText(option.currency);
    const currencyType = toText(option.currencyType);
    return currency && currencyType ? [{ currency, currencyType, baseCurrency: toText(option.baseCurrency) }] : [];
  });
}

/**
 * The pair that winners, players, shown hands, results and the viewer's own seat have in common.
 * Callers spread it into their record.
 */
function readName(value: unknown): { userId: string | null; username: string | null } {
  const { userId, username } = toRecord(value);
  return { userId: toIdentifier(userId), username: toText(username) };
}

function readBlinds(value: unknown): HandBlinds {
  const { ante, big, small } = toRecord(value);
  return { small: toFiniteNumber(small), big: toFiniteNumber(big), ante: toFiniteNumber(ante) };
}

function readOwnHand(value: unknown): OwnHand {
  const { balanceAfter, balanceBefore, holeCards, netAmount, seatIndex } = toRecord(value);
  return {
    ...readName(value),
    seatIndex: toFiniteNumber(seatIndex),
    holeCards: toCards(holeCards),
    balanceBefore: toFiniteNumber(balanceBefore),
    balanceAfter: toFiniteNumber(balanceAfter),
    netAmount: toFiniteNumber(netAmount),
  };
}

function readWinner(value: unknown): HandWinner {
  const { amount, handRankName } = toRecord(value);
  return { ...readName(value), amount: toFiniteNumber(amount), handRankName: toText(handRankName) };
}

function readPlayer(value: unknown): CashHandPlayer {
  const { finalBalance, holeCards, initialBalance } = toRecord(value);
  return {
    ...readName(value),
    initialBalance: toFiniteNumber(initialBalance),
    finalBalance: toFiniteNumber(finalBalance),
    holeCards: toCards(holeCards),
  };
}

function readShownHand(value: unknown): ShownHand {
  const { cards, handRankName } = toRecord(value);
  return { ...readName(value), cards: toCards(cards), handRankName: toText(handRankName) };
}

/**
 * Doesn't use readName, because an action keeps its player's id under `playerId` rather than
 * `userId`.
 */
function readAction(value: unknown): HandAction {
  const entry = toRecord(value);
  return {
    time: toTime(entry.time),
    roundName: toText(entry.roundName),
    playerId: toIdentifier(entry.playerId),
    username: toText(entry.username),
    action: toText(entry.action),
    amount: toFiniteNumber(entry.amount),
  };
}

function readResult(value: unknown): TournamentResult {
  const result = toRecord(value);
  return {
    ...readName(result),
    position: toFiniteNumber(result.position),
    prize: toFiniteNumber(result.prize),
    eliminatedAt: toTime(result.eliminatedAt),
    rebuyCount: toFiniteNumber(result.rebuyCount),
    addonCount: toFiniteNumber(result.addonCount),
  };
}

/**
 * Text is tried first and a number only if toText gives null. ISO text thus stays text and
 * milliseconds stay a number; whoever shows the time has to cope with both.
 */
function toTime(value: unknown): HistoryTime {
  return toText(value) ?? toFiniteNumber(value);
}

/**
 * Entries that toText can't read are left out, not replaced: if the second of three cards is
 * unreadable, two remain and the third moves to index 1. The cast is needed because the filter's
 * condition doesn't narrow the element type.
 */
function toCards(value: unknown): string[] {
  return toList(value).filter((card) => toText(card) !== null) as string[];
}
