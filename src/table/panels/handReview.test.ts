import { describe, expect, test } from 'vitest';
import type { PlayerTurnRecord, RoomPlayer } from '../../protocol/room';
import { chipImageOf } from './ChipAmount';
import { describeHandForCopying, describeHandForReading } from './gameAnalysis';
import { describeHandRank, listHandResults } from './handResults';
import { pictureTurn } from './turnPicture';

const turn: PlayerTurnRecord = {
  time: '10:00',
  roundName: 'flop',
  userId: 'u1',
  username: 'North',
  selectedAction: { action: 'raise', amount: 12 },
  playerBalances: [
    { userId: 'u1', username: 'North', amount: 88 },
    { userId: 'u2', username: 'East', amount: 94 },
  ],
  playerCurrentBets: [
    { userId: 'u1', amount: 2 },
    { userId: 'u2', amount: 6 },
    { userId: 'gone', amount: 1 },
  ],
  playerCards: [{ userId: 'u2', cards: ['AS', 'KD'] }],
  dealerId: 'u2',
  smallBlindId: 'u2',
  bigBlindId: 'u1',
};

describe('the picture of a turn', () => {
  test('shows the bet that the turn made, and the others as they were', () => {
    expect(pictureTurn(turn)).toMatchObject([
      { userId: 'u1', bet: 12, cards: [], hasFolded: false, isActing: true, positions: ['BB'] },
      { userId: 'u2', bet: 6, cards: ['AS', 'KD'], isActing: false, positions: ['D', 'SB'] },
    ]);
  });

  test('marks who folds, with the bet that stays behind', () => {
    const fold = { ...turn, selectedAction: { action: 'fold', amount: 0 } };
    expect(pictureTurn(fold)[0]).toMatchObject({ bet: 2, hasFolded: true });
  });
});

test('the results list winners, then who stayed in, then who folded, better hands first', () => {
  const players = ['a', 'b', 'c', 'd', 'e'].map((userId) => ({ userId, username: userId }) as RoomPlayer);
  const winners = [
    { userId: 'c', handRank: { value: 3 } },
    { userId: 'd', handRank: { value: 7 } },
  ];
  const nonWinners = [{ userId: 'a', hasFolded: true }, { userId: 'e', handRank: { value: 9 } }, { userId: 'gone' }];
  const rows = listHandResults(players, winners, nonWinners);
  expect(rows.map(({ userId }) => userId)).toEqual(['d', 'c', 'e', 'b', 'a']);
});

test.each(['hasFolded', 'isFolded', 'hasFoldedInCurrentGame'])('the results know by %s who folded', (mark) => {
  const players = [{ userId: 'a', [mark]: true } as unknown as RoomPlayer, { userId: 'b' } as RoomPlayer];
  expect(listHandResults(players, [], []).map(({ userId, hasFolded }) => [userId, hasFolded])).toEqual([
    ['b', false],
    ['a', true],
  ]);
});

test('a hand rank reads with its numbers', () => {
  const handRank = { handName: 'two pair', value: 3, handRank: '1204' };
  expect(describeHandRank({ handRank })).toBe('Two Pair (3:1204)');
  expect(describeHandRank({ handRank: { handName: 'two pair' } })).toBe('Two Pair');
  expect(describeHandRank({})).toBeNull();
});

test('a copied hand names no account, however deep', () => {
  const hand = { playerTurnHistory: [turn], winners: [{ userId: 'u1', wonAmount: 5 }], nonWinners: [] };
  const copied = JSON.parse(describeHandForCopying(hand)) as Record<string, string>;
  expect(Object.keys(copied)).toEqual(['prompt', 'playerTurnHistory', 'winners', 'nonWinners']);
  expect(copied.prompt).toMatch(/^This is the complete record/);
  expect(copied.winners).toBe('[{"wonAmount":5}]');
  expect(JSON.parse(describeHandForReading(hand))).toMatchObject({ winners: [{ wonAmount: 5 }] });
  const everything = describeHandForCopying(hand) + describeHandForReading(hand);
  expect(everything).not.toMatch(/userId|dealerId|smallBlindId|bigBlindId/);
});

test.each([
  [0, '1'],
  [1.5, '1'],
  [2, '2'],
  [9.99, '9'],
  [10, '10'],
  [20, '10'],
  [20.5, '20'],
  [50, '20'],
  [100, '50'],
  [300, '100'],
  [301, '300'],
])('beside an amount of %d lies a chip of %s', (amount, chip) => {
  expect(chipImageOf(amount)).toBe(`./images/table/chip-${chip}.svg`);
});
