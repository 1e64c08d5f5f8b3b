/** Quick join: the server seats a player at one of a pool's tables. */

export type QuickJoinStatus = 'queued' | 'seating' | 'pending' | 'seated' | 'cancelled' | 'failed' | 'idle';

/** Asks for a seat in a pool. The same request id never pays twice. */
export interface QuickJoinRequest {
  requestId: string;
  quickJoinGroupId: string;
  buyInAmount: number;
  multiPool: true;
  protocolVersion: 2;
  clientType: 'human';
  stateProfile: 'human-ui';
  gameplayEvents: true;
}

export interface QuickJoinCancellation {
  requestId: string;
  quickJoinGroupId: string;
}

export type QuickJoinStatusQuery = { requestId?: string; quickJoinGroupId: string } | { allPools: true };

/** What the client says about quick joins, by event. */
export interface QuickJoinMessages {
  quickJoin: QuickJoinRequest;
  quickJoinCancel: QuickJoinCancellation;
  quickJoinStatus: QuickJoinStatusQuery;
}

export interface QuickJoinUpdate {
  status: QuickJoinStatus;
  requestId?: string;
  quickJoinGroupId?: string;
  roomId?: string;
  seatIndex?: number;
  reason?: string;
  currency?: string;
  requiredBuyIn?: number;
  normalBuyinResetAt?: string;
  cashParticipationId?: string;
  submittedRequestId?: string;
  requestDisposition?: 'existingParticipation';
  reloadObservationResolved?: true;
}

export interface QuickJoinSnapshot {
  participations: (QuickJoinUpdate & { requestId: string; quickJoinGroupId: string })[];
  complete: boolean;
}

export type QuickJoinQuoteStatus = 'ok' | 'blocked' | 'unavailable' | 'invalidRequest' | 'busy';

/** For what a pool takes the player in now. */
export interface QuickJoinEntryTerms {
  readonly normalMinBuyIn: number;
  readonly normalMaxBuyIn: number;
  readonly minBuyIn: number;
  readonly maxBuyIn: number;
  readonly currency: 'USD';
  readonly currencyPrecision: 2;
  readonly amountStep: 0.01;
  /** The stack of a recent exit raises the buy-in until `normalBuyinResetAt`. */
  readonly ratholeProtected: boolean;
  readonly requiredBuyIn?: number;
  readonly normalBuyinResetAt?: string;
}

export interface QuickJoinQuoteResult {
  readonly version: 1;
  readonly serverBootId: string;
  /** Null only where the server could not read the request. */
  readonly queryId: string | null;
  readonly quickJoinGroupId: string | null;
  readonly quotedAt: string;
  readonly status: QuickJoinQuoteStatus;
  readonly reason?: string;
  readonly retryAfterMs?: 1000;
  readonly terms?: QuickJoinEntryTerms;
}
