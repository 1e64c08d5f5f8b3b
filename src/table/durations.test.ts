/*
 * Runs the formatters through one table and the parser through another. Fractions round up before
 * the split into units, so 125.2 becomes 126 and reads 2:06.
 */
import { expect, test } from 'vitest';
import {
  formatClockDuration,
  formatCountdown,
  formatLockDuration,
  formatOfferTime,
  formatStartingRemaining,
  parseClockDuration,
} from './durations';

// The border of the starting time lies after rounding: 59.5 becomes 60 and changes to the clock
// form, while 58.4 stays at 59s.
test.each([
  [formatCountdown, 125.2, '2:06'],
  [formatCountdown, 3600, '60:00'],
  [formatCountdown, -3, '0:00'],
  [formatOfferTime, 245, '04:05'],
  [formatOfferTime, 6000, '100:00'],
  [formatClockDuration, 75, '00:01:15'],
  [formatClockDuration, 7325, '02:02:05'],
  [formatStartingRemaining, 58.4, '59s'],
  [formatStartingRemaining, 59.5, '00:01:00'],
  [formatLockDuration, 3900, '1h 5m 0s'],
  [formatLockDuration, 599, '9m 59s'],
  [formatLockDuration, 0, '0s'],
])('%o of %d seconds is %s', (format, seconds, text) => {
  expect(format(seconds)).toBe(text);
});

test.each([
  ['01:05:00', 3900],
  ['0:00:07', 7],
  ['soon', null],
  ['5:00', null],
])('reads %j as %j seconds', (text, seconds) => {
  expect(parseClockDuration(text)).toBe(seconds);
});
