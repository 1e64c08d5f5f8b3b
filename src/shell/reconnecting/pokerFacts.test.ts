import { expect, test } from 'vitest';
import { nextPokerFactIndex, pokerFactAt } from './pokerFacts';

test.each([
  [0, 'best-five'],
  [15, 'position-is-information'],
  [-1, 'tilt-break'],
  [1.9, 'position-is-information'],
  [Number.NaN, 'best-five'],
])('the fact at %d is %s', (index, id) => {
  expect(pokerFactAt(index).id).toBe(id);
});

test('after the last fact comes the first', () => {
  expect([nextPokerFactIndex(12), nextPokerFactIndex(13), nextPokerFactIndex(3, 0)]).toEqual([13, 0, 0]);
});
