import { getSettings } from '../../core/settings';

/** The others find their account on the operator's web site. */
export function isInAppAccountAllowed(username: string): boolean {
  return !getSettings().siteOnlyUserNames.includes(username);
}

/** The others find the casino there, too. */
export const isInAppCasinoAllowed = isInAppAccountAllowed;
