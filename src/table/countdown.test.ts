/*
 * Checks the count and the wait together, since a timer that fires too early would find the old
 * count.
 */
import { expect, test } from 'vitest';
import { nextTickDelay, secondsUntil } from './countdown';

// With 2600 ms left the count is 3 and the wait 2600 - 2000 + 10 = 610. With 2010 left it would be
// 20, which is raised to 25.
test.each([
  // The moment, the time now, the count and the wait for the next one.
  [10_000, 7_000, 3, 1000],
  [10_000, 7_400, 3, 610],
  [10_000, 7_990, 3, 25],
  [10_000, 9_400, 1, 610],
  [10_000, 10_000, 0, 1000],
])('at %d and %d counts %d and waits %d ms', (moment, now, seconds, delay) => {
  expect(secondsUntil(moment, now)).toBe(seconds);
  expect(nextTickDelay(moment, now)).toBe(delay);
});

test('every tick finds a new count', () => {
  let now = 123.4;
  const counts = [secondsUntil(5_000, now)];
  while (counts.at(-1)! > 0) {
    now += nextTickDelay(5_000, now);
    counts.push(secondsUntil(5_000, now));
  }
  expect(counts).toEqual([5, 4, 3, 2, 1, 0]);
});
