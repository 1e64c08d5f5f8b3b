import type { TournamentRecord } from '../../protocol/tournament';

type Start = Pick<TournamentRecord, 'startTime'>;

/** The next one first. A start that nobody can read comes last. */
export function compareStarts(one: Start, other: Start): number {
  return toNumber(one) - toNumber(other);
}

function toNumber({ startTime }: Start): number {
  return Date.parse(startTime) || Number.MAX_SAFE_INTEGER;
}
