/** The forms that ids, amounts and timestamps of cash messages must have. */

const REQUEST_ID = /^[A-Za-z0-9._:-]{1,128}$/;
const QUERY_ID = /^[A-Za-z0-9._:-]{1,96}$/;
const PARTICIPATION_ID = /^[0-9a-f]{64}$/;
const OFFSET_TIMESTAMP = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}(\.\d+)?(Z|[+-]\d{2}:\d{2})$/;
const UTC_MILLISECOND_TIMESTAMP = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}\.\d{3}Z$/;

export function isCashRequestId(value: unknown): value is string {
  return typeof value === 'string' && REQUEST_ID.test(value);
}

/** Names a question to the server: for a quote, or for what has become of some money. */
export function isCashQueryId(value: unknown): value is string {
  return typeof value === 'string' && QUERY_ID.test(value);
}

/** The server's name of one funded stay at one table. */
export function isCashParticipationId(value: unknown): value is string {
  return typeof value === 'string' && PARTICIPATION_ID.test(value);
}

export function isAmount(value: unknown): value is number {
  return typeof value === 'number' && Number.isFinite(value) && value >= 0;
}

export function isOffsetTimestamp(value: unknown): value is string {
  return typeof value === 'string' && OFFSET_TIMESTAMP.test(value) && Number.isFinite(Date.parse(value));
}

/** Refuses dates that don't exist: the instant must read back as the same text. */
export function isUtcMillisecondTimestamp(value: unknown): value is string {
  if (typeof value !== 'string' || !UTC_MILLISECOND_TIMESTAMP.test(value)) return false;
  const instant = new Date(value);
  return Number.isFinite(instant.getTime()) && instant.toISOString() === value;
}

/** A text of 1 to `limit` characters without control characters. */
export function isBoundedText(value: unknown, limit = 256): value is string {
  if (typeof value !== 'string' || value === '' || value.length > limit) return false;
  for (let index = 0; index < value.length; index += 1) {
    if (value.charCodeAt(index) < 0x20) return false;
  }
  return true;
}
