import { useTexts } from '../../i18n';
import { formatResetTime } from '../vocabulary/resetTime';

interface ResetTimeProps {
  /** Of the sentence in which the time stands. */
  textKey: string;
  time: string | undefined;
  withYear?: boolean;
}

/** From when a pool takes its normal buy-in again. */
export function ResetTime({ textKey, time, withYear = false }: ResetTimeProps) {
  const t = useTexts('Cash');
  const text = formatResetTime(time, withYear);
  if (text === null) return t(textKey, { time: t('Cash:buyIn.unavailable') });
  const [before, after] = t(textKey).split('{{time}}');
  return (
    <>
      {before}
      <time dateTime={time}>{text}</time>
      {after}
    </>
  );
}
