import { monitorEventLoopDelay } from 'node:perf_hooks';
import { MemoryStorage } from '../../practice-server/accounts/AccountFile';
import { systemClock } from '../../practice-server/ground/clock';
import { findHands } from '../../practice-server/history/findHands';
import { inventHands } from '../../practice-server/history/inventHands';
import { seededRandom } from '../../practice-server/poker/random';
import { PracticeRoom } from '../../practice-server/room/PracticeRoom';
import { planTables } from '../../practice-server/tables/defaultTables';
import { BlindChess, readWorkedMs } from './chess';
import type { Measure } from './Measure';

const TABLES = 200;
const WATCHED_TABLES = 12;
/** A step that comes later than this has fallen behind. */
const LATEST_STEP_MS = 100;
const NANOSECONDS_PER_MS = 1e6;
const HANDS = 20_000;
/** So many of each order that the first ones, which run before the code is warm, don't count. */
const PAGES = 200;

/** One process, and so one core. */
export async function measureServer(): Promise<Measure[]> {
  return [await measureRoom(), measureHistory()];
}

/** A room of bots, at ten times their pace. */
async function measureRoom(): Promise<Measure> {
  const tables = planTables(TABLES);
  const room = new PracticeRoom({ tables, storage: new MemoryStorage(), clock: systemClock, seed: 'load', speed: 10 });
  const link = room.connect({
    send: () => {},
    close: () => {},
    probe: (answer) => answer(true),
    ipAddress: '',
    serverAddress: 'http://localhost/',
    userAgent: 'load',
  });
  const say = (type: string, event: string, data: unknown): void => link.receive(JSON.stringify({ type, event, data }));
  say('authentication', 'login', { username: 'Watcher', password: 'load' });
  say('lobby', 'join', { type: 'normal' });
  for (const { roomId } of tables.slice(0, WATCHED_TABLES)) say('room', 'join', { roomId });
  room.open();

  const delay = monitorEventLoopDelay({ resolution: 10 });
  delay.enable();
  await new Promise((resolve) => setTimeout(resolve, 15_000));
  delay.disable();
  room.close();
  // But for one step in a thousand.
  const figure = delay.percentile(99.9) / NANOSECONDS_PER_MS;
  return { name: `Practice server, ${TABLES} tables: delay of a step`, figure, limit: LATEST_STEP_MS, unit: 'ms' };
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
