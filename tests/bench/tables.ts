import { listFrameCosts } from './frameCosts';
import { MainThread } from './MainThread';
import { percentile95, type Measure } from './Measure';
import { PlayedTables } from './PlayedTables';

const PLAY_MS = 10_000;

/** Each of them moves, as do the lights on some of their felts. */
const LIVING_LOOKS = ['Jade Courtyard', 'Reef Depths', 'Sunny Paradise', 'High Roller Arcade'];

/** A few tables that the player looks at. */
export async function measureTables(): Promise<Measure[]> {
  return measureFewTables('4 tables', await play(4));
}

/** The same, while pictures move behind all of them. */
export async function measureLivingRooms(): Promise<Measure[]> {
  const played = await play(4, LIVING_LOOKS);
  return [
    ...measureFewTables('4 living rooms', played),
    { name: '4 living rooms: longest task', figure: played.thread.longestTask, limit: 50, unit: 'ms' },
  ];
}

function measureFewTables(tables: string, { thread, framesUntilTurn }: Played): Measure[] {
  return [
    { name: `${tables}: a turn is painted within`, figure: percentile95(framesUntilTurn), limit: 1, unit: 'frames' },
    {
      name: `${tables}: script and layout of an event`,
      figure: percentile95(listWork(thread, 'gameplayEvent')),
      limit: 2,
      unit: 'ms',
    },
    {
      name: `${tables}: script and layout of a snapshot`,
      figure: percentile95(listWork(thread, 'stateUpdate')),
      limit: 8,
      unit: 'ms',
    },
  ];
}

export async function measureManyTables(): Promise<Measure[]> {
  const { thread } = await play(12);
  return [
    {
      name: '12 tables: a frame is in the record, and drawn',
      figure: percentile95(listFrameCosts(thread).map(({ script }) => script)),
      limit: 2,
      unit: 'ms',
    },
    { name: '12 tables: longest task', figure: thread.longestTask, limit: 50, unit: 'ms' },
  ];
}

function listWork(thread: MainThread, event: string): number[] {
  const ofEvent = listFrameCosts(thread).filter(({ name }) => name.startsWith(event));
  return ofEvent.map(({ script, layout }) => script + layout);
}

interface Played {
  thread: MainThread;
  framesUntilTurn: number[];
}

async function play(count: number, looks: readonly string[] = []): Promise<Played> {
  const tables = await PlayedTables.open(count);
  const { browser, page } = tables;
  try {
    await tables.choose(looks);
    const thread = await MainThread.watch(browser, page, () => page.waitForTimeout(PLAY_MS));
    return { thread, framesUntilTurn: await page.evaluate(() => window.framesUntilTurn) };
  } finally {
    await tables.close();
  }
}
