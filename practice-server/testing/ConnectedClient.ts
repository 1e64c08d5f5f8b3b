import { createCashDesk } from '../../src/cash/createCashDesk';
import { createTestHandler, type TestHandler } from '../../src/core/testing/createTestHandler';
import type { IJoinedRoomState } from '../../src/core/model/IJoinedRoomState';
import type { OpenLink, PracticeRoom } from '../room/PracticeRoom';

const STEP_MS = 50;

/**
 * The client's own controller, linked to a practice room without a network. Both live by the client's clock, which
 * stands still until `play` moves it.
 */
export class ConnectedClient {
  readonly page: TestHandler = createTestHandler({ createCash: (context) => createCashDesk(context) });
  /** What the client has said, as "type/event". */
  readonly said: string[] = [];
  private readonly toServer: string[] = [];
  private readonly toClient: string[] = [];
  private link: OpenLink | null = null;

  get timers(): TestHandler['environment']['timers'] {
    return this.page.environment.timers;
  }

  get handler(): TestHandler['handler'] {
    return this.page.handler;
  }

  async signIn(room: PracticeRoom, username: string, password = 'secret'): Promise<void> {
    const { connection, environment } = this.page;
    connection.setupWebSocket();
    const { socket } = environment;
    const send = socket.send.bind(socket);
    socket.send = (text) => {
      send(text);
      this.toServer.push(text);
    };
    this.link = room.connect({
      send: (text) => void this.toClient.push(text),
      close: () => socket.drop(),
      probe: (answer) => answer(true),
      serverAddress: 'http://localhost/',
      ipAddress: '127.0.0.1',
      userAgent: 'test',
    });
    socket.open();
    connection.logIn(username, password);
    await this.play(0);
  }

  /** The page is gone. */
  close(): void {
    this.link?.closed();
  }

  /** Time goes by for both sides; `watch` looks at every step of it. */
  async play(durationMs: number, watch?: () => void): Promise<void> {
    const end = this.timers.now() + durationMs;
    do {
      this.timers.advance(Math.min(STEP_MS, end - this.timers.now()));
      await this.exchange();
      watch?.();
    } while (this.timers.now() < end);
  }

  table(roomId: string): IJoinedRoomState {
    const table = this.handler.getRoomState(roomId);
    if (!table) throw new Error(`The client shows no table ${roomId}`);
    return table;
  }

  private async exchange(): Promise<void> {
    while (this.toServer.length > 0 || this.toClient.length > 0) {
      for (const text of this.toServer.splice(0)) {
        const frame = text.startsWith('{') ? (JSON.parse(text) as { type: string; event: string }) : null;
        if (frame) this.said.push(`${frame.type}/${frame.event}`);
        this.link?.receive(text);
      }
      for (const text of this.toClient.splice(0)) this.page.environment.socket.receiveFrame(text);
      // The views draw.
      await Promise.resolve();
    }
  }
}
