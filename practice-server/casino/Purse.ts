import type { CashBook } from '../accounts/CashBook';
import { LEAST_STAKE } from './stakes';

/** From which a player's stakes come, and to which his winnings go. */
export interface Purse {
  /** Cents. */
  readonly balance: number;
  /** For a game that isn't decided yet. */
  stake(cents: number): void;
  /** All is decided. `staked`: with the last step. `won`: all that comes back. */
  settle(staked: number, won: number): void;
}

const FUN_CENTS = 100_000;

/** Counters without a value, as many as anybody wants: whoever can't pay the least stake gets new ones. */
export class FunPurse implements Purse {
  balance = FUN_CENTS;

  stake(cents: number): void {
    this.balance -= cents;
  }

  settle(staked: number, won: number): void {
    this.balance += won - staked;
    if (this.balance < LEAST_STAKE) this.balance = FUN_CENTS;
  }
}

export interface WalletPurseEvents {
  onStake(cents: number): void;
  /** Before the money is in the wallet. */
  onWin(cents: number): void;
}

/** The player's own wallet, the same from which he buys in at the tables. */
export class WalletPurse implements Purse {
  constructor(
    private readonly cash: CashBook,
    private readonly userId: string,
    /** Under which the books keep what is staked. */
    private readonly stakeId: string,
    private readonly events: WalletPurseEvents,
  ) {}

  get balance(): number {
    return this.cash.getWallet(this.userId);
  }

  stake(cents: number): void {
    this.cash.stakeAtCasino(this.userId, this.stakeId, cents);
    this.events.onStake(cents);
  }

  /** In one stored step: a page that hears of no outcome asks again, and must not pay twice. */
  settle(staked: number, won: number): void {
    if (won > 0) this.events.onWin(won);
    this.cash.settleAtCasino(this.userId, this.stakeId, staked, won);
    if (staked > 0) this.events.onStake(staked);
  }
}
