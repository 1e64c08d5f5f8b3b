/*
 * Builds a made-up past and turns it into lines of text, one per record. Hands and tournaments are
 * invented independently, each from a random source of its own, and are then written out in the
 * order they come in.
 */
import { MOST_HANDS_KEPT } from '../ground/limits';
import { seededRandom } from '../poker/random';
import type { TournamentSeries } from '../tournaments/programme';
import { writeHand } from './HandRecord';
import { inventHands } from './inventHands';
import { inventTournaments } from './inventTournaments';

/** A past for players who have none, as the lines of their diaries. */
export interface InventedPast {
  readonly hands: readonly string[];
  readonly tournaments: readonly string[];
}

interface PastOptions {
  readonly hands: number;
  /** Whose tournaments were played. */
  readonly series: readonly TournamentSeries[];
  /**
   * Repeats the same random choices when given again with the same options.
   */
  readonly seed?: string;
  readonly now: number;
}

const HANDS_PER_TOURNAMENT = 50;

export function inventPast({ hands, now, seed = 'history', series }: PastOptions): InventedPast {
  // More hands than a history keeps would be invented for nothing.
  const handCount = Math.min(hands, MOST_HANDS_KEPT);
  // 600 hands bring 12 tournaments, 601 bring 13. Without any series there is nothing to choose
  // from, so there are none.
  const tournamentCount = series.length > 0 ? Math.ceil(handCount / HANDS_PER_TOURNAMENT) : 0;
  // Its own seed keeps the draws for tournaments from shifting those for hands.
  const tournaments = inventTournaments(tournamentCount, series, seededRandom(`${seed}:past tournaments`), now);
  return {
    hands: inventHands(handCount, seededRandom(`${seed}:past hands`), now).map(writeHand),
    tournaments: tournaments.map((tournament) => JSON.stringify(tournament)),
  };
}
