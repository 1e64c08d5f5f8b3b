/** Names the token of the browser's last sign-in in its local storage, and this page's own in the window's. */
export const SESSION_TOKEN_KEY = 'sessionToken';

/** The part of the page's address in which the operator's site hands over a token to sign in with. */
export const PRODUCT_TOKEN_PARAMETER = 'token';

let pageSessionToken: string | null = null;

/** Of each sign-in of this page. */
export function setPageSessionToken(token: string | null): void {
  pageSessionToken = token;
}

/** The signed-in player's. The stored one may be somebody else's, who has signed in at another window since. */
export function readSessionToken(): string | null {
  try {
    return pageSessionToken ?? (localStorage.getItem(SESSION_TOKEN_KEY) || null);
  } catch {
    return null;
  }
}

export function readProductToken(pageAddress: string): string | null {
  try {
    return new URL(pageAddress).searchParams.get(PRODUCT_TOKEN_PARAMETER) || null;
  } catch {
    return null;
  }
}
