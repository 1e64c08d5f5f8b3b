import type { AccountBook } from '../accounts/AccountBook';
import type { CashBook } from '../accounts/CashBook';
import type { Clock } from '../clock';
import type { Random } from '../poker/random';
import { AccountDesk } from './AccountDesk';
import { CasinoRace } from './CasinoRace';
import { CommunityChat } from './CommunityChat';
import type { PageActions } from './pageActions';
import { PageVisits, type PageName } from './PageVisits';
import { PlayMoneyDesk } from './PlayMoneyDesk';
import { PrizeWheel } from './PrizeWheel';

export interface OperatorPorts {
  readonly book: AccountBook;
  readonly cash: CashBook;
  readonly clock: Clock;
  readonly random: Random;
  changeAvatar(userId: string, avatarUrl: string): void;
}

/** Stands in for the operator, whose pages the client shows in frames. */
export class Operator {
  readonly visits: PageVisits;
  readonly chat: CommunityChat;
  readonly race: CasinoRace;
  readonly actions: Readonly<Record<PageName, PageActions>>;

  constructor(ports: OperatorPorts) {
    const { book, cash, clock } = ports;
    this.visits = new PageVisits(clock);
    this.chat = new CommunityChat(book, clock);
    this.race = new CasinoRace(book, clock);
    this.actions = {
      account: new AccountDesk(ports).actions,
      cashier: new PlayMoneyDesk(cash).actions,
      chat: this.chat.actions,
      wheel: new PrizeWheel(ports).actions,
    };
  }
}
