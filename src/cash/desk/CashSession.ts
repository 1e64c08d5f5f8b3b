import type { ControllerContext } from '../../core/controller/ControllerContext';
import { isOnline } from '../../core/model/AppState';

/** The account and the link for which the server's word on money counts: from a sign-in to the link's end. */
export class CashSession {
  private account: string | null = null;

  constructor(private readonly context: ControllerContext) {
    context.lifetimes.link.atEnd(() => {
      this.account = null;
    });
  }

  /** Null between two sessions. */
  get accountId(): string | null {
    return this.account;
  }

  /** The account of the session, else the signed-in player's. */
  get playerId(): string {
    return this.account ?? this.context.model.getState().user.id;
  }

  begin(accountId: string): void {
    this.account = accountId || null;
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
