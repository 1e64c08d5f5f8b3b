import { describe, expect, it } from 'vitest';
import type { WinnerIndicator } from '../presentation/winnerPresentation';
import { breakIntoChips } from './chipDenominations';
import { chipsForFlight, flightRemovalDelay, launchChips, planChipFlight } from './chipFlight';
import { ChipFlightDetector, type ChipLocator, type TableMoney } from './ChipFlightDetector';
import { POKER_CHIP_WIDTHS } from './chipSizes';
import { resolveChipStackDenominationLayout, resolveChipStackTriangleFrontIndex, stackChips } from './chipStackLayout';

const write = (chips: { value: number; count: number }[]): string =>
  chips.map(({ value, count }) => `${value}x${count}`).join(' ');

it.each([
  [1234.56, '1000x1 100x2 25x1 5x1 1x4 0.25x2 0.05x1 0.01x1'],
  [2.5, '1x2 0.25x2'],
  [0.3, '0.25x1 0.05x1'],
  [0.004, '0.01x1'],
  [0, ''],
  [-5, ''],
])('pays %s as %s', (amount, chips) => expect(write(breakIntoChips(amount))).toBe(chips));

it('stacks an amount in a few columns, the lowest in front', () => {
  const columns = stackChips(99.99, 3, 4);
  expect(write(columns)).toBe('25x3 5x4 1x4');
  expect(resolveChipStackTriangleFrontIndex(columns.map(({ count }) => count))).toBe(0);
  expect(resolveChipStackDenominationLayout('vertical', 3)).toBe('triangle');
  expect(resolveChipStackDenominationLayout('horizontal', 2)).toBe('horizontal-linear');
  expect(POKER_CHIP_WIDTHS).toMatchObject({ defaultStack: 20, sidePot: 13, flight: 22 });
});

describe('chip flights', () => {
  const here = { x: 0, y: 0 };
  const there = { x: 100, y: 0 };
  const players = new Map([
    ['u1', { x: 1, y: 1 }],
    ['u2', { x: 2, y: 2 }],
    ['u3', { x: 3, y: 3 }],
  ]);
  const locator: ChipLocator = {
    findBet: (userId) => (userId === 'u1' ? { x: 10, y: 10 } : null),
    findPlayer: (userId) => players.get(userId) ?? null,
    findPots: () =>
      new Map([
        ['pot', { x: 50, y: 50 }],
        ['side-pot-1', { x: 60, y: 50 }],
      ]),
  };

  function picture(bet: number, pot: number, winners: [string, Partial<WinnerIndicator>][] = []): TableMoney {
    const winner = { amount: 30, timestamp: 0, handKey: 'h1', winningCards: [] };
    return {
      players: [{ userId: 'u1', currentBet: bet }],
      pot,
      winnerIndicators: new Map(winners.map(([userId, fields]) => [userId, { ...winner, ...fields }])),
      collapsePotLayers: false,
    };
  }

  /** The table goes through these pictures; what flies at the last one. */
  function flyAfter(...pictures: TableMoney[]): ReturnType<ChipFlightDetector['detect']> {
    const detector = new ChipFlightDetector();
    return pictures.map((money) => detector.detect(money, locator)).at(-1)!;
  }

  it('sweeps a bet into a pot that has grown, and nothing else', () => {
    expect(flyAfter(picture(20, 0), picture(0, 20))).toEqual([
      { kind: 'bet', from: { x: 10, y: 10 }, to: { x: 50, y: 50 }, amount: 20, startDelayMs: 0 },
    ]);
    expect(flyAfter(picture(20, 10), picture(0, 10))).toEqual([]);
    expect(flyAfter(picture(20, 10), picture(20, 30))).toEqual([]);
  });

  it('pays every pot to its winner, one after the other', () => {
    const awardRoutes = [
      { id: 'a', amount: 20, source: 'main' as const },
      { id: 'b', amount: 7, source: 'side' as const, potIndex: 1 },
      { id: 'c', amount: 3, source: 'side' as const, potIndex: 2 },
    ];
    const payout = picture(0, 30, [
      ['u1', { awardRoutes }],
      ['gone', {}],
      ['u2', {}],
    ]);
    const flights = flyAfter(picture(0, 30), payout);
    expect(flights.map(({ from, to, amount, startDelayMs }) => [from.x, to.x, amount, startDelayMs])).toEqual([
      [50, 1, 20, 0],
      [60, 1, 7, 160],
      [50, 1, 3, 320],
      [50, 2, 30, 480],
    ]);
    expect(flyAfter(picture(0, 30), payout, payout)).toEqual([]);
    expect(flyAfter(payout)).toEqual([]);
    const collapsed = flyAfter(picture(0, 30), { ...payout, collapsePotLayers: true });
    expect(collapsed.map(({ from }) => from.x)).toEqual([50, 50, 50, 50]);
  });

  it('carries a few chips for the amount', () => {
    const listValues = (kind: 'bet' | 'win'): number[] => chipsForFlight(1234.56, kind).map(({ value }) => value);
    expect(listValues('bet')).toEqual([1000, 100, 100, 25, 5]);
    expect(listValues('win')).toEqual([1000, 100, 100, 25, 5, 1, 1, 1, 0.25]);
  });

  it('takes the chips away when the last one has landed', () => {
    const win = { kind: 'win' as const, from: here, to: there, amount: 1234.56 };
    const flights = launchChips([
      { ...win, startDelayMs: 0 },
      { ...win, startDelayMs: 160 },
    ]);
    expect(flights).toHaveLength(18);
    expect(flightRemovalDelay(flights)).toBe(1756);
  });

  it('flies in an arc and fades at its end', () => {
    const [flight] = launchChips([{ kind: 'bet', from: here, to: there, amount: 1, startDelayMs: 0 }]);
    const { keyframes, timing } = planChipFlight(flight!);
    expect(keyframes[1]?.transform).toContain('translate(50px, 16px)');
    expect(keyframes.map(({ offset }) => offset)).toEqual([undefined, 0.55, 1 - 120 / 460, undefined]);
    expect(timing).toMatchObject({ duration: 460, delay: 0 });
  });
});
