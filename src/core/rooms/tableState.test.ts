/*
 * Tests the reading of a table's state against one sound sample, which serves both as input and as
 * the measure of what kind each value must have. `changeEach` puts an odd value into one place of
 * the sample at a time, `readTableState` reads the outcome, and `findOddPlaces` lists where a
 * value of another kind came through. A field that the sample lacks is tried by none of this, so a
 * new field should be added to the sample as well.
 */
import { describe, expect, it } from 'vitest';
import type { HandResult } from '../../protocol/gameplay';
import type { PlayerTurnRecord, RoomPlayer, RoomServerState } from '../../protocol/room';
import { isRecord, type JsonRecord } from '../../protocol/values';
import { readTableState } from './tableState';

/**
 * Makes each optional field required and takes null away, so the compiler asks for a sample of
 * every field of a player, a result and a turn. `table` is checked against a partial form, where a
 * gap goes unnoticed.
 */
type Whole<T> = { [Name in keyof T]-?: NonNullable<T[Name]> };

const cards = ['AS', 'KD'];
const actions = [{ type: 'call', minAmount: 2, maxAmount: 2, timer: 15_000 }];
const pot = { amount: 4, potIndex: 0, id: 'side-1', eligiblePlayerIds: ['u1'], eligiblePlayers: ['u1'] };

/**
 * `autoAction` is left out because its reader accepts anything, so there is no kind to hold it to.
 */
const player: Whole<Omit<RoomPlayer, 'autoAction'>> = {
  userId: 'u1',
  username: 'North',
  seatIndex: 2,
  balance: 100,
  avatarUrl: './north.png',
  countryCode: 'DE',
  seatPending: false,
  cashParticipationId: 'p1',
  isDisconnected: false,
  cards,
  availableActions: actions,
  potentialActions: actions,
  currentBet: 2,
  totalBet: 2,
  betAmount: 2,
  pot: 4,
  isDealer: true,
  position: 'D',
  status: 'active',
  subStatus: 'issuingTurn',
  isIdle: false,
  missedTurnsCount: 1,
  isPlayingCurrentGame: true,
  isActiveInCurrentGame: true,
  isWaitingForNextHand: false,
  hasFolded: false,
  isFolded: false,
  hasFoldedInCurrentGame: false,
  hasActed: true,
  hasActedThisRound: true,
  hasActedThisTurn: true,
  hasTimedOutThisGame: false,
  missedLastTurnBeforeGameEnd: false,
  isAutoActionEnabled: false,
  isSitOut: false,
  isTournamentSitOut: false,
  willSitOutNextGame: false,
  sitOutBank: { isActive: true, remainingSeconds: 60, expiresAt: '2026-01-01T00:00:00.000Z' },
  reloadPending: true,
  reloadOperationId: 'o1',
};

/**
 * The five cards and the tie-break must be valid together, or they would be dropped and the
 * comparison of the whole table would fail. '10S' is already in normal form and so comes back
 * unchanged.
 */
const result: Whole<HandResult> = {
  userId: 'u1',
  username: 'North',
  cards,
  winAmount: 4,
  wonAmount: 4,
  balanceAfterSettlement: 104,
  pot: 4,
  mainPotAmount: 4,
  sidePotAmounts: [{ amount: 1, potIndex: 1, isExcessReturn: false }],
  handCategory: 'one-pair',
  handName: 'One Pair',
  handValue: 2,
  winningCards: cards,
  handRank: { value: 2, handName: 'one pair', handRank: '1204', winningCards: cards },
  hasFolded: false,
  bestFiveCards: ['AS', 'KS', 'QS', 'JS', '10S'],
  tieBreak: { category: 'straight-flush', ranks: [14] },
};

const turn: Whole<PlayerTurnRecord> = {
  time: '10:00',
  roundName: 'flop',
  userId: 'u1',
  username: 'North',
  selectedAction: { action: 'call', amount: 2 },
  availableActions: actions,
  pot: 4,
  communityCards: cards,
  playerBalances: [{ userId: 'u1', username: 'North', amount: 98 }],
  playerCurrentBets: [{ userId: 'u1', amount: 2 }],
  playerCards: [{ userId: 'u1', cards }],
  dealerId: 'u1',
  smallBlindId: 'u2',
  bigBlindId: 'u3',
};

