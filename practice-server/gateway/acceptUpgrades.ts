import type { Server } from 'node:http';
import type { WebSocketServer } from 'ws';

const NOTHING_HERE = 'HTTP/1.1 404 Not Found\r\nConnection: close\r\n\r\n';

/** Leads WebSockets to whoever answers at their path. Answers with what turns them all away. */
export function acceptUpgrades(http: Server, servers: ReadonlyMap<string, WebSocketServer>): () => void {
  http.on('upgrade', (request, socket, head) => {
    // Whoever hangs up in the middle must not take the whole server along.
    socket.on('error', () => {});
    const server = servers.get((request.url ?? '').replace(/\?.*$/, ''));
    if (server)
      server.handleUpgrade(request, socket, head, (webSocket) => server.emit('connection', webSocket, request));
    else socket.end(NOTHING_HERE);
  });
  return () => {
    for (const server of servers.values()) {
      for (const socket of server.clients) socket.terminate();
      server.close();
    }
  };
}
