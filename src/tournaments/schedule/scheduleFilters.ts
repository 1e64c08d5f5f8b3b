import { serverClock } from '../../core/ServerClock';
import type { TournamentRecord } from '../../protocol/tournament';

export type ScheduleStatusFilter =
  | 'ALL'
  | 'REGISTRATION'
  | 'LATE_REGISTRATION'
  | 'RUNNING'
  | 'PAUSED'
  | 'COMPLETED'
  | 'CANCELLED';

export type SchedulePreset =
  | 'CURRENT'
  | 'OPEN'
  | 'UPCOMING_SATELLITES'
  | 'UPCOMING_TICKET_ENTRY'
  | 'EVENTS'
  /** The player has changed a filter by hand. */
  | 'CUSTOM';

export interface TournamentScheduleFilters {
  nameContains: string;
  status: ScheduleStatusFilter;
  /** A local day: "2026-01-31". */
  date: string;
  preset: SchedulePreset;
}

/** What the server can't tell apart, and the client therefore sorts out itself. */
export type ClientStatusFilter = 'OPEN' | 'LATE_REGISTRATION';

export interface TournamentScheduleVariables {
  startTimeFrom: string;
  startTimeTo: string;
  statusIn?: readonly string[];
  gameType?: string;
  nameContains?: string;
  isSatellite?: true;
  isEvent?: true;
  registrationEntryModeIn?: readonly string[];
  first?: number;
  after?: string;
  /** Never sent. */
  clientStatusFilter?: ClientStatusFilter;
}

export const upcomingTournamentStatuses = ['REGISTRATION', 'SCHEDULED', 'STARTING'] as const;

const GAME_TYPE = 'TEXAS';
const LONG_RANGE_DAYS = 370;
const HOME_SUMMARY_DAYS = 7;
/** They list what is coming up, whatever the day. */
const listPresets: readonly SchedulePreset[] = ['UPCOMING_SATELLITES', 'UPCOMING_TICKET_ENTRY', 'EVENTS'];

// Filters

export function defaultScheduleFilters(now = new Date(serverClock.now())): TournamentScheduleFilters {
  return { nameContains: '', status: 'ALL', date: toScheduleDateKey(now), preset: 'CURRENT' };
}

export function presetScheduleFilters(preset: SchedulePreset, date: string): TournamentScheduleFilters {
  return { nameContains: '', status: preset === 'CURRENT' ? 'ALL' : 'REGISTRATION', date, preset };
}

export function customScheduleFilters(filters: TournamentScheduleFilters): TournamentScheduleFilters {
  return { ...filters, status: 'ALL', preset: 'CUSTOM' };
}

export function isOpenOrCurrentPreset(preset: SchedulePreset): boolean {
  return preset === 'OPEN' || preset === 'CURRENT';
}

/** Whether the list runs over the coming year instead of one day. */
export function isRangeScheduleQuery({ nameContains, preset }: TournamentScheduleFilters): boolean {
  return listPresets.includes(preset) || nameContains.trim() !== '';
}

// Days

export function toScheduleDateKey(time: Date): string {
  const twoDigits = (number: number): string => String(number).padStart(2, '0');
  return [time.getFullYear(), twoDigits(time.getMonth() + 1), twoDigits(time.getDate())].join('-');
}

export function addDaysToDateKey(key: string, days: number): string {
  const day = readDateKey(key);
  return day ? toScheduleDateKey(addDays(day, days)) : key;
}

/** Midnight of the day, or null when the key names none. */
export function readDateKey(key: string): Date | null {
  const [year, month, day] = key.split('-').map(Number);
  return [year, month, day].every(Number.isFinite) ? new Date(year!, month! - 1, day) : null;
}

/** By the calendar: a day may have 23 or 25 hours. */
function addDays(time: Date, days: number): Date {
  const moved = new Date(time);
  moved.setDate(moved.getDate() + days);
  return moved;
}

// What the server is asked

export function scheduleFiltersToVariables(filters: TournamentScheduleFilters): TournamentScheduleVariables {
  const { nameContains, preset, status } = filters;
  const name = nameContains.trim();
  const clientStatusFilter = getClientStatusFilter(filters);
  const statusIn = listPresets.includes(preset)
    ? upcomingTournamentStatuses
    : preset === 'OPEN'
      ? null
      : getStatuses(status);
  return {
    ...getRange(filters),
    ...(statusIn && { statusIn }),
    gameType: GAME_TYPE,
    ...(name && { nameContains: name }),
    ...(preset === 'UPCOMING_SATELLITES' && { isSatellite: true }),
    ...(preset === 'EVENTS' && { isEvent: true }),
    ...(preset === 'UPCOMING_TICKET_ENTRY' && { registrationEntryModeIn: ['TICKET_ONLY', 'CASH_OR_TICKET'] }),
    ...(clientStatusFilter && { clientStatusFilter }),
  };
}

export function homeSummaryVariables(now: Date): TournamentScheduleVariables {
  const from = new Date(now);
  from.setSeconds(0, 0);
  return {
    startTimeFrom: from.toISOString(),
    startTimeTo: addDays(from, HOME_SUMMARY_DAYS).toISOString(),
    statusIn: upcomingTournamentStatuses,
    gameType: GAME_TYPE,
  };
}

export function matchesClientStatusFilter(record: TournamentRecord, filter: string | null | undefined): boolean {
  const { isLateRegistrationActive, isRegistrationOpen, status } = record;
  if (filter === 'LATE_REGISTRATION') return status === 'late_registration' || isLateRegistrationActive === true;
  if (filter !== 'OPEN') return true;
  const takesPlayers = ['registration', 'scheduled', 'registering', 'late_registration'].includes(status);
  return takesPlayers || isRegistrationOpen === true || isLateRegistrationActive === true;
}

function getClientStatusFilter({ preset, status }: TournamentScheduleFilters): ClientStatusFilter | null {
  if (preset === 'OPEN') return 'OPEN';
  return status === 'LATE_REGISTRATION' ? status : null;
}

function getStatuses(status: ScheduleStatusFilter): readonly string[] | null {
  if (status === 'ALL' || status === 'LATE_REGISTRATION') return null;
  return status === 'REGISTRATION' ? ['REGISTRATION', 'SCHEDULED'] : [status];
}

function getRange(
  filters: TournamentScheduleFilters,
): Pick<TournamentScheduleVariables, 'startTimeFrom' | 'startTimeTo'> {
  const today = readDateKey(toScheduleDateKey(new Date(serverClock.now())))!;
  const isRange = isRangeScheduleQuery(filters);
  const from = isRange ? today : (readDateKey(filters.date) ?? today);
  const days = isRange ? LONG_RANGE_DAYS + 1 : 1;
  // Where summer time ends at midnight, 23:59 comes twice.
  const nextMidnight = new Date(from.getFullYear(), from.getMonth(), from.getDate() + days);
  return { startTimeFrom: from.toISOString(), startTimeTo: new Date(nextMidnight.getTime() - 1).toISOString() };
}
