import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Fault } from './links/FaultScript';
import { randomBelow, seededRandom, type Random } from './poker/random';
import { findFaultAtPage } from './testing/checkPage';
import { countMoney, emptyTable, Evening } from './testing/Evening';
import { HandPlayer } from './testing/HandPlayer';
import { planRuns, UNTIL_DONE } from './testing/longRuns';
import { RequestWatch } from './testing/RequestWatch';
import { ShakyPage } from './testing/ShakyPage';
import { getCalmMs, hearOut, speak } from './testing/speech';
import { TurnWatch } from './testing/TurnWatch';

const STEP_MS = 50;
const ARRIVAL_MS = 10_000;
const WILD_MS = 90_000;
const runs = planRuns(8, 2, [
  'slowly',
  'requestIdAlone',
  'numberedIds',
  'fewWords',
  'shortWelcome',
  'noEmpties',
  'twice',
  'lateJoins',
  'neighbours',
  'smallCurrencies',
  'namelessSeats',
  'namelessTopUps',
  'reloadMarks',
  'unknownRequests',
]);
const ALL_MONEY_CENTS = 200_000;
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
const STEADY_MS = 2 * LATE_MS;

/** A player who takes seats, bets, tops up and leaves, at two tables and without a plan. */
class RestlessPlayer {
  private readonly hands: HandPlayer;

  constructor(
    private readonly name: string,
    public page: ShakyPage,
    private readonly random: Random,
  ) {
    this.hands = new HandPlayer(random);
  }

  shakePage(): void {
    if (this.random() < 0.002) this.page.silenceLink();
    if (this.random() < 0.002) this.page.cutLink();
    if (this.random() < 0.001) this.page = this.page.reload();
  }

  moveAbout(): void {
    const { handler, model } = this.page.client;
    const { connected, joinedRooms, user } = model.getState();
    if (!connected || !user.authenticated) return;
    for (const { roomId, players } of joinedRooms) {
      const isSeated = players.some((player) => player.userId === user.id);
      if (!isSeated && this.random() < 0.02) handler.requestSitOptions(roomId, randomBelow(6, this.random));
      if (!isSeated && this.random() < 0.04) handler.requestSit(roomId, randomBelow(6, this.random), 80);
      if (this.random() < 0.002) handler.requestLeaveRoom(roomId);
      if (isSeated && this.random() < 0.002) handler.requestStandFromRoom(roomId);
    }
    for (const { roomId } of model.getState().lobby.rooms) {
      if (!handler.getRoomState(roomId) && this.random() < 0.02) handler.joinRoom(roomId);
    }
  }

  play(): void {
    const { handler, model } = this.page.client;
    if (!model.getState().user.authenticated && this.random() < 0.05) handler.login(this.name, 'secret');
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
    const requests = new RequestWatch();
    /** Which messages get lost or come late: those about money on links that hold, those of a sign-in on others. */
    let eventsAtRisk: readonly string[] = [];
    evening.room.faults.lateMs = LATE_MS;
    evening.room.faults.decide = (frame) => {
      requests.note(frame);
      const isFaulty = eventsAtRisk.includes(frame.event) && random() < FAULT_SHARE;
      return isFaulty ? faults[randomBelow(faults.length, random)] : undefined;
    };
    const turns = new TurnWatch();
    const players = ['Ann', 'Bob'].map(
      (name) => new RestlessPlayer(name, new ShakyPage(evening), seededRandom(seed + name)),
    );

    const pass = async (durationMs: number, act: (player: RestlessPlayer) => void): Promise<void> => {
      for (let time = 0; time < durationMs; time += STEP_MS) {
        evening.clock.advance(STEP_MS);
        for (const { page } of players) page.client.environment.timers.advance(STEP_MS);
        while (players.map(({ page }) => page.exchange()).includes(true)) await Promise.resolve();
        players.forEach(act);
        for (const { page } of players) expect(turns.findMissedTurn(evening.room, page)).toBe('');
      }
    };

    await pass(ARRIVAL_MS, (player) => player.play());
    for (let round = 0; round < rounds; round += 1) {
      const doLinksHold = round % 2 === 1;
      eventsAtRisk = doLinksHold ? moneyEvents : signInEvents;
      await pass(doLinksHold ? STEADY_MS : WILD_MS, (player) => {
        player.play();
        player.moveAbout();
        if (!doLinksHold) player.shakePage();
      });
      eventsAtRisk = [];
      await pass(getCalmMs(speech), (player) => player.play());
      await hearOut(evening.room.faults, (durationMs) => pass(durationMs, () => {}));

      for (const { page } of players) expect(findFaultAtPage(evening.room, page)).toBe('');
      for (const { id } of evening.room.book.all) {
        expect(requests.findRisk(evening.room.cash.listRecords(id))).toBe('');
      }
      expect(evening.room.book.all.reduce((sum, account) => sum + countMoney(account), 0)).toBe(ALL_MONEY_CENTS);
    }
    const hands = evening.room.listAllTables().reduce((sum, table) => sum + table.handsPlayed, 0);
    expect(hands).toBeGreaterThan(0);
  },
  UNTIL_DONE,
);
