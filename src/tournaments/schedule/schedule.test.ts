import { afterEach, describe, expect, it, vi } from 'vitest';
import type { TournamentRecord } from '../../protocol/tournament';
import { normalizeScheduleItem } from '../record/normalizeTournaments';
import { findInSchedule } from './findInSchedule';
import {
  addDaysToDateKey,
  defaultScheduleFilters,
  matchesClientStatusFilter,
  presetScheduleFilters,
  scheduleFiltersToVariables,
} from './scheduleFilters';
import { fetchTournamentScheduleRange, splitScheduleWindows } from './scheduleRange';
import { findScheduleAnchorIndex, sliceScheduleSegment } from './scheduleSegments';

const pages = vi.hoisted(() => ({ ask: vi.fn() }));
vi.mock('./scheduleRequests', () => ({ fetchTournamentSchedulePage: pages.ask }));
afterEach(() => {
  pages.ask.mockReset();
  vi.unstubAllEnvs();
});

const filters = { ...defaultScheduleFilters(), date: '2026-03-29' };
const range = (from: string, to: string) => ({ startTimeFrom: from, startTimeTo: to });

describe('what the server is asked', () => {
  it.each([
    [{ status: 'REGISTRATION' }, { statusIn: ['REGISTRATION', 'SCHEDULED'] }, 1],
    [{ status: 'LATE_REGISTRATION' }, { statusIn: undefined, clientStatusFilter: 'LATE_REGISTRATION' }, 1],
    [{ preset: 'OPEN', status: 'RUNNING' }, { statusIn: undefined, clientStatusFilter: 'OPEN' }, 1],
    [{ nameContains: '  ' }, { nameContains: undefined }, 1],
    [{ nameContains: ' sunday ' }, { nameContains: 'sunday' }, 371],
    [
      { preset: 'EVENTS', status: 'RUNNING' },
      { isEvent: true, statusIn: ['REGISTRATION', 'SCHEDULED', 'STARTING'] },
      371,
    ],
    [{ preset: 'UPCOMING_TICKET_ENTRY' }, { registrationEntryModeIn: ['TICKET_ONLY', 'CASH_OR_TICKET'] }, 371],
  ] as const)('for %o', (changes, expected, days) => {
    const variables = scheduleFiltersToVariables({ ...filters, ...changes });
    expect(variables).toMatchObject(Object.fromEntries(Object.entries(expected).filter(([, value]) => value)));
    for (const [field, value] of Object.entries(expected)) if (!value) expect(variables).not.toHaveProperty(field);
    const hours = (Date.parse(variables.startTimeTo) - Date.parse(variables.startTimeFrom)) / 3_600_000;
    expect(Math.round(hours / 24)).toBe(days);
  });

  it.each([
    ['America/Santiago', '2026-04-04'],
    ['America/Santiago', '2026-09-05'],
    ['Africa/Cairo', '2026-10-29'],
    ['America/Havana', '2026-10-31'],
  ])('leaves out no hour in %s between %s and the next day', (timeZone, date) => {
    vi.stubEnv('TZ', timeZone);
    const [day, next] = [date, addDaysToDateKey(date, 1)].map((key) =>
      scheduleFiltersToVariables({ ...filters, date: key }),
    );
    expect(Date.parse(next!.startTimeFrom) - Date.parse(day!.startTimeTo)).toBe(1);
  });

  it('begins with the preset’s own status', () => {
    expect(presetScheduleFilters('OPEN', '2026-01-01').status).toBe('REGISTRATION');
    expect(presetScheduleFilters('CURRENT', '2026-01-01').status).toBe('ALL');
  });
});

it.each([
  ['2026-12-31', 1, '2027-01-01'],
  ['2028-02-28', 1, '2028-02-29'],
  ['2026-03-29', -1, '2026-03-28'],
  ['soon', 1, 'soon'],
])('the day %s moved by %i is %s', (key, days, expected) => {
  expect(addDaysToDateKey(key, days)).toBe(expected);
});

