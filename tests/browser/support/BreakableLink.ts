/*
 * Relays TCP connections from a free local port to the port of a given server, so that they can be
 * severed while both ends keep running. Each connection carried is paired with an outgoing one,
 * and both sockets sit in one set, which a cut destroys. Until the link is mended, newcomers are
 * accepted and dropped at once.
 */
import { connect, createServer, type AddressInfo, type Server, type Socket } from 'node:net';

/** A wire between the browser and a server that can be cut for a while. */
export class BreakableLink {
  private readonly sockets = new Set<Socket>();
  private isCut = false;

  private constructor(private readonly server: Server) {}

  static async to(serverUrl: string): Promise<BreakableLink> {
    const target = Number(new URL(serverUrl).port);
    const server = createServer();
    const link = new BreakableLink(server);
    server.on('connection', (incoming) => link.carry(incoming, target));
    await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
    return link;
  }

  get url(): string {
    return `http://127.0.0.1:${(this.server.address() as AddressInfo).port}/`;
  }

  cut(): void {
    this.isCut = true;
    for (const socket of this.sockets) socket.destroy();
  }

  mend(): void {
    this.isCut = false;
  }

  async close(): Promise<void> {
    this.cut();
    await new Promise((resolve) => this.server.close(resolve));
  }

  private carry(incoming: Socket, target: number): void {
    if (this.isCut) {
      incoming.destroy();
      return;
    }
    const outgoing = connect(target, '127.0.0.1');
    for (const socket of [incoming, outgoing]) {
      this.sockets.add(socket);
      // Without a listener, a socket's 'error' would be thrown and could end the process. 'close'
      // follows it and takes the partner down.
      socket.on('error', () => {});
      socket.on('close', () => {
        this.sockets.delete(socket);
        incoming.destroy();
        outgoing.destroy();
      });
    }
    incoming.pipe(outgoing).pipe(incoming);
  }
}
