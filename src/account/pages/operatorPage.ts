/**
 * The chat, the prize wheel, the cashier and the account belong to the operator, and stand here in frames. The client
 * asks the server for a visit, frames its address if that is a web page, and hears only that frame, from where it
 * should be. A page gets the id of its visit, never the player's session, and like a casino's game it can lead no
 * window of the client elsewhere (`framedPageSandbox.ts`).
 *
 * When the cashier, or a bank, is done, it sends the player to `/cashier`, which closes the dialog or the bank's window
 * (`shell/cashierReturn`); a client never starts in a frame of another.
 */
import { serverClock } from '../../core/ServerClock';
import { getSettings } from '../../core/settings';
import { isUrl } from '../../protocol/isUrl';
import { isRecord, parseJson, toAmount, toIdentifier, type JsonRecord } from '../../protocol/values';

/** One visit to a page. The server says when it ends in one of two ways, or not at all. */
export interface VisitEnd {
  expiresAt?: string | null;
  ttlSeconds?: number | null;
}

/** As a page names it: what is left out stays as it was. */
export interface PageSize {
  width?: number;
  height?: number;
}

export interface LengthRange {
  least: number;
  most: number;
  /** Until the page has named a length. */
  usual: number;
}

const RENEWAL_MARGIN_MS = 30_000;
const SHORTEST_RENEWAL_MS = 5_000;
/** A timer that is set for longer goes off at once. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

const webProtocols = ['https:', 'http:'];

/** Null for all but a web page: a "javascript:" address in a frame would run beside the player's session token. */
export function toWebAddress(address: unknown): string | null {
  if (typeof address !== 'string' || !isUrl(address)) return null;
  const { href, protocol } = new URL(address);
  return webProtocols.includes(protocol) ? href : null;
}

export function toWebOrigin(address: unknown): string | null {
  const webAddress = toWebAddress(address);
  return webAddress && new URL(webAddress).origin;
}

/** Of a page that can't be had a frame says nothing: it holds a page of the browser's, and has "loaded" that. */
export async function isReachable(address: string): Promise<boolean> {
  try {
    await fetch(address, { method: 'HEAD', mode: 'no-cors', credentials: 'omit' });
    return true;
  } catch {
    return false;
  }
}

/** Where the page and the operator's site lie, each with and without "www.". */
export function buildCashierOriginAllowlist(pageAddress: unknown): ReadonlySet<string> {
  const origins = [pageAddress, getSettings().siteBaseUrl].flatMap((address) => toWebOrigin(address) ?? []);
  return new Set(origins.flatMap((origin) => [origin, toTwinOrigin(origin)]));
}

export function isMakerSiteOrigin(origin: string): boolean {
  if (!isUrl(origin)) return false;
  const { hostname } = new URL(origin);
  const domain = getSettings().makerSiteDomain.toLowerCase();
  return hostname === domain || hostname.endsWith(`.${domain}`);
}

/** Some time before the visit ends. Null for one that doesn't say when. */
export function sessionRefreshDelay({ expiresAt, ttlSeconds }: VisitEnd, now = serverClock.now()): number | null {
  const seconds = toPositiveNumber(ttlSeconds);
  const lifetime = seconds ? seconds * 1000 : Date.parse(expiresAt ?? '') - now;
  if (!Number.isFinite(lifetime)) return null;
  return Math.min(Math.max(lifetime - RENEWAL_MARGIN_MS, SHORTEST_RENEWAL_MS), LONGEST_TIMER_MS);
}

/** Some pages send records, others their JSON text. */
export function readPageMessage(data: unknown): JsonRecord | null {
  const message = typeof data === 'string' ? parseJson(data) : data;
  return isRecord(message) ? message : null;
}

/** Whether a page speaks of another visit than its own. One that names none means its own. */
export function isOtherVisit(namedId: string | null, ownId: unknown): boolean {
  return namedId !== null && namedId !== toIdentifier(ownId);
}

export function toPositiveNumber(value: unknown): number | undefined {
  const number = toAmount(value);
  return number !== null && number > 0 ? number : undefined;
}

/** Whole pixels, within what the client gives the page. */
export function clampLength(length: number | undefined, { least, most, usual }: LengthRange): number {
  return length ? Math.min(Math.max(Math.ceil(length), least), most) : usual;
}

/** Not by way of a URL, which refuses "www." before a number: it is only compared. */
function toTwinOrigin(origin: string): string {
  const [scheme, host] = origin.split('//') as [string, string];
  return `${scheme}//${host.startsWith('www.') ? host.slice('www.'.length) : `www.${host}`}`;
}
