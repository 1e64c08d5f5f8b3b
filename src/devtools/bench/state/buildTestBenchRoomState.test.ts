/*
 * Checks the invented table from two ends: first how loose settings become a consistent
 * configuration, then what room record comes out of it. `build` normalizes before it builds, so a
 * case states only what it changes and the rest falls to the defaults: texas, six seats, five
 * cards, the hero to act. The expectations lean on the fixture cards and bets, so a change there
 * shows up here.
 */
import { describe, expect, test } from 'vitest';
import { parseAllInEquityUpdate } from '../../../core/rooms/allInEquity';
import type { TestBenchConfiguration } from '../TestBenchConfiguration';
import { buildTestBenchRoomState } from './buildTestBenchRoomState';
import { normalizeTestBenchConfiguration } from './normalizeTestBenchConfiguration';
import { testBenchRoomId } from './testBenchRoomId';
import { testBenchViewerUser } from './testBenchViewerUser';

const build = (configuration: Partial<TestBenchConfiguration> = {}) =>
  buildTestBenchRoomState({
    viewerUserId: 'me',
    viewerUsername: 'Ann',
    configuration: normalizeTestBenchConfiguration(configuration),
  });

describe('the configuration', () => {
  // Counts are cut to whole numbers, then held between 0 and the maximum: 9.7 seats become 9 and
  // then 3, the most at an aof table, and -2 becomes 0. The text '4' and Infinity are no usable
  // numbers, so the maximum stands in: 6 seats and 5 cards.
  test.each([
    [
      'nothing',
      {},
      {
        variant: 'texas',
        mode: 'river',
        playerCards: 'revealed',
        heroTurnActive: true,
        occupiedSeatCount: 6,
        communityCardCount: 5,
      },
    ],
    ['too many seats', { variant: 'aof', occupiedSeatCount: 9.7 }, { occupiedSeatCount: 3 }],
    ['too few', { occupiedSeatCount: -2 }, { occupiedSeatCount: 0, heroTurnActive: false }],
    [
      'a text for a number',
      { occupiedSeatCount: '4', communityCardCount: Infinity },
      { occupiedSeatCount: 6, communityCardCount: 5 },
    ],
    ['a turn at the showdown', { mode: 'showdown', heroTurnActive: true }, { heroTurnActive: false }],
    [
      'a settled hand that contradicts all else',
      {
        winnerPresentationVisible: true,
        mode: 'river',
        playerCards: 'private',
        tableCardsVisible: false,
        playerStatusIndicatorsVisible: true,
        occupiedSeatCount: 1,
        communityCardCount: 0,
      },
      {
        mode: 'showdown',
        playerCards: 'revealed',
        tableCardsVisible: true,
        playerStatusIndicatorsVisible: false,
        heroTurnActive: false,
        occupiedSeatCount: 6,
        communityCardCount: 5,
      },
    ],
  ])('makes sense of %s', (_, given, expected) => {
    // The cast lets malformed values, such as a text for a count, past the type check.
    // `toMatchObject` compares only the listed keys, so each row names just the fields it is
    // about.
    expect(normalizeTestBenchConfiguration(given as Partial<TestBenchConfiguration>)).toMatchObject(expected);
  });
});

