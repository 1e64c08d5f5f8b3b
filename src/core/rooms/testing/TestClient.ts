import type { ServerEnvelope } from '../../../protocol/envelope';
import type { IJoinedRoomState } from '../../../protocol/room';
import { ServerConnection } from '../../connection/ServerConnection';
import type { ControllerContext } from '../../controller/ControllerContext';
import { createInertCash } from '../../controller/inertCash';
import { InteractionHandler } from '../../controller/InteractionHandler';
import type { CashOperations } from '../../controller/operations';
import { AppModel } from '../../model/AppModel';
import { TestEnvironment } from '../../testing/testEnvironment';

export const VIEWER_ID = 'u1';

export interface TestClientOptions {
  isMobileLayout?: boolean;
  /** What the cash seats say in place of "nothing is open". */
  cash?: Partial<CashOperations>;
}

/** A signed-in client without a page: a test plays the server, and sees what the client knows and says. */
export class TestClient {
  readonly environment = new TestEnvironment();
  readonly model = new AppModel();
  readonly handler: InteractionHandler;
  readonly notices: string[] = [];
  readonly alerts: string[] = [];
  /** Tables with a window of their own that is open or reserved. */
  readonly windows = new Set<string>();
  readonly focused: string[] = [];

  private readonly connection = new ServerConnection('wss://server.example/', this.environment);

  constructor({ isMobileLayout = false, cash }: TestClientOptions = {}) {
    this.handler = new InteractionHandler({
      model: this.model,
      connection: this.connection,
      environment: this.environment,
      texts: { t: (key, values) => (values ? `${key} ${JSON.stringify(values)}` : key), hasText: () => true },
      windows: this.createWindows(),
      sound: { setSoundVolume: () => {}, setSoundMuted: () => {} },
      language: {
        getCurrentLanguage: () => 'en',
        changeLanguage: async () => {},
        isSupportedLanguage: () => true,
      },
      isMobileLayout,
      alert: (message) => void this.alerts.push(message),
      createCash: () => ({ ...createInertCash(), ...cash }),
    });
    this.handler.setEnqueueSnackbar((message) => this.notices.push(message));
    this.connection.setupWebSocket();
    this.signIn();
  }

  signIn(): void {
    this.environment.socket.open();
    this.environment.socket.receive('authentication', 'loginSuccess', {
      authenticated: true,
      id: VIEWER_ID,
      username: 'north',
      balance: 1000,
    });
  }

  /** The link breaks and comes back; the client signs in again by itself. */
  reconnect(): void {
    this.environment.socket.drop();
    const count = this.environment.sockets.length;
    while (this.environment.sockets.length === count) this.environment.timers.advance(1000);
    this.signIn();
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

  private createWindows(): ControllerContext['windows'] {
    return {
      hasReservedWindow: (roomId) => this.windows.has(roomId),
      reserveDetachedWindow: (roomId) => void this.windows.add(roomId),
      releaseReservedWindow: (roomId) => void this.windows.delete(roomId),
      focusWindow: (roomId) => {
        if (this.windows.has(roomId)) this.focused.push(roomId);
        return this.windows.has(roomId);
      },
      reportJoinFailure: () => {},
      transferWindow: () => {},
    };
  }
}
