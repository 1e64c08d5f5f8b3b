/**
 * Addresses that the server itself answers, by path and query: replays are framed by others' pages, the cashier sends
 * players back to a page of its own, the rest is data.
 */
const serversAddresses = [
  /__vite_ping/,
  /\/(?:robots\.txt|licences\.txt|changelog\.json)(?:\?|$)/,
  /\/hand-replay(?:-demo)?\.html(?:\?|$)/,
  /\/locales\//,
  /^\/cashier\/?(?:\?|$)/,
];

/** Where things are on this origin, by paths that end in a slash. */
export interface Surroundings {
  startPage: string;
  /** The operator's site, where it lies beside the start page or all around it. */
  site: string | null;
}

export function isAtOperator({ pathname }: URL, { startPage, site }: Surroundings): boolean {
  return site !== null && pathname !== startPage && `${pathname}/`.startsWith(site);
}

/** Whether who goes there gets the client. */
export function leadsToClient(url: URL, surroundings: Surroundings): boolean {
  const isServers = serversAddresses.some((addresses) => addresses.test(url.pathname + url.search));
  return !isServers && !isAtOperator(url, surroundings);
}
