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
  private refusedProductToken: string | null = null;

  constructor(environment: Pick<Environment, 'localStorage' | 'sessionStorage' | 'address'>) {
    this.localStorage = environment.localStorage;
    this.sessionStorage = environment.sessionStorage;
    this.address = environment.address;
  }

  canSignInAutomatically(): boolean {
    return !this.isAutoLoginSuppressed() && (this.getProductToken() ?? this.getSessionToken()) !== null;
  }

  getSessionToken(): string | null {
    return readStored(this.localStorage, SESSION_TOKEN_KEY) || null;
  }

  storeSessionToken(token: string): void {
    this.ownSessionToken = token;
    writeStored(this.localStorage, SESSION_TOKEN_KEY, token);
    this.onSessionTokenChanged?.();
  }

  removeSessionToken(): void {
    this.ownSessionToken = null;
    writeStored(this.localStorage, SESSION_TOKEN_KEY, null);
    this.onSessionTokenChanged?.();
  }

  /**
   * To be called when another window of this browser has forgotten the token: it was refused, or has stepped back,
   * while the session of this page goes on.
   */
  restoreSessionToken(): void {
    if (this.ownSessionToken && !this.getSessionToken()) this.storeSessionToken(this.ownSessionToken);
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
