import type { CashRecoveryRecord } from '../../src/protocol/cashRecovery';
import type { QuickJoinEntryTerms } from '../../src/protocol/quickJoin';
import type { CashStay } from '../accounts/Account';
import type { AccountBook } from '../accounts/AccountBook';
import type { CashBook } from '../accounts/CashBook';
import { toIsoTime, type Clock } from '../ground/clock';
import { createStayId } from '../ground/ids';
import { toCents } from '../ground/money';
import { getEntryTerms } from './entryTerms';
import type { Pool } from './Pool';
import { isPoolAdmission, isWaiting, type PoolAdmission } from './PoolAdmission';

export interface PoolRequest {
  readonly userId: string;
  readonly requestId: string;
  readonly quickJoinGroupId: string;
  /** Cents. */
  readonly amount: number;
}

export interface WaitingPlayer {
  readonly userId: string;
  readonly admission: PoolAdmission;
}

/**
 * The money of the pools' players. A buy-in leaves the wallet when the player joins, and is held by the record of the
 * admission until there is a seat. Every operation is one stored step.
 */
export class PoolBook {
  constructor(
    private readonly cash: CashBook,
    private readonly book: AccountBook,
    private readonly clock: Clock,
    private readonly protectionMs: number,
  ) {}

  getWallet(userId: string): number {
    return this.cash.getWallet(userId);
  }

  /** What an earlier request of this id has left, whatever it was for. */
  findRequest(userId: string, requestId: string): CashRecoveryRecord | undefined {
    return this.cash.findRequest(userId, requestId);
  }

  /** Of the quick joins that are open or were so lately, the newest last. */
  getAdmissions(userId: string): PoolAdmission[] {
    return this.book.get(userId).records.filter(isPoolAdmission);
  }

  /** Who waits for a seat in the pool, the first one first. */
  getQueue(poolId: string): WaitingPlayer[] {
    const waiting = this.book.all.flatMap(({ id }) =>
      this.getAdmissions(id)
        .filter((admission) => admission.quickJoinGroupId === poolId && isWaiting(admission))
        .map((admission) => ({ userId: id, admission })),
    );
    return waiting.sort((one, other) => one.admission.createdAt.localeCompare(other.admission.createdAt));
  }

  /** For what the pool takes the player in, or took them in at an earlier time. */
  getTerms(userId: string, { id, settings }: Pool, now = this.clock.now()): QuickJoinEntryTerms {
    const isExit = ({ kind, quickJoinGroupId, createdAt }: CashRecoveryRecord): boolean =>
      kind === 'exit' && quickJoinGroupId === id && Date.parse(createdAt) <= now;
    const exit = this.book.get(userId).records.findLast(isExit);
    const lastExit = exit ? { stack: toCents(exit.amount)!, leftAt: Date.parse(exit.createdAt) } : null;
    return getEntryTerms(settings, lastExit, { now, protectionMs: this.protectionMs });
  }

  getSeat(userId: string, { cashParticipationId }: PoolAdmission): number | undefined {
    return this.book.get(userId).stays.find((stay) => stay.id === cashParticipationId)?.seat;
  }

  /** The caller has made sure that the wallet holds the buy-in. */
  reserve(request: PoolRequest): PoolAdmission {
    const account = this.book.get(request.userId);
    const admission: PoolAdmission = {
      ...this.createAdmission(request),
      status: 'reserved',
      participationState: 'queued',
      active: true,
    };
    this.cash.save({ ...account, wallet: account.wallet - request.amount }, admission);
    return admission;
  }

  refuse(request: PoolRequest, reason: string): PoolAdmission {
    const admission: PoolAdmission = {
      ...this.createAdmission(request),
      status: 'rejected',
      participationState: 'closed',
      reason,
    };
    this.cash.save(this.book.get(request.userId), admission);
    return admission;
  }

  takeSeat(userId: string, waiting: PoolAdmission, roomId: string, seat: number): [PoolAdmission, CashStay] {
    const account = this.book.get(userId);
    const stay: CashStay = { id: waiting.cashParticipationId, roomId, seat, stack: toCents(waiting.amount)! };
    const admission: PoolAdmission = {
      ...this.revise(waiting),
      roomId,
      status: 'completed',
      participationState: 'seated',
      result: { walletAmountUsd: waiting.amount, simulated: false },
    };
    this.cash.save({ ...account, stays: [...account.stays, stay] }, admission);
    return [admission, stay];
  }

  /** Gives the buy-in of somebody who waits back to the wallet. */
  release(userId: string, waiting: PoolAdmission, status: 'cancelled' | 'rejected', reason?: string): PoolAdmission {
    const account = this.book.get(userId);
    const admission: PoolAdmission = {
      ...this.revise(waiting),
      status,
      participationState: 'closed',
      active: false,
      ...(reason && { reason }),
    };
    this.cash.save({ ...account, wallet: account.wallet + toCents(waiting.amount)! }, admission);
    return admission;
  }

  private createAdmission(request: PoolRequest): Omit<PoolAdmission, 'status'> {
    const { requestId, quickJoinGroupId } = request;
    return { ...this.cash.createRecord('admission', request, createStayId()), requestId, quickJoinGroupId };
  }

  private revise<Record extends CashRecoveryRecord>(record: Record): Record {
    return { ...record, revision: record.revision + 1, updatedAt: toIsoTime(this.clock.now()) };
  }
}
