/*
 * Keeps the number of bots at a table drifting within the table's limits. One timer drives it:
 * each visit draws a new wanted size, moves at most one bot towards it and sets the timer again.
 * `open` fills the table and starts this cycle, `look` shortens the wait when a person is left
 * alone, and `close` ends it.
 */
import type { Clock } from '../ground/clock';
import { randomBelow, type Random } from '../poker/random';
import type { BotPeople } from './people';
import type { SeatedPlayer } from './SeatedPlayer';
import type { Table } from './Table';

const SHORTEST_STAY_MS = 20_000;
const LONGEST_STAY_MS = 90_000;
/** A person at an empty table doesn't wait that long for company. */
const LONELY_MS = 4_000;
const SMALLEST_STACK = 0.4;

/** The bots of one table: they come and go, and leave nobody alone. */
export class BotCrowd {
  private readonly random: Random;
  private timer: unknown = null;

  constructor(
    private readonly table: Table,
    private readonly people: BotPeople,
    private readonly clock: Clock,
    private readonly speed: number,
  ) {
    this.random = table.random;
  }

  open(): void {
    const wanted = this.chooseSize();
    // People who kept their seats over a restart may leave too few free.
    for (let bot = 0; bot < wanted; bot += 1) this.sitDown();
    this.wait();
  }

  close(): void {
    this.clock.clearTimeout(this.timer);
  }

  /** Somebody has come or gone. */
  look(): void {
    // Other changes leave the running timer alone; restarting it each time could put the visit off
    // again and again.
    if (this.isLonely) this.wait();
  }

  private get bots(): SeatedPlayer[] {
    return this.table.players.filter((player) => player.bot);
  }

  private get isLonely(): boolean {
    const { players } = this.table;
    return players.length === 1 && !players[0]!.bot;
  }

  private chooseSize(): number {
    const { least, most } = this.table.settings.bots;
    // Both limits can come up: 2 to 4 gives 2 plus 0, 1 or 2.
    return least + randomBelow(most - least + 1, this.random);
  }

  private wait(): void {
    // Drops the pending visit, so that there is never a second cycle beside this one.
    this.clock.clearTimeout(this.timer);
    const stayMs = SHORTEST_STAY_MS + this.random() * (LONGEST_STAY_MS - SHORTEST_STAY_MS);
    const delayMs = this.isLonely ? LONELY_MS : stayMs;
    this.timer = this.clock.setTimeout(() => this.visit(), delayMs / this.speed);
  }

  private visit(): void {
    // A lonely person gets a bot even if the size drawn is 0.
    const wanted = Math.max(this.chooseSize(), this.isLonely ? 1 : 0);
    const { bots } = this;
    if (bots.length < wanted) this.sitDown();
    // A bot on its way out may still be counted among the players, so no second one is sent after
    // it.
    const isOneLeaving = bots.some((bot) => bot.leaving);
    if (bots.length > wanted && !isOneLeaving) {
      this.table.leave(bots[randomBelow(bots.length, this.random)]!.userId, 'leaveRoom');
    }
    this.wait();
  }

  private sitDown(): void {
    const { settings } = this.table;
    const seats = Array.from({ length: settings.seats }, (_, seat) => seat);
    const free = seats.filter((seat) => this.table.isSeatFree(seat) && !this.table.isKeptForPerson(seat));
    if (free.length === 0) return;
    const bot = this.people.invite();
    const share = settings.game === 'aof' ? 1 : SMALLEST_STACK + this.random() * (1 - SMALLEST_STACK);
    // Stacks are whole multiples of this: at a share of 0.4, a maximum of 200 and a chip of 2 make
    // 40 chips, or 80.
    const chip = Math.max(settings.bigBlind, settings.ante);
    this.table.takeSeat(bot, {
      seat: free[randomBelow(free.length, this.random)]!,
      stack: chip * Math.round((share * settings.maxBuyIn) / chip),
      bot,
      postsToEnter: this.table.hasRunningBlinds,
    });
  }
}
