/*
 * Shows a time from the history as a day and a time of day, both taken from one parsed date.
 */
import { formatTimeOfDay } from '../../../figures/dates';
import { classNames } from '../../../ui/classNames';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { formatHistoryDay, NOTHING, parseHistoryDate } from '../data/historyFormat';
import type { HistoryTime } from '../data/historyRecords';
import styles from './HistoryDate.module.css';

/** In a narrow column the time stands under the day. */
export function HistoryDate({ time }: { time: HistoryTime }) {
  const date = parseHistoryDate(time);
  // A time that gives no date leaves the bare placeholder, without the date's styling.
  if (!date) return NOTHING;
  return (
    <span className={classNames(styles.date, isMobileLayout && styles.small)}>
      <span>{formatHistoryDay(date)}</span> <span>{formatTimeOfDay(date)}</span>
    </span>
  );
}
