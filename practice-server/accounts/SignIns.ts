/*
 * Finds or creates the account of whoever arrives, and gives out the token by which a client comes
 * back. Signing in with a password takes several calls in order: getRefusal, then getSalt, then
 * the hiding of the password with that salt, then withPassword, which compares salt and hash.
 * Password and product token both end in open, which adds a session and saves the account; a
 * session token just finds the session it belongs to. Accounts hold hashes of session tokens,
 * while product tokens wait in memory and are gone after a restart.
 */
import type { PokerUserSettings } from '../../src/protocol/user';
import { Brake } from '../ground/Brake';
import type { Clock } from '../ground/clock';
import { GuessBrake } from '../ground/GuessBrake';
import { createId } from '../ground/ids';
import { NEW_ACCOUNTS } from '../ground/limits';
import { getFace } from '../tables/faces';
import type { Account } from './Account';
import type { AccountBook } from './AccountBook';
import { createSalt, createToken, hashToken, isSameSecret, type StoredSecret } from './secrets';

/** Why nobody was signed in. */
export type SignInRefusal =
  | 'invalid_username'
  | 'password_too_short'
  | 'too_many_attempts'
  | 'invalid_credentials'
  | 'invalid_token';

/**
 * The token in plain form goes to the client here and can't be had from the account later, which
 * keeps its hash.
 */
export interface SignIn {
  readonly account: Account;
  readonly sessionToken: string;
}

const STARTING_MONEY_CENTS = 100_000;
/**
 * Asked of new names alone. A known name goes on to the brake whatever the length, and its
 * password is compared as it is.
 */
const SHORTEST_PASSWORD = 4;
const LONGEST_NAME = 24;
const SESSIONS_PER_ACCOUNT = 10;
/**
 * Thirty days from the signing in. Using the session doesn't prolong it.
 */
const SESSION_MS = 30 * 24 * 3600 * 1000;
const PRODUCT_TOKEN_MS = 600_000;

/**
 * Every new account points to this one object, so settings must be replaced as a whole and not
 * changed in place.
 */
const defaultSettings: PokerUserSettings = { clientVolume: 0.5, notificationFrequency: 1, language: 'en' };

/** Who a player is: by name and password, by the token of an earlier session, or sent by the operator's site. */
export class SignIns {
  /** Of one address at one account: whoever guesses at home doesn't keep the owner out elsewhere. */
  private readonly guesses: GuessBrake;
  /**
   * By address alone, since a name without an account has no id to count by.
   */
  private readonly newAccounts: Brake;
  /** Each works once. */
  private readonly productTokens = new Map<string, { userId: string; expiresAt: number }>();

  constructor(
    private readonly book: AccountBook,
    private readonly clock: Clock,
    private readonly onNewAccount: (userId: string) => void,
  ) {
    this.guesses = new GuessBrake(clock);
    this.newAccounts = new Brake(clock, NEW_ACCOUNTS);
  }

  /** Null when the password is worth a look. Every time counts as an attempt. */
  getRefusal(username: string, password: string, ipAddress: string): SignInRefusal | null {
    if (!isName(username.trim())) return 'invalid_username';
    const known = this.findByName(username);
    // Comes before the brakes, so a password that is too short uses up none of the new accounts an
    // address may open.
    if (!known && password.length < SHORTEST_PASSWORD) return 'password_too_short';
    const isAllowed = known ? this.guesses.allows(`${known.id} ${ipAddress}`) : this.newAccounts.allows(ipAddress);
    return isAllowed ? null : 'too_many_attempts';
  }

  /** With which the password of this name is to be hidden. */
  getSalt(username: string): string {
    // An unknown name gets another salt at each call. The caller has to keep the one it was given,
    // as withPassword stores it with the hash.
    return this.findByName(username)?.password.salt ?? createSalt();
  }

