import { toText, type JsonRecord } from '../../protocol/values';
import { findScheduleItemByGameId } from '../record/tournamentNames';
import { DAY_MS, fetchTournamentScheduleRange } from './scheduleRange';

/** A start may be known to the minute only. */
const MINUTE_MS = 60_000;

/**
 * The server finds tournaments by their start only. Those of a few days can be thousands, so they are searched only for
 * one that isn't where it should be, and not again when it wasn't among them. `last`: what the last search has found.
 */
export async function findInSchedule(
  gameId: string,
  start: number,
  last: JsonRecord | null | undefined,
  signal?: AbortSignal,
): Promise<JsonRecord | null> {
  const findAround = async (time: number, distanceMs: number): Promise<JsonRecord | null> => {
    const range = {
      startTimeFrom: new Date(time - distanceMs).toISOString(),
      startTimeTo: new Date(time + distanceMs).toISOString(),
    };
    return findScheduleItemByGameId(await fetchTournamentScheduleRange(range, signal), gameId) ?? null;
  };
  const found = await findAround(Date.parse(toText(last?.startTime) ?? '') || start, MINUTE_MS);
  return found ?? (last === null ? null : findAround(start, DAY_MS));
}
