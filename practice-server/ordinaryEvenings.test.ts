/*
 * Plays whole evenings at an ordinary server, one test for each seed, and expects no complaints
 * from any of them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { furnishBrowser } from './testing/furnishBrowser';
import { liveOrdinaryEvening } from './testing/liveOrdinaryEvening';
import { RUN_LENGTH, RUN_SEEDS, UNTIL_DONE } from './testing/longRuns';

const EVENINGS = 2;
/**
 * Each seed is numbered from 0, as in "seed 0" and "seed 1", so a failing test's name tells which
 * evening to repeat.
 */
const seeds = RUN_SEEDS.flatMap((seed) =>
  Array.from({ length: EVENINGS * RUN_LENGTH }, (_, evening) => `${seed} ${evening}`),
);

beforeEach(() => {
  for (const level of ['debug', 'error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  furnishBrowser();
});
// Takes back the stubbed fetch and the silenced console, so that no evening inherits them.
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test.each(seeds)(
  'whatever a player buys at an ordinary server is paid once and told once, and nothing keeps him from the next (%s)',
  async (seed) => {
    const complaints = await liveOrdinaryEvening(seed, (answer) => vi.stubGlobal('fetch', answer));
    expect(complaints).toEqual([]);
  },
  UNTIL_DONE,
);
