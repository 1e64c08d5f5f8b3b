/*
 * Checks how seconds and dates are written, and how a long countdown is read back, against fixed
 * texts. The last test sets the language on the shared `library`, so each expectation there
 * depends on the assignment before it, and English is put back at the end.
 */
import { expect, test, vi } from 'vitest';
import { library } from '../i18n/textFiles';
import {
  formatClockTime,
  formatCountdown,
  formatExactClockTime,
  formatLongCountdown,
  formatWideCountdown,
  parseLongCountdown,
} from './clock';
import { formatDayAndTime, formatTimeOfDay } from './dates';
import { formatExactDuration, formatTimeToStart } from './durations';

// Parts of a second count up: 125.2 becomes 126, which is 2 × 60 + 6. So 59.5 is already a full
// minute and takes the longer form.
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

// "5:00" has two parts instead of three and gives null, as a word does.
test.each([
  ['01:05:00', 3900],
  ['0:00:07', 7],
  ['soon', null],
  ['5:00', null],
])('reads %j as %j seconds', (text, seconds) => {
  expect(parseLongCountdown(text)).toBe(seconds);
});

test('writes days and times of day', () => {
  // Months count from 0, so 11 is December.
  const date = new Date(2026, 11, 6, 21, 5, 9);
  expect([formatClockTime(date), formatExactClockTime(date)]).toEqual(['21:05', '21:05:09']);
  expect([formatDayAndTime(date), formatTimeOfDay(date)]).toEqual(['6 Dec, 21:05', '09:05 PM']);
  library.language = 'de';
  expect([formatDayAndTime(date), formatTimeOfDay(date)]).toEqual(['6. Dez., 21:05', '21:05']);
  library.language = 'ja';
  expect(formatDayAndTime(date)).toBe('12月6日 21:05');
  // In Chrome, which knows none.
  library.language = 'ka';
  // An empty list makes Georgian unsupported wherever the test runs.
  const locales = vi.spyOn(Intl.DateTimeFormat, 'supportedLocalesOf').mockReturnValue([]);
  expect(formatDayAndTime(date)).toBe('6 დეკ, 21:05');
  locales.mockRestore();
  library.language = 'en';
});
