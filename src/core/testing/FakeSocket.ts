import { PING_FRAME, type ServerEnvelope } from '../../protocol/envelope';
import { SocketState, type Socket, type SocketListener, type Timers } from '../environment';

/** The server's end of a link, in the hands of a test. */
export class FakeSocket implements Socket {
  readyState: number = SocketState.CONNECTING;
  /** Every text frame, heartbeats included. */
  readonly frames: string[] = [];

  constructor(
    readonly url: string,
    private readonly listener: SocketListener,
    private readonly timers: Timers,
  ) {}

  send(text: string): void {
    if (this.readyState !== SocketState.OPEN) throw new Error('This socket is not open.');
    this.frames.push(text);
  }

  close(): void {
    if (this.readyState >= SocketState.CLOSING) return;
    this.readyState = SocketState.CLOSING;
    this.timers.setTimeout(() => this.drop(), 0);
  }

  open(): void {
    this.readyState = SocketState.OPEN;
    this.listener.opened();
  }

  /** The link breaks. */
  drop(): void {
    if (this.readyState === SocketState.CLOSED) return;
    this.readyState = SocketState.CLOSED;
    this.listener.closed();
  }

  /** The server cannot be reached. */
  refuse(): void {
    this.readyState = SocketState.CLOSED;
    this.listener.failed('refused');
    this.listener.closed();
  }

  /** Something goes wrong on it. The browser says later that it is closed. */
  fail(): void {
    this.listener.failed('broken');
  }

  receive(type: string, event: string, data?: unknown): void {
    this.receiveFrame(JSON.stringify({ type, event, data }));
  }

  receiveFrame(frame: unknown): void {
    this.listener.received(frame);
  }

  /** What the client has said so far, without the heartbeats. */
  get messages(): ServerEnvelope[] {
    return this.frames.filter((frame) => frame !== PING_FRAME).map((frame) => JSON.parse(frame) as ServerEnvelope);
  }

  /** The same, as "type/event". */
  get events(): string[] {
    return this.messages.map(({ type, event }) => `${type}/${event}`);
  }

  find(name: string): ServerEnvelope | undefined {
    return this.messages.find(({ type, event }) => `${type}/${event}` === name);
  }
}
