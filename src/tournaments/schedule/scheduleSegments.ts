import type { TournamentRecord } from '../../protocol/tournament';

export const scheduleSegmentSize = 20;

/** A part of a sorted list, as many rows as are polled at once. */
export interface ScheduleSegment {
  items: TournamentRecord[];
  startIndex: number;
  segmentIndex: number;
  segmentCount: number;
  startItemNumber: number;
  endItemNumber: number;
  totalItems: number;
}

export function sliceScheduleSegment(records: readonly TournamentRecord[], startIndex: number): ScheduleSegment {
  const totalItems = records.length;
  const segmentCount = Math.max(1, Math.ceil(totalItems / scheduleSegmentSize));
  const lastStart = (segmentCount - 1) * scheduleSegmentSize;
  const start = startIndex >= totalItems ? lastStart : Math.max(0, startIndex);
  const items = records.slice(start, start + scheduleSegmentSize);
  return {
    items,
    startIndex: start,
    segmentIndex: Math.min(Math.floor(start / scheduleSegmentSize), segmentCount - 1),
    segmentCount,
    startItemNumber: totalItems === 0 ? 0 : start + 1,
    endItemNumber: start + items.length,
    totalItems,
  };
}

/** Where a list opens: a little above the first tournament that is still to come, or still going. */
export function findScheduleAnchorIndex(records: readonly TournamentRecord[], now: number, lookBack = 2): number {
  const first = records.findIndex((record) => !isFinishedBeforeNow(record, now));
  return Math.max(0, (first < 0 ? records.length : first) - lookBack);
}

export function isFinishedBeforeNow({ startTime, status }: TournamentRecord, now: number): boolean {
  return Date.parse(startTime) < now && (status === 'cancelled' || status === 'completed');
}

export function segmentLabel({ segmentCount, segmentIndex }: ScheduleSegment): string {
  return `${segmentIndex + 1}/${segmentCount}`;
}

export function dateSegmentLabel(label: string, segment: ScheduleSegment): string {
  return segment.segmentCount === 1 ? label : `${label} (${segmentLabel(segment)})`;
}
