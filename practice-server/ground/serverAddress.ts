import type { IncomingMessage } from 'node:http';

/** Where the player's browser finds this server. The one in front of it, if any, says whether that is by https. */
export function readServerAddress({ headers }: Pick<IncomingMessage, 'headers'>): string {
  const scheme = headers['x-forwarded-proto'] === 'https' ? 'https' : 'http';
  return `${scheme}://${headers.host}`;
}
