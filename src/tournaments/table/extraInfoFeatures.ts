import { formatClockTime } from '../../figures/clock';
import { formatDuration } from '../../figures/durations';
import type { TextLookUp, TextValues } from '../../i18n';
import { toRecord, toText, type JsonRecord } from '../../protocol/values';

export type FeatureStatus = 'active' | 'upcoming' | 'expired' | 'not_enabled' | (string & {});

/** Late registration, rebuys, add-ons or breaks, and how they stand. */
export interface ExtraInfoFeature {
  name: 'lateRegistration' | 'rebuys' | 'addons' | 'scheduledBreaks';
  status: FeatureStatus;
  statusText: string;
  countdown: string | null;
  note: string | null;
}

interface Moment {
  hasStarted: boolean;
  now: number;
  t: TextLookUp;
}

const statusKeys = new Map<string, string>([
  ['active', 'active'],
  ['upcoming', 'upcoming'],
  ['expired', 'ended'],
  ['not_enabled', 'disabled'],
]);

const SECOND_MS = 1000;

export function describeExtraInfoFeatures(information: JsonRecord, moment: Moment): ExtraInfoFeature[] {
  return [
    describeLateRegistration(information, moment),
    describeRebuys(information, moment),
    describeAddons(information, moment),
    describeBreaks(information, moment),
  ];
}

/** Null for a time that can't be read, as for none. */
export function readTime(value: unknown): string | null {
  const text = toText(value);
  return text && !Number.isNaN(Date.parse(text)) ? text : null;
}

/** "2h 5m", "59m 30s", "42s" until a time. */
function formatTimeUntil(time: string, { now, t }: Pick<Moment, 'now' | 't'>): string {
  const seconds = Math.floor((Date.parse(time) - now) / SECOND_MS);
  if (!(Date.parse(time) > now)) return translate(t, 'now');
  return formatDuration(seconds, 'hours');
}

function describeLateRegistration(information: JsonRecord, moment: Moment): ExtraInfoFeature {
  const isEnabled = Boolean(information.lateRegistrationEnabled);
  const status = isEnabled ? (toText(information.lateRegistrationStatus) ?? 'upcoming') : 'not_enabled';
  const [start, end] = [readTime(information.lateRegistrationStart), readTime(information.lateRegistrationEnd)];
  return {
    name: 'lateRegistration',
    status,
    statusText: describeStatus(status, moment.t),
    countdown: countDown(status, { upcoming: ['opensIn', start], active: ['closesIn', end] }, moment),
    note: firstText(
      status === 'active' && end && clock('until', end, moment.t),
      status === 'upcoming' && start && end && `${clockTimeOf(start)} - ${clockTimeOf(end)}`,
      status === 'expired' && end && clock('closedAt', end, moment.t),
    ),
  };
}

function describeRebuys(information: JsonRecord, moment: Moment): ExtraInfoFeature {
  const { hasStarted, t } = moment;
  const status = resolveStatus(information, 'rebuyStatus', 'rebuysEnabled');
  const [start, end] = [readTime(information.rebuyWindowStart), readTime(information.rebuyWindowEnd)];
  const isPlanned = status === 'upcoming' && start && end;
  return {
    name: 'rebuys',
    status,
    statusText: describePurchase(status, moment),
    countdown: hasStarted
      ? countDown(status, { upcoming: ['opensIn', start], active: ['closesIn', end] }, moment)
      : null,
    note: firstText(
      !hasStarted && isPlanned && clock('availableAfterStartUntil', end, t),
      isPlanned && translate(t, 'window', { start: clockTimeOf(start), end: clockTimeOf(end) }),
      status === 'expired' && end && clock('closedAt', end, t),
    ),
  };
}

function describeAddons(information: JsonRecord, moment: Moment): ExtraInfoFeature {
  const { hasStarted, t } = moment;
  const status = resolveStatus(information, 'addonStatus', 'addonsEnabled');
  const [start, end] = [readTime(information.nextAddonPause), readTime(information.nextAddonEndPause)];
  const last = readTime(information.lastAddonBreakAt) ?? readTime(information.lastPauseAt);
  const isPlanned = status === 'upcoming' && start;
  return {
    name: 'addons',
    status,
    statusText: describePurchase(status, moment),
    countdown: hasStarted
      ? countDown(status, { upcoming: ['opensIn', start], active: ['closesIn', end] }, moment)
      : null,
    note: firstText(
      !hasStarted && isPlanned && clock('addonBreakAfterStartAt', start, t),
      status === 'active' && end && clock('addonBreakClosesAt', end, t),
      isPlanned && clock('addonBreakAt', start, t),
      status === 'expired' && last && clock('endedAt', last, t),
    ),
  };
}

function describeBreaks(information: JsonRecord, moment: Moment): ExtraInfoFeature {
  const { t } = moment;
  const status = toText(information.scheduledBreakStatus) ?? (information.breaksEnabled ? 'upcoming' : 'not_enabled');
  const [start, end] = [readTime(information.nextGamePause), readTime(information.nextGameEndPause)];
  return {
    name: 'scheduledBreaks',
    status,
    statusText: describeStatus(status, t),
    countdown: countDown(status, { upcoming: ['nextIn', start], active: ['endsIn', end] }, moment),
    note: firstText(
      status === 'upcoming' && start && clock('at', start, t),
      status === 'active' && end && clock('resumesAt', end, t),
    ),
  };
}

/** At the final table nobody buys any more chips. */
function resolveStatus(information: JsonRecord, statusField: string, enabledField: string): FeatureStatus {
  if (information.finalTableFeaturesDisabled) return 'expired';
  return toText(information[statusField]) ?? (information[enabledField] ? 'active' : 'not_enabled');
}

function describeStatus(status: FeatureStatus, t: TextLookUp): string {
  return translate(t, `status.${statusKeys.get(status) ?? 'unknown'}`);
}

/** Before the start it is enough to know that there will be some. */
function describePurchase(status: FeatureStatus, { hasStarted, t }: Moment): string {
  return !hasStarted && status === 'upcoming' ? translate(t, 'status.enabled') : describeStatus(status, t);
}

type Goal = [key: string, time: string | null];

function countDown(status: FeatureStatus, goals: { upcoming: Goal; active: Goal }, moment: Moment): string | null {
  if (status !== 'upcoming' && status !== 'active') return null;
  const [key, time] = goals[status as keyof typeof goals];
  return time ? translate(moment.t, key, { time: formatTimeUntil(time, moment) }) : null;
}

function clock(key: string, time: string, t: TextLookUp): string {
  return translate(t, key, { time: clockTimeOf(time) });
}

function clockTimeOf(time: string): string {
  return formatClockTime(new Date(time));
}

function translate(t: TextLookUp, key: string, values?: TextValues): string {
  return t(`GameRoom:tournamentExtraInfo.${key}`, values);
}

function firstText(...texts: (string | false | null | undefined)[]): string | null {
  return texts.find(Boolean) || null;
}

export function readBlindPair(information: JsonRecord, which: 'current' | 'next'): [number, number] | null {
  const blinds = toRecord(information.blindLevel);
  const [small, big] = [blinds[`${which}SmallBlind`], blinds[`${which}BigBlind`]];
  return typeof small === 'number' && typeof big === 'number' ? [small, big] : null;
}
