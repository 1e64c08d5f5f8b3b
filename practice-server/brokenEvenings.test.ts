import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { parseSettings, setSettings } from '../src/core/settings';
import { FakeTimers } from '../src/core/testing/FakeTimers';
import { seededRandom } from './poker/random';
import { PracticeRoom } from './room/PracticeRoom';
import { holdemTable } from './tables/TableSettings';
import { Evening } from './testing/Evening';
import { RUN_LENGTH, RUN_SEEDS, UNTIL_DONE } from './testing/longRuns';
import { MortalStorage } from './testing/MortalStorage';
import type { Venue } from './testing/ShakyPage';
import { planTournament } from './testing/tournamentTerms';
import { WanderingPlayer } from './testing/WanderingPlayer';
import { planLevels } from './tournaments/structures';

const ROUNDS = 5 * RUN_LENGTH;
const STEP_MS = 50;
const WILD_MS = 45_000;
const CALM_MS = 50_000;
const SLOW_START_MS = 8_000;
const TOURNAMENT_BOTS = 5;

const bots = { least: 0, most: 0 };
const tables = ['Oak', 'Elm'].map((name) => holdemTable({ roomId: name.toLowerCase(), name, bots }, 50, 100));
const cashTables = tables.map(({ roomId }) => roomId);
const names = ['Ann', 'Bob', 'Cleo'];
const addresses = {
  serverSocketUrl: './socket',
  graphqlUrl: './graphql',
  siteBaseUrl: './site',
  makerSiteDomain: 'localhost',
};

const listIds = (rooms: readonly { roomId: string }[]): string[] => rooms.map(({ roomId }) => roomId).sort();

beforeEach(() => {
  for (const level of ['error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  setSettings(parseSettings(addresses, 'http://localhost/'));
  vi.stubGlobal('localStorage', { getItem: () => 'a token' });
  vi.stubGlobal('fetch', (_: string, { body }: { body: string }) => {
    const { variables } = JSON.parse(body) as { variables: { gameId: string } };
    const status = { gameId: variables.gameId, isPasswordProtected: false, hasAccess: true, isRegistered: false };
    return Promise.resolve(Response.json({ data: { tournamentAccessStatus: status } }));
  });
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test.each(RUN_SEEDS)(
  'whatever happens to links, pages and the server, a player has his tables again (%s)',
  async (seed) => {
    const random = seededRandom(seed);
    const clock = new FakeTimers();
    let storage = new MortalStorage();
    const open = (): PracticeRoom => {
      const evening = new Evening({ tables, storage, seed, clock, speed: 3 });
      evening.keepBotsAway();
      return evening.room;
    };
    const venue: Venue & { room: PracticeRoom } = { clock, room: open() };
    const players = names.map((name) => new WanderingPlayer(name, venue, seededRandom(seed + name)));
    const findId = (player: WanderingPlayer): string =>
      venue.room.book.find(({ username }) => username === player.name)!.id;

    const pass = async (durationMs: number, act?: (player: WanderingPlayer) => void): Promise<void> => {
      for (let time = 0; time < durationMs; time += STEP_MS) {
        clock.advance(STEP_MS);
        for (const player of players) player.advance(STEP_MS);
        const awake = players.filter((player) => !player.isAsleep);
        while (awake.map(({ page }) => page.exchange()).includes(true)) await Promise.resolve();
        // Answers over HTTP take longer than those of a link.
        await new Promise((resolve) => setImmediate(resolve));
        for (const player of awake) {
          player.play();
          act?.(player);
        }
      }
    };
    const startAgain = (): void => {
      venue.room.close();
      for (const { page } of players) page.cutLink();
      storage = MortalStorage.after(storage);
      venue.room = open();
      if (random() < 0.5) venue.room.keepTablesShut(SLOW_START_MS);
    };
    const startTournament = (gameId: string): void => {
      const { tournaments } = venue.room;
      const size = { seatsPerTable: 3, maxPlayers: names.length + TOURNAMENT_BOTS, startingChips: 300 };
      const terms = planTournament(clock.now() + WILD_MS, { gameId, levels: planLevels(15), ...size });
      const tournament = tournaments.announce(terms);
      for (const player of players) tournaments.register(findId(player), gameId);
      for (let bot = 0; bot < TOURNAMENT_BOTS; bot += 1) tournaments.admitBot(tournament);
      tournaments.start(tournament);
    };

    await pass(CALM_MS);
    for (let round = 0; round < ROUNDS; round += 1) {
      startTournament(`g${round}`);
      await pass(WILD_MS * (0.5 + random()), (player) => {
        player.moveAbout(cashTables, [...venue.room.tournaments.rooms.keys()]);
        player.shakePage();
      });
      if (random() < 0.3) startAgain();
      // What never arrived is lost with its link.
      for (const { page } of players) page.cutLink();
      while (players.some(({ isAsleep }) => isAsleep)) await pass(CALM_MS);
      await pass(CALM_MS);

      const roomIds = [...cashTables, ...venue.room.tournaments.rooms.keys()];
      const tablesOfServer = roomIds.map((roomId) => venue.room.findTable(roomId)!.table);
      for (const player of players) {
        const userId = findId(player);
        const { environment, model } = player.page.client;
        const { joinedRooms, user } = model.getState();
        expect(user).toMatchObject({ authenticated: true, balance: venue.room.book.get(userId).wallet / 100 });

        const isSeated = ({ players: seated }: (typeof joinedRooms)[number]): boolean =>
          seated.some((other) => other.userId === userId);
        const seats = tablesOfServer.filter((table) => table.findPlayer(userId));
        expect(listIds(joinedRooms.filter(isSeated))).toEqual(listIds(seats.map((table) => table.settings)));
        // Who looks at a table when it closes may go on looking.
        const live = joinedRooms.filter(({ isTableClosed }) => !isTableClosed);
        const followed = tablesOfServer.filter((table) => table.feed.getViewer(userId));
        for (const { handId, roomId } of live) {
          const table = followed.find(({ settings }) => settings.roomId === roomId);
          expect(table, `${player.name} looks at ${roomId}`).toBeDefined();
          expect(environment.serverClock.now()).toBe(clock.now());
          if (table?.hand) expect(handId).toBe(table.hand.ids.handId);
        }
      }
    }
  },
  UNTIL_DONE,
);
