import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { randomBelow, seededRandom, type Random } from './poker/random';
import { findFaultAtPage } from './testing/checkPage';
import { countMoney, emptyTable, Evening } from './testing/Evening';
import { HandPlayer } from './testing/HandPlayer';
import { planRuns, UNTIL_DONE } from './testing/longRuns';
import { ShakyPage } from './testing/ShakyPage';
import { hearOut, speak } from './testing/speech';
import { TurnWatch } from './testing/TurnWatch';

const STEP_MS = 50;
const WILD_MS = 90_000;
/** Long enough for every open question about money to be asked again. */
const CALM_MS = 150_000;
const runs = planRuns(5, [
  'slowly',
  'requestIdAlone',
  'numberedIds',
  'fewWords',
  'shortWelcome',
  'twice',
  'neighbours',
  'smallCurrencies',
  'namelessSeats',
  'namelessTopUps',
  'reloadMarks',
  'unknownRequests',
]);
const ALL_MONEY_CENTS = 200_000;

/** A player who takes seats, bets, tops up and leaves, at two tables and without a plan. */
class RestlessPlayer {
  private readonly hands: HandPlayer;

  constructor(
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
      if (!isSeated && this.random() < 0.04) handler.requestSit(roomId, randomBelow(6, this.random), 80);
      if (this.random() < 0.002) handler.requestLeaveRoom(roomId);
      if (isSeated && this.random() < 0.002) handler.requestStandFromRoom(roomId);
    }
    for (const { roomId } of model.getState().lobby.rooms) {
      if (!handler.getRoomState(roomId) && this.random() < 0.02) handler.joinRoom(roomId);
    }
  }

  play(): void {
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
    speak(evening.room.faults, speech, seededRandom(seed));
    const turns = new TurnWatch();
    const players = ['Ann', 'Bob'].map((name) => new RestlessPlayer(new ShakyPage(evening), seededRandom(seed + name)));

    const pass = async (durationMs: number, act: (player: RestlessPlayer) => void): Promise<void> => {
      for (let time = 0; time < durationMs; time += STEP_MS) {
        evening.clock.advance(STEP_MS);
        for (const { page } of players) page.client.environment.timers.advance(STEP_MS);
        while (players.map(({ page }) => page.exchange()).includes(true)) await Promise.resolve();
        players.forEach(act);
        for (const { page } of players) expect(turns.findMissedTurn(evening.room, page)).toBe('');
      }
    };

    await pass(STEP_MS, () => {});
    players.forEach(({ page }, index) => page.client.handler.login(`Player ${index}`, 'secret'));
    for (let round = 0; round < rounds; round += 1) {
      await pass(WILD_MS, (player) => {
        player.play();
        player.moveAbout();
        player.shakePage();
      });
      await pass(CALM_MS, (player) => player.play());
      await hearOut(evening.room.faults, (durationMs) => pass(durationMs, () => {}));

      for (const { page } of players) expect(findFaultAtPage(evening.room, page)).toBe('');
      expect(evening.room.book.all.reduce((sum, account) => sum + countMoney(account), 0)).toBe(ALL_MONEY_CENTS);
    }
    const hands = evening.room.listAllTables().reduce((sum, table) => sum + table.handsPlayed, 0);
    expect(hands).toBeGreaterThan(0);
  },
  UNTIL_DONE,
);
