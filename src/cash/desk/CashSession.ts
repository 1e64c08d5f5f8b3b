import type { ControllerContext } from '../../core/controller/ControllerContext';
import { isOnline } from '../../core/model/AppState';
import { keepNewest } from '../../store/keepNewest';

const REQUEST_LIMIT = 128;

/** The account and the link for which the server's word on money counts: from a sign-in to the link's end. */
export class CashSession {
  private account: string | null = null;
  /** Requests that went over this link. */
  private readonly carried = new Set<string>();
  /** Request → why it was refused. */
  private readonly refusals = new Map<string, string>();

  constructor(private readonly context: ControllerContext) {
    context.lifetimes.link.atEnd(() => {
      this.account = null;
      this.carried.clear();
    });
  }

  /** Null between two sessions. */
  get accountId(): string | null {
    return this.account;
  }

  /** The account of the session, else the signed-in player's. */
  get ownerId(): string {
    return this.account ?? this.context.model.getState().user.id;
  }

  begin(accountId: string): void {
    this.account = accountId || null;
  }

  /** A request that moves money goes out now. */
  noteRequest(requestId: string): void {
    this.carried.add(requestId);
    keepNewest(this.carried, REQUEST_LIMIT);
  }

  /** False when it went over an earlier link, or in another life of the page. */
  hasCarried(requestId: string): boolean {
    return this.carried.has(requestId);
  }

  /** The server has refused something without a name, and this request is the only one that it can have meant. */
  noteRefusal(requestId: string, reason = 'notReceived'): void {
    this.refusals.set(requestId, reason);
    keepNewest(this.refusals, REQUEST_LIMIT);
  }

  getRefusal(requestId: string): string | undefined {
    return this.refusals.get(requestId);
  }

  /** False for whatever belongs to an earlier link. */
  isCurrent(): boolean {
    return this.account !== null && this.context.model.getState().connected;
  }

  /** Whether money may be asked about and moved on this very link. */
  canFund(): boolean {
    return this.account !== null && this.context.connection.canSendPoolFunding();
  }

  /** False while the page shows another player than the one who signed in. */
  isOfPlayer(): boolean {
    return this.account !== null && this.account === this.context.model.getState().user.id;
  }

  isOnline(): boolean {
    return isOnline(this.context.model.getState());
  }
}
