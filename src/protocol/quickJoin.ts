/** Quick join: the server seats a player at one of a pool's tables. */

export type QuickJoinStatus = 'queued' | 'seating' | 'pending' | 'seated' | 'cancelled' | 'failed' | 'idle';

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
