import { formatCountdown } from '../../figures/clock';

/** Minutes and seconds, "1:05"; an hour is "60:00". */
export function formatReplayClock(milliseconds: number): string {
  return formatCountdown(Math.floor(milliseconds / 1000));
}
