/*
 * Takes a client's sign-in from the first frame to a registered session, and keeps at most one
 * session for each player. The handlers claim the session with `begin`, `decide` checks the
 * credentials, and `admit` either welcomes the player or, if a living session holds the account,
 * opens a conflict with a time limit. Checks and probes may answer late, so each step after them
 * looks at the session's phase again. Leaving always goes through `forget`, which undoes the
 * registration before it tells the room.
 */
import type { ClientMessages } from '../../src/protocol/messages';
import type { AccountBook } from '../accounts/AccountBook';
import type { HidePassword } from '../accounts/secrets';
import type { SignIn, SignInRefusal, SignIns } from '../accounts/SignIns';
import { toIsoTime, type Clock } from '../ground/clock';
import { createId } from '../ground/ids';
import { toDollars } from '../ground/money';
import type { Session } from '../links/Session';
import { describeTicket } from './tournaments/describeTicket';

/**
 * A sign-in whose credentials were right already and which only waits for the player's decision.
 * Its timer has to be cleared by whoever removes it early, which `takeConflict` does.
 */
interface Conflict {
  readonly session: Session;
  readonly signIn: SignIn;
  readonly timer: unknown;
}

export interface ReceptionEvents {
  /** Frames that waited for the sign-in may now be worked off. */
  onSignIn(session: Session): void;
  /** The player behind the session is gone, whatever becomes of the link. */
  onSignOut(session: Session, userId: string): void;
  /** The player himself has ended his session. */
  onLogout(userId: string): void;
}

export interface ReceptionPorts extends ReceptionEvents {
  readonly book: AccountBook;
  readonly signIns: SignIns;
  readonly clock: Clock;
  readonly hidePassword: HidePassword;
}

/**
 * Derived from the protocol, so a new authentication message without a handler here doesn't
 * compile.
 */
type AuthenticationHandlers = {
  [E in keyof ClientMessages['authentication']]: (
    session: Session,
    message: ClientMessages['authentication'][E],
  ) => void;
};

/** How long a player may think about ending the other session. */
const CONFLICT_MS = 60_000;

/**
 * Adds the one failure that isn't the player's doing: an exception during the check.
 */
type Refusal = SignInRefusal | 'server_fault';

const refusalTexts: Record<Refusal, string> = {
  invalid_username: 'A name has 1 to 24 characters.',
  password_too_short: 'A password has at least 4 characters.',
  too_many_attempts: 'Too many attempts from here. Try again later.',
  invalid_credentials: 'This name is taken, and the password is not the one that belongs to it.',
  invalid_token: 'This session has ended.',
  server_fault: 'Something went wrong on the practice server. Try again.',
};

/** What the client calls them among its texts. */
const refusalKeys: Record<Refusal, string> = {
  invalid_username: 'refusals.invalidUsername',
  password_too_short: 'refusals.passwordTooShort',
  too_many_attempts: 'refusals.tooManyAttempts',
  invalid_credentials: 'refusals.invalidCredentials',
  invalid_token: 'sessionEnded',
  server_fault: 'refusals.serverFault',
};

/** Signs players in, each at one client at a time. */
export class Reception {
  /**
   * By user id. An entry stands from `welcome` to `forget`, and a new session is entered only
   * after the old one was removed.
   */
  private readonly sessions = new Map<string, Session>();
  /**
   * By conflict id. The session of an entry stays in the phase `signingIn`, which keeps it from
   * beginning a second sign-in.
   */
  private readonly conflicts = new Map<string, Conflict>();
  /** When players went, since the server runs. */
  private readonly departures = new Map<string, number>();

  constructor(private readonly ports: ReceptionPorts) {}

  get playerCount(): number {
    return this.sessions.size;
  }

  findSession(userId: string): Session | undefined {
    return this.sessions.get(userId);
  }

  /** Infinity for who is here. */
  getLastSeen(userId: string): number {
    if (this.sessions.has(userId)) return Infinity;
    // Departures are kept in memory only. For who hasn't left since the start, the beginning of
    // the last stored session has to do, and 0 for who has none.
    return this.departures.get(userId) ?? this.ports.book.get(userId).sessions.at(-1)?.createdAt ?? 0;
  }

  tellEverybody: Session['tell'] = (type, event, data) => {
    for (const session of this.sessions.values()) session.tell(type, event, data);
  };

