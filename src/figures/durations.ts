import { t } from '../i18n/textFiles';
import { formatLongCountdown, toWholeSeconds } from './clock';

/** Lengths of time, with the signs that the language has for days, hours, minutes and seconds. */

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** "1d 2h", "3h 5m", "5m 12s" or "45s": the largest unit and the next. */
export function formatDuration(seconds: number, largest: 'days' | 'hours' = 'days'): string {
  const minutes = Math.floor((seconds % HOUR) / MINUTE);
  if (seconds >= DAY && largest === 'days') {
    return t('durations.days', { days: Math.floor(seconds / DAY), hours: Math.floor((seconds % DAY) / HOUR) });
  }
  if (seconds >= HOUR) return t('durations.hours', { hours: Math.floor(seconds / HOUR), minutes });
  return minutes > 0 ? t('durations.minutes', { minutes, seconds: seconds % MINUTE }) : formatSeconds(seconds);
}

/** "1h 5m 0s", "9m 59s", "7s": to the second, also when hours are left. */
export function formatExactDuration(seconds: number): string {
  const whole = toWholeSeconds(seconds);
  if (whole < HOUR) return formatDuration(whole);
  const minutes = Math.floor((whole % HOUR) / MINUTE);
  return t('durations.exact', { hours: Math.floor(whole / HOUR), minutes, seconds: whole % MINUTE });
}

/** "59s", and "00:01:15" from a minute on. */
export function formatTimeToStart(seconds: number): string {
  const whole = toWholeSeconds(seconds);
  return whole < MINUTE ? formatSeconds(whole) : formatLongCountdown(whole);
}

export function formatSeconds(seconds: number): string {
  return t('durations.seconds', { seconds });
}

/** "12min" */
export function formatMinutes(minutes: number): string {
  return t('durations.wholeMinutes', { minutes });
}
