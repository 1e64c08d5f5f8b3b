import type { AppModel } from '../model/AppModel';
import type { ServerConnection } from '../connection/ServerConnection';
import type { ControllerOperations } from './operations';

/** The browser's storage, as far as the controller uses it; either call may throw. */
export interface KeyValueStorage {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

export interface Timers {
  now(): number;
  setTimeout(callback: () => void, delayMs: number): unknown;
  clearTimeout(timer: unknown): void;
}

/**
 * What a concern of the controller is given. It keeps its own memory, and reaches another concern's only through
 * the operations.
 */
export interface ControllerContext {
  readonly model: AppModel;
  readonly connection: ServerConnection;
  readonly operations: ControllerOperations;
  readonly timers: Timers;
  readonly sessionStorage: KeyValueStorage;
  /** Version-4 UUID from the secure random source; throws where there is none. */
  createUuid(): string;
}
