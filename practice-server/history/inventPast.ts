import { MOST_HANDS_KEPT } from '../limits';
import { seededRandom } from '../poker/random';
import { writeHand } from './HandRecord';
import { inventHands } from './inventHands';

/** A past for players who have none, as the lines of their diaries. */
export interface InventedPast {
  readonly hands: readonly string[];
}

const ORDINARY_SEED = 'history';

export function inventPast(hands: number, now: number, seed = ORDINARY_SEED): InventedPast {
  return { hands: inventHands(Math.min(hands, MOST_HANDS_KEPT), seededRandom(`${seed}:hands`), now).map(writeHand) };
}
