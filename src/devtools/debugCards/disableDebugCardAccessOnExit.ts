import { readSessionToken } from '../../core/connection/sessionToken';
import { DISABLE_MUTATION } from './debugCardRequests';

/**
 * Switches the debug cards off with a request that outlives the page; nobody hears the answer. False when nothing
 * could be sent.
 */
export function disableDebugCardAccessOnExit(
  getEndpoint: () => string,
  getToken: () => string | null = readSessionToken,
  send: typeof fetch = fetch,
): boolean {
  try {
    const token = getToken();
    if (!token) return false;
    send(getEndpoint(), {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
      body: JSON.stringify({ query: DISABLE_MUTATION }),
      keepalive: true,
    }).catch(() => {});
    return true;
  } catch {
    return false;
  }
}
