const timeFormat: Intl.DateTimeFormatOptions = {
  month: 'short',
  day: 'numeric',
  hour: '2-digit',
  minute: '2-digit',
  timeZoneName: 'short',
};

interface ResetTimeProps {
  time: string | undefined;
  withYear?: boolean;
}

/** From when a pool takes its normal buy-in again, as the player's clock has it. */
export function ResetTime({ time, withYear = false }: ResetTimeProps) {
  const instant = new Date(time ?? '');
  if (Number.isNaN(instant.getTime())) return 'Unavailable';
  const format: Intl.DateTimeFormatOptions = withYear ? { year: 'numeric', ...timeFormat } : timeFormat;
  return <time dateTime={time}>{instant.toLocaleString(undefined, format)}</time>;
}
