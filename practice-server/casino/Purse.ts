import type { CashBook } from '../accounts/CashBook';
import { LEAST_STAKE } from './stakes';

/** From which a player's stakes come, and to which his winnings go. */
export interface Purse {
  /** Cents. */
  readonly balance: number;
  stake(cents: number): void;
  /** The open stake is decided. `won`: all that comes back. */
  settle(won: number): void;
}

const FUN_CENTS = 100_000;

/** Counters without a value, as many as anybody wants: whoever can't pay the least stake gets new ones. */
export class FunPurse implements Purse {
  balance = FUN_CENTS;

  stake(cents: number): void {
    this.balance -= cents;
  }

  settle(won: number): void {
    this.balance += won;
    if (this.balance < LEAST_STAKE) this.balance = FUN_CENTS;
  }
}

/** The player's own wallet, the same from which he buys in at the tables. */
export class WalletPurse implements Purse {
  private readonly cash: CashBook;
  private readonly userId: string;
  /** Under which the books keep what is staked. */
  private readonly stakeId: string;
  private readonly onStake: (cents: number) => void;

  constructor(cash: CashBook, userId: string, stakeId: string, onStake: (cents: number) => void) {
    this.cash = cash;
    this.userId = userId;
    this.stakeId = stakeId;
    this.onStake = onStake;
  }

  get balance(): number {
    return this.cash.getWallet(this.userId);
  }

  stake(cents: number): void {
    this.cash.stakeAtCasino(this.userId, this.stakeId, cents);
    this.onStake(cents);
  }

  settle(won: number): void {
    this.cash.settleAtCasino(this.userId, this.stakeId, won);
  }
}
