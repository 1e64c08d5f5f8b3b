import { monitorEventLoopDelay } from 'node:perf_hooks';
import { MemoryStorage } from '../accounts/AccountFile';
import { systemClock } from '../ground/clock';
import { PracticeRoom } from '../room/PracticeRoom';
import { planTables } from '../tables/defaultTables';

export interface Load {
  tables: number;
  speed: number;
  seconds: number;
  /** So many tables are watched by somebody. */
  watched: number;
}

export interface LoadReport {
  handsPerSecond: number;
  /** Of one core. */
  busyShare: number;
  /** By how much a step was late, but for one in a thousand. */
  latestMs: number;
  worstMs: number;
  framesPerSecond: number;
  kilobytesPerSecond: number;
}

/** A step that comes later than this has fallen behind. */
export const LATEST_STEP_MS = 100;
const NANOSECONDS_PER_MS = 1e6;
const MICROSECONDS_PER_SECOND = 1e6;

/** Runs a room of bots in this process, and sees whether it keeps its own pace. */
export async function measureLoad({ tables, speed, seconds, watched }: Load): Promise<LoadReport> {
  const settings = planTables(tables);
  const room = new PracticeRoom({
    tables: settings,
    storage: new MemoryStorage(),
    clock: systemClock,
    seed: 'load',
    speed,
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
    serverAddress: 'http://localhost/',
    userAgent: 'load',
  });
  const say = (type: string, event: string, data: unknown): void => link.receive(JSON.stringify({ type, event, data }));
  say('authentication', 'login', { username: 'Watcher', password: 'load' });
  say('lobby', 'join', { type: 'normal' });
  for (const { roomId } of settings.slice(0, watched)) say('room', 'join', { roomId });
  room.open();

  const delay = monitorEventLoopDelay({ resolution: 10 });
  delay.enable();
  const cpuBefore = process.cpuUsage();
  const startedAt = performance.now();
  await new Promise((resolve) => setTimeout(resolve, seconds * 1000));

  const elapsed = (performance.now() - startedAt) / 1000;
  const { user, system } = process.cpuUsage(cpuBefore);
  const hands = [...room.tables.values()].reduce((sum, { table }) => sum + table.handsPlayed, 0);
  delay.disable();
  room.close();
  return {
    handsPerSecond: hands / elapsed,
    busyShare: (user + system) / MICROSECONDS_PER_SECOND / elapsed,
    latestMs: delay.percentile(99.9) / NANOSECONDS_PER_MS,
    worstMs: delay.max / NANOSECONDS_PER_MS,
    framesPerSecond: frames / elapsed,
    kilobytesPerSecond: characters / elapsed / 1000,
  };
}
