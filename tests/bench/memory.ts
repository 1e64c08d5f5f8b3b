import type { Measure } from './Measure';
import { PlayedTables } from './PlayedTables';

const TABLES = 2;
/** More than a client can follow: the tables wait for it after each round. */
const SPEED = 200;
const ROUND_MS = 500;
const ROUNDS_BETWEEN_LOOKS = 4;
/** Until all code has run and all lists are as long as they get. */
const WARM_UP_HANDS = 200;
/** A longer run: BENCH_HANDS=10000 npm run bench -- memory */
const HANDS = Number(process.env.BENCH_HANDS ?? 700);
const BYTES_PER_MB = 1e6;

/** By how much the client has grown after so many hands. */
export async function measureMemory(): Promise<Measure[]> {
  const tables = await PlayedTables.open(TABLES, SPEED);
  try {
    const devtools = await tables.page.context().newCDPSession(tables.page);
    const sizes: number[] = [];
    for (let round = 1; tables.handsPlayed < WARM_UP_HANDS + HANDS; round += 1) {
      await tables.play(ROUND_MS);
      if (tables.handsPlayed < WARM_UP_HANDS || round % ROUNDS_BETWEEN_LOOKS > 0) continue;
      // What this program notes in the page is not the client's.
      await tables.page.evaluate(() => void window.framesUntilTurn.splice(0));
      await devtools.send('HeapProfiler.collectGarbage');
      sizes.push((await devtools.send('Runtime.getHeapUsage')).usedSize / BYTES_PER_MB);
    }
    // Some moments of a hand take more than others.
    const third = Math.ceil(sizes.length / 3);
    const growth = average(sizes.slice(-third)) - average(sizes.slice(0, third));
    return [{ name: `Memory after ${HANDS} more hands`, figure: Math.max(growth, 0), limit: 1, unit: 'MB' }];
  } finally {
    await tables.close();
  }
}

function average(values: readonly number[]): number {
  return values.reduce((sum, value) => sum + value, 0) / values.length;
}
