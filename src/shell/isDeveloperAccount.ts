import { getSettings } from '../core/settings';

/** Accounts that see the developer tools. */
export function isDeveloperAccount(username: unknown): boolean {
  if (typeof username !== 'string') return false;
  return getSettings().developerUserNames.includes(username.trim().toLowerCase());
}
