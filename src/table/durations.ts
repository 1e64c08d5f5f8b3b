import { formatSeconds } from '../i18n/formatDuration';
import { t } from '../i18n/textFiles';

/** Durations as the table writes them. What is left of a second counts as a whole one. */

/** "2:06" */
export function formatCountdown(seconds: number): string {
  const { minutes, rest } = splitSeconds(seconds);
  return `${minutes}:${pad(rest)}`;
}

/** "04:05", and "100:00" for a long one. */
export function formatOfferTime(seconds: number): string {
  const { minutes, rest } = splitSeconds(seconds);
  return `${pad(minutes)}:${pad(rest)}`;
}

/** "00:01:15" */
export function formatClockDuration(seconds: number): string {
  const { minutes, rest } = splitSeconds(seconds);
  return [Math.floor(minutes / 60), minutes % 60, rest].map(pad).join(':');
}

/** "59s", and "00:01:15" from a minute on. */
export function formatStartingRemaining(seconds: number): string {
  const whole = toWholeSeconds(seconds);
  return whole < 60 ? formatSeconds(whole) : formatClockDuration(whole);
}

/** "1h 5m 0s", "9m 59s", "7s" */
export function formatLockDuration(seconds: number): string {
  const { minutes, rest } = splitSeconds(seconds);
  if (minutes === 0) return formatSeconds(rest);
  const hours = Math.floor(minutes / 60);
  if (hours === 0) return t('durations.minutes', { minutes, seconds: rest });
  return t('durations.exact', { hours, minutes: minutes % 60, seconds: rest });
}

/** Reads "1:05:00". Null for anything else. */
export function parseClockDuration(text: string): number | null {
  const parts = text.split(':').map(Number);
  if (parts.length !== 3 || !parts.every((part) => part >= 0)) return null;
  return parts.reduce((seconds, part) => seconds * 60 + part, 0);
}

function splitSeconds(seconds: number): { minutes: number; rest: number } {
  const whole = toWholeSeconds(seconds);
  return { minutes: Math.floor(whole / 60), rest: whole % 60 };
}

function toWholeSeconds(seconds: number): number {
  return Math.max(0, Math.ceil(seconds));
}

function pad(number: number): string {
  return String(number).padStart(2, '0');
}
