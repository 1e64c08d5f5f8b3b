// How much the practice server can take: node scripts/run.mjs practice-server/load.ts [--tables 200] [--speed 10] ...
import { monitorEventLoopDelay } from 'node:perf_hooks';
import { parseArgs } from 'node:util';
import { PracticeRoom } from './PracticeRoom';
import { MemoryStorage } from './accounts/AccountFile';
import { systemClock } from './clock';
import { planTables } from './tables/defaultTables';

const { values } = parseArgs({
  options: {
    tables: { type: 'string', default: '200' },
    speed: { type: 'string', default: '10' },
    seconds: { type: 'string', default: '30' },
    /** So many tables are watched by somebody. */
    watched: { type: 'string', default: '12' },
  },
});
const [tableCount, speed, seconds, watched] = [values.tables, values.speed, values.seconds, values.watched].map(Number);

/** A step that comes later than this has fallen behind. */
const LATEST_MS = 100;
const NANOSECONDS_PER_MS = 1e6;

const room = new PracticeRoom({
  tables: planTables(tableCount!),
  storage: new MemoryStorage(),
  clock: systemClock,
  seed: 'load',
  speed: speed!,
});

let frames = 0;
let characters = 0;
const link = room.connect({
  send: (text) => {
    frames += 1;
    characters += text.length;
  },
  close: () => {},
  probe: (answer) => answer(true),
  ipAddress: '',
  userAgent: 'load',
});
const say = (type: string, event: string, data: unknown): void => link.receive(JSON.stringify({ type, event, data }));
say('authentication', 'login', { username: 'Watcher', password: 'load' });
say('lobby', 'join', { type: 'normal' });
for (const roomId of [...room.tables.keys()].slice(0, watched)) say('room', 'join', { roomId });
room.open();

const delay = monitorEventLoopDelay({ resolution: 10 });
delay.enable();
const cpuBefore = process.cpuUsage();
const startedAt = performance.now();

setTimeout(() => {
  const elapsed = (performance.now() - startedAt) / 1000;
  const { user, system } = process.cpuUsage(cpuBefore);
  const hands = [...room.tables.values()].reduce((sum, { table }) => sum + table.handsPlayed, 0);
  const latestMs = delay.percentile(99.9) / NANOSECONDS_PER_MS;
  room.close();

  console.log(`${tableCount} tables at speed ${speed}, ${watched} of them watched, for ${Math.round(elapsed)} s:`);
  console.log(`  ${(hands / elapsed).toFixed(1)} hands a second`);
  console.log(`  ${((user + system) / elapsed / 1e4).toFixed(0)} % of one core`);
  console.log(`  steps late by at most ${latestMs.toFixed(0)} ms (99.9 %), ${(delay.max / NANOSECONDS_PER_MS).toFixed(0)} ms at worst`);
  console.log(`  ${(frames / elapsed).toFixed(0)} frames and ${(characters / elapsed / 1000).toFixed(0)} KB a second sent`);
  console.log(`  ${Math.round(process.memoryUsage().heapUsed / 1e6)} MB of memory`);
  if (latestMs <= LATEST_MS) return;
  console.error(`The server falls behind: a step may be ${LATEST_MS} ms late.`);
  process.exitCode = 1;
}, seconds! * 1000);
