/*
 * Lets a number of tables play in the browser with a chess board beside them, and judges what they
 * cost the page's main thread. `play` does the run: it opens the tables, warms them up, records a
 * few rounds and closes everything again. The exported functions then take their figures from what
 * it returns, most of them in chess moves, so that they can be compared between machines.
 */
import { measureInMoves, playChessBeside } from './chessBoard';
import { listFrameCosts } from './frameCosts';
import { MainThread } from './MainThread';
import { percentile95, type Measure } from './Measure';
import { PlayedTables } from './PlayedTables';

const ROUNDS = 3;
const ROUND_MS = 5000;
const WARM_UP_MS = 1000;

/** Each of them moves, as do the lights on some of their felts. */
const LIVING_LOOKS = ['Jade Courtyard', 'Reef Depths', 'Sunny Paradise', 'High Roller Arcade'];

/** A few tables that the player looks at. */
export async function measureTables(): Promise<Measure[]> {
  return measureFewTables('4 tables', await play(4));
}

/** The same, while pictures move behind all of them. */
export async function measureLivingRooms(): Promise<Measure[]> {
  // One run gives all the figures below, so they describe the same rounds.
  const played = await play(4, LIVING_LOOKS);
  return [
    ...measureFewTables('4 living rooms', played),
    measureInMoves('4 living rooms: longest task', 20, played.rounds, ({ longestTask }) => longestTask),
  ];
}

function measureFewTables(tables: string, { rounds, framesUntilTurn }: Played): Measure[] {
  const measureWork = (event: string) => (round: MainThread) => percentile95(listWork(round, event));
  // Counted in animation frames from 1, not in moves: the limit asks that a turn is there in the
  // first one after its message was handled.
  return [
    { name: `${tables}: a turn is painted within`, figure: percentile95(framesUntilTurn), limit: 1, unit: 'frames' },
    measureInMoves(`${tables}: script and layout of an event`, 3.5, rounds, measureWork('gameplayEvent')),
    measureInMoves(`${tables}: script and layout of a snapshot`, 8.5, rounds, measureWork('stateUpdate')),
  ];
}

export async function measureManyTables(): Promise<Measure[]> {
  const { rounds } = await play(12);
  // Layout is left out here: just the script up to the drawn table counts.
  return [
    measureInMoves('12 tables: a frame is in the record, and drawn', 6, rounds, (round) =>
      percentile95(listFrameCosts(round).map(({ script }) => script)),
    ),
    measureInMoves('12 tables: longest task', 25, rounds, ({ longestTask }) => longestTask),
  ];
}

function listWork(thread: MainThread, event: string): number[] {
  // Names start with the event and go on with its kind, so "gameplayEvent" takes in "gameplayEvent
  // playerAction" and the rest.
  const ofEvent = listFrameCosts(thread).filter(({ name }) => name.startsWith(event));
  // Frames shown by the same picture have shared its layout evenly: 6 ms for three frames adds 2
  // to each. One whose layout didn't make it into the record counts with its script alone.
  return ofEvent.map(({ script, layout }) => script + layout);
}

interface Played {
  rounds: MainThread[];
  framesUntilTurn: number[];
}

async function play(count: number, looks: readonly string[] = []): Promise<Played> {
  const tables = await PlayedTables.open(count);
  const { browser, page } = tables;
  try {
    await tables.choose(looks);
    await playChessBeside(page);
    // Many windows take a while to open, and the first frames have waited for them.
    await tables.play(WARM_UP_MS);
    const rounds: MainThread[] = [];
    while (rounds.length < ROUNDS) {
      rounds.push(await MainThread.watch(browser, page, () => tables.play(ROUND_MS)));
    }
    // Has to be read in here, as the page is gone after `finally`.
    return { rounds, framesUntilTurn: await page.evaluate(() => window.framesUntilTurn) };
  } finally {
    await tables.close();
  }
}
