import { isUrl } from '../../protocol/isUrl';
import { getSettings } from '../settings';
import { readProductToken, readSessionToken } from './sessionToken';

/** Links to the operator's web site, which signs the player in from the client's session. */

const SITE_TOKEN_PARAMETER = 'pokerToken';

export function siteUrlWithSessionToken(path: string): string {
  const absolutePath = path.startsWith('/') ? path : `/${path}`;
  return appendSessionToken(getSettings().siteBaseUrl + absolutePath);
}

/** The token opens the player's account, so no other site ever gets it. */
export function appendSessionToken(address: string): string {
  if (!isUrl(address)) return address;
  const url = new URL(address);
  const token = readProductToken(location.href) ?? readSessionToken();
  if (token && url.origin === new URL(getSettings().siteBaseUrl).origin) {
    url.searchParams.set(SITE_TOKEN_PARAMETER, token);
  }
  return url.href;
}
