/*
 * Gathers the account's quick-join state from the model and the controller's operations into one
 * context value, and the lobby's pools into a second. The two are separate contexts, so a change
 * in the pools' player counts doesn't by itself redraw those who only read the account's standing.
 * Lookups by pool, room or request are bound to the account state of the same render.
 */
import { useMemo, type ReactNode } from 'react';
import type { ControllerOperations } from '../../core/controller/operations';
import { isOnline, type AppState } from '../../core/model/AppState';
import type { ReadableStore } from '../../store/Store';
import { haveSameFields, useStore } from '../../ui/useStore';
import { getAvailableCashFunds } from '../vocabulary/cashAmounts';
import { getCashFundingNotice } from '../vocabulary/fundingNotice';
import { CashQuickJoinContext, CashQuickJoinPoolsContext, type CashQuickJoin } from './CashQuickJoinContext';
import { findPoolParticipation, findRequestParticipation, findRoomParticipation } from './findParticipation';
import { groupQuickJoinPools } from './groupQuickJoinPools';

/**
 * Most of these are handed on detached from the controller, so they must work without it as
 * `this`.
 */
export type QuickJoinController = Pick<
  ControllerOperations,
  | 'quickJoin'
  | 'cancelQuickJoin'
  | 'dismissQuickJoinReentry'
  | 'requestQuickJoinStatus'
  | 'focusQuickJoinRoom'
  | 'requestLeaveRoom'
  | 'isCashQuickJoinFundingBlocked'
  | 'cashQuickJoinQuoteController'
>;

interface CashQuickJoinProviderProps {
  model: ReadableStore<AppState>;
  controller: QuickJoinController;
  children: ReactNode;
}

/** Tells every quick-join control below it, in whichever window, how the account's quick joins stand. */
export function CashQuickJoinProvider({ model, controller, children }: CashQuickJoinProviderProps) {
  const rooms = useStore(model, (state) => state.cashQuickJoinPools);
  // Grouping builds new objects each time; the memo keeps the context value the same until the
  // rooms change.
  const pools = useMemo(() => groupQuickJoinPools(rooms), [rooms]);
  return (
    <CashQuickJoinContext value={useQuickJoinOf(model, controller)}>
      <CashQuickJoinPoolsContext value={pools}>{children}</CashQuickJoinPoolsContext>
    </CashQuickJoinContext>
  );
}

function useQuickJoinOf(model: ReadableStore<AppState>, controller: QuickJoinController): CashQuickJoin {
  // `describeStanding` returns a new object on each call. Comparing its fields keeps the old one
  // while they are equal, and the memo below rests on that.
  const standing = useStore(model, (state) => describeStanding(state, controller), haveSameFields);
  return useMemo(() => {
    // `balance` and `isBlocked` are taken out, so that readers get them only by way of
    // `getAvailableFunds` and `fundingBlocked`.
    const { balance, isBlocked, ...shown } = standing;
    const { accountState } = shown;
    return {
      ...shown,
      fundingBlocked: isBlocked || accountState.fundingBlocked || !accountState.inventoryComplete,
      getPoolParticipation: (groupId) => findPoolParticipation(accountState, groupId),
      getRoomParticipation: (roomId) => findRoomParticipation(accountState, roomId),
      getRequestParticipation: (requestId) => findRequestParticipation(accountState, requestId),
      getAvailableFunds: (table) => getAvailableCashFunds(table, balance),
      start: controller.quickJoin,
      cancel: controller.cancelQuickJoin,
      dismissReentry: controller.dismissQuickJoinReentry,
      requestStatus: controller.requestQuickJoinStatus,
      onFocusRoom: controller.focusQuickJoinRoom,
      onLeaveRoom: controller.requestLeaveRoom,
      quoteController: controller.cashQuickJoinQuoteController,
    };
  }, [controller, standing]);
}

function describeStanding(state: AppState, controller: QuickJoinController) {
  // This answer isn't part of the model's state, so a change in it is noticed only when the
  // selector runs again. The notice uses the same answer, so the two agree.
  const isBlocked = controller.isCashQuickJoinFundingBlocked();
  return {
    accountState: state.cashQuickJoinAccount,
    authenticated: state.user.authenticated,
    connected: state.connected,
    online: isOnline(state),
    balance: state.user.balance,
    discoveryAvailable: state.cashQuickJoinDiscoveryAvailable,
    isBlocked,
    fundingNotice: getCashFundingNotice(state, isBlocked),
    unresolvedReloadRooms: state.cashQuickJoinReloadRooms,
    reloadError: state.cashQuickJoinReloadError,
  };
}
