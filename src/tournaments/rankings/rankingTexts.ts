/*
 * Turns the figures, times and statuses of rankings into text for the screen. Missing or
 * unreadable values become a placeholder, so callers can pass on what the server sent without
 * checking it first.
 */
import { formatClockTime, formatExactClockTime } from '../../figures/clock';
import { formatDate } from '../../figures/dates';
import { formatShortDollars } from '../../figures/money';
import { formatNumber } from '../../figures/numbers';
import { t } from '../../i18n/textFiles';

/** What the statuses of tournaments are called here. */
export const rankingsStatusKeys = {
  all: 'Tournament:filter.all',
  scheduled: 'Tournament:status.scheduled',
  registration: 'Tournament:status.registration',
  starting: 'Tournament:filter.starting',
  running: 'Tournament:status.running',
  paused: 'Tournament:filter.paused',
  late_registration: 'Tournament:schedule.lateRegistration',
  completed: 'Tournament:status.completed',
  cancelled: 'Tournament:status.cancelled',
};

/**
 * Zero is a real amount and is formatted; only a value that is no number gets the translated
 * placeholder.
 */
export function describeMoney(amount: number | null | undefined): string {
  return typeof amount === 'number' ? formatShortDollars(amount) : t('Tournament:labels.na');
}

export function formatChips(amount: number | null | undefined): string {
  return typeof amount === 'number' ? formatNumber(amount) : '-';
}

/** "01/31 18:05", with the day as the language has it. */
export function formatMoment(time: string | null | undefined): string {
  // The empty string gives an invalid date, caught below. A null handed to Date would instead read
  // as the start of 1970.
  const date = new Date(time ?? '');
  if (Number.isNaN(date.getTime())) return '-';
  return `${formatDate(date, { month: '2-digit', day: '2-digit' })} ${formatClockTime(date)}`;
}

/** "18:05:30" */
export function formatEventTime(time: string): string {
  // Takes no null, unlike formatMoment, but an unreadable text still ends as a dash.
  const date = new Date(time);
  return Number.isNaN(date.getTime()) ? '-' : formatExactClockTime(date);
}
