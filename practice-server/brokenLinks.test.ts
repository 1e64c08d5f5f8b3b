/*
 * Lets three clients play poker at two tables for whole evenings of simulated time, while links
 * break and messages get lost, doubled or delayed, and checks that the sum of all money stays the
 * same. Each step moves the clocks, exchanges messages until no page has more, lets the players
 * act and looks for a missed turn. Rounds alternate between fragile links with faulty sign-ins and
 * lasting links with faulty money messages. Each round then ends in a calm without faults, since
 * pages and books are compared only once everything has arrived.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Fault } from './links/FaultScript';
import { randomBelow, seededRandom, type Random } from './poker/random';
import { findFaultAtPage } from './testing/checkPage';
import { countMoney, emptyTable, Evening } from './testing/Evening';
import { HandPlayer } from './testing/HandPlayer';
import { planRuns, UNTIL_DONE } from './testing/longRuns';
import { RequestWatch } from './testing/RequestWatch';
import { SeatChanger } from './testing/SeatChanger';
import { ShakyPage } from './testing/ShakyPage';
import { getCalmMs, hearOut, speak } from './testing/speech';
import { supportPoor } from './testing/supportPoor';
import { TurnWatch } from './testing/TurnWatch';

const STEP_MS = 50;
const ARRIVAL_MS = 10_000;
const WILD_MS = 90_000;
const runs = planRuns(4, 2, [
  'slowly',
  'requestIdAlone',
  'numberedIds',
  'fewWords',
  'shortWelcome',
  'noEmpties',
  'twice',
  'lateJoins',
  'lateAnswers',
  'ownRefusals',
  'neighbours',
  'smallCurrencies',
  'namelessSeats',
  'namelessTopUps',
  'reloadMarks',
  'unknownRequests',
  'lateRecords',
]);
/** One may wait for the big blind while the others play. */
const names = ['Ann', 'Bob', 'Cleo'];
const STARTING_MONEY_CENTS = 100_000;
const BUY_IN = 80;
/**
 * Applies only to the events at risk in the current round; other messages pass untouched.
 */
const FAULT_SHARE = 0.2;
const faults: readonly Fault[] = ['lose', 'twice', 'late'];
const moneyEvents = [
  'requestSitOptions',
  'sit',
  'sitFailed',
  'sitSuccessful',
  'balanceUpdate',
  'balanceUpdateResult',
  'cashRecoverySnapshot',
];
const signInEvents = ['login', 'loginWithToken', 'loginSuccess'];
/** A client that should not wait would have stopped long before. */
const LATE_MS = 150_000;
/**
 * Twice the delay, so that a message held back in the first half of a steady round still comes due
 * within it.
 */
const STEADY_MS = 2 * LATE_MS;

/** A player who takes seats, bets, tops up, stands up and leaves, at two tables and without a plan. */
class RestlessPlayer {
  private readonly hands: HandPlayer;
  private readonly seats: SeatChanger;
  /** How often he goes and his links break, compared with a wild evening. */
  unrest = 1;

  constructor(
    private readonly name: string,
    public page: ShakyPage,
    private readonly random: Random,
  ) {
    this.hands = new HandPlayer(random);
    this.seats = new SeatChanger(random, BUY_IN);
  }

  /**
   * The chances count per step of 50 ms. A wild round has 1800 steps, which makes about 3.6
   * silenced links, 3.6 cuts and 1.8 reloads per player; a steady one has 6000 steps at a tenth of
   * the unrest, so about 1.2, 1.2 and 0.6.
   */
  shakePage(): void {
    if (this.random() < 0.002 * this.unrest) this.page.silenceLink();
    if (this.random() < 0.002 * this.unrest) this.page.cutLink();
    // A reload gives another page object, so callers have to read `page` from the player anew at
    // each step.
    if (this.random() < 0.001 * this.unrest) this.page = this.page.reload();
  }

