/*
 * Lets six gamblers play at three tables with random moves while the server is killed again and
 * again, and checks that no cent appears or disappears. One seeded random source drives the
 * gamblers, the passing of time and the kills. The storage outlives each server, so a new Evening
 * starts from what the last successful write left. After each step the written totals and the
 * visible money are compared with the starting sum, and at the end the hand history must explain
 * what each player won or lost.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FakeTimers } from '../src/core/testing/FakeTimers';
import type { TableAction } from '../src/protocol/room';
import type { Account } from './accounts/Account';
import { MemoryStorage } from './accounts/AccountFile';
import { coins, toAmount, toCents } from './ground/money';
import { randomBelow, seededRandom, type Random } from './poker/random';
import { describeTable } from './tables/tableState';
import { allInOrFoldTable, holdemTable } from './tables/TableSettings';
import { countMoney, emptyTable, Evening, type Guest } from './testing/Evening';
import { UNTIL_DONE } from './testing/longRuns';

/**
 * Chips of bots would count among the money at the tables, and the sum would no longer be that of
 * the six players.
 */
const bots = { least: 0, most: 0 };
const tables = [
  emptyTable,
  allInOrFoldTable({ roomId: 't2', name: 'Spark', bots }, 200),
  holdemTable({ roomId: 't3', name: 'Orbit', bots, money: coins }, 100, 200),
];
const names = ['Ann', 'Bob', 'Cem', 'Dee', 'Eve', 'Fay'];
/**
 * Six players with 100,000 cents each make 600,000, and the sum must stay there.
 */
const ALL_MONEY_CENTS = names.length * 100_000;
const STEPS = 3_000;
const LONGEST_STEP_MS = 1_500;

const sum = (amounts: readonly number[]): number => amounts.reduce((total, amount) => total + amount, 0);

/** A process can be killed between any two writes, so what counts is what each of them leaves behind. */
class MortalStorage extends MemoryStorage {
  /** All the money there was after each write. */
  readonly totals: number[] = [];
  /**
   * Counts down with each write. At 0 the next write throws before anything is stored, so the
   * accounts stay as the write before left them.
   */
  writesUntilKilled = Infinity;

  override write(accounts: readonly Account[]): void {
    if (this.writesUntilKilled === 0) throw new Error('This process is no more');
    this.writesUntilKilled -= 1;
    super.write(accounts);
    this.totals.push(sum(accounts.map(countMoney)));
  }
}

/** Does anything that a client can say about money, whether it makes sense or not. */
class Gambler {
  private readonly token: string;

  constructor(
    private guest: Guest,
    private readonly random: Random,
  ) {
    // Kept from the first login, because comeBack uses it again, also with servers started later.
    this.token = guest.last('authentication/loginSuccess').sessionToken!;
  }

  /**
   * Serves both a dropped connection, with the same evening, and a killed server, with a new one.
   * The new link has to log in before it joins the tables.
   */
  comeBack(evening: Evening): void {
    this.guest.link.closed();
    this.guest = evening.connect();
    this.guest.say('authentication/loginWithToken', { token: this.token });
    for (const { roomId } of tables) this.guest.say('room/join', { roomId });
  }

  answerTurns(): void {
    const turns = this.guest.told.filter((frame) => frame.name === 'room/playerTurn');
    // Emptied before answering, so a turn is answered once at most, and one that is passed over
    // below doesn't come up again.
    this.guest.told = [];
    for (const { data: turn } of turns) {
      const actions = turn.availableActions as TableAction[];
      const modest = actions.filter((action) => action.type !== 'all-in');
      // All-in is among the choices only one time in ten; otherwise the stacks would soon be gone
      // and few hands would be played out.
      const { type, minAmount: amount } = this.pick(this.random() < 0.1 ? actions : modest);
      const answer = { ...turn, action: type, amount, userId: turn.playerId };
      // One turn in fifty gets no answer, so the server also has to go on without the player.
      if (this.random() < 0.98) this.guest.say('room/playerTurnResponse', answer);
    }
  }

