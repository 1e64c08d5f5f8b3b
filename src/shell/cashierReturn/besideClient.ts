import { cashierFrameMark } from '../../account/pages/cashierFrame';
import { attempt } from '../windows/attempt';

const CASHIER_PATH = /^\/cashier\/?$/;

/**
 * Whether the page shows something else than the client: a player who comes back from the cashier, or from a bank, has
 * one already. So has whoever sees the page in one of the client's own frames, and two would fight over his account.
 */
export function isBesideClient(page: Window): boolean {
  const { pathname, search } = page.location;
  return CASHIER_PATH.test(pathname) || new URLSearchParams(search).has('cashier') || isWithinClient(page);
}

/** Leads back to the client; null where only the player himself can close the page. */
export function findWayBack(page: Window): (() => void) | null {
  const { frameElement, opener, parent } = page;
  if (frameElement?.getAttribute('data-page') === cashierFrameMark['data-page']) {
    return () => parent.postMessage({ type: 'vlm.deposit.closed' }, page.location.origin);
  }
  return parent === page && opener ? () => page.close() : null;
}

/** Also within a window that a client has opened. */
function isWithinClient({ parent, window }: Window): boolean {
  if (parent === window) return false;
  // Pages of others don't even say this much.
  const isClients = attempt(() => 'interactionHandler' in parent || 'detached' in parent.document.body.dataset);
  return isClients === true || isWithinClient(parent);
}
