/** Addresses that the server itself answers, by path and query: replays are framed by others' pages, the rest is data. */
const serversAddresses = [
  /__vite_ping/,
  /\/(?:robots\.txt|changelog\.json)(?:\?|$)/,
  /\/hand-replay(?:-demo)?\.html(?:\?|$)/,
  /\/locales\//,
];

/** The operator's site may lie beside the client. Its path ends in a slash. */
export function isAtOperator({ pathname }: URL, sitePath: string | null): boolean {
  return sitePath !== null && `${pathname}/`.startsWith(sitePath);
}

/** Whether who goes there gets the client. */
export function leadsToClient(url: URL, sitePath: string | null): boolean {
  return !isAtOperator(url, sitePath) && !serversAddresses.some((addresses) => addresses.test(url.pathname + url.search));
}