  moveAbout(): void {
    const { handler, model } = this.page.client;
    const { connected, joinedRooms, user } = model.getState();
    if (!connected || !user.authenticated) return;
    this.seats.play(this.page, this.unrest);
    for (const { roomId } of joinedRooms) {
      if (this.random() < 0.002 * this.unrest) handler.requestLeaveRoom(roomId);
    }
    // The state is read again, because the moves above may have changed it since the first look.
    for (const { roomId } of model.getState().lobby.rooms) {
      if (!handler.getRoomState(roomId) && this.random() < 0.02) handler.joinRoom(roomId);
    }
  }

  play(): void {
    // A chance of 0.05 per step means that he signs in again after about a second on average.
    if (this.page.asksForPassword && this.random() < 0.05) this.page.client.handler.login(this.name, 'secret');
    this.hands.play(this.page);
  }
}

beforeEach(() => {
  for (const level of ['error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

test.each(runs)(
  'no broken link costs or locks any money ($seed)',
  async ({ rounds, seed, speech }) => {
    const evening = new Evening({ tables: [emptyTable, { ...emptyTable, roomId: 't2' }], seed });
    evening.keepBotsAway();
    const random = seededRandom(seed);
    speak(evening.room.faults, speech, random);
    let allMoney = names.length * STARTING_MONEY_CENTS;
    const requests = new RequestWatch();
    /** Which messages get lost or come late: those about money on links that last, those of a sign-in on others. */
    let eventsAtRisk: readonly string[] = [];
    evening.room.faults.lateMs = LATE_MS;
    // The watch notes each frame before its fate is drawn, so it also knows of requests that then
    // get lost.
    evening.room.faults.decide = (frame) => {
      requests.note(frame);
      const isFaulty = eventsAtRisk.includes(frame.event) && random() < FAULT_SHARE;
      const fault = isFaulty ? faults[randomBelow(faults.length, random)] : undefined;
      // It would show the wallet of minutes ago, which no server does.
      return fault === 'late' && frame.event === 'loginSuccess' ? 'lose' : fault;
    };
    const turns = new TurnWatch();
    const players = names.map((name) => new RestlessPlayer(name, new ShakyPage(evening), seededRandom(seed + name)));

    const pass = async (durationMs: number, act: (player: RestlessPlayer) => void): Promise<void> => {
      for (let time = 0; time < durationMs; time += STEP_MS) {
        evening.clock.advance(STEP_MS);
        for (const { page } of players) page.client.environment.timers.advance(STEP_MS);
        // `map` lets every page exchange in each pass, where `some` would stop at the first busy
        // one. The awaited promise lets waiting callbacks run, which may send more.
        while (players.map(({ page }) => page.exchange()).includes(true)) await Promise.resolve();
        players.forEach(act);
        expect(players.map(({ page }) => turns.findMissedTurn(evening.room, page)).join('')).toBe('');
      }
    };

    await pass(ARRIVAL_MS, (player) => player.play());
    for (let round = 0; round < rounds; round += 1) {
      allMoney += supportPoor(evening.room);
      // Round 0 is wild, round 1 steady, and so on.
      const doLinksLast = round % 2 === 1;
      eventsAtRisk = doLinksLast ? moneyEvents : signInEvents;
      for (const player of players) player.unrest = doLinksLast ? 0.1 : 1;
      await pass(doLinksLast ? STEADY_MS : WILD_MS, (player) => {
        player.play();
        player.moveAbout();
        player.shakePage();
      });
      // The order matters: first the faults stop, then the players go on in calm, then nobody acts
      // while delayed messages are heard out. Comparing earlier would find differences that are
      // merely still on their way.
      eventsAtRisk = [];
      await pass(getCalmMs(speech), (player) => player.play());
      await hearOut(evening.room.faults, (durationMs) => pass(durationMs, () => {}));

      for (const { page } of players) expect(findFaultAtPage(evening.room, page)).toBe('');
      for (const { id } of evening.room.book.all) {
        expect(requests.findRisk(evening.room.cash.listRecords(id))).toBe('');
      }
      expect(evening.room.book.all.reduce((sum, account) => sum + countMoney(account), 0)).toBe(allMoney);
    }
    // Without this the test would also pass if nobody had ever been dealt a hand.
    const hands = evening.room.listAllTables().reduce((sum, table) => sum + table.handsPlayed, 0);
    expect(hands).toBeGreaterThan(0);
  },
  UNTIL_DONE,
);
