import type { ReactNode } from 'react';
import { Store } from '../store/Store';

export type ToastVariant = 'default' | 'info' | 'success' | 'warning' | 'error';
export type ToastKey = string | number;

export interface ToastOptions {
  variant?: ToastVariant;
  /** Milliseconds; absent: the queue's own duration; null: until closed. */
  autoHideDuration?: number | null;
  /** Stays until it is closed, and is the last to make room for another. */
  persist?: boolean;
  /** False: shown even while a notice with the same message is there. */
  preventDuplicate?: boolean;
  key?: ToastKey;
  /** Address of a small picture that replaces the variant's icon. */
  vlmIcon?: string;
}

export interface Toast {
  key: ToastKey;
  message: ReactNode;
  options: ToastOptions;
  /** Closed, and on its way off the screen. */
  leaving: boolean;
}

interface QueueSettings {
  maxShown?: number;
  autoHideDuration?: number;
  timers?: ToastTimers;
}

interface ToastTimers {
  setTimeout(callback: () => void, delayMs: number): unknown;
  clearTimeout(timer: never): void;
}

/** Whoever wants more, persists. Browsers take a time beyond their own limit for none at all. */
const LONGEST_TIME_MS = 600_000;
/** As long as the way out takes in `ToastView`. */
const LEAVING_TIME_MS = 200;
/** What changes within a frame's time is drawn at once. */
const DRAWING_DELAY_MS = 16;

/** The notices of one window. Anyone may add to it; a `ToastView` in that window shows them. */
export class ToastQueue extends Store<readonly Toast[]> {
  private readonly hideTimers = new Map<ToastKey, unknown>();
  private readonly maxShown: number;
  private readonly autoHideDuration: number;
  private readonly timers: ToastTimers;
  private lastNumber = 0;
  private isDrawingPlanned = false;

  constructor({ maxShown = 5, autoHideDuration = 5000, timers = globalThis }: QueueSettings = {}) {
    super([]);
    this.maxShown = maxShown;
    this.autoHideDuration = autoHideDuration;
    this.timers = timers;
  }

  /** Answers the key with which the notice can be closed; for a duplicate that of the notice already there. */
  enqueue = (message: ReactNode, options: ToastOptions = {}): ToastKey => {
    const shown = this.state.filter((toast) => !toast.leaving);
    const twin = shown.find((toast) => isDuplicate(toast, message, options));
    if (twin) return twin.key;

    if (shown.length >= this.maxShown) this.makeRoom(shown);
    const key = options.key ?? `toast-${++this.lastNumber}`;
    this.change([...this.state.filter((toast) => toast.key !== key), { key, message, options, leaving: false }]);
    this.release(key);
    return key;
  };

  /** Without a key all notices go. */
  close = (key?: ToastKey): void => {
    const closing = this.state.filter((toast) => !toast.leaving && (key === undefined || toast.key === key));
    if (closing.length === 0) return;
    for (const toast of closing) this.hold(toast.key);
    const left = closing.map((toast) => ({ ...toast, leaving: true }));
    this.change(this.state.map((toast) => left[closing.indexOf(toast)] ?? toast));
    this.timers.setTimeout(() => this.change(this.state.filter((toast) => !left.includes(toast))), LEAVING_TIME_MS);
  };

  /** The player is reading it: it stays. */
  hold = (key: ToastKey): void => {
    this.timers.clearTimeout(this.hideTimers.get(key) as never);
    this.hideTimers.delete(key);
  };

  /** Lets it go after its whole time. */
  release = (key: ToastKey): void => {
    this.hold(key);
    const toast = this.state.find((candidate) => candidate.key === key && !candidate.leaving);
    if (!toast || toast.options.persist) return;
    const { autoHideDuration = this.autoHideDuration } = toast.options;
    if (autoHideDuration === null) return;
    const shownMs = Math.min(autoHideDuration, LONGEST_TIME_MS);
    this.hideTimers.set(
      key,
      this.timers.setTimeout(() => this.close(key), shownMs),
    );
  };

  /** One notice after the other is seen to leave. When many come at once the rest are gone, and cost nothing. */
  private makeRoom(shown: readonly Toast[]): void {
    const oldest = shown.find((toast) => !toast.options.persist) ?? shown[0];
    if (!oldest) return;
    const isAnotherLeaving = this.state.length > shown.length;
    if (isAnotherLeaving) this.drop(oldest);
    else this.close(oldest.key);
  }

  private drop(dropped: Toast): void {
    this.hold(dropped.key);
    this.change(this.state.filter((toast) => toast !== dropped));
  }

  private change(toasts: readonly Toast[]): void {
    this.state = toasts;
    if (this.isDrawingPlanned) return;
    this.isDrawingPlanned = true;
    this.timers.setTimeout(() => {
      this.isDrawingPlanned = false;
      this.notify();
    }, DRAWING_DELAY_MS);
  }
}

function isDuplicate(toast: Toast, message: ReactNode, options: ToastOptions): boolean {
  if (options.key !== undefined && options.key === toast.key) return true;
  return options.preventDuplicate !== false && toast.message === message;
}
