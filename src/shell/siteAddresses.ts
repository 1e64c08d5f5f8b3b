import { getSettings } from '../core/settings';

/** Pages of the operator's web site that need no session. */
export function getPasswordResetUrl(): string {
  return `${getSettings().siteBaseUrl}/security/password-reset`;
}

export function getRegistrationUrl(): string {
  return `${getSettings().siteBaseUrl}/account/register`;
}
