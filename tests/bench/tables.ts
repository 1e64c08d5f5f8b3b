import { listFrameCosts } from './frameCosts';
import { MainThread } from './MainThread';
import { percentile95, type Measure } from './Measure';
import { PlayedTables } from './PlayedTables';

const PLAY_MS = 10_000;

/** A few tables that the player looks at. */
export async function measureTables(): Promise<Measure[]> {
  const { thread, framesUntilTurn } = await play(4);
  return [
    { name: '4 tables: a turn is painted within', figure: percentile95(framesUntilTurn), limit: 1, unit: 'frames' },
    {
      name: '4 tables: script and layout of an event',
      figure: percentile95(listWork(thread, 'gameplayEvent')),
      limit: 2,
      unit: 'ms',
    },
    {
      name: '4 tables: script and layout of a snapshot',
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

async function play(count: number): Promise<{ thread: MainThread; framesUntilTurn: number[] }> {
  const tables = await PlayedTables.open(count);
  const { browser, page } = tables;
  try {
    const thread = await MainThread.watch(browser, page, () => page.waitForTimeout(PLAY_MS));
    return { thread, framesUntilTurn: await page.evaluate(() => window.framesUntilTurn) };
  } finally {
    await tables.close();
  }
}
