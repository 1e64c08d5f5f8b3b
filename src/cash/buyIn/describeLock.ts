import { t } from '../../i18n/textFiles';
import type { CashQuickJoin } from '../context/CashQuickJoinContext';

/** Why a button that leads to a buy-in takes no press now. `poolProblem`: what speaks against the pools themselves. */
export function describeLock(joins: CashQuickJoin, poolProblem: string | null): string | null {
  if (!joins.authenticated) return t('Cash:lock.signIn');
  if (poolProblem) return poolProblem;
  if (!joins.connected) return t('Cash:lock.reconnect');
  if (!joins.discoveryAvailable) return t('Cash:lock.waitForPools');
  return joins.fundingBlocked ? t('Cash:lock.moneyOpen') : null;
}
