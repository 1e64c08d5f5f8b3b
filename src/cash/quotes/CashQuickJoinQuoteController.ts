import type { Timers } from '../../core/environment';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import type { QuickJoinQuotes, QuickJoinQuoteState } from '../../core/model/quickJoinQuotes';
import { isQuickJoinPoolRoom, type PoolTable } from '../../core/rooms/quickJoinPool';
import type { QuickJoinEntryTerms, QuickJoinQuoteResult } from '../../protocol/quickJoin';
import { isRecord } from '../../protocol/values';
import { Store } from '../../store/Store';
import { isCentAmount } from '../vocabulary/cashAmounts';
import { isCashQueryId, isCashRequestId } from '../vocabulary/cashShapes';
import { getReentryBuyInLimits, isReentryOfferActionable } from '../vocabulary/quickJoinRules';
import { isQuotePoolId, parseQuickJoinQuoteResult } from './parseQuickJoinQuoteResult';
import { SupersededReentryOffers } from './SupersededReentryOffers';

export interface QuickJoinQuoteQuery {
  queryId: string;
  quickJoinGroupId: string;
}

export interface QuickJoinQuotePorts {
  timers: Timers;
  /** True only when the query has gone out. */
  send(query: QuickJoinQuoteQuery): boolean;
  /** Throws without a secure random source. */
  createQueryId(): string;
}

interface Selection {
  groupId: string;
  game: string;
  id: string;
}

const QUERY_INTERVAL_MS = 1_000;
const ANSWER_TIMEOUT_MS = 8_000;
const BUSY_RETRIES = 2;
const SELECTION_ID_LENGTH = 256;
const ENDED_PARTICIPATION_LIMIT = 16;

const idle: QuickJoinQuoteState = Object.freeze({ status: 'idle' });

/**
 * Asks the server on which terms a pool takes the player in now, for one selected stake at a time. A buy-in is
 * approved by the current answer only: whatever changes the selection or the link takes the approval away.
 */
export class CashQuickJoinQuoteController extends Store<QuickJoinQuoteState> implements QuickJoinQuotes {
  private readonly supersededReentryOffers = new SupersededReentryOffers();
  /** Ended stays that have already led to new terms for the selected stake. */
  private readonly endedParticipations = new Set<string>();

  private selection: Selection | null = null;
  private accountId = '';
  private connectionKey = '';
  private isDisposed = false;

  private isAwaitingAnswer = false;
  private lastSentAt = Number.NEGATIVE_INFINITY;
  private busyRetries = 0;
  /** One at a time: the next question, or the end of the wait for an answer. */
  private timer: unknown = null;
  /** Tells work that a listener's own call has overtaken. */
  private epoch = 0;

  private reentryPresentationVersion = 0;
  private presentedQueryId: string | null = null;

  constructor(private readonly ports: QuickJoinQuotePorts) {
    super(idle);
  }

  // The selected stake

  readonly select = (groupId: string, game: string, id: string): void => {
    const selected = this.selection;
    const isSelected = selected?.groupId === groupId && selected.game === game && selected.id === id;
    if (this.isDisposed || isSelected) return;
    this.changeSelection(isSelectable({ groupId, game, id }) ? { groupId, game, id } : null);
    if (this.selection) this.requestQuote();
    else this.publish({ status: 'invalidRequest', reason: 'invalidRequest' });
  };

  readonly clearSelection = (selectionId: string): void => {
    if (this.selection?.id !== selectionId) return;
    this.changeSelection(null);
    this.publish(idle);
  };

  /** A quick join has started from these terms; the stake stays selected for what comes after it. */
  readonly suspendSelection = (selectionId: string): void => {
    if (this.selection?.id !== selectionId) return;
    this.invalidate();
    this.publishSelected('idle', { reason: 'admissionPending' });
  };

  readonly refresh = (selectionId?: string): void => {
    if (!this.selection || (selectionId && selectionId !== this.selection.id)) return;
    this.invalidate();
    this.requestQuote();
  };

