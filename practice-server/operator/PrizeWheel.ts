import type { Account } from '../accounts/Account';
import type { AccountBook } from '../accounts/AccountBook';
import type { CashBook } from '../accounts/CashBook';
import type { Clock } from '../ground/clock';
import { toDollars } from '../ground/money';
import { randomBelow, type Random } from '../poker/random';
import { PageRefusal, type PageActions } from './pageActions';

/** Around the wheel, in cents. */
const PRIZES = [5_000, 25_000, 10_000, 50_000, 5_000, 100_000, 10_000, 25_000, 5_000, 500_000, 10_000, 50_000];
const DAY_MS = 24 * 3_600_000;
/** Whoever closes the page while the wheel turns is paid, too. */
const PAYMENT_LIMIT_MS = 10_000;

export interface PrizeWheelPorts {
  readonly book: AccountBook;
  readonly cash: CashBook;
  readonly clock: Clock;
  readonly random: Random;
}

/** Each player may turn it once a day, and gets what it says. */
export class PrizeWheel {
  private isClosed = false;

  constructor(private readonly ports: PrizeWheelPorts) {}

  /** Pays those whose wheel still turned when the server last ran. */
  open(): void {
    for (const { id } of this.ports.book.all) this.pay(id);
  }

  /** From now on the accounts may be another server's. */
  close(): void {
    this.isClosed = true;
  }

  readonly actions: PageActions = {
    look: (userId) => {
      this.pay(userId);
      return { prizes: PRIZES.map(toDollars), waitMs: this.getWaitMs(userId) };
    },
    spin: (userId) => {
      const { book, clock, random } = this.ports;
      const waitMs = this.getWaitMs(userId);
      if (waitMs > 0) {
        const owed = book.get(userId).wheelSpin?.owed;
        if (!owed) throw new PageRefusal('You have had today’s spin.');
        // The answer got lost: the wheel turns to the same prize.
        return { index: PRIZES.indexOf(owed), waitMs };
      }
      this.pay(userId);
      const index = randomBelow(PRIZES.length, random);
      const wheelSpin = { at: clock.now(), owed: PRIZES[index]! };
      book.save({ ...book.get(userId), wheelSpin });
      clock.setTimeout(() => this.isClosed || this.pay(userId), PAYMENT_LIMIT_MS);
      return { index, waitMs: this.getWaitMs(userId) };
    },
    collect: (userId) => {
      this.pay(userId);
      return {};
    },
  };

  /** Only when the wheel stands still, or the player's balance would tell what it is going to say. */
  private pay(userId: string): void {
    const account: Account = this.ports.book.get(userId);
    const { wheelSpin, wallet } = account;
    if (!wheelSpin?.owed) return;
    this.ports.cash.save({ ...account, wallet: wallet + wheelSpin.owed, wheelSpin: { ...wheelSpin, owed: 0 } });
  }

  /** Until the next spin: a new day begins at midnight, UTC. */
  private getWaitMs(userId: string): number {
    const now = this.ports.clock.now();
    const today = now - (now % DAY_MS);
    const lastSpinAt = this.ports.book.get(userId).wheelSpin?.at ?? 0;
    return lastSpinAt >= today ? today + DAY_MS - now : 0;
  }
}
