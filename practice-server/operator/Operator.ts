/*
 * Builds the desks behind the operator's pages and gathers their actions under the name of each
 * page, so that a request is answered by looking up its page and then its action. The visits, the
 * chat, the race and the wheel are fields as well, because callers also use them without going
 * through a page's actions.
 */
import type { AccountBook } from '../accounts/AccountBook';
import type { CashBook } from '../accounts/CashBook';
import type { Clock } from '../ground/clock';
import type { HandHistory } from '../history/HandHistory';
import type { Random } from '../poker/random';
import { AccountDesk } from './AccountDesk';
import { CasinoRace } from './CasinoRace';
import { CommunityChat, type OfferedGame } from './CommunityChat';
import type { PageActions } from './pageActions';
import { getPagePath, PageVisits, type PageName } from './PageVisits';
import { PlayMoneyDesk } from './PlayMoneyDesk';
import { PrizeWheel } from './PrizeWheel';
import { ReplayDesk } from './ReplayDesk';

export interface OperatorPorts {
  readonly book: AccountBook;
  readonly cash: CashBook;
  readonly clock: Clock;
  readonly hands: HandHistory;
  readonly random: Random;
  changeAvatar(userId: string, avatarUrl: string): void;
  /** Of the casino. */
  findGames(title: string): readonly OfferedGame[];
}

/** Stands in for the operator, whose pages the client shows in frames. */
export class Operator {
  readonly visits: PageVisits;
  readonly chat: CommunityChat;
  readonly race: CasinoRace;
  readonly wheel: PrizeWheel;
  /**
   * The type demands an entry for each page name, so a new page does not compile until it has its
   * actions.
   */
  readonly actions: Readonly<Record<PageName, PageActions>>;

  constructor(ports: OperatorPorts) {
    const { book, cash, clock } = ports;
    this.visits = new PageVisits(clock);
    this.chat = new CommunityChat(ports);
    this.race = new CasinoRace(book, clock);
    this.wheel = new PrizeWheel(ports);
    this.actions = {
      account: new AccountDesk({
        ...ports,
        // A visit opens one page only, so the way from the account to the replays needs a visit of
        // its own.
        openReplays: (userId) => getPagePath(this.visits.open('replays', userId)),
      }).actions,
      cashier: new PlayMoneyDesk(cash).actions,
      chat: this.chat.actions,
      replays: new ReplayDesk(ports).actions,
      wheel: this.wheel.actions,
    };
  }
}
