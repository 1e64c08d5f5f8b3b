import { toList, toText } from '../../protocol/values';
import { logScheduleItemDebug } from '../record/lobbyDiagnostics';
import type { TournamentScheduleVariables } from './scheduleFilters';
import { fetchTournamentSchedulePage } from './scheduleRequests';

export const schedulePageSize = 200;
export const scheduleWindowDays = 62;
export const DAY_MS = 24 * 60 * 60 * 1000;

/** The server answers for two months at a time. */
export function splitScheduleWindows(variables: TournamentScheduleVariables): TournamentScheduleVariables[] {
  const from = Date.parse(variables.startTimeFrom);
  const to = Date.parse(variables.startTimeTo);
  const span = scheduleWindowDays * DAY_MS;
  if (!(to > from) || to - from < span) return [variables];

  const windows: TournamentScheduleVariables[] = [];
  for (let start = from; start <= to; start += span) {
    const end = Math.min(to, start + span - 1);
    windows.push({
      ...variables,
      startTimeFrom: new Date(start).toISOString(),
      startTimeTo: new Date(end).toISOString(),
    });
  }
  return windows;
}

/** Every item of the range. One page that fails is a failure of the whole: half a schedule would look complete. */
export async function fetchTournamentScheduleRange(
  variables: TournamentScheduleVariables,
  signal?: AbortSignal,
): Promise<unknown[]> {
  const items: unknown[] = [];
  for (const window of splitScheduleWindows(variables)) {
    let after: string | null = null;
    do {
      const page = await fetchTournamentSchedulePage(
        { ...window, first: schedulePageSize, ...(after && { after }) },
        signal,
      );
      const pageItems = toList(page.items);
      for (const item of pageItems) logScheduleItemDebug(item);
      items.push(...pageItems);
      after = page.hasNextPage ? toText(page.nextCursor) : null;
    } while (after);
  }
  return items;
}
