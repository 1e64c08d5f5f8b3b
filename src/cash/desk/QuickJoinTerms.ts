import type { QuickJoinParticipation } from '../../core/model/cashState';
import type { CashOperations } from '../../core/controller/operations';
import type { JsonRecord } from '../../protocol/values';
import type { CashStores } from './CashStores';
import { isConfirmedPoolExit } from './quickJoinExitRules';

type Participation = QuickJoinParticipation | null;

/** Keeps the terms that the player sees in step with what has just happened to his seats. */
export class QuickJoinTerms implements Partial<CashOperations> {
  constructor(private readonly stores: CashStores) {}

  readonly handleQuickJoinQuoteResult = (data: unknown): void => {
    const { quickJoins, quotes, session } = this.stores;
    if (!session.canFund() || !quotes.handleResult(data)) return;
    const { quickJoinGroupId, reason, status } = quotes.getState();
    // The server knows of a seat in this pool that this client doesn't.
    const isOwned = status === 'blocked' && reason === 'alreadyOwned';
    if (isOwned && quickJoinGroupId) quickJoins.requestStatus(undefined, quickJoinGroupId);
  };

  /** A refused buy-in may mean new terms: they are shown at once. */
  refreshQuoteAfterAdmissionFailure(before: Participation, after: Participation): void {
    const { quotes } = this.stores;
    if (!before || !after || after.requestId !== before.requestId) return;
    const hasJustFailed = before.status !== 'failed' && after.status === 'failed';
    if (hasJustFailed && quotes.getState().quickJoinGroupId === after.quickJoinGroupId) quotes.refresh();
  }

  /** Who leaves a pool may owe it a higher buy-in for a while. */
  refreshQuoteAfterParticipationExit(update: JsonRecord, after: Participation): void {
    const { quickJoins, quotes, session } = this.stores;
    if (!session.canFund() || !session.isOfPlayer()) return;
    if (!after || !isConfirmedPoolExit(update, after)) return;
    const { quickJoinGroupId, requestId } = after;
    if (quickJoins.getByGroupId(quickJoinGroupId)?.requestId !== requestId) return;
    quotes.observeParticipationEnded(requestId, quickJoinGroupId);
  }
}
