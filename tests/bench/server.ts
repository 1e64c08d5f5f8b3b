import { LATEST_STEP_MS, measureLoad } from '../../practice-server/testing/measureLoad';
import type { Measure } from './Measure';

const TABLES = 200;

/** One process, and so one core. */
export async function measureServer(): Promise<Measure[]> {
  const { latestMs } = await measureLoad({ tables: TABLES, speed: 10, seconds: 15, watched: 12 });
  return [{ name: `Practice server, ${TABLES} tables: delay of a step`, figure: latestMs, limit: LATEST_STEP_MS, unit: 'ms' }];
}
