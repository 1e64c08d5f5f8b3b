import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashRecoverySnapshot } from '../../protocol/cashRecovery';
import { isUnheard } from '../quickJoin/participation';
import type { CashStores } from './CashStores';

/** A request of which the server has said nothing yet, and what ends the wait for it. */
interface OpenRequest {
  readonly requestId: string;
  giveUp(): void;
}

/** With growing pauses between them, they take a minute. */
const QUESTIONS = 6;
/** Five minutes, in which a slow server has done whatever it still had to do. */
const QUESTIONS_ON_SAME_LINK = 14;
/** The refusal may have been meant for something earlier, and the request be about to come to the server's books. */
const QUESTIONS_AFTER_REFUSAL = 2;

/**
 * Requests for money that were lost with their link. Some servers say so themselves; others only go on saying that they
 * know of no such request. An account plays over one link at a time, so what the server doesn't know on a later link
 * can't arrive any more. On its own link a request may still be worked off, unless the server has refused it without
 * naming it, so there it is asked about for longer. To open another link for it would close the tables' windows, which
 * browsers don't let the client open again by itself.
 */
export class LostRequests {
  /** How often the server has said on this link that it doesn't know a request. */
  private readonly denials = new Map<string, number>();

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
  ) {
    context.lifetimes.link.atEnd(() => this.denials.clear());
  }

  /** The server's answer to a question about money. */
  observe({ lookup, queryId, records, status }: CashRecoverySnapshot): void {
    if (!queryId || !lookup || !('requestId' in lookup)) return;
    // A record that doesn't say whose it is may be of this request.
    const isRecorded = records.some(({ requestId = lookup.requestId }) => requestId === lookup.requestId);
    if (isRecorded || (status !== 'unknown' && status !== 'ok')) return;
    const { recovery } = this.stores;
    const request = this.listOpen().find(({ requestId }) => requestId === lookup.requestId);
    if (!request) return;
    const denials = (this.denials.get(request.requestId) ?? 0) + 1;
    this.denials.set(request.requestId, denials);
    if (denials < this.countQuestions(request)) recovery.requestExact(lookup);
    else request.giveUp();
  }

  /** On each heartbeat: also a question that was given up for want of an answer is asked again. */
  askAgain(): void {
    for (const { requestId } of this.listOpen()) this.stores.recovery.requestExact({ requestId });
  }

  private countQuestions({ requestId }: OpenRequest): number {
    const { session } = this.stores;
    if (session.getRefusal(requestId) !== undefined) return QUESTIONS_AFTER_REFUSAL;
    return session.hasCarried(requestId) ? QUESTIONS_ON_SAME_LINK : QUESTIONS;
  }

  private listOpen(): OpenRequest[] {
    return [...this.listSeats(), ...this.listQuickJoins(), ...this.listTopUps()];
  }

  private listSeats(): OpenRequest[] {
    const { recovery } = this.stores;
    return recovery
      .getManualAdmissions()
      .filter(({ recordId, status }) => status === 'unresolved' && recordId === undefined)
      .map(({ requestId }) => ({ requestId, giveUp: () => recovery.giveUpAdmission(requestId) }));
  }

  // The stores are told what another server would have told them

  private listQuickJoins(): OpenRequest[] {
    const { operations } = this.context;
    const { participations } = this.stores.quickJoins.getAccountState();
    return participations.filter(isUnheard).map(({ quickJoinGroupId, requestId }) => {
      const refusal = { status: 'cancelled', requestId, quickJoinGroupId, reason: 'notReceived' };
      return { requestId, giveUp: () => operations.handleQuickJoinUpdate(refusal) };
    });
  }

  private listTopUps(): OpenRequest[] {
    const { reloads, session } = this.stores;
    const { operations } = this.context;
    return reloads.getOwners(session.ownerId).flatMap(({ durableRecordId, operationId, requestId, roomId }) => {
      if (!requestId || operationId || durableRecordId) return [];
      const reason = session.getRefusal(requestId) ?? 'notReceived';
      const refusal = { status: 'rejected', requestId, roomId, reason };
      return { requestId, giveUp: () => operations.handleCashReloadResult(refusal) };
    });
  }
}
