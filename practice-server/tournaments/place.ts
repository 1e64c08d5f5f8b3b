import type { Tournament } from './Tournament';

/** Where a tournament stands in the programme: by start time, and by id where several start together. */
export type Place = readonly [startsAt: number, gameId: string];

export function getPlace({ terms }: Tournament): Place {
  return [terms.startsAt, terms.gameId];
}

export function comparePlaces([oneStart, oneId]: Place, [otherStart, otherId]: Place): number {
  if (oneStart !== otherStart) return oneStart - otherStart;
  if (oneId === otherId) return 0;
  return oneId < otherId ? -1 : 1;
}
