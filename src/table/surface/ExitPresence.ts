export interface Presence<T> {
  rendered: T | null;
  /** On its way out: to be faded. */
  isExiting: boolean;
}

/** Whether the held value is to leave before the next one comes. */
export type ExitTest<T> = (held: T, next: T) => boolean;

/** Remembers what is on screen, so that it can stay there for its fade. */
export class ExitPresence<T> {
  constructor(
    private value: T | null | undefined,
    private resetKey: string,
  ) {}

  /** What is to be drawn, given what is wanted. */
  resolve(value: T | null | undefined, resetKey: string, shouldExitBeforeReplace?: ExitTest<T>): Presence<T> {
    const held = this.resetKey === resetKey ? this.value : null;
    const stays = held != null && (value == null || shouldExitBeforeReplace?.(held, value) === true);
    return stays ? { rendered: held, isExiting: true } : { rendered: value ?? null, isExiting: false };
  }

  hold(value: T | null | undefined, resetKey: string): void {
    this.value = value;
    this.resetKey = resetKey;
  }

  /** Holds the value once the one on screen has faded out. Gives back how to call that off. */
  leave(value: T | null | undefined, resetKey: string, exitDelayMs: number, onGone: () => void): () => void {
    const timer = setTimeout(() => {
      this.hold(value, resetKey);
      onGone();
    }, exitDelayMs);
    return () => clearTimeout(timer);
  }
}
