/*
 * Checks both promises of keepEqualParts: equal parts keep their identity, and unequal values are
 * never taken for equal.
 */
import { expect, it } from 'vitest';
import { keepEqualParts } from './keepEqualParts';

it('keeps what is equal, and all of it when nothing has changed', () => {
  const previous = { seats: [{ bet: 1, cards: ['AS', 'KD'] }, { bet: 2, cards: [] }], pot: { amount: 3 }, name: null };
  // The clone is equal throughout but shares no object with the original, so identity can only
  // come from the function.
  const copy = structuredClone(previous);
  expect(keepEqualParts(previous, copy)).toBe(previous);

  // Only the second bet differs, 4 for 2. That seat must be new, while its empty card list is
  // still the former one.
  const next = { ...copy, seats: [copy.seats[0]!, { bet: 4, cards: [] }] };
  const kept = keepEqualParts(previous, next);
  expect(kept).toEqual(next);
  expect(kept.seats[0]).toBe(previous.seats[0]);
  expect(kept.seats[1]!.cards).toBe(previous.seats[1]!.cards);
  expect(kept.pot).toBe(previous.pot);
});

// Near misses. The first pair has one key each, and both read as undefined, so only the key's name
// tells them apart.
it.each([
  [{ a: undefined }, { b: undefined }],
  [[1, 2], [1]],
  [[], {}],
  [null, {}],
  [{ turn: null }, { turn: { seconds: 20 } }],
])('takes %j for something else than %j', (previous, next) => {
  expect(keepEqualParts<unknown>(previous, next)).toEqual(next);
  expect(keepEqualParts<unknown>(previous, next)).not.toBe(previous);
});
