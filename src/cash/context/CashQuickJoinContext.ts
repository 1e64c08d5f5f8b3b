import { createContext, useContext, useSyncExternalStore } from 'react';
import type { ControllerOperations } from '../../core/controller/operations';
import type { CashQuickJoinAccountState, QuickJoinParticipation } from '../../core/model/cashState';
import type { QuickJoinQuotes } from '../../core/model/quickJoinQuotes';
import type { PoolTable } from '../../core/rooms/quickJoinPool';
import type { CashFundingNotice } from '../vocabulary/fundingNotice';
import type { QuickJoinPool } from './groupQuickJoinPools';

/** How the account's quick joins stand, and what the player can do about them. */
export interface CashQuickJoin {
  accountState: CashQuickJoinAccountState;
  /** The request that holds the pool, else the latest one. */
  getPoolParticipation(groupId: string | undefined): QuickJoinParticipation | null;
  getRoomParticipation(roomId: string | undefined): QuickJoinParticipation | null;
  getRequestParticipation(requestId: string | undefined): QuickJoinParticipation | null;

  /** False when nothing was sent. */
  start: ControllerOperations['quickJoin'];
  cancel: ControllerOperations['cancelQuickJoin'];
  dismissReentry: ControllerOperations['dismissQuickJoinReentry'];
  requestStatus: ControllerOperations['requestQuickJoinStatus'];
  onFocusRoom?: (roomId: string) => void;
  onLeaveRoom?: (roomId: string) => void;
  /** What the player can buy in with, or null where that isn't known. */
  getAvailableFunds(table: PoolTable): number | null;

  authenticated: boolean;
  connected: boolean;
  /** Both. */
  online: boolean;
  /** The lobby that lists the pools is followed live. */
  discoveryAvailable: boolean;
  fundingBlocked: boolean;
  /** Why, as the player is told. */
  fundingNotice: CashFundingNotice | null;
  unresolvedReloadRooms: readonly string[];
  reloadError: string | null;
  quoteController: QuickJoinQuotes | null;
}

/** Without a provider nobody is signed in, and nothing can be joined. */
export const CashQuickJoinContext = createContext<CashQuickJoin>({
  accountState: { participations: [], activeRequestIdsByGroup: {}, inventoryComplete: false, fundingBlocked: true },
  getPoolParticipation: () => null,
  getRoomParticipation: () => null,
  getRequestParticipation: () => null,
  start: () => false,
  cancel: () => {},
  dismissReentry: () => false,
  requestStatus: () => {},
  getAvailableFunds: () => null,
  authenticated: false,
  connected: false,
  online: false,
  discoveryAvailable: false,
  fundingBlocked: false,
  fundingNotice: null,
  unresolvedReloadRooms: [],
  reloadError: null,
  quoteController: null,
});

export const CashQuickJoinPoolsContext = createContext<readonly QuickJoinPool[]>([]);

export function useCashQuickJoin(): CashQuickJoin {
  return useContext(CashQuickJoinContext);
}

export function useQuickJoinPools(): readonly QuickJoinPool[] {
  return useContext(CashQuickJoinPoolsContext);
}

const subscribeToNothing = (): (() => void) => () => {};
const isNeverSuperseded = (): boolean => false;

/** Tells re-entry offers that newer terms have made obsolete, and draws again when that changes. */
export function useReentryOfferSuperseded(): QuickJoinQuotes['isReentryOfferSuperseded'] {
  const { quoteController } = useCashQuickJoin();
  useSyncExternalStore(
    quoteController?.subscribe ?? subscribeToNothing,
    quoteController?.getReentryPresentationVersion ?? (() => 0),
  );
  return quoteController?.isReentryOfferSuperseded ?? isNeverSuperseded;
}