  readonly handlers: AuthenticationHandlers = {
    login: (session, { username, password }) => {
      const { hidePassword, signIns } = this.ports;
      // Claims the session before the slow part, so a second login sent meanwhile is turned away
      // and doesn't start another check.
      if (!this.begin(session)) return;
      const { ipAddress } = session.link;
      // Cheap reasons to refuse come first, so the password isn't hidden at all for a name that is
      // too long or an address that must wait.
      const refusal = signIns.getRefusal(username, password, ipAddress);
      if (refusal) this.refuse(session, refusal);
      else {
        // The answer may come much later. The address was read before that, and `decide` makes
        // sure that the session is still waiting.
        hidePassword(password, signIns.getSalt(username), (secret) =>
          this.decide(session, () => signIns.withPassword(username, secret, ipAddress)),
        );
      }
    },
    loginWithToken: (session, { token }) => {
      if (this.begin(session)) this.decide(session, () => this.ports.signIns.withSessionToken(token));
    },
    loginWithVlmToken: (session, { token }) => {
      if (this.begin(session)) this.decide(session, () => this.ports.signIns.withProductToken(token));
    },
    logout: (session) => {
      if (session.phase !== 'signedIn') return;
      // Both are read before `forget`, which signs the session out. The user id that the client
      // sends along is not used.
      const { userId, sessionToken } = session.player;
      this.ports.signIns.signOut(userId, sessionToken);
      this.forget(session);
      this.ports.onLogout(userId);
    },
    confirmLoginTakeover: (session, { conflictId }) => {
      // A conflict that has expired or belongs to another session gives null, and the frame is
      // passed over without an answer.
      const conflict = this.takeConflict(session, conflictId);
      if (conflict) this.takeOver(conflict);
    },
    cancelLoginTakeover: (session, { conflictId }) => {
      const conflict = this.takeConflict(session, conflictId);
      if (!conflict) return;
      this.dismiss(conflict.session);
      session.tell('authentication', 'loginTakeoverCancelled', { conflictId });
    },
  };

  /** The link has gone. */
  forget(session: Session): void {
    for (const [conflictId, conflict] of this.conflicts) {
      if (conflict.session === session) this.dismiss(this.takeConflict(session, conflictId)!.session);
    }
    const { userId } = session;
    if (this.sessions.get(userId) !== session) return;
    // The entry goes before the room is told, so that whoever looks for the player's session
    // during `onSignOut` no longer finds this one. The user id is passed separately because the
    // session has been signed out by then.
    this.sessions.delete(userId);
    this.departures.set(userId, this.ports.clock.now());
    session.signOut();
    this.ports.onSignOut(session, userId);
  }

  /** False when there is nothing to begin. */
  private begin(session: Session): boolean {
    if (session.phase === 'signedIn') {
      session.tell('authentication', 'loginFailed', { code: 'ALREADY_AUTHENTICATED', authenticated: true });
      return false;
    }
    if (session.phase === 'signingIn') {
      session.tell('authentication', 'loginFailed', { code: 'AUTHENTICATION_IN_PROGRESS' });
      return false;
    }
    // From here on the session must end up in `welcome` or in `dismiss`; otherwise each further
    // try would be told that a sign-in is in progress.
    session.phase = 'signingIn';
    return true;
  }

  private decide(session: Session, findSignIn: () => SignIn | SignInRefusal): void {
    // The link may have gone meanwhile.
    if (session.phase !== 'signingIn') return;
    let result: SignIn | Refusal;
    try {
      // The check runs in here and not at the caller, so that an error in it also becomes an
      // answer to the player and the session can try again.
      result = findSignIn();
    } catch (error) {
      console.error('A sign-in failed:', error);
      result = 'server_fault';
    }
    // Refusals are strings and sign-ins are objects, so the type of the result is enough to tell
    // them apart.
    if (typeof result === 'string') this.refuse(session, result);
    else this.admit(session, result);
  }

  private refuse(session: Session, reason: Refusal): void {
    // The session is free again before the client hears of the refusal, so it can try anew at
    // once. `code` is the same for each refusal; `reason` tells them apart.
    this.dismiss(session);
    session.tell('authentication', 'loginFailed', {
      code: 'INVALID_CREDENTIALS',
      reason,
      authenticated: false,
      message: refusalTexts[reason],
      messageKey: refusalKeys[reason],
    });
  }

