import type { ControllerContext } from '../../core/controller/ControllerContext';
import { isOnline } from '../../core/model/AppState';
import { keepNewest } from '../../store/keepNewest';

const REQUEST_LIMIT = 128;

/** The account and the link for which the server's word on money counts: from a sign-in to the link's end. */
export class CashSession {
  private socketId: string | null = null;
  private account: string | null = null;
  /** Request → the link over which it went. */
  private readonly links = new Map<string, string>();
  /** Request → why it was refused. */
  private readonly refusals = new Map<string, string>();

  constructor(private readonly context: ControllerContext) {}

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
    this.socketId = this.context.connection.getSocketId();
  }

  end(): void {
    this.account = null;
    this.socketId = null;
  }

  /** A request that moves money goes out now. */
  noteRequest(requestId: string): void {
    this.links.set(requestId, this.context.connection.getSocketId());
    keepNewest(this.links, REQUEST_LIMIT);
  }

  /** False when it went over an earlier link, or in another life of the page. */
  hasCarried(requestId: string): boolean {
    return this.links.get(requestId) === this.context.connection.getSocketId();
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
    const { connection, model } = this.context;
    return this.account !== null && this.socketId === connection.getSocketId() && model.getState().connected;
  }

  /** Whether money may be asked about and moved on this very link. */
  canFund(): boolean {
    const { connection } = this.context;
    return connection.canSendPoolFunding() && this.account !== null && this.socketId === connection.getSocketId();
  }

  /** False while the page shows another player than the one who signed in. */
  isOfPlayer(): boolean {
    return this.account !== null && this.account === this.context.model.getState().user.id;
  }

  isOnline(): boolean {
    return isOnline(this.context.model.getState());
  }
}
