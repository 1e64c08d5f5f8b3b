import type { ControllerContext } from '../../core/controller/ControllerContext';
import { isOnline } from '../../core/model/AppState';

/** The account and the link for which the server's word on money counts: from a sign-in to the link's end. */
export class CashSession {
  private socketId: string | null = null;
  private account: string | null = null;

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
