import type { Server } from 'node:http';
import { MOST_CONNECTIONS_PER_ADDRESS } from '../ground/limits';

/** Cuts off who has opened more connections than a house full of friends needs. */
export function limitConnections(http: Server): void {
  const counts = new Map<string, number>();
  http.on('connection', (socket) => {
    const { remoteAddress = '' } = socket;
    const count = counts.get(remoteAddress) ?? 0;
    if (count >= MOST_CONNECTIONS_PER_ADDRESS) {
      socket.destroy();
      return;
    }
    counts.set(remoteAddress, count + 1);
    socket.on('close', () => {
      const left = counts.get(remoteAddress)! - 1;
      if (left > 0) counts.set(remoteAddress, left);
      else counts.delete(remoteAddress);
    });
  });
}
