/*
 * Turns a server's untyped record of a table into a typed state. `readTableState` hands the record
 * to `readFields`, which has a reader for each known name, and lists of players, results, turns
 * and pots go on to readers of a single entry. The table's own fields get no defaults here, apart
 * from null for a list, so that a later step can still tell what was sent from what was left out.
 * `readStanding` fills the gaps afterwards.
 */
import {
  amount,
  anything,
  cards,
  flag,
  listOf,
  or,
  orNull,
  recordOf,
  text,
  time,
  type FieldReader,
} from '../../protocol/fieldReaders';
import type { PendingBalanceUpdate, RoomServerState, ShowdownCards, SidePot } from '../../protocol/room';
import { isRecord, toFiniteNumber, type JsonRecord } from '../../protocol/values';
import type { IJoinedRoomState, TableNotification } from '../model/IJoinedRoomState';
import { readActivityMessage } from './activityMessage';
import { readHandResult } from './readHandResult';
import { readRoomPlayer } from './readRoomPlayer';
import { readTurnRecord } from './readTurnRecord';

/** A table as the server states it, with what the client adds before it becomes a record. */
export type TableState = RoomServerState & Partial<Omit<IJoinedRoomState, keyof RoomServerState>>;

/** These can't be judged alone, and are checked where they are used. */
type CheckedLater = 'debugCommunityCards' | 'debugHandRankings' | 'showdownEquity';
/**
 * Fields of the joined table's record that a source may carry as well; they go through readers
 * like the rest.
 */
type Notes = Pick<IJoinedRoomState, 'activityMessages' | 'chatMessages' | 'pendingNotification'>;

/**
 * No field is named as required, unlike in the readers below, so a pot without an id is kept. An
 * amount that can't be read counts as 0.
 */
const readSidePot = recordOf<SidePot>({
  amount: or(amount, 0),
  potIndex: amount,
  id: text,
  eligiblePlayerIds: listOf(text),
  eligiblePlayers: listOf(text),
  contributors: listOf(anything),
});

/**
 * An entry without a user id is dropped, as nobody could be matched to the cards. `show` is false
 * unless it is readably true.
 */
const readShowdownCards = recordOf<ShowdownCards>(
  { userId: or(text, ''), username: text, cards: or(cards, []), show: or(flag, false) },
  'userId',
);

const readBalanceUpdate = recordOf<PendingBalanceUpdate>({ playerId: or(text, ''), amount: or(amount, 0) }, 'playerId');

const readNotification = recordOf<TableNotification>(
  { message: or(text, ''), type: or(text, ''), timestamp: or(amount, 0) },
  'message',
);

/**
 * Shared by all lists of user ids. Repeated ids are kept at this stage; `readStanding` takes them
 * out of those it treats as sets.
 */
const userIds = listOrNone(text);

/**
 * The names in `CheckedLater` have no reader here, so they pass through as sent. The readers
 * differ in what null means: with `orNull` it remains a value, such as a table with no dealer, and
 * with `listOrNone` it becomes an empty list.
 */
const readFields = recordOf<Omit<RoomServerState, CheckedLater> & Partial<Notes>>({
  name: text,
  type: text,
  gameType: text,
  currentGameId: text,
  tableNumber: amount,
  smallBlind: amount,
  bigBlind: amount,
  ante: amount,
  minBuyIn: amount,
  maxBuyIn: amount,
  minPlayers: amount,
  maxPlayers: amount,
  currencyType: text,
  currency: text,
  currencyPrecision: amount,
  exchangeCurrencyValue: amount,
  stakeLevel: text,
  seatingMode: text,
  quickJoinGroupId: text,
  quickJoinEnabled: flag,
  canAcceptQuickJoinSeat: flag,
  isActive: flag,
  isTableClosed: flag,
  isPausedForTableOperation: flag,
  turnTime: amount,
  secondsBeforeRemovingSitOutPlayers: amount,

  players: listOrNone(readRoomPlayer),
  spectators: anything,
  playerSeatIndex: orNull(amount),
  playerSatCount: amount,
  dealerId: orNull(text),
  smallBlindId: orNull(text),
  bigBlindId: orNull(text),
  topUpNextHandPlayers: userIds,
  topUpAllHandsPlayers: userIds,
  willSitOutNextHandPlayers: userIds,
  willSitOutNextBbPlayers: userIds,
  playersWaitingForBB: userIds,
  pendingBalanceUpdates: orNull(listOf(readBalanceUpdate)),

  stateName: orNull(text),
  roundName: orNull(text),
  communityCards: listOrNone(text),
  deck: listOrNone(text),
  pot: orNull(amount),
  // All-in-or-fold tables are asked anew for pots that are no numbers, so nothing is made of a text here.
  mainPot: (value) => toFiniteNumber(value) ?? undefined,
  sidePots: listOrNone(readSidePot),
  visibleSidePots: listOrNone(readSidePot),
  visiblePot: amount,
  eligiblePotPlayers: userIds,
  currentBet: orNull(amount),
  potBeforeDistribution: amount,
  roundingDust: amount,
  winners: listOrNone(readHandResult),
  nonWinners: listOrNone(readHandResult),
  winnersPotDistribution: listOrNone(anything),
  showdown: flag,
  foldWin: flag,
  byDefault: flag,
  shouldShowdown: flag,
  shouldEndRound: flag,
  showdownCards: listOrNone(readShowdownCards),
  playersActedThisRound: amount,
  playerTurnHistory: listOrNone(readTurnRecord),
  playerEquities: anything,
  consecutiveGamesCount: amount,
  secondsUntilNextGame: amount,

  activePlayerId: orNull(text),
  currentTurnStartTime: orNull(text),

  isTournamentTable: flag,
  isFinalTournamentTable: flag,
  tournamentGameId: text,
  tournamentId: text,
  tournamentName: text,
  addonEnabled: flag,
  addonEndsAt: orNull(time),
  tournamentExtraInformation: orNull((value) => (isRecord(value) ? value : undefined)),
  isTournamentStarting: flag,
  prizePool: amount,
  guaranteedPrizePool: amount,

  activityMessages: listOrNone((value) => (isRecord(value) ? readActivityMessage(value) : undefined)),
  chatMessages: listOrNone(anything),
  pendingNotification: orNull(readNotification),
});

/** With fields that nobody here knows. What doesn't fit counts as not sent, and so changes nothing at the table. */
export function readTableState(source: JsonRecord): TableState {
  // The cast covers the fields without a reader, so nothing has checked their kind yet when they
  // leave here.
  return readFields(source) as TableState;
}

/** Null is an empty list; recordings may also hold sets. */
function listOrNone<Entry>(read: FieldReader<Entry | undefined>): FieldReader<Entry[] | undefined> {
  const readList = listOf(read);
  // Undefined isn't turned into a list, so an absent `winners` stays unsaid, while `winners: null`
  // clears them. A Set is spread into an array first, in its own order.
  return (value) => (value === null ? [] : readList(value instanceof Set ? [...value] : value));
}
