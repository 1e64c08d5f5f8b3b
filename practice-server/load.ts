// How much the practice server can take: node scripts/run.mjs practice-server/load.ts [--tables 200] [--speed 10] ...
import { parseArgs } from 'node:util';
import { LATEST_STEP_MS, measureLoad } from './testing/measureLoad';

/**
 * parseArgs knows only texts and switches, hence the quoted defaults; it throws on an option that
 * isn't listed.
 */
const { values } = parseArgs({
  options: {
    tables: { type: 'string', default: '200' },
    speed: { type: 'string', default: '10' },
    seconds: { type: 'string', default: '30' },
    watched: { type: 'string', default: '12' },
  },
});
const load = {
  tables: Number(values.tables),
  speed: Number(values.speed),
  seconds: Number(values.seconds),
  watched: Number(values.watched),
};
const report = await measureLoad(load);

console.log(`${load.tables} tables at speed ${load.speed}, ${load.watched} of them watched, for ${load.seconds} s:`);
console.log(`  ${report.handsPerSecond.toFixed(1)} hands a second`);
// busyShare is a fraction: 0.37 is printed as 37 %.
console.log(`  ${(report.busyShare * 100).toFixed(0)} % of one core`);
// latestMs is the bound that 99.9 % of the steps keep, and it alone decides about failure below;
// the single worst step is only printed.
console.log(
  `  steps late by at most ${report.latestMs.toFixed(0)} ms (99.9 %), ${report.worstMs.toFixed(0)} ms at worst`,
);
console.log(
  `  ${report.framesPerSecond.toFixed(0)} frames and ${report.kilobytesPerSecond.toFixed(0)} KB a second sent`,
);
console.log(`  ${Math.round(process.memoryUsage().heapUsed / 1e6)} MB of memory`);
// Setting exitCode lets the output be written to its end, and still tells a calling script that
// the limit was passed.
if (report.latestMs > LATEST_STEP_MS) {
  console.error(`The server falls behind: a step may be ${LATEST_STEP_MS} ms late.`);
  process.exitCode = 1;
}
