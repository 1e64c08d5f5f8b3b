import { formatDate } from '../../figures/dates';

const timeFormat: Intl.DateTimeFormatOptions = {
  month: 'short',
  day: 'numeric',
  hour: '2-digit',
  minute: '2-digit',
  timeZoneName: 'short',
};

/** From when a pool takes its normal buy-in again, as the player's clock has it. Null for what is no time. */
export function formatResetTime(time: string | undefined, withYear = false): string | null {
  const instant = new Date(time ?? '');
  if (Number.isNaN(instant.getTime())) return null;
  return formatDate(instant, withYear ? { year: 'numeric', ...timeFormat } : timeFormat);
}
