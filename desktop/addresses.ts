import type { WebFrameMain } from 'electron';
import { APP_HOST, APP_PROTOCOL, GAME_LAUNCH_ADDRESS } from './settings';

const EMPTY_PAGE = 'about:blank';

export function isAppAddress(address: string): boolean {
  if (!URL.canParse(address)) return false;
  const { host, protocol } = new URL(address);
  return protocol === `${APP_PROTOCOL}:` && host.toLowerCase() === APP_HOST;
}

/** Whether a page may open this address in a window of the program. The client draws into empty ones. */
export function isInternalPopupUrl(address: string | null | undefined): boolean {
  return !address || address === EMPTY_PAGE || isAppAddress(address) || isGameLaunch(address);
}

/** An empty window has the origin of the page that has opened it. Of a page that has just gone nothing is known. */
export function isAppPage(frame: WebFrameMain | null | undefined): boolean {
  return !frame?.origin || isAppAddress(frame.origin);
}

/** The same, without the benefit of the doubt: for what nobody else may do. */
export function isSurelyAppPage(frame: WebFrameMain | null | undefined): boolean {
  return Boolean(frame && isAppAddress(frame.origin));
}

export function isWebAddress(address: string): boolean {
  return /^https?:\/\//i.test(address);
}

/** Others are the business of the system's programs. */
export function isPageAddress(address: string): boolean {
  return /^(?:app|https?|about|blob|data):/i.test(address);
}

function isGameLaunch(address: string): boolean {
  if (!URL.canParse(address)) return false;
  const { origin, pathname } = new URL(address);
  const launch = new URL(GAME_LAUNCH_ADDRESS);
  return origin === launch.origin && (pathname === launch.pathname || pathname.startsWith(`${launch.pathname}/`));
}
