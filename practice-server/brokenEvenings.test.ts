/*
 * Lets three players wander through cash tables and tournaments while links break, pages sleep and
 * the server starts again, and checks that all of them end up where the server has them. Each
 * round has a wild part, perhaps a restart, and a calm part in which everything must settle before
 * books, purchases and pages are compared. All time passes through one loop, which moves the
 * clock, carries messages, lets players act and looks for faults after every step. The venue holds
 * the room of the moment, so players and checks find the new one after a restart.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FakeTimers } from '../src/core/testing/FakeTimers';
import { UNWRITTEN_MS } from './links/dialects/lateBooks';
import { seededRandom } from './poker/random';
import { PracticeRoom } from './room/PracticeRoom';
import { holdemTable } from './tables/TableSettings';
import { findFaultInBooks } from './testing/checkBooks';
import { findFaultAtPage, getOwnId } from './testing/checkPage';
import { countWinnings, findFaultInPurchases } from './testing/checkTournament';
import { ChipBuyer } from './testing/ChipBuyer';
import { Evening } from './testing/Evening';
import { furnishBrowser } from './testing/furnishBrowser';
import { planRuns, UNTIL_DONE } from './testing/longRuns';
import { MortalStorage } from './testing/MortalStorage';
import { OfferWatch } from './testing/OfferWatch';
import type { Venue } from './testing/ShakyPage';
import { getCalmMs, hearOut, LONGEST_WAY_MS, speak } from './testing/speech';
import { supportPoor } from './testing/supportPoor';
import { planTournament } from './testing/tournamentTerms';
import { TournamentWatch } from './testing/TournamentWatch';
import { TurnWatch } from './testing/TurnWatch';
import { WanderingPlayer } from './testing/WanderingPlayer';
import { planLevels } from './tournaments/structures';
import type { TournamentTerms } from './tournaments/terms';
import type { Tournament } from './tournaments/Tournament';

const STEP_MS = 50;
const ARRIVAL_MS = 10_000;
const WILD_MS = 45_000;
const CALM_MS = 50_000;
const SLOW_START_MS = 8_000;
const TOURNAMENT_BOTS = 6;
const STARTING_MONEY_CENTS = 100_000;
/**
 * Some of these names are asked for again in the test, where they lengthen the calm, lose seats at
 * a restart or excuse the page from knowing the time. A name changed here must be changed there
 * too.
 */
const runs = planRuns(4, 2, [
  'slowly',
  'requestIdAlone',
  'nameByGame',
  'nameByTournament',
  'numberedIds',
  'idsInState',
  'fewWords',
  'nulls',
  'noEmpties',
  'twice',
  'lateJoins',
  'lateAnswers',
  'ownRefusals',
  'neighbours',
  'turnWithTable',
  'lateRecords',
]);

const bots = { least: 0, most: 0 };
/**
 * No bots sit at these tables, so whatever chips move there belong to the three players, whose
 * money is counted to the cent.
 */
const tables = ['Oak', 'Elm'].map((name) => holdemTable({ roomId: name.toLowerCase(), name, bots }, 50, 100));
const names = ['Ann', 'Bob', 'Cleo'];

/** Small stacks, so that players lose them and buy new ones. */
const terms = {
  seatsPerTable: 4,
  maxPlayers: names.length + TOURNAMENT_BOTS,
  startingChips: 300,
  levels: planLevels(15),
  rebuy: { price: 500, chips: 300, mostPerPlayer: 3, lastLevel: 4, offerMs: 10_000 },
  addOn: { price: 500, chips: 300, mostPerPlayer: 3, afterLevel: 2, durationMs: 12_000 },
};
/** Nobody can pay them. */
const dearTerms = {
  rebuy: { ...terms.rebuy, price: 100_000_000 },
  addOn: { ...terms.addOn, price: 100_000_000 },
};

