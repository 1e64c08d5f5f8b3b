/*
 * Turns a tournament and a moment into the short texts of the schedule: start and game in the
 * list, registration and start time in the panel beside it. Each function tests its cases in a
 * fixed order and returns at the first that fits, so moving a test changes what is shown. The
 * caller supplies the time, and a countdown moves on only when the function is called again with a
 * later one. Durations in the list go through `formatShortDuration`, those in the panel through
 * `formatTimeLeft`.
 */
import { formatClockTime } from '../../../figures/clock';
import { formatDate, formatDayAndTime } from '../../../figures/dates';
import { formatMinutes, formatSeconds } from '../../../figures/durations';
import type { TextLookUp } from '../../../i18n';
import type { TournamentRecord } from '../../../protocol/tournament';
import { getLateRegistrationRemainingMs, isLateRegistrationOpen, registrationWindow } from '../../record/registration';
import { formatTimeLeft } from '../../record/startTexts';

interface ColoredText {
  text: string;
  color: string;
}

/** `note`: smaller, behind it, in brackets. */
interface NotedText {
  text: string;
  note: string | null;
}

const SECOND_MS = 1000;
const MINUTE_MS = 60 * SECOND_MS;
/**
 * Shared by the gold colour and by `formatShortDuration`, so a start turns gold at the same moment
 * as its countdown changes to seconds.
 */
const COUNTED_IN_SECONDS_MS = 5 * MINUTE_MS;
const SOON_MS = 30 * MINUTE_MS;

const white = '#FFFFFF';
const gold = '#FFC100';
const green = '#1BE958';
const red = '#EF1552';
const blue = '#6BD2FF';
const orange = '#FF9800';

/**
 * `h23` writes midnight as 00:00; a 24-hour format may otherwise show it as 24:00.
 */
const startFormat = { day: '2-digit', month: 'short', hour: '2-digit', minute: '2-digit', hourCycle: 'h23' } as const;

// In the list

/** "Starts in: 245s", "Today, 14:00", "6 Dec, 09:05" */
export function describeStart(tournament: TournamentRecord, now: number, t: TextLookUp): ColoredText {
  const { status } = tournament;
  const start = new Date(tournament.startTime);
  const aheadMs = start.getTime() - now;
  // An unreadable start gives NaN, and every comparison with NaN is false. It is dealt with before
  // the status, so even a cancelled tournament shows nothing then.
  if (Number.isNaN(aheadMs)) return { text: '', color: white };
  if (status === 'paused') return { text: t('Tournament:status.onBreak'), color: orange };
  if (status === 'completed' || status === 'cancelled') {
    return { text: t(`Tournament:status.${status}`), color: 'rgba(255, 255, 255, 0.5)' };
  }
  // Comes before late registration and 'running', so a start within the next 30 minutes is counted
  // down whichever of those also applies. At exactly 0 ms this no longer fits.
  if (aheadMs > 0 && aheadMs <= SOON_MS) {
    const color = aheadMs <= COUNTED_IN_SECONDS_MS ? gold : green;
    return { text: `${t('Tournament:startText.startsIn')} ${formatShortDuration(aheadMs)}`, color };
  }
  // Has to precede the test for 'running', or a tournament under way would never tell that it can
  // still be entered.
  if (isLateRegistrationOpen(tournament, now)) {
    const remainingMs = getLateRegistrationRemainingMs(tournament, now);
    // Open with 0 left means that there is no time to count, as for a record that doesn't say when
    // late registration ends.
    if (remainingMs === 0) return { text: t('Tournament:status.lateRegistration'), color: red };
    return { text: `${t('Tournament:startText.lateReg')} ${formatShortDuration(remainingMs)}`, color: red };
  }
  if (status === 'running') return { text: t('Tournament:status.running'), color: blue };
  return { text: describeDayAndTime(start, now, t), color: white };
}

export function describeGame({ type }: TournamentRecord, t: TextLookUp): string {
  if (type === 'texas') return t('Tournament:gameTypes.holdem');
  // Other games show their own key with a capital, so 'omaha' reads "Omaha" without needing a
  // translation.
  return type === 'aof' ? t('Tournament:gameTypes.aof') : type.charAt(0).toUpperCase() + type.slice(1);
}

// Beside the list

/** When players can register. */
export function scheduleRegistrationText(tournament: TournamentRecord, now: number, t: TextLookUp): NotedText {
  // The three moments are tested from the earliest to the latest. Each may be absent, and its step
  // is then skipped.
  const { lateRegistrationEnd, registrationEnd, registrationStart } = registrationWindow(tournament);
  const { status } = tournament;
  if (registrationStart && now < registrationStart.getTime()) {
    return { text: formatTimeLeft(registrationStart, t, now), note: null };
  }
  if (registrationEnd && now < registrationEnd.getTime()) {
    return { text: t('Tournament:registration.opens'), note: formatTimeLeft(registrationEnd, t, now) };
  }
  // The end of late registration may still lie ahead when a tournament is already completed or
  // cancelled, so the status is asked as well.
  const isOver = status === 'completed' || status === 'cancelled';
  if (lateRegistrationEnd && !isOver && isLateRegistrationOpen(tournament, now)) {
    return { text: t('Tournament:status.lateRegistration'), note: formatTimeLeft(lateRegistrationEnd, t, now) };
  }
  // Also reached when late registration is open but its end is unknown, since there would be
  // nothing to count down to.
  return { text: t('Tournament:registration.closes'), note: null };
}

/** "06 Dec, 09:05", and how far away that is. */
export function scheduleStartTimeText({ startTime, status }: TournamentRecord, now: number, t: TextLookUp): NotedText {
  const start = new Date(startTime);
  if (Number.isNaN(start.getTime())) return { text: '', note: null };
  return { text: formatDate(start, startFormat, 'en-GB'), note: describeDistance() };

  // A function declaration is hoisted, so the `return` above can call it. A start that lies ahead
  // gets the countdown whatever the status; the status matters only afterwards.
  function describeDistance(): string {
    if (now < start.getTime()) return formatTimeLeft(start, t, now);
    if (status === 'completed') return t('Tournament:status.ended');
    return t(status === 'cancelled' ? 'Tournament:status.cancelled' : 'Tournament:info.started');
  }
}

/**
 * Rounds down, so the text never promises more time than is left: 5 minutes and 999 ms reads as 5
 * minutes, and 299,999 ms as 299 seconds.
 */
function formatShortDuration(durationMs: number): string {
  if (durationMs <= COUNTED_IN_SECONDS_MS) return formatSeconds(Math.floor(durationMs / SECOND_MS));
  return formatMinutes(Math.floor(durationMs / MINUTE_MS));
}

function describeDayAndTime(start: Date, now: number, t: TextLookUp): string {
  // Compares calendar days in local time and not a span of 24 hours: at noon, a start 12 hours
  // away already belongs to tomorrow.
  const isToday = start.toDateString() === new Date(now).toDateString();
  return isToday ? `${t('Tournament:startText.today')} ${formatClockTime(start)}` : formatDayAndTime(start);
}
