/** Addresses that the server itself answers, by path and query: replays are framed by others' pages, the rest is data. */
const serversAddresses = [
  /__vite_ping/,
  /\/(?:robots\.txt|changelog\.json)(?:\?|$)/,
  /\/hand-replay(?:-demo)?\.html(?:\?|$)/,
  /\/locales\//,
];

/** Whether who goes there gets the client. The operator's site may lie beside it; its path ends in a slash. */
export function leadsToClient({ pathname, search }: URL, sitePath: string | null): boolean {
  const isAtOperator = sitePath !== null && `${pathname}/`.startsWith(sitePath);
  return !isAtOperator && !serversAddresses.some((addresses) => addresses.test(pathname + search));
}
