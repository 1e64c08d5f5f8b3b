/*
 * Plays one long random evening for each seed: guests act, tournaments begin, messages go astray,
 * pools open and close, and storage dies and is replaced. After each step the cents in the books
 * must still add up and no tournament may stand still. Guests, faults and chance all draw from one
 * seeded generator, so adding or moving a single draw changes the rest of the run. A restart
 * replaces both the evening and its storage, while the guests and the clock carry on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Fault } from './links/FaultScript';
import { randomBelow, seededRandom } from './poker/random';
import { allInOrFoldTable, holdemTable, type TableSettings } from './tables/TableSettings';
import { findFaultInBooks } from './testing/checkBooks';
import { emptyTable, Evening } from './testing/Evening';
import { RUN_LENGTH, RUN_SEEDS, UNTIL_DONE } from './testing/longRuns';
import { MortalStorage } from './testing/MortalStorage';
import { RestlessGuest } from './testing/RestlessGuest';
import { planTournament } from './testing/tournamentTerms';
import { TournamentWatch } from './testing/TournamentWatch';
import { planLevels } from './tournaments/structures';
import type { TournamentTerms } from './tournaments/terms';

const STEPS = 1_200 * RUN_LENGTH;
const PLAYERS = 9;
const STARTING_MONEY_CENTS = 100_000;
const FAULT_SHARE = 0.02;
/** From one to the next. */
const TOURNAMENT_STEPS = 300;
const faults: readonly Fault[] = ['lose', 'twice', 'late', 'overtaken', 'cutBefore', 'cutAfter'];

const bots = { least: 0, most: 0 };
const poolTable = (poolId: string, tableNumber: number) => ({
  roomId: `${poolId}-${tableNumber}`,
  name: poolId,
  bots,
  pool: { poolId, tableNumber },
});
/** More players than seats. */
const tables: readonly TableSettings[] = [
  emptyTable,
  holdemTable(poolTable('Elm', 1), 50, 100),
  allInOrFoldTable(poolTable('Ash', 1), 100),
  allInOrFoldTable(poolTable('Ash', 2), 100),
  allInOrFoldTable(poolTable('Yew', 1), 300),
];

/** Whatever its players pay, they get back. */
const terms: Partial<TournamentTerms> = {
  entryFee: 0,
  maxPlayers: PLAYERS,
  seatsPerTable: 4,
  startingChips: 300,
  levels: planLevels(15),
  rebuy: { price: 500, chips: 300, mostPerPlayer: 3, lastLevel: 4, offerMs: 10_000 },
  addOn: { price: 500, chips: 300, mostPerPlayer: 3, afterLevel: 2, durationMs: 12_000 },
};

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}));
afterEach(() => vi.restoreAllMocks());

test.each(RUN_SEEDS)(
  'whatever players, links and the server do, every cent stays in the books (%s)',
  (seed) => {
    const random = seededRandom(seed);
    let storage = new MortalStorage();
    let evening = new Evening({ tables, storage, seed, speed: 4 });
    // Needed after each restart too, since the new evening has a room of its own in which no
    // faults are set.
    const openDoors = (): void => {
      evening.keepBotsAway();
      evening.room.faults.decide = ({ event }) =>
        random() < FAULT_SHARE && !event.startsWith('login') ? faults[randomBelow(faults.length, random)] : undefined;
    };
    openDoors();
    const guests = Array.from({ length: PLAYERS }, (_, index) => new RestlessGuest(`Guest${index}`, evening, random));
    const total = PLAYERS * STARTING_MONEY_CENTS;
    const games = new TournamentWatch();
    const startAgain = (): void => {
      evening.room.close();
      storage = MortalStorage.after(storage);
      // The old clock is handed on, so time continues from where the old server stopped.
      evening = new Evening({ tables, storage, seed, speed: 4, clock: evening.clock });
      openDoors();
      for (const guest of guests) guest.comeBack(evening);
    };

    /** With everybody who can pay. */
    const startTournament = (gameId: string): void => {
      // Taken from the current evening at each call; a room remembered from before a restart would
      // be the closed one.
      const { book, clock, tournaments } = evening.room;
      storage.liveOn();
      const tournament = tournaments.announce(planTournament(clock.now() + 1, { gameId, ...terms }));
      for (const { id } of book.all) tournaments.register(id, gameId);
      tournaments.start(tournament);
    };

    for (let step = 0; step < STEPS; step += 1) {
      // Step 0 counts, so with a RUN_LENGTH of 1 tournaments start at steps 0, 300, 600 and 900.
      if (step % TOURNAMENT_STEPS === 0) startTournament(`g${step}`);
      // One throw serves two rare events at opposite ends, about one step in 500 and one in 200,
      // which therefore never fall on the same step.
      const chance = random();
      if (chance < 0.002) storage.dieAtWrite(randomBelow(5, random), random() < 0.5);
      if (chance > 0.995) evening.room.quickJoins.setOpen(random() < 0.5 ? 'Elm' : 'Ash', random() < 0.7);
      guests[randomBelow(PLAYERS, random)]!.act(evening);
      evening.clock.advance(randomBelow(400, random));
      // Comes before the checks, so that they look at the server which goes on.
      if (storage.isDead) startAgain();
      expect(findFaultInBooks(evening.room, total), `after step ${step}`).toBe('');
      expect(games.findStandstill(evening.room)).toBe('');
    }

    // Somebody has bought a seat.
    expect(evening.room.book.all.flatMap(({ records }) => records)).not.toEqual([]);
    startAgain();
    // The restart has just switched the faults on again, and a lost goodbye would leave money on a
    // table.
    evening.room.faults.decide = undefined;
    for (const guest of guests) guest.goHome(evening);
    evening.clock.advance(60_000);
    expect(findFaultInBooks(evening.room, total)).toBe('');
    // With no stays left, the wallets alone must hold the whole 900,000 cents.
    expect(evening.room.book.all.flatMap((account) => account.stays)).toEqual([]);
    expect(evening.room.book.all.reduce((sum, account) => sum + account.wallet, 0)).toBe(total);
  },
  UNTIL_DONE,
);
