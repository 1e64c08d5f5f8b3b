import { findHands } from '../../practice-server/history/findHands';
import { inventHands } from '../../practice-server/history/inventHands';
import { seededRandom } from '../../practice-server/poker/random';
import { LATEST_STEP_MS, measureLoad } from '../../practice-server/testing/measureLoad';
import { percentile95, type Measure } from './Measure';

const TABLES = 200;
const HANDS = 20_000;
const PAGES = 40;
/** Nobody at a table notices such a pause. */
const LONGEST_PAUSE_MS = 20;

/** One process, and so one core. */
export async function measureServer(): Promise<Measure[]> {
  const { latestMs } = await measureLoad({ tables: TABLES, speed: 10, seconds: 15, watched: 12 });
  return [
    { name: `Practice server, ${TABLES} tables: delay of a step`, figure: latestMs, limit: LATEST_STEP_MS, unit: 'ms' },
    { name: `A history of ${HANDS} hands: a page`, figure: measureHistory(), limit: LONGEST_PAUSE_MS, unit: 'ms' },
  ];
}

/** The tables stand still while a page is looked for. */
function measureHistory(): number {
  const hands = inventHands(HANDS, seededRandom('history'), Date.now());
  const times: number[] = [];
  for (const sortBy of ['startedAt', 'roomName', 'netAmount']) {
    let cursor: string | null = null;
    for (let page = 0; page < PAGES; page += 1) {
      const startedAt = performance.now();
      cursor = findHands(hands, { sortBy, cursor }).nextCursor;
      times.push(performance.now() - startedAt);
    }
  }
  return percentile95(times);
}