  moveMoney(): void {
    const { roomId, minBuyIn, maxBuyIn, money } = this.pick(tables);
    const requestId = String(this.random());
    const buyIn = toAmount(this.pick([minBuyIn, maxBuyIn]), money);
    const cent = toAmount(1, money);
    // An entry listed twice is twice as likely. The second 'sit' chooses among three seats only,
    // so that the gamblers often want the same one. The last entry stands for six events, each
    // with a chance of 1 in 42.
    const [event, data] = this.pick([
      ['sit', { seatIndex: randomBelow(6, this.random), buyInAmount: buyIn }],
      ['sit', { seatIndex: randomBelow(3, this.random), buyInAmount: buyIn }],
      ['balanceUpdate', { amount: this.pick([cent, buyIn]) }],
      ['balanceUpdate', { amount: this.pick([cent, buyIn]) }],
      ['rejoinNextHand', { userId: 'me' }],
      ['rejoinNextHand', { userId: 'me' }],
      [this.pick(['stand', 'leave', 'topUpNextHand', 'topUpAlways', 'cancelTopUp', 'sitOutNextHand']), {}],
    ] as const);
    this.guest.say(`room/${event}`, { roomId, requestId, ...data });
    if (event === 'leave') this.guest.say('room/join', { roomId });
  }

  private pick<T>(choices: readonly T[]): T {
    return choices[randomBelow(choices.length, this.random)]!;
  }
}

/** What everybody can see: wallets, stacks and pots, bets included. Null while a pot is on its way to its winners. */
function countShownMoney({ clock, room }: Evening): number | null {
  const entries = [...room.tables.values()];
  if (entries.some(({ table }) => table.hand?.outcome)) return null;
  const atTables = entries.map(({ table }) => {
    const { players = [], pot = 0 } = describeTable({ ...table.scene, now: clock.now() }, '', 'full');
    // Tables can show their money in different units, so each amount is turned into cents by its
    // own table's money before it is added.
    return sum(
      [pot!, ...players.map(({ balance = 0 }) => balance)].map((shown) => toCents(shown, table.settings.money)!),
    );
  });
  return sum([...atTables, ...room.book.all.map((account) => account.wallet)]);
}

// The spy is itself a function, and vitest would call a function returned from beforeEach as a
// cleanup; void keeps it from being returned.
beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}));
afterEach(() => vi.restoreAllMocks());

test.each(['ace', 'king'])(
  'every cent is in one place at every moment and in the history, also when the server is killed (%s)',
  (seed) => {
    const random = seededRandom(seed);
    const storage = new MortalStorage();
    let evening = new Evening({ storage, tables, seed });
    evening.keepBotsAway();
    const gamblers = names.map((name) => new Gambler(evening.invite(name), random));
    // While the guests were still coming in one by one, the totals were short of the full sum.
    storage.totals.length = 0;
    let [hands, kills] = [0, 0];

    const killServer = (): void => {
      // Has to come before the new Evening, whose tables count their hands anew. Hands of the last
      // server, which isn't killed, are not in the sum.
      hands += sum([...evening.room.tables.values()].map(({ table }) => table.handsPlayed));
      kills += 1;
      storage.writesUntilKilled = Infinity;
      // The new clock starts at the old one's time but without its timers, which die with the
      // server. The seed changes too, from 'ace' to 'ace1' for example, so that the next server
      // doesn't repeat the same cards.
      evening = new Evening({ storage, tables, seed: seed + kills, clock: new FakeTimers(evening.clock.now()) });
      evening.keepBotsAway();
      for (const gambler of gamblers) gambler.comeBack(evening);
    };

    for (let step = 0; step < STEPS; step += 1) {
      // Lets none to three more writes through. With 2, the third from now fails, which may be
      // several steps later.
      if (random() < 0.01) storage.writesUntilKilled = randomBelow(4, random);
      for (const gambler of gamblers) {
        gambler.answerTurns();
        if (random() < 0.1) gambler.moveMoney();
        if (random() < 0.002) gambler.comeBack(evening);
      }
      evening.clock.advance(randomBelow(LONGEST_STEP_MS, random));
      // At 0 the server is replaced at the end of the step, whether or not a write has failed by
      // then.
      if (storage.writesUntilKilled === 0) killServer();

      expect(storage.totals.filter((total) => total !== ALL_MONEY_CENTS)).toEqual([]);
      storage.totals.length = 0;
      // While a pot is on its way, the count is null and this check passes by default; the written
      // totals above are still compared.
      expect(countShownMoney(evening) ?? ALL_MONEY_CENTS).toBe(ALL_MONEY_CENTS);
    }
    const { book, handHistory } = evening.room;
    // What a player's hands brought or cost, added up, must equal the difference between the money
    // now and the 100,000 at the start.
    const won = book.all.map(({ id }) => sum(handHistory.list(id).map(({ after, before }) => after - before)));
    expect(won).toEqual(book.all.map((account) => countMoney(account) - ALL_MONEY_CENTS / names.length));
    // Makes sure that the run really had hands and kills in it, as the checks above would also
    // hold if nobody had played.
    expect(hands).toBeGreaterThan(100);
    expect(kills).toBeGreaterThan(10);
  },
  UNTIL_DONE,
);
