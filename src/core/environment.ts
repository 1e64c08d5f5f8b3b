import type { ServerClock } from './ServerClock';

/** What the core takes from the page it runs in. Tests hand in their own. */

export interface Timers {
  /**
   * Milliseconds, counted from anywhere. For waits, limits and intervals: it runs on evenly, whatever happens to the
   * computer's clock. What time it is, `ServerClock` knows.
   */
  now(): number;
  setTimeout(callback: () => void, delayMs: number): unknown;
  clearTimeout(timer: unknown): void;
}

/** A storage of the browser; any call may throw. */
export interface KeyValueStorage {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

export interface PageAddress {
  get(): string;
  /** Changes the address in place, without loading anything. */
  replace(address: string): void;
}

export interface Network {
  isOnline(): boolean;
  /** Returns what ends the watch. */
  watch(onOnline: () => void, onOffline: () => void): () => void;
}

export interface Socket {
  readonly readyState: number;
  send(text: string): void;
  close(): void;
}

/** Never called before `openSocket` has returned. */
export interface SocketListener {
  opened(): void;
  received(frame: unknown): void;
  closed(): void;
  failed(error: unknown): void;
}

/** The values of `Socket.readyState`. */
export const SocketState = { CONNECTING: 0, OPEN: 1, CLOSING: 2, CLOSED: 3 } as const;

export interface Environment {
  readonly timers: Timers;
  readonly serverClock: ServerClock;
  /**
   * What the computer takes for the time, in milliseconds since the epoch. It may be wrong, and jump; but it goes on while
   * the computer sleeps, which the timers needn't do.
   */
  readOwnClock(): number;
  readonly localStorage: KeyValueStorage;
  readonly sessionStorage: KeyValueStorage;
  readonly address: PageAddress;
  readonly network: Network;
  /** The window has shown this page just before, and the player goes on with it. */
  readonly isReload: boolean;
  openSocket(url: string, listener: SocketListener): Socket;
  /** From 0 up to 1; for delays and names, never for secrets. */
  random(): number;
  /** Version 4, from the secure random source; throws where there is none. */
  createUuid(): string;
}
