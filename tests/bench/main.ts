// npm run bench [-- tables lists ...]: all measures or the named ones, one after the other.
import { availableParallelism, loadavg } from 'node:os';
import { measureCore } from './core';
import { measureLargeRoom } from './largeRoom';
import { measureLists } from './lists';
import type { Measure } from './Measure';
import { measureMemory } from './memory';
import { measureNotices } from './notices';
import { measureServer } from './server';
import { measureLivingRooms, measureManyTables, measureTables } from './tables';
import { measureTurnButton } from './turnButton';

/**
 * The keys are the names for the command line. Measures run in this order, whatever the order in
 * which they were named there.
 */
const measures: Record<string, () => Promise<Measure[]>> = {
  server: measureServer,
  core: measureCore,
  'large-room': measureLargeRoom,
  tables: measureTables,
  'living-rooms': measureLivingRooms,
  'many-tables': measureManyTables,
  button: measureTurnButton,
  lists: measureLists,
  notices: measureNotices,
  memory: measureMemory,
};

/**
 * A figure equal to its limit is still good; NaN is not, as no comparison with it holds. Only the
 * exit code is set, so the remaining measures still run.
 */
function print({ name, figure, limit, unit, milliseconds }: Measure): void {
  const isGood = figure <= limit;
  if (!isGood) process.exitCode = 1;
  const columns = [name.padEnd(54), write(figure).padStart(7), write(limit).padStart(7), unit.padEnd(7)];
  const time = milliseconds === undefined ? '' : `${write(milliseconds)} ms`;
  console.log([...columns, (isGood ? 'ok' : 'MISSED').padEnd(6), time.padStart(9)].join(' ').trimEnd());
}

/**
 * Writes 3 as "3", 0.4 as "0.40" and 12.34 as "12.3".
 */
function write(figure: number): string {
  return Number.isInteger(figure) ? String(figure) : figure.toFixed(figure < 10 ? 2 : 1);
}

const chosen = process.argv.slice(2);
/**
 * Checked before anything is measured, so a mistyped name ends the run at once, with 2 instead of
 * the 1 for a missed limit.
 */
const unknown = chosen.filter((name) => !(name in measures));
if (unknown.length > 0) {
  console.error(`There is no measure "${unknown.join('", "')}". There are: ${Object.keys(measures).join(', ')}`);
  process.exit(2);
}

/**
 * The average of the last minute. On 8 cores, a load above 4 brings the warning; the measures run
 * all the same.
 */
const [load = 0] = loadavg();
const cores = availableParallelism();
if (load > cores / 2) {
  console.log(
    `This machine is busy (load ${load.toFixed(1)} on ${cores} cores): figures may be worse than they are.\n`,
  );
}
console.log('A move is one on a plain chess board, measured beside the rest. A blind one is found, but not shown.\n');
console.log(`${'All but the slowest twentieth stay within'.padEnd(54)}  figure   limit`);
for (const [name, measure] of Object.entries(measures)) {
  if (chosen.length > 0 && !chosen.includes(name)) continue;
  try {
    for (const result of await measure()) print(result);
  } catch (error) {
    // One that fails doesn't keep the others from running, but the whole run counts as failed.
    console.error(`${name} could not be measured:`, error);
    process.exitCode = 1;
  }
}
