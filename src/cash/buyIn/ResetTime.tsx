import { formatDate } from '../../figures/dates';
import { useTexts } from '../../i18n';

const timeFormat: Intl.DateTimeFormatOptions = {
  month: 'short',
  day: 'numeric',
  hour: '2-digit',
  minute: '2-digit',
  timeZoneName: 'short',
};

interface ResetTimeProps {
  /** Of the sentence in which the time stands. */
  textKey: string;
  time: string | undefined;
  withYear?: boolean;
}

/** From when a pool takes its normal buy-in again, as the player's clock has it. */
export function ResetTime({ textKey, time, withYear = false }: ResetTimeProps) {
  const t = useTexts('Cash');
  const instant = new Date(time ?? '');
  if (Number.isNaN(instant.getTime())) return t(textKey, { time: t('Cash:buyIn.unavailable') });
  const format: Intl.DateTimeFormatOptions = withYear ? { year: 'numeric', ...timeFormat } : timeFormat;
  const [before, after] = t(textKey).split('{{time}}');
  return (
    <>
      {before}
      <time dateTime={time}>{formatDate(instant, format)}</time>
      {after}
    </>
  );
}
