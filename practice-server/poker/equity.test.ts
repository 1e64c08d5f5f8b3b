/*
 * Holds all-in equity against known results: exact fractions where every board is counted, a
 * tolerance where boards are sampled. The helpers number the hands from seat 0, and the pots name
 * their players by those same numbers.
 */
import { describe, expect, test } from 'vitest';
import type { Card, HoleCards } from './cards';
import { allInEquity } from './equity';
import type { Pot } from './pots';

/**
 * The amount is only carried along; the percentages don't depend on it.
 */
const mainPot = (...seats: number[]): Pot => ({ id: 'main', kind: 'main', amount: 100, seats });
const sidePot = (...seats: number[]): Pot => ({ id: 'side-1', kind: 'side', amount: 100, seats });
const cards = (codes: string) => codes.split(' ') as Card[];
const hands = (...all: HoleCards[]) => new Map(all.entries());

describe('exact where few boards are left', () => {
  // The last number is how many boards are left. Eight known cards leave 44 rivers, seven leave 45
  // × 44 / 2 = 990 pairs, and a full board counts once.
  test.each<[string, HoleCards[], string, number[], number]>([
    // Nine diamonds are left, but two of them also pair the board for the set.
    [
      'a flush draw against a set on the turn',
      [
        ['KS', 'KH'],
        ['AD', '10D'],
      ],
      'KC 2D 7H 9D',
      [37 / 44, 0, 7 / 44, 0],
      44,
    ],
    [
      'a board that nobody beats is shared',
      [
        ['2C', '3D'],
        ['4C', '5D'],
      ],
      '10S JS QS KS AS',
      [0, 1, 0, 1],
      1,
    ],
    [
      'a drawing dead hand on the flop',
      [
        ['AS', 'AH'],
        ['2C', '3D'],
      ],
      'AC AD KS',
      [1, 0, 0, 0],
      990,
    ],
  ])('%s', (_, holeCards, board, [firstWins, firstTies, secondWins, secondTies], boards) => {
    const equity = allInEquity(hands(...holeCards), cards(board), [mainPot(0, 1)]);
    expect(equity).toMatchObject({ isApproximate: false, sampleCount: boards, totalPossibleRunouts: boards });
    const [first, second] = equity.pots[0]!.equities;
    expect(first!.winPercentage).toBeCloseTo(100 * firstWins!);
    expect(first!.tiePercentage).toBeCloseTo(100 * firstTies!);
    expect(second!.winPercentage).toBeCloseTo(100 * secondWins!);
    expect(second!.tiePercentage).toBeCloseTo(100 * secondTies!);
    // Tie percentages can't be summed like this: on the shared board both players tie 100 percent
    // of the time, yet each has an equity of 50.
    expect(first!.equityPercentage + second!.equityPercentage).toBeCloseTo(100);
  });
});

test('before the flop it samples, close to the truth and always the same', () => {
  const twoPairs = hands(['AS', 'AH'], ['KD', 'KC']);
  const equity = allInEquity(twoPairs, [], [mainPot(0, 1)]);
  expect(equity).toMatchObject({ street: 'preFlop', isApproximate: true, totalPossibleRunouts: 1_712_304 });
  // The sampling seed is made from the known cards, so this margin holds either on every run or on
  // none.
  expect(Math.abs(equity.pots[0]!.equities[0]!.equityPercentage - 81.26)).toBeLessThan(1);
  expect(allInEquity(twoPairs, [], [mainPot(0, 1)])).toEqual(equity);
});

test('each pot is judged among its own players, and folded cards stay unknown', () => {
  const all = hands(['AS', 'AH'], ['KS', 'KH'], ['2C', '7D'], ['AC', 'AD']);
  const board = cards('3C 4H 8D 9S');
  const { pots, totalPossibleRunouts } = allInEquity(all, board, [mainPot(0, 1, 2), sidePot(1, 2)]);
  // Seat 3 is in no pot, so its AC and AD count as unseen: four board cards and six hole cards are
  // known, which leaves 42.
  expect(totalPossibleRunouts).toBe(52 - 4 - 6);
  expect(pots[0]!.equities.map(({ seat }) => seat)).toEqual([0, 1, 2]);
  // The kings overtake the aces only with one of the two other kings.
  expect(pots[0]!.equities[1]!.winPercentage).toBeCloseTo((100 * 2) / 42);
  // The aces have no part in the side pot, so the same kings need only beat 2C 7D there.
  expect(pots[1]!.equities[0]!.winPercentage).toBeGreaterThan(80);
});