  /** Both empty: nobody is signed in, or there is no link. */
  readonly setSession = (accountId: string | null, connectionKey: string | null): void => {
    const isSame = this.accountId === (accountId ?? '') && this.connectionKey === (connectionKey ?? '');
    if (this.isDisposed || isSame) return;
    this.invalidate();
    this.forgetOffers();
    this.accountId = accountId ?? '';
    this.connectionKey = connectionKey ?? '';
    this.lastSentAt = Number.NEGATIVE_INFINITY;
    if (this.selection) this.requestQuote();
    else this.publish(idle);
  };

  readonly dispose = (): void => {
    if (this.isDisposed) return;
    this.changeSelection(null);
    this.forgetOffers();
    this.isDisposed = true;
    this.accountId = '';
    this.connectionKey = '';
    this.listeners.clear();
    this.state = idle;
  };

  // The server's answers

  /** True when it answers the open question, whatever it says. */
  readonly handleResult = (data: unknown): boolean => {
    const { selection, state } = this;
    if (!this.isAwaitingAnswer || !selection || !isRecord(data)) return false;
    if (data.queryId !== state.queryId || data.quickJoinGroupId !== selection.groupId) return false;

    this.endWait();
    const { queryId } = state;
    const result = parseQuickJoinQuoteResult(data);
    if (!result || !fitsGame(result, selection.game)) {
      this.publishSelected('unavailable', { reason: 'invalidResponse', queryId });
      return false;
    }
    const { reason } = result;
    const isCurrent = this.publishSelected(result.status, { ...(reason && { reason }), queryId, result });
    if (isCurrent) this.scheduleNextQuote(result);
    return true;
  };

  readonly getApproval = (table: PoolTable, queryId: string, amount: number): QuickJoinEntryTerms | null => {
    const { selection, state } = this;
    const terms = state.status === 'ok' ? state.result?.terms : undefined;
    if (!terms || !selection || !this.hasSession() || state.queryId !== queryId) return null;
    if (table.quickJoinGroupId !== selection.groupId || table.type !== selection.game) return null;
    if (!isOpenDollarPool(table)) return null;
    // A lobby that has changed since the question was asked approves nothing.
    if (table.minBuyIn !== terms.normalMinBuyIn || table.maxBuyIn !== terms.normalMaxBuyIn) return null;
    return isCentAmount(amount) && amount >= terms.minBuyIn && amount <= terms.maxBuyIn ? terms : null;
  };

  // Stays that end, and offers to come back

  /** Asks again, once for every stay, since leaving a pool changes what it asks of the player. */
  readonly observeParticipationEnded = (requestId: string, groupId: string): boolean => {
    const ended = this.endedParticipations;
    if (!this.hasSession() || this.selection?.groupId !== groupId || !isCashRequestId(requestId)) return false;
    if (!['loading', 'ok', 'blocked'].includes(this.state.status)) return false;
    if (ended.has(requestId) || ended.size >= ENDED_PARTICIPATION_LIMIT) return false;
    ended.add(requestId);
    this.refresh();
    return true;
  };

  readonly supersedeReentryOffer: QuickJoinQuotes['supersedeReentryOffer'] = (table, queryId, participation) => {
    const lowest = this.state.result?.terms?.minBuyIn;
    const terms = lowest === undefined ? null : this.getApproval(table, queryId, lowest);
    if (!terms || this.presentedQueryId === queryId) return false;
    this.presentedQueryId = queryId;

    if (terms.ratholeProtected || !participation || !isReentryOfferActionable(participation)) return false;
    const limits = getReentryBuyInLimits(table, participation);
    if (limits?.currency !== terms.currency || !this.supersededReentryOffers.add(participation)) return false;
    this.reentryPresentationVersion += 1;
    this.notify();
    return true;
  };

  readonly isReentryOfferSuperseded = (participation: QuickJoinParticipation | null | undefined): boolean => {
    if (!participation || !this.hasSession() || !isReentryOfferActionable(participation)) return false;
    return this.supersededReentryOffers.has(participation);
  };

  readonly getReentryPresentationVersion = (): number => this.reentryPresentationVersion;

  // Asking

  private requestQuote(): void {
    if (!this.hasSession()) {
      this.publishSelected('unavailable', { reason: 'disconnected' });
      return;
    }
    if (!this.publishSelected('loading')) return;
    const waitMs = this.lastSentAt + QUERY_INTERVAL_MS - this.ports.timers.now();
    if (waitMs > 0) this.schedule(waitMs, () => this.sendQuery());
    else this.sendQuery();
  }

