/**
 * Which accounts have their account pages and the casino inside the client. Nobody yet: the operator's site shows
 * them to everybody.
 */
export function isInAppAccountAllowed(_username: string): boolean {
  return false;
}

export function isInAppCasinoAllowed(_username: string): boolean {
  return false;
}