  /** A new name gets an account; a known one needs its password. */
  withPassword(username: string, password: StoredSecret, ipAddress = ''): SignIn | SignInRefusal {
    // Looked up afresh, because hiding the password takes time and the name may have been taken
    // meanwhile.
    const known = this.findByName(username);
    if (!known) {
      const signIn = this.open(this.createAccount(username.trim(), password));
      // Told after open has saved the account, so that whoever listens finds it in the book.
      this.onNewAccount(signIn.account.id);
      return signIn;
    }
    if (!isSameSecret(password, known.password)) return 'invalid_credentials';
    // The key must be built just as in getRefusal, or the failed attempts would go on counting
    // against the owner.
    this.guesses.forgive(`${known.id} ${ipAddress}`);
    return this.open(known);
  }

  /**
   * Gives back the same token and saves nothing, so a client may come again as often as it likes
   * within the thirty days.
   */
  withSessionToken(token: string): SignIn | SignInRefusal {
    const tokenHash = hashToken(token);
    const isOwner = ({ sessions }: Account): boolean => sessions.some((session) => session.tokenHash === tokenHash);
    const account = this.book.find(isOwner);
    const session = account?.sessions.find((candidate) => candidate.tokenHash === tokenHash);
    if (!account || !session || session.createdAt + SESSION_MS < this.clock.now()) return 'invalid_token';
    return { account, sessionToken: token };
  }

  withProductToken(token: string): SignIn | SignInRefusal {
    const ticket = this.productTokens.get(token);
    // Removed before it is judged: a token that has expired is used up by the attempt as well.
    this.productTokens.delete(token);
    if (!ticket || ticket.expiresAt < this.clock.now()) return 'invalid_token';
    return this.open(this.book.get(ticket.userId));
  }

  /** What an operator's site would put into the client's address. */
  createProductToken(username: string): string {
    const account = this.findByName(username);
    if (!account) throw new Error(`There is no account of the name ${username}`);
    const token = createToken();
    this.productTokens.set(token, { userId: account.id, expiresAt: this.clock.now() + PRODUCT_TOKEN_MS });
    return token;
  }

  /**
   * Ends the one session with this token; the player's other devices stay signed in.
   */
  signOut(userId: string, sessionToken: string): void {
    const account = this.book.get(userId);
    const tokenHash = hashToken(sessionToken);
    const sessions = account.sessions.filter((session) => session.tokenHash !== tokenHash);
    this.book.save({ ...account, sessions });
  }

  private open(account: Account): SignIn {
    const sessionToken = createToken();
    const session = { tokenHash: hashToken(sessionToken), createdAt: this.clock.now() };
    // The newest are at the end. With ten sessions there already, the eleventh pushes out the
    // oldest, and that device has to sign in anew.
    const sessions = [...account.sessions, session].slice(-SESSIONS_PER_ACCOUNT);
    const opened = { ...account, sessions };
    this.book.save(opened);
    return { account: opened, sessionToken };
  }

  /**
   * Not in the book yet: that happens in open, together with the first session.
   */
  private createAccount(username: string, password: StoredSecret): Account {
    return {
      id: `u-${createId()}`,
      username,
      password,
      avatarUrl: getFace('person', this.book.all.length),
      settings: defaultSettings,
      wallet: STARTING_MONEY_CENTS,
      stays: [],
      openBets: [],
      entries: [],
      tickets: [],
      records: [],
      sessions: [],
    };
  }

  /**
   * Spaces around the name and capitals make no difference, so ' ANN ' finds Ann and nobody can
   * open a second account as 'ann'.
   */
  private findByName(typedName: string): Account | undefined {
    const name = typedName.trim().toLowerCase();
    return this.book.find((account) => account.username.toLowerCase() === name);
  }
}

/** Control characters, and letters that are drawn as nothing. */
const UNSEEN = /\p{C}|\u115F|\u1160|\u2800|\u3164|\uFFA0/u;
const SEEN = /[\p{L}\p{N}\p{P}\p{S}]/u;

/**
 * The length counts UTF-16 units, so many an emoji takes two of the 24. Spaces within a name are
 * allowed as long as something visible stands beside them.
 */
function isName(username: string): boolean {
  return username.length <= LONGEST_NAME && SEEN.test(username) && !UNSEEN.test(username);
}