describe('a long range', () => {
  it('is read two months at a time, without a gap or an overlap', () => {
    const windows = splitScheduleWindows(range('2026-01-01T00:00:00.000Z', '2026-07-20T00:00:00.000Z'));
    expect(windows).toHaveLength(4);
    for (const [index, { startTimeTo }] of windows.slice(0, -1).entries()) {
      expect(Date.parse(windows[index + 1]!.startTimeFrom) - Date.parse(startTimeTo)).toBe(1);
    }
    expect(windows.at(-1)!.startTimeTo).toBe('2026-07-20T00:00:00.000Z');
    const reversed = range('2026-07-20T00:00:00.000Z', '2026-01-01T00:00:00.000Z');
    expect(splitScheduleWindows(reversed)).toEqual([reversed]);
  });

  it('follows the server’s pages to the end, and fails as a whole', async () => {
    pages.ask
      .mockResolvedValueOnce({ items: [1, 2], hasNextPage: true, nextCursor: 'c1' })
      .mockResolvedValueOnce({ items: [3], hasNextPage: true, nextCursor: '' });
    const day = range('2026-01-01T00:00:00.000Z', '2026-01-02T00:00:00.000Z');
    expect(await fetchTournamentScheduleRange(day)).toEqual([1, 2, 3]);
    expect(pages.ask.mock.calls.map(([variables]) => variables.after)).toEqual([undefined, 'c1']);

    pages.ask
      .mockResolvedValueOnce({ items: [1], hasNextPage: true, nextCursor: 'c1' })
      .mockRejectedValueOnce(new Error('away'));
    await expect(fetchTournamentScheduleRange(day)).rejects.toThrow('away');
  });
});

function createRecords(count: number, status = 'COMPLETED'): TournamentRecord[] {
  return Array.from({ length: count }, (_, index) =>
    normalizeScheduleItem({
      gameId: `g${index}`,
      tournamentId: 't',
      name: 'Noon',
      gameType: 'TEXAS',
      status,
      startTime: '2026-01-01T12:00:00Z',
    })!,
  );
}

describe('the part of the list that is shown', () => {
  it.each([
    [0, 0, { startItemNumber: 0, endItemNumber: 0, segmentIndex: 0, segmentCount: 1 }],
    [45, Number.MAX_SAFE_INTEGER, { startIndex: 40, startItemNumber: 41, endItemNumber: 45, segmentIndex: 2 }],
    [45, 7, { startItemNumber: 8, endItemNumber: 27, segmentIndex: 0, segmentCount: 3 }],
  ])('of %i rows from %i', (count, start, expected) => {
    expect(sliceScheduleSegment(createRecords(count), start)).toMatchObject(expected);
  });

  it('begins a little above what is still to come', () => {
    const now = Date.parse('2026-01-02T00:00:00Z');
    const [coming] = createRecords(1, 'REGISTRATION');
    expect(findScheduleAnchorIndex(createRecords(5), now)).toBe(3);
    expect(findScheduleAnchorIndex([...createRecords(10), coming!], now)).toBe(8);
    expect(findScheduleAnchorIndex([...createRecords(1), coming!], now)).toBe(0);
    expect(matchesClientStatusFilter(coming!, 'OPEN')).toBe(true);
    expect(matchesClientStatusFilter(coming!, 'LATE_REGISTRATION')).toBe(false);
  });
});

describe('one tournament is looked for', () => {
  const start = Date.parse('2026-03-10T12:00:00Z');
  const item = (startTime: string) => ({ gameId: 'g1', startTime });
  const [onTime, moved] = [item('2026-03-10T12:00:00Z'), item('2026-03-10T18:00:00Z')];

  it.each([
    ['where it should be', onTime, undefined, [2]],
    ['among those of some days when it has moved', moved, onTime, [2, 2880]],
    ['where it was found last', moved, moved, [2]],
    ['everywhere once when it isn’t listed', null, undefined, [2, 2880]],
    ['but not again', null, null, [2]],
  ])('%s', async (_, listed, last, minutes) => {
    const asked: number[] = [];
    pages.ask.mockImplementation(({ startTimeFrom, startTimeTo }: ReturnType<typeof range>) => {
      const [from, to] = [Date.parse(startTimeFrom), Date.parse(startTimeTo)];
      asked.push((to - from) / 60_000);
      const isInRange = listed && from <= Date.parse(listed.startTime) && Date.parse(listed.startTime) <= to;
      return Promise.resolve({ items: isInRange ? [listed] : [] });
    });
    expect(await findInSchedule('g1', start, last)).toBe(listed);
    expect(asked).toEqual(minutes);
  });
});
