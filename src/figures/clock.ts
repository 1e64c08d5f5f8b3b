/** What is written with colons. Of a countdown, what is left of a second counts as a whole one. */

const MINUTE = 60;

/** "18:05" */
export function formatClockTime(date: Date): string {
  return joinClockFields(date.getHours(), date.getMinutes());
}

/** "18:05:30" */
export function formatExactClockTime(date: Date): string {
  return joinClockFields(date.getHours(), date.getMinutes(), date.getSeconds());
}

/** "2:06", "60:00" */
export function formatCountdown(seconds: number): string {
  return formatWideCountdown(seconds).replace(/^0/, '');
}

/** "02:06", "60:00", and "100:00" for a long one. */
export function formatWideCountdown(seconds: number): string {
  const whole = toWholeSeconds(seconds);
  return joinClockFields(Math.floor(whole / MINUTE), whole % MINUTE);
}

/** "00:02:06" */
export function formatLongCountdown(seconds: number): string {
  const whole = toWholeSeconds(seconds);
  const minutes = Math.floor(whole / MINUTE);
  return joinClockFields(Math.floor(minutes / MINUTE), minutes % MINUTE, whole % MINUTE);
}

/** Reads "1:05:00". Null for anything else. */
export function parseLongCountdown(text: string): number | null {
  const parts = text.split(':').map(Number);
  if (parts.length !== 3 || !parts.every((part) => part >= 0)) return null;
  return parts.reduce((seconds, part) => seconds * MINUTE + part, 0);
}

/** Two digits each: "01:05" for 1 and 5. */
export function joinClockFields(...fields: number[]): string {
  return fields.map((field) => String(field).padStart(2, '0')).join(':');
}

export function toWholeSeconds(seconds: number): number {
  return Math.max(0, Math.ceil(seconds));
}
