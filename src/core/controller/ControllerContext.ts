import type { AppModel } from '../model/AppModel';
import type { ServerConnection } from '../connection/ServerConnection';
import type { KeyValueStorage, Timers } from '../environment';
import type { Lifetimes } from '../Lifetimes';
import type { KnownNames } from '../names/KnownNames';
import type { ServerClock } from '../ServerClock';
import type { ControllerOperations, TableMoney } from './operations';

export type { KeyValueStorage, Timers };

/** The interface's texts in the player's language. */
export interface Texts {
  /** The text of a key such as "Notifications:seat.failed", or the key itself where there is none. */
  t(key: string, values?: Record<string, unknown>): string;
  hasText(key: string): boolean;
}

/** The tables' own windows. A window can only be opened while a click is handled, hence the reservations. */
export interface TableWindows {
  hasReservedWindow(roomId: string): boolean;
  /** Reserved, or showing the table already. */
  hasWindow(roomId: string): boolean;
  /** Opened from the window in which the player clicked, else from the main window. Closes when it waits too long. */
  reserveDetachedWindow(roomId: string, requestWindow?: Window | null, onExpired?: () => void): void;
  /** Says in the window what it waits for. */
  labelReservedWindow(roomId: string, label: string): void;
  releaseReservedWindow(roomId: string): void;
  /** The player has closed the window that waited for the table. */
  isReservationTurnedDown(roomId: string): boolean;
  /** For a table that is about to go by itself: its window tells the player why, and closes a little later. */
  closeWithWord(roomId: string, word: string): void;
  /** False when the table has no open window. */
  focusWindow(roomId: string, requestWindow?: Window | null): boolean;
  /** Brings the main window to the front, as far as the browser lets it. */
  focusPage(): void;
  /** Where the player is, by the id of what the window shows. Null: in the main window. */
  getPlayersWindowId(): string | null;
  reportJoinFailure(roomId: string, data: unknown): void;
  /** A tournament has moved the player to another table: the window goes along. */
  transferWindow(fromRoomId: string, toRoomId: string): void;
}

/**
 * What a concern of the controller is given. It keeps its own memory, and reaches another concern's only through
 * the operations.
 */
export interface ControllerContext {
  readonly model: AppModel;
  readonly connection: ServerConnection;
  readonly operations: Omit<ControllerOperations, keyof TableMoney>;
  readonly money: TableMoney;
  /** Says whom a message is about. */
  readonly names: KnownNames;
  /** Says when a link, an account's session or a table has ended. */
  readonly lifetimes: Lifetimes;
  readonly timers: Timers;
  readonly serverClock: ServerClock;
  readonly sessionStorage: KeyValueStorage;
  readonly texts: Texts;
  readonly windows: TableWindows;
  /** Answered once for the life of the page. On a mobile device tables get no windows of their own. */
  readonly isMobileLayout: boolean;
  /** Version-4 UUID from the secure random source; throws where there is none. */
  createUuid(): string;
  /** A dialog that waits for the player, in the window that shows the table. */
  alert(message: string, roomId?: string): void;
}
