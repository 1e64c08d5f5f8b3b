import { describe, expect, test } from 'vitest';
import type { TableAction } from '../../protocol/room';
import { betSliderMarks, findAllInEquivalentAction, toAdditionalBetAmounts, type TurnOffer } from './betSizing';
import { resolveTurnChoice } from './turnButtons';

const fold = { type: 'fold', minAmount: 0, maxAmount: 0 };

function offerOf(offer: Partial<TurnOffer> & { raise?: [number, number]; allIn?: number }): TurnOffer {
  const [minAmount, maxAmount] = offer.raise ?? [4, 100];
  const allIn = offer.allIn ?? 98;
  const actions: TableAction[] = [
    fold,
    { type: 'raise', minAmount, maxAmount },
    { type: 'all-in', minAmount: allIn, maxAmount: allIn },
  ];
  return { gameType: 'texas', actions, playerCurrentBet: 2, currencyDecimals: 2, ...offer };
}

describe('a raise with the whole stack', () => {
  test.each<[string, Parameters<typeof offerOf>[0], boolean]>([
    ['is the all-in', {}, true],
    ['is the all-in, though the sum is a trace off', { raise: [0.2, 0.3], allIn: 0.2, playerCurrentBet: 0.1 }, true],
    [
      'is the all-in, in the smallest crypto unit',
      { raise: [1e-8, 3e-8], allIn: 2e-8, playerCurrentBet: 1e-8, currencyDecimals: 8 },
      true,
    ],
    [
      'is the all-in, though a large amount is further off',
      { raise: [0.5, 4096.123], allIn: 4096, playerCurrentBet: 0.123, currencyDecimals: 8 },
      true,
    ],
    [
      'is the all-in, though a large amount has fewer decimals than the currency',
      { raise: [200, 10_000.3], allIn: 9_900.1, playerCurrentBet: 100.2, currencyDecimals: 12 },
      true,
    ],
    ['is another action when more chips are behind', { allIn: 90 }, false],
    ['is another action at an all-in-or-fold table', { gameType: 'aof' }, false],
    ['is another action when an amount is finer than the currency', { allIn: 98.004, raise: [4, 100.004] }, false],
    ['is another action without a number of decimals', { currencyDecimals: Number.NaN }, false],
    ['is another action when the amounts can not be read', { raise: [4, Number.NaN] }, false],
  ])('%s', (_name, offer, isAllIn) => {
    expect(findAllInEquivalentAction(offerOf(offer))?.type).toBe(isAllIn ? 'all-in' : undefined);
  });

  test('is chosen in chips to add', () => {
    const amounts = toAdditionalBetAmounts(offerOf({}))!;
    expect(amounts).toMatchObject({ minAmount: 2, maxAmount: 98 });
    expect(amounts.toDisplay(52)).toBe(50);
    expect(amounts.toTotal(50)).toBe(52);
  });
});

describe('the buttons of a turn', () => {
  const describeButtons = (offer: TurnOffer, betAmount: number) =>
    resolveTurnChoice(offer, betAmount).buttons.map((button) => Object.values(button));

  test.each([
    ['a raise shows what is added and sends the total', offerOf({}), 52, ['raise', 'raise', 52, 50]],
    ['the largest raise goes all-in', offerOf({}), 100, ['raise', 'all-in', 98, 98]],
    [
      'the largest raise goes all-in, though a large amount is a trace off',
      offerOf({ raise: [200, 10_000.1 + 0.2], allIn: 9_900.1, playerCurrentBet: 100.2, currencyDecimals: 12 }),
      10_000.3,
      ['raise', 'all-in', 9_900.1, 9_900.1],
    ],
    ['more than the largest is the largest', offerOf({}), 5000, ['raise', 'all-in', 98, 98]],
    ['less than the smallest is the smallest', offerOf({}), 0, ['raise', 'raise', 4, 2]],
    ['an amount is never finer than the currency', offerOf({}), 10.005, ['raise', 'raise', 10.01, 8.01]],
  ])('%s', (_name, offer, betAmount, raise) => {
    expect(describeButtons(offer, betAmount)).toEqual([['fold', 'fold', 0, null], raise]);
  });

  test('an all-in for other chips keeps its own button', () => {
    expect(describeButtons(offerOf({ allIn: 90 }), 100)).toEqual([
      ['fold', 'fold', 0, null],
      ['raise', 'raise', 100, 100],
      ['all-in', 'all-in', 90, 90],
    ]);
  });
});

test.each([
  [2, 10, 0, [2, 4, 5, 7, 8, 10]],
  [1, 3, 0, [1, 2, 3]],
  [4, 4, 2, [4]],
  [0.01, 0.02, 2, [0.01, 0.02]],
])('the slider from %d to %d marks %j', (min, max, decimals, marks) => {
  expect(betSliderMarks(min, max, decimals)).toEqual(marks);
});