beforeEach(() => {
  // Broken links and restarts make for many messages, which would bury the one that tells why a
  // run failed.
  for (const level of ['debug', 'error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  furnishBrowser();
  // Pages ask over HTTP whether they may see a tournament. Whichever game is named in the question
  // is answered for, with access and without a password.
  vi.stubGlobal('fetch', (_: string, { body }: { body: string }) => {
    const { variables } = JSON.parse(body) as { variables: { gameId: string } };
    const status = { gameId: variables.gameId, isPasswordProtected: false, hasAccess: true, isRegistered: false };
    return Promise.resolve(Response.json({ data: { tournamentAccessStatus: status } }));
  });
});
afterEach(() => {
  vi.restoreAllMocks();
  // Restoring the mocks doesn't bring back a stubbed global such as fetch, so that takes a call of
  // its own.
  vi.unstubAllGlobals();
});

test.each(runs)(
  'whatever happens to links, pages and the server, a player has his tables again ($seed)',
  async ({ rounds, seed, speech }) => {
    // Everything left to chance hangs on the seed in the test's title, so a failed evening can be
    // played again.
    const random = seededRandom(seed);
    const clock = new FakeTimers();
    let storage = new MortalStorage();
    // Reads the storage variable when called, so after a restart it opens on what was carried
    // over. The clock is the same for all rooms.
    const open = (): PracticeRoom => {
      const evening = new Evening({ tables, storage, seed, clock, speed: 3 });
      evening.keepBotsAway();
      speak(evening.room.faults, speech, random);
      return evening.room;
    };
    const venue: Venue & { room: PracticeRoom } = { clock, room: open() };
    const turns = new TurnWatch();
    const offers = new OfferWatch();
    const games = new TournamentWatch();
    // Each player draws from a sequence of his own, so what one does doesn't depend on how often
    // the others have drawn.
    const players = names.map((name) => new WanderingPlayer(name, venue, seededRandom(seed + name)));
    const findId = (player: WanderingPlayer): string =>
      venue.room.book.find(({ username }) => username === player.name)!.id;
    // What the books must add up to: 300,000 cents at first. It grows by what the poor are given
    // and by the winnings of rooms that have closed.
    let allMoney = names.length * STARTING_MONEY_CENTS;

    // One step is 50 ms: the clock goes first, then the players' pages, then messages until all is
    // quiet, and only then do players act and the watches look. Looking earlier would blame a page
    // for a message still on its way.
    const pass = async (durationMs: number, act: (player: WanderingPlayer) => void): Promise<void> => {
      for (let time = 0; time < durationMs; time += STEP_MS) {
        clock.advance(STEP_MS);
        for (const player of players) player.advance(STEP_MS);
        const awake = players.filter((player) => !player.isAsleep);
        // The map lets every awake page exchange in each turn, where a search that stops at the
        // first success would leave the others waiting. It goes on until a whole turn has moved
        // nothing, and the await lets the pages' own promises run in between.
        while (awake.map(({ page }) => page.exchange()).includes(true)) await Promise.resolve();
        // Answers over HTTP take longer than those of a link.
        await new Promise((resolve) => setImmediate(resolve));
        awake.forEach(act);
        const faults = awake.flatMap(({ chips, page, places }) => [
          turns.findMissedTurn(venue.room, page),
          offers.findMissedOffer(venue.room, page),
          chips.findIgnoredQuestion(page),
          places.findUntoldRefusal(venue.room, page),
        ]);
        // Checked at every step and not just at the end, so a failure shows at the moment it
        // arises, in the words of the watch that found it.
        expect([games.findStandstill(venue.room), ...faults].join('')).toBe('');
      }
    };
    const rest = (player: WanderingPlayer): void => player.play();
    // The order matters: winnings are counted while the old room still knows its tournaments, the
    // links are cut when it has closed, and the storage is replaced before the new room opens on
    // it.
    const startAgain = (): void => {
      allMoney += countWinnings(venue.room);
      venue.room.close();
      for (const player of players) {
        player.page.cutLink();
        // This server knows nothing of the tournaments before.
        player.chips = new ChipBuyer(random);
      }
      storage = MortalStorage.after(storage);
      // What isn't written down yet may be lost.
      if (speech === 'lateRecords' && random() < 0.5) storage.forgetSeats(clock.now() - UNWRITTEN_MS);
      venue.room = open();
      if (random() < 0.5) venue.room.keepTablesShut(SLOW_START_MS);
    };
    const announce = (gameId: string, more: Partial<TournamentTerms> = {}): Tournament =>
      venue.room.tournaments.announce(planTournament(clock.now() + WILD_MS, { gameId, ...terms, ...more }));
    const startTournament = (round: number): void => {
      const { tournaments } = venue.room;
      const gameId = `g${round}`;
      // The round before has usually announced this tournament already. In the first round, or
      // after a restart, it isn't there and is announced now, with the ordinary terms.
      const tournament = tournaments.find(gameId) ?? announce(gameId);
      // Three players and six bots make nine, which is just what the terms allow.
      for (const player of players) tournaments.register(findId(player), gameId);
      for (let bot = 0; bot < TOURNAMENT_BOTS; bot += 1) tournaments.admitBot(tournament);
      tournaments.start(tournament);
      // Players can register for the next one, which may sell its chips too dearly, and for one that is full.
      announce(`g${round + 1}`, round % 2 === 0 ? dearTerms : {});
      announce('full', { maxPlayers: 0 });
    };

    await pass(ARRIVAL_MS, rest);
    for (let round = 0; round < rounds; round += 1) {
      // Money given to players who ran out comes from outside, so it has to be added to what the
      // books should hold.
      allMoney += supportPoor(venue.room);
      startTournament(round);
      // Between 22.5 and 67.5 seconds, so that rounds break off at different points of a
      // tournament.
      await pass(WILD_MS * (0.5 + random()), (player) => {
        player.play();
        player.moveAbout();
        player.shakePage();
      });
      if (random() < 0.3) startAgain();
      // What never arrived is lost with its link.
      for (const { page } of players) page.cutLink();
      // A sleeping page takes no part in exchanges or checks. The comparison below covers every
      // player, so all must be awake before the last calm begins.
      while (players.some(({ isAsleep }) => isAsleep)) await pass(CALM_MS, rest);
      // Speech that holds answers or records back needs a longer calm, or the pages would be
      // compared before they were told.
      await pass(speech === 'lateAnswers' || speech === 'lateRecords' ? getCalmMs(speech) : CALM_MS, rest);
      // Nobody acts any more while the rest is heard, as a new action would start new messages.
      await hearOut(venue.room.faults, (durationMs) => pass(durationMs, () => {}));

      // The winnings of the present room are added for this comparison alone. They enter allMoney
      // when the room closes; adding them in each round would count them again and again.
      expect(findFaultInBooks(venue.room, allMoney + countWinnings(venue.room))).toBe('');
      for (const { chips, name, page } of players) {
        expect(findFaultAtPage(venue.room, page), name).toBe('');
        const { environment, model } = page.client;
        const { joinedRooms, user } = model.getState();
        expect(findFaultInPurchases(venue.room, user.id, chips), name).toBe('');

        // Who looks at a table when it closes may go on looking.
        const live = joinedRooms.filter(({ isTableClosed }) => !isTableClosed);
        // Tables say what time it is. A message is behind by its way.
        const isTimeKnown = live.length > 0 && speech !== 'fewWords';
        // How far the page's idea of the server's time lies behind the real clock. Without an open
        // table, or with a server of few words, the page can't know, and zero lets the check pass.
        const lag = isTimeKnown ? clock.now() - environment.serverClock.now() : 0;
        // A page ahead of the server is as wrong as one too far behind, since it would count down
        // turns too early.
        expect(lag >= 0 && lag < LONGEST_WAY_MS).toBe(true);
        const followed = venue.room.listAllTables().filter((table) => table.feed.getViewer(user.id));
        for (const room of live) {
          // Goes from what the page shows to what the server knows: each open table on the page
          // must be one at which the server has this player as a viewer. The id is translated
          // first, as the page may know the table by another.
          const table = followed.find(({ settings }) => settings.roomId === getOwnId(venue.room, room));
          expect(table, `${name} looks at ${room.roomId}`).toBeDefined();
          // Between hands there is nothing to compare. During one, the page must show that very
          // hand and not an earlier one.
          if (table?.hand) expect(room.handId).toBe(table.hand.ids.handId);
        }
      }
    }
  },
  UNTIL_DONE,
);
