/*
 * Lets four players enter two pools, one of hold'em and one of all-in or fold, while messages go
 * astray and the server's storage dies in the middle of its writes. A dead storage leads to a new
 * room, opened on what the old one left behind, under the same clock and with the same pages. The
 * books must add up after every step, even in the wildest phase. Only after a calm are the entries
 * that the clients know compared with those in the books.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FakeTimers } from '../src/core/testing/FakeTimers';
import { UNWRITTEN_MS } from './links/dialects/lateBooks';
import type { Fault } from './links/FaultScript';
import { randomBelow, seededRandom } from './poker/random';
import { PracticeRoom } from './room/PracticeRoom';
import { allInOrFoldTable, holdemTable } from './tables/TableSettings';
import { findFaultInBooks } from './testing/checkBooks';
import { findFaultAtPage } from './testing/checkPage';
import { Evening } from './testing/Evening';
import { planRuns, UNTIL_DONE } from './testing/longRuns';
import { MortalStorage } from './testing/MortalStorage';
import { PoolPlayer } from './testing/PoolPlayer';
import { ShakyPage, type Venue } from './testing/ShakyPage';
import { getCalmMs, hearOut, speak } from './testing/speech';
import { supportPoor } from './testing/supportPoor';
import { TurnWatch } from './testing/TurnWatch';

const STEP_MS = 50;
const WILD_MS = 90_000;
const STEADY_MS = 30_000;
const runs = planRuns(2, 1, [
  'slowly',
  'numberedIds',
  'fewWords',
  'noEmpties',
  'twice',
  'lateJoins',
  'lateAnswers',
  'neighbours',
  'smallCurrencies',
  'namelessSeats',
  'namelessTopUps',
  'reloadMarks',
  'unknownRequests',
  'missingRequests',
  'lateRecords',
  'pendingJoins',
]);
const STARTING_MONEY_CENTS = 100_000;
const FAULT_SHARE = 0.01;
const faults: readonly Fault[] = ['lose', 'twice', 'late', 'overtaken', 'cutBefore', 'cutAfter'];

const bots = { least: 0, most: 0 };
/**
 * The id is the pool's name in lower case: 'Elm' gets the room 'elm'.
 */
const poolTable = (poolId: string) => ({
  roomId: poolId.toLowerCase(),
  name: poolId,
  bots,
  pool: { poolId, tableNumber: 1 },
});
const tables = [holdemTable(poolTable('Elm'), 50, 100), allInOrFoldTable(poolTable('Ash'), 100)];
const names = ['Ann', 'Bob', 'Cleo', 'Dan'];

beforeEach(() => {
  for (const level of ['error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

test.each(runs)(
  'no order of events costs or locks any money in a pool ($seed)',
  async ({ rounds, seed, speech }) => {
    const random = seededRandom(seed);
    const clock = new FakeTimers();
    let storage = new MortalStorage();
    let isWild = true;
    let gifts = 0;
    // Takes whatever `storage` holds at the moment of the call, so a restart has to replace the
    // storage first. `isWild` is read anew for each message, so one flag stops the faults in
    // whichever room is open.
    const open = (): PracticeRoom => {
      const evening = new Evening({ tables, storage, seed, clock });
      evening.keepBotsAway();
      speak(evening.room.faults, speech, random);
      evening.room.faults.decide = ({ event }) =>
        isWild && random() < FAULT_SHARE && !event.startsWith('login')
          ? faults[randomBelow(faults.length, random)]
          : undefined;
      return evening.room;
    };
    // The pages get this object instead of the room itself, so that a restart can put another room
    // into it while the pages live on.
    const venue: Venue & { room: PracticeRoom } = { clock, room: open() };
    const turns = new TurnWatch();
    const players = names.map((name) => new PoolPlayer(name, new ShakyPage(venue), seededRandom(seed + name)));

    const pass = async (durationMs: number, act: (player: PoolPlayer) => void): Promise<void> => {
      for (let time = 0; time < durationMs; time += STEP_MS) {
        clock.advance(STEP_MS);
        for (const { page } of players) page.client.environment.timers.advance(STEP_MS);
        while (players.map(({ page }) => page.exchange()).includes(true)) await Promise.resolve();
        players.forEach(act);
        // Elsewhere messages never get lost while their link goes on.
        if (!isWild) expect(players.map(({ page }) => turns.findMissedTurn(venue.room, page)).join('')).toBe('');
        if (storage.isDead) startAgain();
        // The sum grows with the number of accounts: none before anybody signs in, later 400,000
        // cents for four players, plus all gifts so far. It comes after the restart, so it also
        // tests what a new room has read back.
        expect(findFaultInBooks(venue.room, venue.room.book.all.length * STARTING_MONEY_CENTS + gifts)).toBe('');
      }
    };
    // Stands below `pass`, which calls it, but is set before the first `pass` runs. The old room
    // closes before its storage is succeeded by a new one, and the new room opens last.
    const startAgain = (): void => {
      venue.room.close();
      for (const { page } of players) page.cutLink();
      storage = MortalStorage.after(storage);
      // What isn't written down yet may be lost.
      if (speech === 'lateRecords' && random() < 0.5) storage.forgetSeats(clock.now() - UNWRITTEN_MS);
      venue.room = open();
    };

    // Everybody signs in without faults, so that each round starts with four known accounts.
    isWild = false;
    await pass(STEP_MS, () => {});
    players.forEach((player) => player.signIn());
    await pass(STEP_MS, () => {});
    for (let round = 0; round < rounds; round += 1) {
      gifts += supportPoor(venue.room);
      isWild = true;
      // The write that kills the storage is drawn anew for each round, so over many seeds the
      // break falls into different steps of a purchase or a payout.
      storage.dieAtWrite(randomBelow(200, random), random() < 0.5);
      await pass(WILD_MS, (player) => {
        player.play();
        player.moveAbout();
        player.shakePage();
      });
      // What never arrived is lost with its link.
      isWild = false;
      storage.liveOn();
      for (const { page } of players) {
        page.client.environment.sessionStorage.isFull = false;
        page.cutLink();
      }
      // A lost link makes good much that has gone wrong before.
      await pass(STEADY_MS, (player) => {
        player.play();
        player.moveAbout();
      });
      await pass(getCalmMs(speech), (player) => player.play());
      await hearOut(venue.room.faults, (durationMs) => pass(durationMs, () => {}));

      for (const { openParticipations, page } of players) {
        const { records } = venue.room.book.get(page.client.model.getState().user.id);
        // `flatMap` filters and maps at once: an id is kept as a single entry, while an empty list
        // adds nothing.
        const open = records.flatMap((record) =>
          record.kind === 'admission' && record.active ? record.requestId! : [],
        );
        // Both sides are sorted, since only the content counts. An entry that just one side knows
        // fails here, and so does one listed twice.
        expect(openParticipations.map(({ requestId }) => requestId).sort()).toEqual(open.sort());
        // Who is "pending" buys no other seat before he has this one.
        const isWaiting = speech === 'pendingJoins' && openParticipations.some(({ status }) => status === 'pending');
        if (!isWaiting) expect(findFaultAtPage(venue.room, page)).toBe('');
      }
    }
    // The pools have let somebody in.
    expect(venue.room.book.all.flatMap(({ records }) => records)).not.toEqual([]);
  },
  UNTIL_DONE,
);
