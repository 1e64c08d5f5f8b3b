import { expect, test } from 'vitest';
import { formatCountdown, formatLongCountdown, formatWideCountdown, parseLongCountdown } from './clock';
import { formatExactDuration, formatTimeToStart } from './durations';

test.each([
  [formatCountdown, 125.2, '2:06'],
  [formatCountdown, 3600, '60:00'],
  [formatCountdown, -3, '0:00'],
  [formatWideCountdown, 245, '04:05'],
  [formatWideCountdown, 6000, '100:00'],
  [formatLongCountdown, 75, '00:01:15'],
  [formatLongCountdown, 7325, '02:02:05'],
  [formatTimeToStart, 58.4, '59s'],
  [formatTimeToStart, 59.5, '00:01:00'],
  [formatExactDuration, 3900, '1h 5m 0s'],
  [formatExactDuration, 599, '9m 59s'],
  [formatExactDuration, 0, '0s'],
])('%o of %d seconds is %s', (format, seconds, text) => {
  expect(format(seconds)).toBe(text);
});

test.each([
  ['01:05:00', 3900],
  ['0:00:07', 7],
  ['soon', null],
  ['5:00', null],
])('reads %j as %j seconds', (text, seconds) => {
  expect(parseLongCountdown(text)).toBe(seconds);
});
