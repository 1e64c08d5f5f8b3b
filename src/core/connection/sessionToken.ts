/** The name under which the browser keeps the token of the last sign-in. */
export const SESSION_TOKEN_KEY = 'sessionToken';

/** The part of the page's address in which the operator's site hands over a token to sign in with. */
export const PRODUCT_TOKEN_PARAMETER = 'token';

export function readStoredSessionToken(): string | null {
  try {
    return localStorage.getItem(SESSION_TOKEN_KEY) || null;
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
