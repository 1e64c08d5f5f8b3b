import { toAmount } from '../../protocol/values';
import { AppSection } from '../model/AppSection';
import type { SignInRefusal, UserState } from '../model/AppState';
import { readTickets } from '../model/readTickets';
import type { ControllerContext } from './ControllerContext';
import type { DebugCardAccess } from './debugCardAccess';
import type { SessionOperations, UserUpdate } from './operations';
import type { UserSettingsManager } from './UserSettingsManager';

/** Signing out switches the debug cards off first, but never waits longer than this for it. */
const DEBUG_CARD_LOGOUT_LIMIT_MS = 3000;

/** The feature that answers for the debug cards comes later than the session. */
interface DebugCardAccessHolder {
  readonly debugCardAccessController: DebugCardAccess;
}

/** The player's session: signing in and out, and taking up what was open when a lost link is back. */
export class Session implements SessionOperations {
  private isLoggingOut = false;

  constructor(
    private readonly context: ControllerContext,
    private readonly front: DebugCardAccessHolder,
    private readonly settings: UserSettingsManager,
  ) {}

  readonly isAuthenticated = (): boolean => this.context.model.getState().user.authenticated;

  readonly login = (username: string, password: string): void => {
    const { connection, model, operations } = this.context;
    if (operations.hasActiveLoginConflict() || this.isSignedIn()) return;

    connection.credentials.clearAutoLoginSuppression();
    this.forgetAccount('Avatar request was cancelled by a new login.');
    model.resetState();
    connection.logIn(username, password);
  };

  readonly logout = (): void => {
    if (this.isLoggingOut) return;
    this.isLoggingOut = true;
    this.context.operations.endCashQuotes();
    const userId = this.context.model.getState().user.id;
    void this.endDebugCards().then(() => this.finishLogout(userId));
  };

  readonly setUserState = (update: UserUpdate): void => {
    const { model, operations, texts } = this.context;
    const { user } = model.getState();
    const avatarNotice = texts.t('Avatars:errors.renewed');
    const isOtherAccount = Boolean(update.id && user.id) && update.id !== user.id;
    if (isOtherAccount) {
      // The lobbies stay. The tables go first: those that go later on this link count as left by the new player.
      model.setState({ joinedRooms: [], casinoSessions: [] });
      this.forgetAccount(avatarNotice);
    } else {
      operations.resetAvatarCatalogProtocol(avatarNotice);
      operations.clearLoginConflictRuntime();
      if (!update.authenticated || update.id !== user.id) operations.endCashQuotes();
    }

    const known = isOtherAccount ? model.getInitialState() : model.getState();
    const nextUser = this.mergeUser(known.user, update);
    model.setState({ user: nextUser, connected: true, isLoading: false, loginConflict: null });
    this.settings.loadSettings(update.pokerUserSettings, true);

    if (nextUser.authenticated) this.debugCards.startAuthenticatedSession();
    else this.debugCards.clearSession();
  };

  readonly setConnected = (connected: boolean): void => {
    const { lifetimes, model, operations } = this.context;
    if (connected) {
      model.setState({ connected });
      return;
    }
    lifetimes.link.end();
    model.setState({ cashQuickJoinDiscoveryAvailable: false, connected });

    // The server settles a conflict on the socket that has caused it, and that socket is gone.
    const { loginConflict } = model.getState();
    if (loginConflict) operations.handleLoginConflictExpired({ conflictId: loginConflict.conflictId });
  };

  readonly resetState = (): void => {
    this.forgetAccount('Avatar request was cancelled by session reset.');
    this.context.model.resetState();
  };

  /** After every sign-in: lobby and tables first, then the account's money. */
  readonly rejoinSubscriptionsAfterAuth = (userId?: string): void => {
    const { model, operations } = this.context;
    const accountId = userId || model.getState().user.id;
    operations.beginCashSession(accountId);

    operations.joinLobbyOfSection();
    operations.rejoinTables();
    operations.repeatInterruptedJoins();
    operations.askForInterruptedRegistrations();
    operations.resumeCashSession(accountId);
  };

  readonly setUserLoginCredentialError = (hasError: boolean, refusal: SignInRefusal | null = null): void => {
    this.patchUser({ hasCredentialError: hasError, signInRefusal: refusal });
  };

  readonly setForcedLogoutMaxClients = (forced: boolean): void => {
    this.patchUser({ hasFocedLogoutMaxClients: forced });
  };

  readonly toggleProfileModal = (): void => {
    this.patchUser({ isProfileOpen: !this.context.model.getState().user.isProfileOpen });
  };

  readonly setUserConnectedCount = (count: number): void => {
    this.context.model.setState({ userConnectedCount: count });
  };

  readonly acceptsDebugCards = (): boolean => this.debugCards.acceptsCards();

  private get debugCards(): DebugCardAccess {
    return this.front.debugCardAccessController;
  }

  private patchUser(patch: Partial<UserState>): void {
    this.context.model.setState(({ user }) => ({ user: { ...user, ...patch } }));
  }

  /** A renewal under way counts: another sign-in would drop the tables that it is about to bring back. */
  private isSignedIn(): boolean {
    const { connected, user } = this.context.model.getState();
    return user.authenticated && (connected || this.context.connection.isSigningIn());
  }

  private endDebugCards(): Promise<void> {
    const { timers } = this.context;
    const debugCards = this.debugCards;
    const end = async (): Promise<unknown> => debugCards.endAuthenticatedSession();
    return new Promise((resolve) => {
      const timer = timers.setTimeout(() => {
        debugCards.handlePageExit();
        resolve();
      }, DEBUG_CARD_LOGOUT_LIMIT_MS);
      const settle = (): void => {
        timers.clearTimeout(timer);
        resolve();
      };
      end().then(settle, settle);
    });
  }

  private finishLogout(userId: string): void {
    const { connection, model } = this.context;
    this.forgetAccount('Avatar request was cancelled by logout.');
    connection.logOut(userId);
    model.resetState();
    this.isLoggingOut = false;
  }

  private mergeUser(current: UserState, update: UserUpdate): UserState {
    return {
      ...current,
      ...update,
      section: update.section || AppSection.LOBBY_AOF_FIAT,
      authenticated: Boolean(update.authenticated),
      balance: toAmount(update.balance) ?? current.balance,
      tickets: Array.isArray(update.tickets) ? readTickets(update.tickets) : current.tickets,
      pokerUserSettings: {
        ...current.pokerUserSettings,
        ...this.settings.validateAndNormalizeSettings(update.pokerUserSettings),
      },
    };
  }

  /**
   * Nothing that was begun for one player may go on in the name of the next. What the screens show of him is left to
   * the caller: the whole state goes, unless somebody else is signed in already. Of the
   * avatar notices only a renewed session's finds a picker that shows it.
   */
  private forgetAccount(avatarNotice: string): void {
    const { lifetimes, operations } = this.context;
    operations.resetAvatarCatalogProtocol(avatarNotice);
    lifetimes.account.end();
  }
}
