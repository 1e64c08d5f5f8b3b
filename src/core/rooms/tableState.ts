import type { IJoinedRoomState, RoomServerState } from '../../protocol/room';
import { isRecord, type JsonRecord } from '../../protocol/values';
import { normalizeShowdownHandEvidence } from './showdownEvidence';

/** A table as the server states it, with what the client adds before it becomes a record. */
export type TableState = RoomServerState & Partial<Omit<IJoinedRoomState, keyof RoomServerState>>;

type FieldCheck = (entry: unknown) => boolean;

const isText: FieldCheck = (value) => typeof value === 'string';
const isNumber: FieldCheck = (value) => typeof value === 'number';
const isPlayer: FieldCheck = (entry) => isRecord(entry) && isText(entry.userId) && entry.userId !== '';

/** Lists that screens walk through, and what their entries must be. */
const lists: Record<string, FieldCheck> = {
  players: isPlayer,
  communityCards: isText,
  deck: isText,
  sidePots: isRecord,
  visibleSidePots: isRecord,
  eligiblePotPlayers: isText,
  winners: isPlayer,
  nonWinners: isPlayer,
  winnersPotDistribution: isRecord,
  showdownCards: isPlayer,
  playerTurnHistory: isRecord,
  topUpNextHandPlayers: isText,
  topUpAllHandsPlayers: isText,
  willSitOutNextHandPlayers: isText,
  willSitOutNextBbPlayers: isText,
  playersWaitingForBB: isText,
  activityMessages: isRecord,
  chatMessages: isRecord,
};

/** Single values that screens format or show. */
const values: Record<string, FieldCheck> = {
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
};

/** Single values for which null says that there is none. */
const optionalValues: Record<string, FieldCheck> = {
  stateName: isText,
  roundName: isText,
  dealerId: isText,
  smallBlindId: isText,
  bigBlindId: isText,
  activePlayerId: isText,
  playerSeatIndex: isNumber,
  pot: isNumber,
  currentBet: isNumber,
  pendingBalanceUpdates: Array.isArray,
};

/**
 * Leaves out what would make a screen fail: a field of the wrong kind counts as not sent. Fields that nobody here
 * knows pass through.
 */
export function readTableState(source: JsonRecord): TableState {
  const state: JsonRecord = { ...source };
  for (const name in lists) {
    if (name in source) keep(state, name, readList(source[name], lists[name]!));
  }
  if (state.players) state.players = (state.players as JsonRecord[]).map(readPlayer);
  if (state.winners) state.winners = toResults(state.winners);
  if (state.nonWinners) state.nonWinners = toResults(state.nonWinners);
  for (const name in values) {
    if (name in source && !values[name]!(source[name])) delete state[name];
  }
  for (const name in optionalValues) {
    if (name in source && source[name] !== null && !optionalValues[name]!(source[name])) delete state[name];
  }
  return state as TableState;
}

function readPlayer(player: JsonRecord): JsonRecord {
  const { cards, ...rest } = player;
  return cards == null || Array.isArray(cards) ? player : rest;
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
