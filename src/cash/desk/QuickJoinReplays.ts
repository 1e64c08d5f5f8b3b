import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashRecoverySnapshot } from '../../protocol/cashRecovery';
import { keepNewest } from '../../store/keepNewest';
import type { CashStores } from './CashStores';

interface ReplayCheck {
  /** Of the approval, or of the last replay. */
  at: number;
  attempts: number;
  /** The server has just said that it holds no record of the request. */
  ready: boolean;
}

const CHECK_LIMIT = 32;
const REPLAY_LIMIT = 2;
const FIRST_REPLAY_MS = 10_000;

/**
 * Sends a quick join again that the server says it never got. It bears the same id, so that the server can't fund
 * it twice, and it is only repeated to the same run of the server that it was approved for.
 */
export class QuickJoinReplays {
  private readonly checks = new Map<string, ReplayCheck>();

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
  ) {
    context.lifetimes.link.atEnd(() => this.checks.clear());
  }

  /** A quick join has been approved and sent. */
  watch(requestId: string): void {
    if (!this.stores.quickJoins.getDurableApproval(requestId)) return;
    this.checks.delete(requestId);
    this.checks.set(requestId, { at: this.context.timers.now(), attempts: 0, ready: false });
    keepNewest(this.checks, CHECK_LIMIT);
    this.stores.recovery.requestExact({ requestId });
  }

  observeCashRecoveryReplayResult(snapshot: CashRecoverySnapshot): void {
    const { lookup, queryId, records, requestDisposition, status } = snapshot;
    if (!lookup || !('requestId' in lookup)) return;
    const { requestId } = lookup;
    const check = this.checks.get(requestId);
    if (!check || !this.stores.quickJoins.getDurableApproval(requestId)) return;

    if (status === 'unknown') {
      if (queryId) check.ready = true;
      return;
    }
    const isWithoutNews = status === 'notApplicable' || (status === 'ok' && records.length === 0);
    if (isWithoutNews) return;
    check.ready = false;
    const isTurnedAway = status === 'busy' && requestDisposition === 'notAccepted';
    if (isTurnedAway) this.stores.recovery.requestExact({ requestId });
  }

  /** At most one at a time, and never while an answer about money is on its way. */
  replayNext(): void {
    const { quickJoins, recovery } = this.stores;
    const scope = this.getDurableCashApprovalScope();
    for (const [requestId, check] of this.checks) {
      const approval = quickJoins.getDurableApproval(requestId);
      if (!approval || approval.scope !== scope) {
        this.checks.delete(requestId);
        continue;
      }
      if (recovery.getState().queryInFlight) return;
      if (!this.isDue(check)) continue;
      check.ready = false;
      check.at = this.context.timers.now();
      check.attempts += 1;
      quickJoins.retryDurableApproval(requestId, scope);
      recovery.requestExact({ requestId });
      return;
    }
  }

  /** Names the server, its run and the account. Null while one of them is unknown: then nothing is repeated. */
  readonly getDurableCashApprovalScope = (): string | null => {
    const { recovery, session } = this.stores;
    const { contractEstablished, serverBootId } = recovery.getState();
    const scope = this.context.connection.getCashRecoveryScope();
    if (!contractEstablished || !serverBootId || !scope || !session.accountId) return null;
    return JSON.stringify([scope, serverBootId, session.accountId]);
  };

  private isDue({ at, attempts, ready }: ReplayCheck): boolean {
    if (!ready || attempts >= REPLAY_LIMIT) return false;
    return this.context.timers.now() - at >= FIRST_REPLAY_MS * 2 ** attempts;
  }
}