/** A table of which everything is said. */
const table = {
  name: 'Oak',
  type: 'texas',
  gameType: 'texas',
  currentGameId: 'g1',
  tableNumber: 4,
  smallBlind: 1,
  bigBlind: 2,
  ante: 0.5,
  minBuyIn: 40,
  maxBuyIn: 200,
  minPlayers: 2,
  maxPlayers: 6,
  currencyType: 'fiat',
  currency: 'USD',
  currencyPrecision: 2,
  exchangeCurrencyValue: 1,
  stakeLevel: 'low',
  seatingMode: 'manual',
  quickJoinGroupId: 'q1',
  quickJoinEnabled: false,
  canAcceptQuickJoinSeat: false,
  isActive: true,
  isTableClosed: false,
  isPausedForTableOperation: false,
  turnTime: 15,
  secondsBeforeRemovingSitOutPlayers: 60,
  players: [player],
  playerSeatIndex: 2,
  playerSatCount: 1,
  dealerId: 'u1',
  smallBlindId: 'u2',
  bigBlindId: 'u3',
  topUpNextHandPlayers: ['u1'],
  topUpAllHandsPlayers: ['u1'],
  willSitOutNextHandPlayers: ['u1'],
  willSitOutNextBbPlayers: ['u1'],
  playersWaitingForBB: ['u1'],
  pendingBalanceUpdates: [{ playerId: 'u1', amount: 20 }],
  stateName: 'flop',
  roundName: 'flop',
  communityCards: cards,
  deck: cards,
  pot: 4,
  mainPot: 4,
  sidePots: [pot],
  visibleSidePots: [pot],
  visiblePot: 4,
  eligiblePotPlayers: ['u1'],
  currentBet: 2,
  potBeforeDistribution: 4,
  roundingDust: 0.01,
  winners: [result],
  nonWinners: [result],
  showdown: true,
  foldWin: true,
  byDefault: true,
  shouldShowdown: true,
  shouldEndRound: true,
  showdownCards: [{ userId: 'u1', username: 'North', cards, show: true }],
  playersActedThisRound: 1,
  playerTurnHistory: [turn],
  consecutiveGamesCount: 3,
  secondsUntilNextGame: 5,
  activePlayerId: 'u1',
  currentTurnStartTime: '2026-01-01T00:00:00.000Z',
  isTournamentTable: true,
  isFinalTournamentTable: true,
  tournamentGameId: 't1',
  tournamentId: 't1',
  tournamentName: 'Evening',
  addonEnabled: true,
  tournamentExtraInformation: {},
  isTournamentStarting: false,
  prizePool: 100,
  guaranteedPrizePool: 50,
} satisfies Partial<Whole<RoomServerState>>;

/**
 * The lists and records with something odd inside are there for the nested readers: `[null]` in
 * place of the players gets as far as the reader of a single player.
 */
const oddValues = [undefined, null, '', 'odd', '12', 12, -1, true, {}, [], [null], ['odd'], [12], [{}]];

/** The same table, with another value in one place: every place, one after the other. */
function* changeEach(sound: unknown, value: unknown): Generator<unknown> {
  // The value first replaces the whole, then each part in turn. For `{ a: { b: 1 } }` and 'x' this
  // yields 'x', `{ a: 'x' }` and `{ a: { b: 'x' } }`.
  yield value;
  const names = isRecord(sound) ? Object.keys(sound) : [];
  for (const name of names) {
    for (const changed of changeEach((sound as JsonRecord)[name], value)) {
      // Copying at each level keeps the shared sample intact, and everything around the changed
      // place stays sound.
      yield { ...(sound as JsonRecord), [name]: changed };
    }
  }
  // Only the first entry is varied and the others fall away: 'AS', 'KD' becomes a list with the
  // odd value alone.
  if (Array.isArray(sound)) for (const entry of changeEach(sound[0], value)) yield [entry];
}

/** Where a value has not the kind of the sound one. Null and what is left out are the compiler's business. */
function findOddPlaces(value: unknown, sound: unknown, place = ''): string[] {
  if (value == null) return [];
  // `typeof` calls both a list and a record 'object', so lists need the second comparison.
  if (typeof value !== typeof sound || Array.isArray(value) !== Array.isArray(sound)) return [place];
  // Unlike a missing field, a gap in a list is a fault. An empty entry is swapped for a symbol,
  // whose type matches nothing in the sample, so its place gets reported.
  if (Array.isArray(value))
    return value.flatMap((entry) => findOddPlaces(entry ?? Symbol(), (sound as unknown[])[0], `${place}[]`));
  if (!isRecord(value)) return [];
  // Goes by the sample's names, so extra fields aren't judged. A wrong card of a player is
  // reported as `.players[].cards[]`.
  return Object.keys(sound as JsonRecord).flatMap((name) =>
    findOddPlaces(value[name], (sound as JsonRecord)[name], `${place}.${name}`),
  );
}

describe('a table’s state', () => {
  it('passes on what is right, and what nobody here knows', () => {
    // `newField` stands for something a newer server might send, and has to survive the reading.
    const state = { ...table, newField: {} };
    expect(readTableState(state)).toEqual(state);
  });

  it.each(oddValues)('holds what its type promises, wherever a server says %j', (value) => {
    // The first state yielded is the bare odd value itself. It is dropped where it is no record,
    // since `readTableState` takes only records.
    const states = [...changeEach(table, value)].filter(isRecord);
    // Without this, a generator that yielded next to nothing would let the test pass with no
    // places tried.
    expect(states.length).toBeGreaterThan(200);
    const oddPlaces = states.flatMap((state) => findOddPlaces(readTableState(state), table));
    // Many states can fail at the same place; the Set names each place once in the failure
    // message.
    expect([...new Set(oddPlaces)]).toEqual([]);
  });

  it('takes a number that came as a text', () => {
    const players = [{ ...player, currentBet: '12' }];
    expect(readTableState({ smallBlind: '0.5', players })).toMatchObject({
      smallBlind: 0.5,
      players: [{ currentBet: 12 }],
    });
  });

  it('loses the players that are none, and takes null for an empty list', () => {
    // Null is no record and `{}` has no user id, so both are dropped without harm to the sound
    // player beside them.
    expect(readTableState({ players: [player, null, {}], winners: null })).toEqual({ players: [player], winners: [] });
  });
});
