/**
 * There may be two accounts in one browser. After a lost link or a reload a page signs in again as the player whom it
 * showed, whoever plays at another one. The session that the browser keeps is for pages that are opened anew.
 */
import type { Environment, KeyValueStorage, PageAddress } from '../environment';
import { readStored, writeStored } from '../storage';
import { PRODUCT_TOKEN_PARAMETER, readProductToken, SESSION_TOKEN_KEY } from './sessionToken';

const SUPPRESS_AUTO_LOGIN_KEY = 'vlmPoker.suppressAutoLogin';

/** What a page can sign in with by itself, and whether it may. */
export class SignInCredentials {
  /** With which this page has signed in; null once that session has ended here. */
  ownSessionToken: string | null = null;
  /** Called after the stored session token was written or removed. */
  onSessionTokenChanged: (() => void) | null = null;

  private readonly localStorage: KeyValueStorage;
  private readonly sessionStorage: KeyValueStorage;
  private readonly address: PageAddress;
  /** With which this page may sign in first. */
  private foundSessionToken: string | null;
  private refusedProductToken: string | null = null;

  constructor(environment: Pick<Environment, 'localStorage' | 'sessionStorage' | 'address' | 'isReload'>) {
    this.localStorage = environment.localStorage;
    this.sessionStorage = environment.sessionStorage;
    this.address = environment.address;
    // Else the window shows again what was closed long ago, or is a copy of another one.
    if (!environment.isReload) writeStored(this.sessionStorage, SESSION_TOKEN_KEY, null);
    this.foundSessionToken = this.isAutoLoginSuppressed() ? null : this.findSessionToken();
  }

  canSignInAutomatically(): boolean {
    return !this.isAutoLoginSuppressed() && (this.getProductToken() ?? this.getSessionToken()) !== null;
  }

  /** Whoever signs in at another window meanwhile, this page goes on with its own player, or with none. */
  getSessionToken(): string | null {
    return this.ownSessionToken ?? this.foundSessionToken;
  }

  storeSessionToken(token: string): void {
    this.ownSessionToken = token;
    this.keepSessionToken(token);
  }

  removeSessionToken(): void {
    this.ownSessionToken = null;
    this.foundSessionToken = null;
    this.keepSessionToken(null);
  }

  /**
   * To be called when another window of this browser has forgotten the token: it was refused, or has stepped back,
   * while the session of this page goes on.
   */
  restoreSessionToken(): void {
    if (this.ownSessionToken && !readStored(this.localStorage, SESSION_TOKEN_KEY)) {
      this.keepSessionToken(this.ownSessionToken);
    }
  }

  private findSessionToken(): string | null {
    const ownToken = readStored(this.sessionStorage, SESSION_TOKEN_KEY);
    return ownToken || readStored(this.localStorage, SESSION_TOKEN_KEY) || null;
  }

  private keepSessionToken(token: string | null): void {
    for (const storage of [this.localStorage, this.sessionStorage]) writeStored(storage, SESSION_TOKEN_KEY, token);
    this.onSessionTokenChanged?.();
  }

  /** The token with which the operator's site opened this page, unless the server has refused it. */
  getProductToken(): string | null {
    const token = readProductToken(this.address.get());
    return token === this.refusedProductToken ? null : token;
  }

  /** It stays in the address until a sign-in succeeds, and each reconnection would try it again. */
  refuseProductToken(token: string): void {
    this.refusedProductToken = token;
  }

  removeTokenFromAddress(): void {
    try {
      const address = new URL(this.address.get());
      if (!address.searchParams.has(PRODUCT_TOKEN_PARAMETER)) return;
      address.searchParams.delete(PRODUCT_TOKEN_PARAMETER);
      this.address.replace(address.pathname + address.search + address.hash);
    } catch {
      // Some pages may not change their address; the token in it is spent all the same.
    }
  }

  suppressAutoLogin(): void {
    writeStored(this.sessionStorage, SUPPRESS_AUTO_LOGIN_KEY, '1');
  }

  clearAutoLoginSuppression(): void {
    writeStored(this.sessionStorage, SUPPRESS_AUTO_LOGIN_KEY, null);
  }

  isAutoLoginSuppressed(): boolean {
    return readStored(this.sessionStorage, SUPPRESS_AUTO_LOGIN_KEY) === '1';
  }
}
