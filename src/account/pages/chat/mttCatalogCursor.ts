import { toRecord, toText } from '../../../protocol/values';

/** How far the chat's page has read the schedule, which is asked for in windows of some weeks. */
export interface MttCatalogPosition {
  query: string;
  /** Milliseconds since the epoch, as are the others. */
  rangeStartMs: number;
  rangeEndMs: number;
  windowStartMs: number;
  /** The server's own place within the window. */
  after?: string;
}

export const DAY_MS = 24 * 3_600_000;
const VERSION = 1;
const LONGEST_RANGE_MS = 379 * DAY_MS;
const LONGEST_CURSOR = 12_000;
const LONGEST_SERVER_CURSOR = 8_192;

/** The page keeps it, and sends it back as it is. */
export function encodeMttCatalogCursor(position: MttCatalogPosition): string {
  const { query, rangeStartMs, rangeEndMs, windowStartMs, after } = position;
  return JSON.stringify({
    v: VERSION,
    query,
    rangeStart: new Date(rangeStartMs).toISOString(),
    rangeEnd: new Date(rangeEndMs).toISOString(),
    windowStart: new Date(windowStartMs).toISOString(),
    after,
  });
}

/** Null for one that isn't ours, or belongs to another search. */
export function parseMttCatalogCursor(text: unknown, query: string): MttCatalogPosition | null {
  const cursor = typeof text === 'string' && text.length <= LONGEST_CURSOR ? readCursor(text) : null;
  if (cursor?.v !== VERSION || cursor.query !== query) return null;
  const [rangeStartMs, rangeEndMs, windowStartMs] = [cursor.rangeStart, cursor.rangeEnd, cursor.windowStart].map(
    (time) => Date.parse(toText(time) ?? ''),
  ) as [number, number, number];
  const length = rangeEndMs - rangeStartMs;
  // Comparisons with a time that can't be read are false.
  const isSound =
    length >= 0 && length <= LONGEST_RANGE_MS && windowStartMs >= rangeStartMs && windowStartMs <= rangeEndMs;
  if (!isSound) return null;
  const after = toText(cursor.after);
  const isAfterSound = after !== null && after.length <= LONGEST_SERVER_CURSOR;
  return { query, rangeStartMs, rangeEndMs, windowStartMs, ...(isAfterSound && { after }) };
}

function readCursor(text: string) {
  try {
    return toRecord(JSON.parse(text));
  } catch {
    return null;
  }
}
