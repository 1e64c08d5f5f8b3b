import { isOnline, type AppState } from '../../core/model/AppState';

/** Why a cash buy-in can't start now. */
export type CashFundingNotice = 'checking' | 'unresolved' | 'unavailable';

/** The keys of what the player is told. */
export const CASH_FUNDING_NOTICE_MESSAGES: Readonly<Record<CashFundingNotice, string>> = {
  checking: 'Cash:funding.checking',
  unresolved: 'Cash:funding.unresolved',
  unavailable: 'Cash:funding.unavailable',
};

type CashFundingState = Pick<
  AppState,
  'connected' | 'cashQuickJoinAccount' | 'cashRecovery' | 'cashQuickJoinReloadRooms' | 'cashQuickJoinReloadError'
> & { user: Pick<AppState['user'], 'authenticated'> };

/** `isBlocked`: the controller's own verdict, which also knows the joined tables. */
export function getCashFundingNotice(state: CashFundingState, isBlocked: boolean): CashFundingNotice | null {
  const { cashQuickJoinAccount: account, cashRecovery: recovery } = state;
  if (!isOnline(state)) return null;

  const isDiscovering = recovery !== undefined && !recovery.discoveryComplete;
  const isStuck = isDiscovering && (!recovery.connected || recovery.pendingQueryCount === 0);
  if (state.cashQuickJoinReloadError || account.recoveryError || recovery?.error || isStuck) return 'unavailable';
  if (!account.inventoryComplete || isDiscovering) return 'checking';

  const hasOpenReload = state.cashQuickJoinReloadRooms.length > 0;
  const hasOpenOutcome = isBlocked || account.fundingBlocked || recovery?.fundingBlocked === true;
  return hasOpenOutcome || hasOpenReload ? 'unresolved' : null;
}
