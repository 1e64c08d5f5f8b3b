/*
 * Turns a tournament's status and start time into short labels, countdowns, percentages and
 * colours. Times are differences in milliseconds against the server clock: positive before the
 * start, zero or negative after it. Once the start has passed, the countdown functions switch to
 * the time left of late registration, which they get from the registration rules. There a
 * remainder of 0 while registration is open means that its end is unknown or already over, so the
 * texts then leave the time out.
 */
import { serverClock } from '../../core/ServerClock';
import { formatClockTime, formatWideCountdown, joinClockFields } from '../../figures/clock';
import { formatDayAndTime } from '../../figures/dates';
import { formatDuration, formatMinutes, formatSeconds } from '../../figures/durations';
import type { TextLookUp } from '../../i18n';
import type { TournamentRecord } from '../../protocol/tournament';
import { findByName } from '../../protocol/values';
import { getLateRegistrationRemainingMs, isFinishedTournamentStatus, isLateRegistrationOpen } from './registration';

/** A plain part, and one in a colour that tells how things stand. */
export interface StartText {
  /**
   * Null when the text says everything by itself, as with a status.
   */
  label: string | null;
  text: string;
  color: string;
}

const SECOND_MS = 1000;
const MINUTE_MS = 60 * SECOND_MS;
const HOUR_MS = 60 * MINUTE_MS;
const SOON_MS = 5 * MINUTE_MS;

const statusColors = {
  running: '#6BD2FF',
  registration: '#77a4ff',
  scheduled: '#77a4ff',
  late_registration: '#EF1552',
  starting: '#1BE958',
  completed: '#afafaf',
  cancelled: '#afafaf',
  paused: '#FF9800',
};

/** For the reds and blues that are too dark to read in small letters. */
const legibleColors = {
  '#EF1552': 'var(--color-primary-text)',
  '#F01452': 'var(--color-primary-text)',
  '#D12B3C': 'var(--color-primary-text)',
  '#527DFF': '#8FABFF',
  '#3772FE': '#8FABFF',
};

const statusTexts = {
  completed: 'Tournament:status.completed',
  cancelled: 'Tournament:status.cancelled',
  running: 'Tournament:status.running',
  late_registration: 'Tournament:status.lateRegistration',
  paused: 'Tournament:status.onBreak',
};

export function tournamentStatusColor(status: string): string {
  // A status without an entry in the table is shown in white.
  return findByName(statusColors, status) ?? '#FFFFFF';
}

export function withLegibleColor<Description extends { color: string }>(description: Description): Description {
  // Gives back a copy, so a shared description keeps its own colour.
  return { ...description, color: toLegibleColor(description.color) };
}

export function toLegibleColor(color: string): string {
  return findByName(legibleColors, color) ?? color;
}

export function tournamentStartText(tournament: TournamentRecord, t: TextLookUp): StartText {
  const { startTime, status } = tournament;
  // Has to come before the status look-up: a running tournament that still admits players would
  // otherwise read as merely running.
  if (isLateRegistrationOpen(tournament)) {
    const remainingMs = getLateRegistrationRemainingMs(tournament);
    if (remainingMs === 0) return { label: null, text: t(statusTexts.late_registration), color: '#EF1552' };
    return { label: t('Tournament:startText.lateReg'), text: formatRemaining(remainingMs), color: '#EF1552' };
  }
  const statusText = findByName(statusTexts, status);
  // Registration, scheduled and starting have no entry in statusTexts on purpose of the flow
  // below: they go on to the start time.
  if (statusText) return { label: null, text: t(statusText), color: tournamentStatusColor(status) };

  const start = new Date(startTime);
  const aheadMs = start.getTime() - serverClock.now();
  // From here to the end the wording depends on the distance: a countdown within the hour, a clock
  // time on the same day, else day and time.
  if (aheadMs > 0 && aheadMs <= HOUR_MS) {
    return { label: t('Tournament:startText.startsIn'), text: formatRemaining(aheadMs), color: '#FFC100' };
  }
  const label = t('Tournament:startText.starts');
  // An unreadable start fails both comparisons above and arrives here, before anything tries to
  // format it.
  if (Number.isNaN(aheadMs)) return { label, text: t('Tournament:labels.na'), color: '#ffffff' };
  // Days are compared in the device's time zone, with today taken from the server clock.
  if (start.toDateString() === new Date(serverClock.now()).toDateString()) {
    return { label, text: t('Tournament:startText.at', { time: formatClockTime(start) }), color: '#1BE958' };
  }
  return { label, text: formatDayAndTime(start), color: '#ffffff' };
}

