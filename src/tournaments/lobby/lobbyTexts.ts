/*
 * Puts a tournament's dates, game type, start status and registration window into words, and picks
 * a colour for the start status. The functions that depend on the time take it as an argument, so
 * a caller can use one moment for several of them and a test can fix it. Most take their look-up
 * as a parameter too; the shortening of table names uses the imported one.
 */
import { formatDayAndTime } from '../../figures/dates';
import type { TextLookUp } from '../../i18n';
import { t } from '../../i18n/textFiles';
import type { TournamentRecord } from '../../protocol/tournament';
import { isLateRegistrationOpen, registrationWindow } from '../record/registration';
import { formatTimeLeft } from '../record/startTexts';

const HOUR_MS = 3_600_000;

/** 4 Mar, 18:05 */
export function formatLobbyDateTime(time: string | Date | null | undefined, t: TextLookUp): string {
  // Null has to become an empty string first: new Date(null) is the valid date 1 January 1970,
  // whereas new Date('') is invalid and leads to the fallback text.
  const date = new Date(time ?? '');
  return Number.isNaN(date.getTime()) ? t('Tournament:info.invalidDate') : formatDayAndTime(date);
}

export function formatGameType({ type }: TournamentRecord, t: TextLookUp): string {
  if (type === 'aof') return t('Tournament:gameTypes.aof');
  return type === 'texas' ? t('Tournament:gameTypes.holdem') : type.toUpperCase();
}

export function lobbyStartStatusText({ startTime, status }: TournamentRecord, t: TextLookUp, now: number): string {
  // A start still ahead decides before the status does. An unreadable start parses to NaN, which
  // fails the comparison, so the status decides.
  if (now < Date.parse(startTime)) return t('Tournament:lobby.startsIn', { time: formatTimeLeft(startTime, t, now) });
  if (status === 'completed') return t('Tournament:status.finished');
  return t(status === 'cancelled' ? 'Tournament:status.cancelled' : 'Tournament:status.running');
}

export function lobbyStartStatusColor({ startTime, status }: TournamentRecord, now: number): string {
  const aheadMs = Date.parse(startTime) - now;
  // Exactly one hour ahead still gets the second colour, since the comparison is strict. NaN is
  // not above 0 and falls through to the status.
  if (aheadMs > 0) return aheadMs < HOUR_MS ? '#1CDC56' : '#FFC100';
  if (status === 'running') return '#3772FE';
  return status === 'cancelled' ? '#D12B3C' : '#FFFFFF';
}

/** Whether a player can register, and for how much longer. */
export function registrationWindowText(tournament: TournamentRecord, t: TextLookUp, now: number): string {
  const { lateRegistrationEnd, registrationEnd, registrationStart } = registrationWindow(tournament);
  const closed = t('Tournament:status.closed');
  if (!isValid(registrationStart) || !isValid(registrationEnd)) return closed;
  if (now < registrationStart.getTime()) {
    return t('Tournament:lobby.opensIn', { time: formatTimeLeft(registrationStart, t, now) });
  }
  if (now < registrationEnd.getTime()) {
    return t('Tournament:lobby.open', { time: formatTimeLeft(registrationEnd, t, now) });
  }
  // Reached once normal registration has ended. The late end supplies the time left, and the
  // separate check decides whether late registration applies now.
  if (!lateRegistrationEnd || !isLateRegistrationOpen(tournament, now)) return closed;
  return `${t('Tournament:status.lateRegistration')} ${formatTimeLeft(lateRegistrationEnd, t, now)}`;
}

/** "Table 12" of "Evening Deep Stack Table 12", in the player's language. */
export function shortTableName(tableName: string): string {
  // The pattern is tied to the end of the name and needs digits, so "Final" matches nothing and is
  // returned unchanged.
  const table = /Table (\d+)$/.exec(tableName)?.[1];
  return table ? t('Tournament:tableStructure.table', { table }) : tableName;
}

function isValid(date: Date | null): date is Date {
  return date !== null && !Number.isNaN(date.getTime());
}
