/*
 * Tests how the tournament catalog is read page by page, how its cursor is checked and how raw
 * records become link items. The clock is fixed, so the expected dates are exact. A small fake
 * server filters by start time and gives out short pages, which makes the reader combine several
 * answers into one page and carry its place over in the cursor.
 */
import { expect, it, vi } from 'vitest';
import { fetchMttCatalogPage, normalizeMttCatalogItems, type MttCatalogPage } from './mttCatalog';
import { parseMttCatalogCursor } from './mttCatalogCursor';

type FetchPage = Parameters<typeof fetchMttCatalogPage>[0]['fetchPage'];

const DAY_MS = 24 * 3_600_000;
const now = Date.parse('2026-05-10T15:00:00Z');
const { signal } = new AbortController();

/** A server with a tournament on each of these days, counted from today, that gives two at a time at most. */
function createSchedule(days: readonly number[]) {
  const tournaments = days.map((day) => ({ gameId: `g${day}`, name: `Day ${day}`, startTime: now + day * DAY_MS }));
  const fetchPage = vi.fn<FetchPage>(async ({ startTimeFrom, startTimeTo, first, after = '0' }) => {
    const [from, to] = [Date.parse(startTimeFrom), Date.parse(startTimeTo)];
    const found = tournaments.filter(({ startTime }) => startTime >= from && startTime <= to);
    // `after` is an offset here: '2' with `first` 20 ends at 4. A cursor is given even with the
    // last page, so the reader has to go by `hasNextPage`.
    const end = Number(after) + Math.min(first, 2);
    return { items: found.slice(Number(after), end), nextCursor: String(end), hasNextPage: end < found.length };
  });
  const read = (request: { query?: unknown; cursor?: unknown; limit?: unknown }): Promise<MttCatalogPage> =>
    fetchMttCatalogPage({ ...request, signal, now, fetchPage });
  return { fetchPage, read };
}

it.each([1, 2, 3, 5, 40])('reads the whole schedule once, %i at a time', async (limit) => {
  // The range runs from 7 days back to 370 days ahead, so -8 and 371 lie just outside it. Days 54
  // and 55 fall on either side of the first window's end, at midnight on 4 July.
  const days = [-8, -7, 0, 1, 2, 54, 55, 200, 201, 202, 370, 371];
  const { read } = createSchedule(days);
  const ids: string[] = [];
  let cursor: string | null = null;
  do {
    const page: MttCatalogPage = await read({ cursor, limit });
    expect(page.hasNextPage).toBe(page.nextCursor !== null);
    // Each page but the last must be full. The last may have any length, so it is compared with
    // itself.
    expect(page.items).toHaveLength(page.hasNextPage ? limit : page.items.length);
    ids.push(...page.items.map(({ id }) => id));
    cursor = page.nextCursor;
  } while (cursor);
  // Equality also proves the order, and that nothing comes twice where pages or windows meet.
  expect(ids).toEqual(days.slice(1, -1).map((day) => `g${day}`));
});

it('offers no further page when only empty weeks follow', async () => {
  const { read } = createSchedule([1, 2]);
  // Both tournaments fill the page exactly, so the reader must look on through the later windows
  // to learn that nothing follows.
  expect(await read({ limit: 2 })).toMatchObject({ hasNextPage: false, nextCursor: null });
});

it('asks for what can still be joined, in windows of 62 days', async () => {
  const { fetchPage, read } = createSchedule([]);
  await read({ query: '  Sunday \n Special ', limit: '5' });
  // The range spans 378 days: six windows of 62 days cover 372, and a seventh takes the remaining
  // 6.
  expect(fetchPage).toHaveBeenCalledTimes(7);
  expect(fetchPage).toHaveBeenNthCalledWith(
    1,
    {
      startTimeFrom: '2026-05-03T00:00:00.000Z',
      startTimeTo: '2026-07-04T00:00:00.000Z',
      statusIn: ['SCHEDULED', 'REGISTRATION', 'STARTING', 'RUNNING', 'PAUSED'],
      gameType: 'TEXAS',
      nameContains: 'Sunday Special',
      first: 20,
    },
    signal,
  );
  // Both ends of a window are inclusive, so the next starts a millisecond later; otherwise a
  // tournament at that very midnight would come twice.
  expect(fetchPage.mock.calls[1]![0].startTimeFrom).toBe('2026-07-04T00:00:00.001Z');
  expect(fetchPage.mock.calls[6]![0].startTimeTo).toBe('2027-05-15T23:59:59.999Z');
});

it('gives up on a server whose pages never end', async () => {
  const fetchPage = vi.fn<FetchPage>(async () => ({ items: [], nextCursor: 'x', hasNextPage: true }));
  await expect(fetchMttCatalogPage({ signal, now, fetchPage })).rejects.toThrow('exceeded its request limit');
  expect(fetchPage).toHaveBeenCalledTimes(100);
});

/**
 * A valid cursor, of which each case below changes one part. Its `windowStart` equals `rangeEnd`,
 * so that much is allowed, but not a start one millisecond before `rangeStart`. A `rangeEnd` of 18
 * May 2027 is refused as well: it makes a range of 380 days.
 */
const cursor = {
  v: 1,
  query: 'sun',
  rangeStart: '2026-05-03T00:00:00.000Z',
  rangeEnd: '2026-06-03T00:00:00.000Z',
  windowStart: '2026-06-03T00:00:00.000Z',
};

it.each([
  [{}, true],
  [{ after: 'x' }, true],
  [{ v: 2 }, false],
  [{ query: 'Sun' }, false],
  [{ windowStart: '2026-05-02T23:59:59.999Z' }, false],
  [{ windowStart: 5 }, false],
  [{ rangeEnd: '2026-05-02T00:00:00.000Z' }, false],
  [{ rangeEnd: '2027-05-18T00:00:00.000Z' }, false],
])('takes a cursor with %j: %s', (change, isTaken) => {
  expect(parseMttCatalogCursor(JSON.stringify({ ...cursor, ...change }), 'sun') !== null).toBe(isTaken);
});

it('starts anew with a cursor that is none, and drops the server’s own when that is too long', () => {
  for (const text of [undefined, '', '{', 'null', '[]', JSON.stringify({ ...cursor, x: 'x'.repeat(12_000) })]) {
    expect(parseMttCatalogCursor(text, 'sun')).toBeNull();
  }
  // Here the whole text stays below the 12,000 characters refused above, so only the overlong
  // `after` is lost and the rest of the position is kept.
  const position = parseMttCatalogCursor(JSON.stringify({ ...cursor, after: 'x'.repeat(8_193) }), 'sun');
  expect(position).not.toBeNull();
  expect(position).not.toHaveProperty('after');
});

it('describes each tournament once, in one line', () => {
  const list = [
    {
      gameId: ' g1 ',
      name: ' Late \n Night ',
      status: 'LATE_REGISTRATION',
      buyIn: 1234.5,
      imageName: ' ',
      isPasswordProtected: true,
    },
    { gameId: 'g1', name: 'Again' },
    { gameId: 'g2', name: ' ' },
    { gameId: 'g3', name: 'Bare', buyIn: '5', startTime: 'soon', hasPasswordAccess: 'yes' },
    null,
  ];
  // The second `g1` is a duplicate and `g2` has a blank name, so both go, as does the null. `g3`
  // stays but loses the buy-in, start and access flag, whose values are of the wrong kind.
  expect(normalizeMttCatalogItems(list)).toEqual([
    { id: 'g1', name: 'Late Night', meta: 'Late registration · $1,234.5', isPasswordProtected: true },
    { id: 'g3', name: 'Bare' },
  ]);
});