describe('the table', () => {
  // The hero has a seat as soon as one is taken: seat 0 when alone, seat 1 of two, seat 4 of six
  // with one player after him. With two seats the dealer is also the small blind; with one there
  // is nobody to act against.
  test.each([
    [
      'texas',
      6,
      {
        dealerId: 'test-bench-player-1',
        smallBlindId: 'test-bench-player-2',
        bigBlindId: 'test-bench-player-3',
        playerSeatIndex: 4,
      },
    ],
    [
      'texas',
      2,
      { dealerId: 'test-bench-player-1', smallBlindId: 'test-bench-player-1', bigBlindId: 'me', playerSeatIndex: 1 },
    ],
    [
      'texas',
      1,
      { dealerId: 'me', smallBlindId: null, playerSeatIndex: 0, activePlayerId: null, showdownEquity: null },
    ],
    ['texas', 0, { dealerId: null, smallBlindId: null, playerSeatIndex: null, pot: 0, showdownEquity: null }],
    ['aof', 3, { dealerId: 'test-bench-player-1', smallBlindId: null, playerSeatIndex: 2, stateName: 'dealing' }],
  ] as const)('%s seats %i', (variant, occupiedSeatCount, expected) => {
    const room = build({ variant, occupiedSeatCount });
    expect(room).toMatchObject(expected);
    expect(room.players.map(({ seatIndex }) => seatIndex)).toEqual([...Array(occupiedSeatCount).keys()]);
    // Six seats give a main pot and four side pots; two, one or none give no side pot.
    expect(room.sidePots).toHaveLength(Math.max(0, occupiedSeatCount - 2));
  });

  test('lies with as much money as its players have put in', () => {
    const { pot, sidePots, players, potBeforeDistribution } = build();
    const sum = (amounts: (number | null | undefined)[]) =>
      amounts.reduce<number>((total, amount) => total + (amount ?? 0), 0);
    expect(potBeforeDistribution).toBe(sum([pot, ...sidePots.map(({ amount }) => amount)]));
    // Bets of earlier rounds lie in the pots, those of this round still lie before the players. By
    // the fixtures 3825 has been put in, 1990 of it in this round, which leaves 1835 for the pots.
    expect(potBeforeDistribution + sum(players.map(({ currentBet }) => currentBet))).toBe(
      sum(players.map(({ totalBet }) => totalBet)),
    );
  });

  test('asks the hero for what he needs to call', () => {
    const { availableActions, currentBet, players } = build();
    const hero = players[4]!;
    const call = availableActions!.actions.find(({ type }) => type === 'call')!;
    // The hero has 50 in and the highest bet is 435, so the call must be 385.
    expect(hero.currentBet! + call.minAmount).toBe(currentBet);
    expect(build({ heroTurnActive: false })).toMatchObject({ availableActions: null, activePlayerId: null });
  });

  test('has chances that a live table would take, but not while a flop is half dealt', () => {
    const counts = [0, 1, 2, 3, 4, 5];
    const equities = counts.map((communityCardCount) => build({ communityCardCount }).showdownEquity);
    // A missing equity stays null here, while an update that the parser turns down would give
    // undefined and fail the comparison.
    const streets = equities.map((equity) => equity && parseAllInEquityUpdate(equity)?.street);
    expect(streets).toEqual(['preFlop', null, null, 'flop', 'turn', 'river']);
    const shares = equities[0]!.pots.map(({ playerEquities }) => playerEquities.map((share) => share.equityPercentage));
    // Shares are cut to tenths and the last player takes the rest: 16.6 five times makes 83, which
    // leaves 17. The fourth pot has three players, hence 33.3 twice and then 33.4.
    expect(shares[0]).toEqual([16.6, 16.6, 16.6, 16.6, 16.6, 17]);
    expect(shares[3]).toEqual([33.3, 33.3, 33.4]);
  });

  // With three cards nobody has a straight yet, and each of the five pots goes to a different
  // player. The fourth card completes the hero's straight, which wins them all. Two cards are no
  // finished street, so there is no result.
  test.each([
    [3, ['test-bench-player-1', 'test-bench-player-2', 'test-bench-player-3', 'test-bench-player-4', 'me']],
    [4, ['me']],
    [2, []],
  ])('decides a showdown with %i cards', (communityCardCount, winnerIds) => {
    const { winners, nonWinners, potBeforeDistribution } = build({ mode: 'showdown', communityCardCount });
    expect(winners.map(({ userId }) => userId)).toEqual(winnerIds);
    // `&&` turns an empty winner list into 0, so the two-card case expects no losers either,
    // rather than six.
    expect(nonWinners).toHaveLength(winnerIds.length && 6 - winnerIds.length);
    const won = winners.reduce((sum, { winAmount = 0 }) => sum + winAmount, 0);
    expect(won).toBe(winnerIds.length && potBeforeDistribution);
  });

  test('settles a hand between three players', () => {
    const { players, sidePots, showdownCards, showdownEquity, pot } = build({ winnerPresentationVisible: true });
    expect(players.map(({ cards }) => cards)).toEqual([['AH', '2D'], ['AD', '3D'], ['8C', '8D'], null, null, null]);
    // The first three put in 100, 200 and 300. The main pot takes 100 from each of them, the side
    // pot another 100 from the second and the third.
    expect([pot, sidePots.map(({ amount }) => amount)]).toEqual([300, [200]]);
    expect(showdownCards).toHaveLength(3);
    expect(
      showdownEquity!.pots.map(({ playerEquities }) => playerEquities.map((share) => share.equityPercentage)),
    ).toEqual([
      [50, 50, 0],
      [100, 0],
    ]);
  });

  test('takes blank texts as missing', () => {
    // Room and viewer fall back to the bench's own ids and name. The base address lacks its
    // closing slash, which has to be added before the image path.
    const { roomId, players } = buildTestBenchRoomState({
      roomId: ' ',
      viewerUserId: '',
      viewerUsername: ' ',
      baseUrl: 'https://table.test/client',
      configuration: normalizeTestBenchConfiguration(),
    });
    expect(roomId).toBe(testBenchRoomId);
    expect(players[4]).toMatchObject({
      userId: testBenchViewerUser().id,
      username: 'DesignReviewHero',
      avatarUrl: 'https://table.test/client/images/avatar/default-avatar-5.jpg',
    });
  });
});
