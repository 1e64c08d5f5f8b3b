/*
 * Turns the server's answers about signing in into calls on the shared operations. A success fills
 * in the user, marks the client as connected and then takes up lobby and tables again. A refusal
 * or a forced logout ends the session at once and shows its mark on the login screen 100 ms later,
 * because the reset in between would wipe it.
 */
import { toRecord, toText, type JsonRecord } from '../../protocol/values';
import {
  isAlreadyAuthenticatedFailure,
  isAuthenticationInProgressFailure,
  isCredentialFailure,
} from '../connection/loginFailures';
import { AppSection } from '../model/AppSection';
import type { SignInRefusal } from '../model/AppState';
import type { ControllerContext } from './ControllerContext';
import { findNoticeKey } from './findNoticeText';
import { giveTablesLastWord } from './giveTablesLastWord';
import { readServerUser } from './readServerUser';

/** The login screen has drawn the reset by then, and shows the reason on it. */
const REASON_DELAY_MS = 100;

/** What the server's answers about the session mean for the whole client. */
export class SessionReplies {
  constructor(private readonly context: ControllerContext) {}

  handleLoginSuccess(data: unknown): void {
    const { connection, operations } = this.context;
    const user = readServerUser(data);
    // Must be asked before the new user is stored, as it compares with the one shown. With u1 on
    // screen, u1 or no id at all is a renewal, while u9 is not.
    const isRenewed = this.isShownAccount(user.id);
    const section = operations.getCurrentSection();
    const staysInSection = isRenewed && Boolean(section) && section !== AppSection.LOGIN;

    operations.setUserState({
      ...user,
      authenticated: true,
      section: staysInSection ? section : AppSection.LOBBY_HOME,
      isProfileOpen: false,
      singleViewRoomId: isRenewed ? operations.getSingleViewRoomId() : null,
      hasCredentialError: false,
      signInRefusal: null,
      hasFocedLogoutMaxClients: false,
    });
    operations.setConnected(true);
    // Comes after the state is set, because the lobby to join follows from the section just
    // stored.
    operations.rejoinSubscriptionsAfterAuth(user.id);
    connection.send('app', 'getUserConnectedCount', {});
  }

  handleLoginFailed(data?: unknown): void {
    const { connection, operations, timers } = this.context;
    if (toRecord(data).reason === 'login_conflict_expired') {
      operations.handleLoginConflictExpired(data);
      return;
    }
    // Both failures mean that a sign-in is running or already done, so ending the session here
    // would throw out a valid one.
    if (isAuthenticationInProgressFailure(data) || isAlreadyAuthenticatedFailure(data)) return;
    connection.clearHeartbeat();
    // Read before the session ends, since the choice of text depends on flags that the reset puts
    // back.
    const refusal = this.readRefusal(toRecord(data));
    this.endSession(refusal);
    timers.setTimeout(() => operations.setUserLoginCredentialError(true, refusal), REASON_DELAY_MS);
  }

  handleForceLogout(): void {
    const { connection, operations, timers } = this.context;
    connection.disconnect();
    this.endSession({ textKey: 'Login:forcedLogout' });
    timers.setTimeout(() => operations.setForcedLogoutMaxClients(true), REASON_DELAY_MS);
    console.error('Forced logout due to max clients reached');
  }

  private readRefusal(failure: JsonRecord): SignInRefusal | null {
    const textKey = findNoticeKey(failure, this.context.texts);
    if (textKey) return { textKey };
    // Who has typed nothing has made no mistake, and has no use for what the server says of his key.
    const { isLoading, user } = this.context.model.getState();
    if (isLoading || user.authenticated) return { textKey: 'Login:sessionEnded' };
    const message = toText(failure.message);
    return message && !isCredentialFailure(failure) ? { message } : null;
  }

  private endSession(reason: SignInRefusal | null): void {
    const { connection, operations, texts } = this.context;
    const message = reason && ('textKey' in reason ? texts.t(reason.textKey) : reason.message);
    // The tables get their message before the reset, which takes them out of the state.
    if (message) giveTablesLastWord(this.context, message);
    operations.resetState();
    connection.credentials.removeSessionToken();
  }

  /** A session renewed after a lost link goes on where it was; another account starts afresh. */
  private isShownAccount(userId: string | undefined): boolean {
    const { user } = this.context.model.getState();
    return user.authenticated && (!userId || userId === user.id);
  }
}