  private sendQuery(): void {
    const queryId = this.createQueryId();
    if (queryId === null || !isCashQueryId(queryId)) {
      this.publishSelected('unavailable', { reason: queryId === null ? 'sendFailed' : 'invalidRequest' });
      return;
    }
    this.lastSentAt = this.ports.timers.now();
    this.isAwaitingAnswer = true;
    if (!this.publishSelected('loading', { queryId })) return;

    this.schedule(ANSWER_TIMEOUT_MS, () => this.giveUp(queryId, 'timeout'));
    if (!this.trySend({ queryId, quickJoinGroupId: this.selection!.groupId })) this.giveUp(queryId, 'sendFailed');
  }

  private createQueryId(): string | null {
    try {
      return this.ports.createQueryId();
    } catch {
      return null;
    }
  }

  private trySend(query: QuickJoinQuoteQuery): boolean {
    try {
      return this.ports.send(query);
    } catch {
      return false;
    }
  }

  private giveUp(queryId: string, reason: string): void {
    if (queryId !== this.state.queryId) return;
    this.endWait();
    this.publishSelected('unavailable', { reason, queryId });
  }

  /** A busy server is asked again, and a raised buy-in once it has run out. */
  private scheduleNextQuote({ quotedAt, retryAfterMs, terms }: QuickJoinQuoteResult): void {
    if (retryAfterMs && this.busyRetries < BUSY_RETRIES) {
      this.busyRetries += 1;
      this.schedule(retryAfterMs, () => this.requestQuote());
    }
    if (!terms?.normalBuyinResetAt) return;
    const remainingMs = Date.parse(terms.normalBuyinResetAt) - Date.parse(quotedAt);
    if (remainingMs > 0) this.schedule(remainingMs, () => this.refresh());
  }

  // The state

  private hasSession(): boolean {
    return this.accountId !== '' && this.connectionKey !== '';
  }

  private changeSelection(selection: Selection | null): void {
    this.invalidate();
    this.endedParticipations.clear();
    this.selection = selection;
  }

  private forgetOffers(): void {
    this.endedParticipations.clear();
    this.supersededReentryOffers.clear();
    this.reentryPresentationVersion += 1;
    this.presentedQueryId = null;
  }

  /** Nothing that is under way counts any more. */
  private invalidate(): void {
    this.epoch += 1;
    this.busyRetries = 0;
    this.endWait();
  }

  private endWait(): void {
    this.isAwaitingAnswer = false;
    this.ports.timers.clearTimeout(this.timer);
  }

  private schedule(delayMs: number, work: () => void): void {
    this.ports.timers.clearTimeout(this.timer);
    this.timer = this.ports.timers.setTimeout(work, delayMs);
  }

  /** False when a listener has meanwhile changed the selection or the session. */
  private publishSelected(
    status: QuickJoinQuoteState['status'],
    details: Pick<QuickJoinQuoteState, 'reason' | 'queryId' | 'result'> = {},
  ): boolean {
    const { epoch } = this;
    const { id: selectionId, groupId: quickJoinGroupId } = this.selection!;
    this.publish({ status, selectionId, quickJoinGroupId, ...details });
    return epoch === this.epoch;
  }

  private publish(state: QuickJoinQuoteState): void {
    this.replace(Object.freeze(state));
  }
}

function isSelectable({ groupId, game, id }: Selection): boolean {
  const isKnownGame = game === 'aof' || game === 'texas';
  return isQuotePoolId(groupId) && isKnownGame && id !== '' && id.length <= SELECTION_ID_LENGTH;
}

/** All-in-or-fold is played for one amount. */
function fitsGame({ terms }: QuickJoinQuoteResult, game: string): boolean {
  if (!terms || game !== 'aof') return true;
  return terms.normalMinBuyIn === terms.normalMaxBuyIn && terms.minBuyIn === terms.maxBuyIn;
}

function isOpenDollarPool(table: PoolTable): boolean {
  const hasCents = table.currencyPrecision === undefined || table.currencyPrecision === 2;
  return isQuickJoinPoolRoom(table) && table.quickJoinEnabled === true && table.currency === 'USD' && hasCents;
}
