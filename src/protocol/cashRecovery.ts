/** The server's durable records of every cash buy-in, reload and exit of an account. */

export type CashRecordKind = 'admission' | 'reload' | 'exit';
export type CashRecordSource = 'manual' | 'quickJoin' | 'automatic' | 'exit';
export type CashRecordStatus = 'reserved' | 'pending' | 'completed' | 'rejected' | 'cancelled' | 'unknown';
export type CashParticipationState = 'queued' | 'admitting' | 'seated' | 'leaving' | 'closed';

export interface CashRecoveryRecord {
  recordId: string;
  revision: number;
  kind: CashRecordKind;
  requestId?: string;
  /** One funded stay of the account at one table: 64 lower-case hexadecimal digits. */
  cashParticipationId: string;
  quickJoinGroupId?: string;
  roomId?: string;
  operationId?: string;
  /** In units of the currency, not minor units. */
  amount: number;
  currency: string;
  source: CashRecordSource;
  status: CashRecordStatus;
  participationState?: CashParticipationState;
  active: boolean;
  exitConfirmed: boolean;
  legacy: boolean;
  reason?: string;
  createdAt: string;
  updatedAt: string;
  result?: { walletAmountUsd: number; walletBalance?: number; simulated: false };
}

export type CashRecoveryLookup = { outstanding: true } | { requestId: string } | { cashParticipationId: string };

export interface CashRecoveryQuery {
  queryId: string;
  requestId?: string;
  cashParticipationId?: string;
  cursor?: string;
}

export type CashRecoveryStatus = 'ok' | 'unknown' | 'unavailable' | 'busy' | 'invalidRequest' | 'notApplicable';

export interface CashRecoverySnapshot {
  version: 1;
  serverBootId: string;
  status: CashRecoveryStatus;
  records: CashRecoveryRecord[];
  complete: boolean;
  nextCursor: string | null;
  lookup?: CashRecoveryLookup;
  /** Absent when the server speaks unasked. */
  queryId?: string;
  reason?: string;
  requestDisposition?: 'notAccepted';
}
