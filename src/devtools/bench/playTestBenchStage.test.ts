/*
 * Follows a configuration through its plan to what the stage shows, on a faked clock. The
 * callbacks of the screen and the events on the gameplay bus write into one shared log, each entry
 * stamped with its time, and the tests compare or count its entries.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { gameplayEventBus } from '../../core/rooms/gameplayEventBus';
import { playTestBenchStage } from './playTestBenchStage';
import { prepareTestBenchStage } from './prepareTestBenchStage';
import { normalizeTestBenchConfiguration } from './state/normalizeTestBenchConfiguration';
import { testBenchViewerUser } from './state/testBenchViewerUser';
import type { TestBenchConfiguration } from './TestBenchConfiguration';

/**
 * The global timer functions are looked up at each call, so the fakes that are installed later,
 * before each test, are the ones used.
 */
const timers = {
  now: () => Date.now(),
  setTimeout: (callback: () => void, delayMs: number) => setTimeout(callback, delayMs),
  clearTimeout: (timer: unknown) => clearTimeout(timer as ReturnType<typeof setTimeout>),
};
const none = { street: 0, forcedBets: 0 };

let log: string[];
let stopListening: () => void;

beforeEach(() => {
  // Starting at 0 makes the stamps in the log plain delays in milliseconds.
  vi.useFakeTimers({ now: 0 });
  log = [];
  stopListening = gameplayEventBus.subscribe(({ kind }) => note(kind));
});
afterEach(() => {
  // The bus is shared by the tests: a listener left on it would go on writing into the log of the
  // next one.
  stopListening();
  vi.useRealTimers();
});

function note(what: string): void {
  log.push(`${Date.now()} ${what}`);
}

/**
 * With both revisions at 0 nothing is due, so a test raises just the one it wants played.
 */
function play(configuration: Partial<TestBenchConfiguration>, revisions = none, played = none): () => void {
  const plan = prepareTestBenchStage({
    roomId: 'bench',
    userState: testBenchViewerUser(),
    configuration: normalizeTestBenchConfiguration(configuration),
    revisions,
    played,
  });
  return playTestBenchStage(plan, {
    timers,
    onBegin: () => note(`plays ${JSON.stringify(plan.plays)}`),
    showRoom: ({ potBeforeDistribution }) => note(`bets ${potBeforeDistribution}`),
    showCue: (cue) => note(`cue ${cue?.kind ?? 'none'}`),
  });
}

// Steps come at 180 and 2 × 180 = 360, and the cue goes at 3 × 180 + 1 = 541. The bets lie until
// 360 plus the placement time of 1500, which is 1860; then the initial state with no bets returns.
test('blinds are put down one after the other, and lie for a while', () => {
  play({ communityCardCount: 0 }, { street: 0, forcedBets: 2 });
  vi.runAllTimers();
  expect(log).toEqual([
    '0 plays {"forcedBets":2}',
    '180 bets 5',
    '180 cue smallBlind',
    '360 bets 15',
    '360 cue bigBlind',
    '541 cue none',
    '1860 bets 0',
  ]);
});

// The first stage ends before its timer of delay 0 fires, so it doesn't even count as begun. The
// second has begun, but ends at 100, before its first bet at 180.
test('a stage that is taken away plays no further, and what it had begun is not played elsewhere', () => {
  play({ communityCardCount: 3 }, { street: 1, forcedBets: 0 })();
  const end = play({ variant: 'aof' }, { street: 0, forcedBets: 1 });
  vi.advanceTimersByTime(100);
  end();
  vi.runAllTimers();
  expect(log).toEqual(['0 plays {"forcedBets":1}']);
});

// The five are flop, turn, river, shown cards and chances; the start of the hand is filtered out
// of a replay. A settlement is chosen before the street is looked at, so it is told alone.
test.each([
  ['a new street', {}, 1, 0, 5],
  ['a street that was dealt', {}, 1, 1, 0],
  ['a street at the showdown', { mode: 'showdown' }, 1, 0, 0],
  ['a settlement', { winnerPresentationVisible: true }, 1, 0, 1],
] as const)('%s is told as often as it should be', (_, configuration, street, played, count) => {
  play(configuration, { street, forcedBets: 0 }, { street: played, forcedBets: 0 });
  vi.runAllTimers();
  expect(log.filter((entry) => !entry.includes('plays'))).toHaveLength(count);
});
