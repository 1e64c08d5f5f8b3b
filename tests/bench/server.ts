import { findHands } from '../../practice-server/history/findHands';
import { inventHands } from '../../practice-server/history/inventHands';
import { seededRandom } from '../../practice-server/poker/random';
import { LATEST_STEP_MS, measureLoad } from '../../practice-server/testing/measureLoad';
import { BlindChess, readWorkedMs } from './chess';
import type { Measure } from './Measure';

const TABLES = 200;
const HANDS = 20_000;
/** So many of each order that the first ones, which run before the code is warm, don't count. */
const PAGES = 200;

/** One process, and so one core. */
export async function measureServer(): Promise<Measure[]> {
  const { latestMs } = await measureLoad({ tables: TABLES, speed: 10, seconds: 15, watched: 12 });
  return [
    { name: `Practice server, ${TABLES} tables: delay of a step`, figure: latestMs, limit: LATEST_STEP_MS, unit: 'ms' },
    measureHistory(),
  ];
}

/** The tables stand still while a page is looked for. */
function measureHistory(): Measure {
  const hands = inventHands(HANDS, seededRandom('history'), Date.now());
  const chess = new BlindChess();
  for (const sortBy of ['startedAt', 'roomName', 'netAmount']) {
    let cursor: string | null = null;
    for (let page = 0; page < PAGES; page += 1) {
      const workedBefore = readWorkedMs();
      cursor = findHands(hands, { sortBy, cursor }).nextCursor;
      chess.follow(readWorkedMs() - workedBefore);
    }
  }
  return chess.measure(`A history of ${HANDS} hands: a page`, 100);
}
