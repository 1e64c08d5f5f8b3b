import { isCardList } from '../../protocol/cards';
import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { RoomServerState, TableAction } from '../../protocol/room';
import { isRecord, toAmount, toText, type JsonRecord } from '../../protocol/values';
import { readActivityMessage } from './activityMessage';
import { normalizeShowdownHandEvidence } from './showdownEvidence';

/** A table as the server states it, with what the client adds before it becomes a record. */
export type TableState = RoomServerState & Partial<Omit<IJoinedRoomState, keyof RoomServerState>>;

type FieldCheck = (entry: unknown) => boolean;
type FieldChecks = readonly [name: string, check: FieldCheck][];

const isText: FieldCheck = (value) => typeof value === 'string';
const isNumber: FieldCheck = (value) => typeof value === 'number';
const isAmount: FieldCheck = (value) => toAmount(value) !== null;
const isPlayer: FieldCheck = (entry) => isRecord(entry) && isText(entry.userId) && entry.userId !== '';
const isTime: FieldCheck = (value) => isText(value) || isNumber(value);
const isNotification: FieldCheck = (entry) => isRecord(entry) && isText(entry.message) && isText(entry.type);
const isPendingBalance: FieldCheck = (entry) => isRecord(entry) && isText(entry.playerId);
const isHand: FieldCheck = (entry) =>
  isRecord(entry) && isPlayer(entry) && (entry.cards == null || isCardList(entry.cards));

/** Lists that screens walk through, and what their entries must be. */
const lists: FieldChecks = Object.entries({
  players: isPlayer,
  communityCards: isText,
  deck: isText,
  sidePots: isRecord,
  visibleSidePots: isRecord,
  eligiblePotPlayers: isText,
  winners: isHand,
  nonWinners: isHand,
  winnersPotDistribution: isRecord,
  showdownCards: isHand,
  playerTurnHistory: isRecord,
  topUpNextHandPlayers: isText,
  topUpAllHandsPlayers: isText,
  willSitOutNextHandPlayers: isText,
  willSitOutNextBbPlayers: isText,
  playersWaitingForBB: isText,
  activityMessages: isRecord,
  chatMessages: isRecord,
});

/** Single values that screens format or show. */
const values: FieldChecks = Object.entries({
  name: isText,
  type: isText,
  gameType: isText,
  currentGameId: isText,
  currency: isText,
  currencyType: isText,
  stakeLevel: isText,
  smallBlind: isNumber,
  bigBlind: isNumber,
  ante: isNumber,
  minBuyIn: isNumber,
  maxBuyIn: isNumber,
  minPlayers: isNumber,
  maxPlayers: isNumber,
  turnTime: isNumber,
  visiblePot: isNumber,
  secondsUntilNextGame: isNumber,
});

/** Single values for which null says that there is none. */
const optionalValues: FieldChecks = Object.entries({
  stateName: isText,
  roundName: isText,
  dealerId: isText,
  smallBlindId: isText,
  bigBlindId: isText,
  activePlayerId: isText,
  currentTurnStartTime: isText,
  addonEndsAt: isTime,
  pendingNotification: isNotification,
  playerSeatIndex: isNumber,
  pot: isNumber,
  currentBet: isNumber,
  pendingBalanceUpdates: isListOf(isPendingBalance),
});

/** The same of each player. */
const playerValues: FieldChecks = Object.entries({
  avatarUrl: isText,
  countryCode: isText,
  seatIndex: isNumber,
  balance: isAmount,
  currentBet: isAmount,
  totalBet: isAmount,
  betAmount: isAmount,
  cards: isCardList,
  availableActions: isListOf(isTableAction),
  potentialActions: isListOf(isTableAction),
  sitOutBank: isRecord,
});

export function isTableAction(entry: unknown): entry is TableAction {
  return isRecord(entry) && toText(entry.type) !== null;
}

function isListOf(isEntry: FieldCheck): FieldCheck {
  return (value) => Array.isArray(value) && value.every(isEntry);
}

/**
 * Leaves out what would make a screen fail: a field of the wrong kind counts as not sent. Fields that nobody here
 * knows pass through.
 */
export function readTableState(source: JsonRecord): TableState {
  const state: JsonRecord = { ...source };
  for (const [name, isEntry] of lists) {
    if (name in source) keep(state, name, readList(source[name], isEntry));
  }
  if (state.players) state.players = (state.players as JsonRecord[]).map(readPlayer);
  if (state.activityMessages) {
    state.activityMessages = (state.activityMessages as JsonRecord[]).map(readActivityMessage);
  }
  if (state.winners) state.winners = toResults(state.winners);
  if (state.nonWinners) state.nonWinners = toResults(state.nonWinners);
  for (const [name, isValue] of values) {
    if (name in source && !isValue(source[name])) delete state[name];
  }
  dropWrong(state, optionalValues);
  return state as TableState;
}

function readPlayer(source: JsonRecord): JsonRecord {
  const player: JsonRecord = { ...source, username: toText(source.username) ?? '' };
  dropWrong(player, playerValues);
  return player;
}

function dropWrong(record: JsonRecord, checks: FieldChecks): void {
  for (const [name, isValue] of checks) {
    const value = record[name];
    if (value != null && !isValue(value)) delete record[name];
  }
}

function toResults(entries: unknown): unknown[] {
  return (entries as unknown[]).map(normalizeShowdownHandEvidence);
}

/** Null is an empty list; recordings may also hold sets. */
function readList(value: unknown, isEntry: FieldCheck): unknown[] | undefined {
  if (value === null) return [];
  const list = value instanceof Set ? [...value] : value;
  return Array.isArray(list) ? list.filter(isEntry) : undefined;
}

function keep(state: JsonRecord, name: string, value: unknown): void {
  if (value === undefined) delete state[name];
  else state[name] = value;
}
