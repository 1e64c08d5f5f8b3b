/*
 * Shows a player's balance with the gifts on offer, and adds the gift that was chosen by its index
 * to the wallet.
 */
import type { CashBook } from '../accounts/CashBook';
import { toDollars } from '../ground/money';
import { oneOf, record } from '../ground/readers';
import { PageRefusal, type PageActions } from './pageActions';

const GIFTS_CENTS = [20_000, 100_000, 500_000];

const readWish = record({ gift: oneOf(GIFTS_CENTS.map((_, index) => index)) });

/** The cashier. Here nobody pays for chips: whoever comes gets new play money. */
export class PlayMoneyDesk {
  constructor(private readonly cash: CashBook) {}

  readonly actions: PageActions = {
    look: (userId) => ({ balance: toDollars(this.cash.getWallet(userId)), gifts: GIFTS_CENTS.map(toDollars) }),
    take: (userId, wish) => {
      // An unreadable wish becomes index -1, which has no entry and is refused. Gift 2 is 500,000
      // cents and raises the balance by 5,000 dollars.
      const cents = GIFTS_CENTS[readWish(wish)?.gift ?? -1];
      if (!cents) throw new PageRefusal('There is no such gift.');
      this.cash.give(userId, cents);
      return { balance: toDollars(this.cash.getWallet(userId)) };
    },
  };
}
