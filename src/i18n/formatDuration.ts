import { t } from './textFiles';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** "1d 2h", "3h 5m", "5m 12s" or "45s": the largest unit and the next, with the signs that the language has for them. */
export function formatDuration(seconds: number, largest: 'days' | 'hours' = 'days'): string {
  const minutes = Math.floor((seconds % HOUR) / MINUTE);
  if (seconds >= DAY && largest === 'days') {
    return t('durations.days', { days: Math.floor(seconds / DAY), hours: Math.floor((seconds % DAY) / HOUR) });
  }
  if (seconds >= HOUR) return t('durations.hours', { hours: Math.floor(seconds / HOUR), minutes });
  return minutes > 0 ? t('durations.minutes', { minutes, seconds: seconds % MINUTE }) : formatSeconds(seconds);
}

export function formatSeconds(seconds: number): string {
  return t('durations.seconds', { seconds });
}

/** "12min" */
export function formatMinutes(minutes: number): string {
  return t('durations.wholeMinutes', { minutes });
}