  /** A session whose link broke unnoticed is no reason to bother the player. */
  private admit(session: Session, signIn: SignIn): void {
    const other = this.sessions.get(signIn.account.id);
    if (!other) {
      this.welcome(session, signIn);
      return;
    }
    other.link.probe((isAlive) => {
      // While the probe was under way the new client may have gone, and then the other session
      // must be left alone.
      if (session.phase !== 'signingIn') return;
      if (isAlive && this.sessions.get(signIn.account.id) === other) {
        this.askForTakeover(session, signIn, other);
        return;
      }
      // Either the other link is dead or its session is no longer the registered one. Starting
      // `admit` again covers both: it finds nobody and welcomes the player, or finds a third
      // session that came in meanwhile and probes that.
      this.end(other);
      this.admit(session, signIn);
    });
  }

  private welcome(session: Session, { account, sessionToken }: SignIn): void {
    const { id, username } = account;
    // The wallet may have changed while the player decided.
    const { avatarUrl, profile, settings, tickets, wallet } = this.ports.book.get(id);
    // Registered before anything is sent, because `onSignIn` works off held-back frames that may
    // look up the player's session. It is called last, so that their answers come behind
    // `loginSuccess`.
    this.sessions.set(id, session);
    session.signIn({ userId: id, username, sessionToken });
    session.tell('authentication', 'loginSuccess', {
      authenticated: true,
      id,
      username,
      firstname: profile?.firstName || username,
      lastname: profile?.lastName ?? '',
      balance: toDollars(wallet),
      avatarUrl,
      tickets: tickets.map((ticket) => describeTicket(ticket, this.ports.clock.now())),
      pokerUserSettings: settings,
      sessionToken,
    });
    this.ports.onSignIn(session);
  }

  private askForTakeover(session: Session, signIn: SignIn, other: Session): void {
    const { clock } = this.ports;
    const { id, username } = signIn.account;
    const conflictId = createId();
    // The same time limit goes to the client as `expiresAt`: a conflict at 12:00:00 ends at
    // 12:01:00. Until then the session stays in `signingIn`, and what it sends is held back.
    const timer = clock.setTimeout(() => this.expire(conflictId), CONFLICT_MS);
    this.conflicts.set(conflictId, { session, signIn, timer });
    session.tell('authentication', 'loginConflict', {
      conflictId,
      reason: 'same_user_already_connected',
      message: 'You are signed in at another window or device.',
      expiresAt: toIsoTime(clock.now() + CONFLICT_MS),
      user: { id, username },
      existingSessions: [other.describe()],
      requestingSession: session.describe(),
    });
  }

  private takeOver({ session, signIn }: Conflict): void {
    // Looked up again, since the other session may have left by itself while the player decided.
    // If so, there is nobody to log out.
    const other = this.sessions.get(signIn.account.id);
    if (other) {
      // Has to be sent before `end`, which closes the session.
      other.tell('authentication', 'forceLogout', { reason: 'login_taken_over' });
      this.end(other);
    }
    this.welcome(session, signIn);
  }

  private expire(conflictId: string): void {
    // The entry must still be there: whoever takes a conflict earlier clears this timer along with
    // it.
    const conflict = this.conflicts.get(conflictId)!;
    this.conflicts.delete(conflictId);
    this.dismiss(conflict.session);
    conflict.session.tell('authentication', 'loginFailed', {
      reason: 'login_conflict_expired',
      conflictId,
      message: 'Login request expired. Please log in again.',
    });
  }

  private takeConflict(session: Session, conflictId: string): Conflict | null {
    const conflict = this.conflicts.get(conflictId);
    // A conflict can be answered only by the session that caused it. Unknown ids end here too, as
    // undefined is no session.
    if (conflict?.session !== session) return null;
    this.ports.clock.clearTimeout(conflict.timer);
    this.conflicts.delete(conflictId);
    return conflict;
  }

  /** Nothing comes of the sign-in, nor of what was sent behind it. */
  private dismiss(session: Session): void {
    session.heldBack = [];
    session.wasRefused = true;
    // Only a waiting session goes back to `open`; one that is closed stays closed. Late answers to
    // a check or probe then find another phase than `signingIn` and stop.
    if (session.phase === 'signingIn') session.phase = 'open';
  }

  private end(session: Session): void {
    // First `forget`, so that the room can still match the session to its player and tables, and
    // only then the link.
    this.forget(session);
    session.close();
  }
}
