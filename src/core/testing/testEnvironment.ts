import type { Environment, KeyValueStorage } from '../environment';
import { ServerClock } from '../ServerClock';
import { FakeSocket } from './FakeSocket';
import { FakeTimers } from './FakeTimers';

export class MemoryStorage implements KeyValueStorage {
  /** It refuses whatever is to be kept. */
  isFull = false;
  private readonly values: Map<string, string>;

  constructor(values: Iterable<[string, string]> = []) {
    this.values = new Map(values);
  }

  copy(): MemoryStorage {
    return new MemoryStorage(this.values);
  }

  getItem(key: string): string | null {
    return this.values.get(key) ?? null;
  }

  setItem(key: string, value: string): void {
    if (this.isFull) throw new Error('The storage is full');
    this.values.set(key, value);
  }

  removeItem(key: string): void {
    this.values.delete(key);
  }
}

/** A page, a browser and a server, all in the hands of a test. */
export class TestEnvironment implements Environment {
  /** They count from the start of the page. */
  readonly timers = new FakeTimers(1000);
  /** What the computer's clock shows when the timers stand at zero. A test may set it, as a player may. */
  ownClockStart = 1_700_000_000_000;
  readonly readOwnClock = (): number => this.ownClockStart + this.timers.now();
  readonly serverClock = new ServerClock(this.timers, this.readOwnClock);
  readonly localStorage = new MemoryStorage();
  readonly sessionStorage = new MemoryStorage();
  readonly sockets: FakeSocket[] = [];
  pageAddress = 'https://play.example/';
  isOnline = true;
  isReload = false;

  private uuids = 0;
  private onOnline = (): void => {};
  private onOffline = (): void => {};

  readonly address = {
    get: (): string => this.pageAddress,
    replace: (address: string): void => {
      this.pageAddress = new URL(address, this.pageAddress).href;
    },
  };

  readonly network = {
    isOnline: (): boolean => this.isOnline,
    watch: (onOnline: () => void, onOffline: () => void): (() => void) => {
      this.onOnline = onOnline;
      this.onOffline = onOffline;
      return () => {};
    },
  };

  readonly openSocket: Environment['openSocket'] = (url, listener) => {
    const socket = new FakeSocket(url, listener, this.timers);
    this.sockets.push(socket);
    return socket;
  };

  readonly random = (): number => 0;

  readonly createUuid = (): string => {
    this.uuids += 1;
    return `00000000-0000-4000-8000-${String(this.uuids).padStart(12, '0')}`;
  };

  /** The newest one. */
  get socket(): FakeSocket {
    const socket = this.sockets.at(-1);
    if (!socket) throw new Error('The client has opened no socket.');
    return socket;
  }

  goOffline(): void {
    this.isOnline = false;
    this.onOffline();
  }

  goOnline(): void {
    this.isOnline = true;
    this.onOnline();
  }
}
