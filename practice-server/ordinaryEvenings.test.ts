import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { parseSettings, setSettings } from '../src/core/settings';
import { liveOrdinaryEvening } from './testing/liveOrdinaryEvening';
import { RUN_LENGTH, RUN_SEEDS, UNTIL_DONE } from './testing/longRuns';

const EVENINGS = 2;
const seeds = RUN_SEEDS.flatMap((seed) =>
  Array.from({ length: EVENINGS * RUN_LENGTH }, (_, evening) => `${seed} ${evening}`),
);
const addresses = {
  serverSocketUrl: './socket',
  graphqlUrl: './graphql',
  siteBaseUrl: './site',
  makerSiteDomain: 'localhost',
};

beforeEach(() => {
  for (const level of ['debug', 'error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  setSettings(parseSettings(addresses, 'http://localhost/'));
  vi.stubGlobal('localStorage', { getItem: () => 'a token' });
});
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
