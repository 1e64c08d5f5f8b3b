/*
 * Turns a session's raw address and time into short texts for display, with a way out for missing
 * or unreadable values.
 */
import { formatDate } from '../../figures/dates';
import { t } from '../../i18n/textFiles';
import type { LoginSession } from '../../protocol/user';

const activityFormat: Intl.DateTimeFormatOptions = {
  month: 'short',
  day: '2-digit',
  hour: '2-digit',
  minute: '2-digit',
};

/** Undefined when the server names no address. */
export function describeAddress({ ipAddress, forwardedFor }: LoginSession): string | undefined {
  if (ipAddress && forwardedFor && ipAddress !== forwardedFor) return `${ipAddress} (${forwardedFor})`;
  return ipAddress || forwardedFor;
}

export function describeActivity({ lastActivityAt }: LoginSession): string {
  if (!lastActivityAt) return t('Login:duplicateSession.unknown');
  const time = new Date(lastActivityAt);
  // An unreadable time gives NaN, and the server's own text is shown instead.
  return Number.isNaN(time.getTime()) ? lastActivityAt : formatDate(time, activityFormat);
}
