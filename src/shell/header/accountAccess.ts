import { getSettings } from '../../core/settings';

/** The others find their account on the operator's web site. */
export function isInAppAccountAllowed(username: string): boolean {
  return !getSettings().siteOnlyUserNames.includes(username);
}

/** Nobody yet: the operator's site shows the casino to everybody. */
export function isInAppCasinoAllowed(_username: string): boolean {
  return false;
}
