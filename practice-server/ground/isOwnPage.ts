const LOOPBACK = /^(?:localhost|127(?:\.\d+){3}|\[::1\])$/;
/** The installed client's own pages, which no web site can be. */
const APP_SCHEME = 'app:';

/**
 * Whether a link comes from a page of this machine, be it served at another port, as in development. Tools name no
 * origin; a browser always does, so that no other site can use its visitor's way in here. Whoever comes must have found
 * this server under an address, since pictures are named by it.
 */
export function isOwnPage(origin: string | undefined, host: string | undefined): boolean {
  const address = `http://${host}`;
  if (!URL.canParse(address)) return false;
  if (origin === undefined) return true;
  if (!URL.canParse(origin)) return false;
  const { hostname, protocol } = new URL(origin);
  return protocol === APP_SCHEME || getMachine(hostname) === getMachine(new URL(address).hostname);
}

function getMachine(hostname: string): string {
  return LOOPBACK.test(hostname) ? 'localhost' : hostname;
}