/** Stands in front of a countdown. */
export function getStartPhaseLabel(tournament: TournamentRecord, t: TextLookUp): string {
  if (getTimeToStart(tournament) > 0) return t('Tournament:startText.startsIn');
  if (isLateRegistrationOpen(tournament)) {
    const hasEnd = getLateRegistrationRemainingMs(tournament) > 0;
    return t(hasEnd ? 'Tournament:startText.lateReg' : 'Tournament:status.lateRegistration');
  }
  return t(isFinishedTournamentStatus(tournament.status) ? 'Tournament:status.finished' : 'Tournament:status.running');
}

/** "45s", "12min", "3h 5m": to the start, to the end of late registration if that is known, or since the start. */
export function formatStartDistance(tournament: TournamentRecord): string {
  const aheadMs = getTimeToStart(tournament);
  const isLate = aheadMs <= 0 && isLateRegistrationOpen(tournament);
  // After the start the difference is negative, so its absolute value is the time played so far.
  const distance = isLate ? getLateRegistrationRemainingMs(tournament) : Math.abs(aheadMs);
  if (isLate && distance === 0) return '';
  // Seconds round up and larger units round down: 66 seconds read "1min", and 30 seconds read
  // "30s". Exactly one minute still reads "60s".
  if (distance <= MINUTE_MS) return formatSeconds(Math.ceil(distance / SECOND_MS));
  if (distance <= HOUR_MS) return formatMinutes(Math.floor(distance / MINUTE_MS));
  return formatDuration(Math.floor(distance / SECOND_MS), 'hours');
}

export function formatStartCountdown(tournament: TournamentRecord): string {
  const remainingMs = getCountdownMs(tournament);
  // Exactly one minute is no longer told in seconds here and reads "00:01", unlike in
  // formatStartDistance.
  if (remainingMs < MINUTE_MS) return formatSeconds(Math.ceil(remainingMs / SECOND_MS));
  const minutes = Math.floor(remainingMs / MINUTE_MS);
  // Hours and minutes, not minutes and seconds: 60.5 minutes give 01:00.
  return joinClockFields(Math.floor(minutes / 60), minutes % 60);
}

/** Of the last hour before the start, or of late registration: how much is still to come, in per cent. */
export function getStartCountdownProgress(tournament: TournamentRecord): number {
  const { lateRegistrationMinutes } = tournament;
  const hasStarted = getTimeToStart(tournament) <= 0;
  // Ten minutes into a late registration of 30, 20 of 30 minutes are left, which gives 67. Thirty
  // minutes before the start, half of the hour is left, which gives 50.
  const span = hasStarted && lateRegistrationMinutes ? lateRegistrationMinutes * MINUTE_MS : HOUR_MS;
  // The cap keeps a start that is more than an hour away at 100.
  return Math.round((Math.min(getCountdownMs(tournament), span) / span) * 100);
}

export function getStartCountdownColor(tournament: TournamentRecord): string {
  const aheadMs = getTimeToStart(tournament);
  // Both colours here are keys of legibleColors, so small text can pass them through
  // toLegibleColor.
  if (aheadMs <= 0) return isLateRegistrationOpen(tournament) ? '#F01452' : '#527DFF';
  if (aheadMs <= SOON_MS) return '#FFC100';
  return aheadMs <= HOUR_MS ? '#20E759' : '#FFFFFF';
}

/** The two largest units that are left until a time. */
export function formatTimeLeft(time: string | number | Date, t: TextLookUp, now = serverClock.now()): string {
  const remainingMs = new Date(time).getTime() - now;
  // The negated test also catches NaN, so an unreadable time reads as ended.
  if (!(remainingMs > 0)) return t('Tournament:status.ended');
  // Part seconds are dropped: 59.98 minutes are 3598.8 seconds and read "59m 58s".
  return formatDuration(Math.floor(remainingMs / SECOND_MS));
}

function getTimeToStart({ startTime }: TournamentRecord): number {
  return Date.parse(startTime) - serverClock.now();
}

function getCountdownMs(tournament: TournamentRecord): number {
  const aheadMs = getTimeToStart(tournament);
  // A positive distance wins even if late registration is flagged as open, so the countdown runs
  // to the start first.
  if (aheadMs > 0) return aheadMs;
  return isLateRegistrationOpen(tournament) ? getLateRegistrationRemainingMs(tournament) : 0;
}

/** "04:05" */
function formatRemaining(remainingMs: number): string {
  return formatWideCountdown(Math.floor(remainingMs / SECOND_MS));
}
