import type { ServerEnvelope } from '../../../protocol/envelope';
import type { IJoinedRoomState } from '../../model/IJoinedRoomState';
import { createInertCash } from '../../controller/inertCash';
import type { CashOperations } from '../../controller/operations';
import { createTestHandler } from '../../testing/createTestHandler';

export const VIEWER_ID = 'u1';

export interface TestClientOptions {
  isMobileLayout?: boolean;
  /** What the cash seats say in place of "nothing is open". */
  cash?: Partial<CashOperations>;
}

/** A signed-in client without a page: a test plays the server, and sees what the client knows and says. */
export class TestClient {
  private readonly client;
  readonly environment;
  readonly model;
  readonly handler;
  readonly alerts;
  readonly windows;
  readonly focused;

  constructor({ isMobileLayout = false, cash }: TestClientOptions = {}) {
    this.client = createTestHandler({ isMobileLayout, createCash: () => ({ ...createInertCash(), ...cash }) });
    this.environment = this.client.environment;
    this.model = this.client.model;
    this.handler = this.client.handler;
    this.alerts = this.client.alerts;
    this.windows = this.client.windows;
    this.focused = this.client.focused;
    this.client.signIn();
  }

  get notices(): string[] {
    return this.client.notices.map(({ message }) => message);
  }

  /** The link breaks and comes back; the client signs in again by itself. */
  reconnect(): void {
    this.environment.socket.drop();
    const count = this.environment.sockets.length;
    while (this.environment.sockets.length === count) this.environment.timers.advance(1000);
    this.client.signIn();
  }

  /** A message of the type "room". */
  receive(event: string, data: unknown): void {
    this.environment.socket.receive('room', event, data);
  }

  /** What the client has said about its tables since it was last asked. */
  takeSent(event?: string): ServerEnvelope[] {
    const { socket } = this.environment;
    const sent = socket.messages.filter((message) => message.type === 'room' && (!event || message.event === event));
    socket.frames.length = 0;
    return sent;
  }

  room(roomId = 'r1'): IJoinedRoomState {
    const room = this.handler.getRoomState(roomId);
    if (!room) throw new Error(`The client shows no table ${roomId}.`);
    return room;
  }

  /** Until the views have drawn every change. */
  async draw(): Promise<void> {
    await new Promise((resolve) => setImmediate(resolve));
  }
}
