import type { LoginSession } from '../../protocol/user';
import { isRecord, toList, toRecord, toText, type JsonRecord } from '../../protocol/values';
import type { LoginConflict, TakeoverAnswer } from '../model/AppState';
import type { ControllerContext } from './ControllerContext';
import { giveTablesLastWord } from './giveTablesLastWord';
import type { LoginConflictOperations, NotificationVariant } from './operations';

interface ClosingNotice {
  textKey: string;
  variant: NotificationVariant;
  durationMs: number;
}

const cancelledNotice: ClosingNotice = {
  textKey: 'Login:duplicateSession.cancelled',
  variant: 'info',
  durationMs: 5000,
};
const expiredNotice: ClosingNotice = {
  textKey: 'Login:duplicateSession.expired',
  variant: 'warning',
  durationMs: 6000,
};

const sessionFields = [
  'clientId',
  'userId',
  'username',
  'ipAddress',
  'forwardedFor',
  'countryCode',
  'userAgent',
  'deviceLabel',
  'connectedAt',
  'lastActivityAt',
] as const satisfies (keyof LoginSession)[];

/**
 * An account is signed in from one client at a time. When it is in use elsewhere the player takes over or steps
 * back, with one answer to each conflict.
 */
export class LoginConflicts implements LoginConflictOperations {
  private activeLoginConflictId: string | null = null;
  private loginTakeoverSubmission: { conflictId: string; action: TakeoverAnswer } | null = null;

  constructor(private readonly context: ControllerContext) {
    context.lifetimes.account.atEnd(this.clearLoginConflictRuntime);
  }

  readonly hasActiveLoginConflict = (): boolean =>
    Boolean(this.activeLoginConflictId ?? this.context.model.getState().loginConflict?.conflictId);

  readonly clearLoginConflictRuntime = (): void => {
    this.activeLoginConflictId = null;
    this.loginTakeoverSubmission = null;
  };

  readonly handleLoginConflict = (data: unknown): void => {
    const { connection, model, operations, texts } = this.context;
    const message = toRecord(data);
    const conflictId = toText(message.conflictId);
    if (!conflictId) return;

    if (conflictId !== this.activeLoginConflictId) this.loginTakeoverSubmission = null;
    this.activeLoginConflictId = conflictId;
    operations.clearTournamentAccessRuntime();
    // A reload must not start a second collision.
    connection.credentials.suppressAutoLogin();

    giveTablesLastWord(this.context, texts.t('Login:duplicateSession.atTable'));
    model.setState(({ user, loginConflict }) => ({
      isLoading: false,
      connected: true,
      loginConflict: {
        ...readLoginConflict(message, conflictId),
        ...this.answerSoFar(conflictId, loginConflict),
      },
      user: { ...user, authenticated: false, hasCredentialError: false, hasFocedLogoutMaxClients: false },
    }));
  };

  readonly claimLoginTakeoverSubmission = (conflictId: string, action: TakeoverAnswer): boolean => {
    const { loginConflict } = this.context.model.getState();
    const isShown = Boolean(conflictId) && conflictId === loginConflict?.conflictId;
    if (!isShown || conflictId !== this.activeLoginConflictId) return false;
    if (loginConflict.isSubmitting || this.loginTakeoverSubmission) return false;
    this.loginTakeoverSubmission = { conflictId, action };
    return true;
  };

  readonly confirmLoginTakeover = (conflictId: string): void => {
    if (!this.claimLoginTakeoverSubmission(conflictId, 'confirm')) return;
    this.markSubmitting('confirm');
    this.context.connection.confirmLoginTakeover(conflictId);
  };

  readonly cancelLoginTakeover = (conflictId: string): void => {
    if (!this.claimLoginTakeoverSubmission(conflictId, 'cancel')) return;
    this.context.operations.clearTournamentAccessRuntime();
    this.forgetCredentials();
    this.markSubmitting('cancel');
    this.context.connection.cancelLoginTakeover(conflictId);
  };

  readonly handleLoginTakeoverCancelled = (data: unknown): void => this.endConflict(data, cancelledNotice);

  readonly handleLoginConflictExpired = (data: unknown): void => this.endConflict(data, expiredNotice);

  private endConflict(data: unknown, notice: ClosingNotice): void {
    const { conflictId, message } = toRecord(data);
    if (conflictId && this.activeLoginConflictId && conflictId !== this.activeLoginConflictId) return;
    this.forgetCredentials();
    const { operations, texts } = this.context;
    operations.resetState();
    operations.tell({
      message: toText(message) ?? texts.t(notice.textKey),
      variant: notice.variant,
      autoHideDuration: notice.durationMs,
      urgency: 'important',
    });
  }

  /** Nothing may sign this page in again but the player. */
  private forgetCredentials(): void {
    const { credentials } = this.context.connection;
    credentials.suppressAutoLogin();
    credentials.removeTokenFromAddress();
    credentials.removeSessionToken();
  }

  private markSubmitting(submitAction: TakeoverAnswer): void {
    this.context.model.setState(({ loginConflict }) =>
      loginConflict ? { loginConflict: { ...loginConflict, isSubmitting: true, submitAction } } : null,
    );
  }

  /** A repeated message about the same conflict keeps the answer that the player has given. */
  private answerSoFar(
    conflictId: string,
    shown: LoginConflict | null,
  ): Pick<LoginConflict, 'isSubmitting' | 'submitAction'> {
    if (shown?.conflictId === conflictId) {
      return { isSubmitting: shown.isSubmitting, submitAction: shown.submitAction };
    }
    const submission = this.loginTakeoverSubmission;
    return submission ? { isSubmitting: true, submitAction: submission.action } : { isSubmitting: false };
  }
}

function readLoginConflict(message: JsonRecord, conflictId: string): Omit<LoginConflict, 'isSubmitting'> {
  return {
    authenticated: false,
    reason: toText(message.reason) ?? 'same_user_already_connected',
    message: toText(message.message) ?? undefined,
    conflictId,
    expiresAt: toText(message.expiresAt) ?? undefined,
    user: isRecord(message.user) ? pickTexts(message.user, ['id', 'username']) : undefined,
    existingSessions: toList(message.existingSessions)
      .map(normalizeLoginConflictSession)
      .filter((session) => session !== undefined),
    requestingSession: normalizeLoginConflictSession(message.requestingSession),
  };
}

function normalizeLoginConflictSession(value: unknown): LoginSession | undefined {
  return isRecord(value) ? pickTexts(value, sessionFields) : undefined;
}

function pickTexts<Field extends string>(source: JsonRecord, fields: readonly Field[]) {
  const texts: Partial<Record<Field, string>> = {};
  for (const field of fields) {
    const text = source[field];
    if (typeof text === 'string') texts[field] = text;
  }
  return texts;
}
