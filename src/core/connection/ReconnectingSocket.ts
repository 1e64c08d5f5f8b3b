import { PING_FRAME } from '../../protocol/envelope';
import { SocketState, type Environment, type Socket, type SocketListener } from '../environment';
import { Heartbeat } from './Heartbeat';
import { SleepWatch } from './SleepWatch';

const BASE_RECONNECT_MS = 2000;
const MAX_RECONNECT_MS = 30_000;
const RECONNECT_JITTER_MS = 300;
/** Browsers wait for minutes where nobody answers. The slowest links take half of this. */
const OPENING_MS = 15_000;

export interface SocketEvents extends SocketListener {
  /** An outage has begun that will end by itself: with the next attempt, or with the network's return. */
  reconnecting(): void;
  beat(): void;
  /** False: the page has slept, and the link may have died meanwhile. True: it lives, and nothing has been missed. */
  confirmed(isConfirmed: boolean): void;
}

/** A socket that is opened again after each loss, while it is wanted and the browser is online. */
export class ReconnectingSocket {
  readonly heartbeat: Heartbeat;
  /** False: a lost link stays lost. */
  shouldReconnect = true;

  private readonly stopWatchingNetwork: () => void;
  private readonly sleepWatch: SleepWatch;

  private socket: Socket | null = null;
  private socketId = '';
  private isConnected = false;
  private disposed = false;
  private networkOffline = false;
  private hasStarted = false;

  private reconnectAttempts = 0;
  private reconnectTimer: unknown = null;
  private hasEmittedReconnecting = false;

  constructor(
    private readonly url: string,
    private readonly environment: Environment,
    private readonly events: SocketEvents,
  ) {
    this.heartbeat = new Heartbeat(environment, this.handleBeat, this.handleSilence);
    this.stopWatchingNetwork = environment.network.watch(this.handleOnline, this.handleOffline);
    this.sleepWatch = new SleepWatch(environment, this.handleWaking);
  }

  /** The first opening. Nothing opens the link before. */
  start(): void {
    this.hasStarted = true;
    this.open();
  }

  open(): void {
    if (!this.hasStarted || this.disposed || this.networkOffline) return;
    const state = this.socket?.readyState;
    if (state === SocketState.OPEN || state === SocketState.CONNECTING) return;
    this.dropSocket();
    this.heartbeat.stop();

    try {
      this.socket = this.openSocket();
    } catch (error) {
      this.handleError(error);
    }
  }

  /** Drops the link from this side. */
  close(): void {
    this.cancelReconnect();
    const hadLink = this.socket !== null || this.isConnected;
    this.dropSocket();
    this.heartbeat.stop();
    if (hadLink) this.handleClose();
  }

  /** The same, and no other is opened by itself. With that an outage is over, too. */
  end(): void {
    this.shouldReconnect = false;
    this.close();
    this.hasEmittedReconnecting = false;
  }

  /** Puts another link in the place of this one, which is no outage unless that one fails. */
  renew(): void {
    this.dropSocket();
    this.isConnected = false;
    this.events.closed();
    this.open();
  }

  dispose(): void {
    this.disposed = true;
    this.stopWatchingNetwork();
    this.sleepWatch.stop();
    this.close();
  }

  send(text: string): void {
    this.socket?.send(text);
  }

  isOpen(): boolean {
    return this.isConnected && this.socket?.readyState === SocketState.OPEN;
  }

  /** Names the current link; new with every opening. */
  getId(): string {
    return this.socketId;
  }

  resetBackoff(): void {
    this.reconnectAttempts = 0;
  }

  private openSocket(): Socket {
    const isCurrent = (): boolean => !this.disposed && this.socket === socket;
    const socket: Socket = this.environment.openSocket(this.url, {
      opened: () => isCurrent() && this.handleOpen(),
      received: (frame) => isCurrent() && this.events.received(frame),
      closed: () => isCurrent() && this.handleClose(),
      failed: (error) => isCurrent() && this.handleError(error),
    });
    this.environment.timers.setTimeout(() => {
      if (isCurrent() && socket.readyState === SocketState.CONNECTING) this.close();
    }, OPENING_MS);
    return socket;
  }

  private dropSocket(): void {
    const socket = this.socket;
    this.socket = null;
    if (socket) closeQuietly(socket);
  }

  private handleOpen(): void {
    const { timers, random } = this.environment;
    this.isConnected = true;
    this.hasEmittedReconnecting = false;
    this.socketId = `${timers.now()}-${random().toString(36).slice(2, 10)}`;
    this.cancelReconnect();
    this.resetBackoff();
    this.heartbeat.restart();
    this.events.opened();
  }

  private handleClose(): void {
    this.isConnected = false;
    this.heartbeat.stop();
    this.events.closed();
    this.scheduleReconnect();
  }

  private handleError(error: unknown): void {
    console.error('WebSocket error:', error);
    if (this.socket && this.socket.readyState !== SocketState.CLOSED) {
      // Its own farewell may come when the next socket is open, and nobody would hear that this link has ended.
      this.dropSocket();
      this.handleClose();
    }
    this.events.failed(error);
    this.scheduleReconnect();
  }

  private readonly handleBeat = (): void => {
    if (!this.isOpen()) return;
    this.send(PING_FRAME);
    this.events.beat();
  };

  /** The browser would wait for the server's farewell, for a minute. */
  private readonly handleSilence = (): void => this.close();

  private readonly handleWaking = (): void => {
    if (!this.isOpen()) {
      this.openAtOnce();
      return;
    }
    this.events.confirmed(false);
    this.heartbeat.ask((isAlive) => {
      if (isAlive) {
        this.events.confirmed(true);
        return;
      }
      this.close();
      this.openAtOnce();
    });
  };

  /** An attempt that fails with an error and a close counts twice, and so the waits grow faster. */
  private scheduleReconnect(): void {
    if (this.disposed || !this.shouldReconnect) return;
    this.announceOutage();
    // The network's return opens the link.
    if (this.networkOffline || !this.environment.network.isOnline()) return;

    const backoffMs = Math.min(BASE_RECONNECT_MS * 2 ** this.reconnectAttempts, MAX_RECONNECT_MS);
    const delayMs = backoffMs + Math.floor(this.environment.random() * RECONNECT_JITTER_MS);
    this.reconnectAttempts += 1;
    if (this.reconnectTimer !== null) return;
    this.reconnectTimer = this.environment.timers.setTimeout(() => {
      this.reconnectTimer = null;
      if (this.shouldReconnect) this.open();
    }, delayMs);
  }

  private announceOutage(): void {
    if (this.hasEmittedReconnecting) return;
    this.hasEmittedReconnecting = true;
    this.events.reconnecting();
  }

  /** Without the wait that spares a server in trouble: it was the player's side that was away. */
  private openAtOnce(): void {
    if (this.disposed || !this.shouldReconnect) return;
    this.resetBackoff();
    if (!this.isConnected) this.open();
  }

  private cancelReconnect(): void {
    if (this.reconnectTimer !== null) this.environment.timers.clearTimeout(this.reconnectTimer);
    this.reconnectTimer = null;
  }

  private readonly handleOnline = (): void => {
    this.networkOffline = false;
    this.openAtOnce();
  };

  private readonly handleOffline = (): void => {
    if (this.disposed) return;
    this.networkOffline = true;
    this.close();
  };
}

function closeQuietly(socket: Socket): void {
  try {
    socket.close();
  } catch (error) {
    console.error('Error closing WebSocket connection:', error);
  }
}
