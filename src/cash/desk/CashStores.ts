import type { CashQuickJoinController } from '../quickJoin/CashQuickJoinController';
import type { CashQuickJoinQuoteController } from '../quotes/CashQuickJoinQuoteController';
import type { CashRecoveryController } from '../recovery/CashRecoveryController';
import type { CashQuickJoinReloadGuard } from '../reload/CashQuickJoinReloadGuard';
import type { CashSession } from './CashSession';

/** What the concerns of the cash desk share. They live as long as the page. */
export interface CashStores {
  readonly session: CashSession;
  readonly quotes: CashQuickJoinQuoteController;
  readonly quickJoins: CashQuickJoinController;
  readonly recovery: CashRecoveryController;
  readonly reloads: CashQuickJoinReloadGuard;
}
