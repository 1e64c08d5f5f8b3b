import { Store } from '../../store/Store';
import { isAppearanceAbortError } from './preloadAppearanceImage';

export const APPEARANCE_CROSSFADE_MS = 220;

export interface CrossfadeState<Value> {
  readonly current: Value;
  /** What was shown before, while it fades out. */
  readonly outgoing: Value | null;
  /** Rises with every change that can be seen. */
  readonly generation: number;
}

export interface CrossfadeOptions<Value> {
  /** How long the outgoing value stays. 0: it goes at once. */
  durationMs?: number;
  enabled?: boolean;
  /** Two values of one identity look the same. */
  getIdentity?: (value: Value) => unknown;
  /** Called before a value is shown, which waits for the promise. */
  prepare?: (value: Value, signal: AbortSignal) => Promise<void> | undefined;
  canTransition?: (previous: Value, next: Value) => boolean;
  /** What was shown before stays. */
  onPrepareError?: (error: unknown, value: Value) => void;
}

/** Shows one value after another: each is prepared first, and the one before it fades out. */
export class Crossfade<Value> extends Store<CrossfadeState<Value>> {
  private preparation: AbortController | null = null;
  private fadeTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(first: Value) {
    super({ current: first, outgoing: null, generation: 0 });
  }

  /** A value that was still being prepared is given up. */
  show(value: Value, options: CrossfadeOptions<Value>): void {
    this.preparation?.abort();
    this.preparation = null;
    const { getIdentity = (shown: Value): unknown => shown } = options;
    if (Object.is(getIdentity(value), getIdentity(this.state.current))) this.refresh(value, options);
    else this.showNext(value, options);
  }

  stop(): void {
    this.preparation?.abort();
    this.preparation = null;
    this.endFade();
  }

  private refresh(value: Value, options: CrossfadeOptions<Value>): void {
    if (!canFade(options)) this.endFade();
    if (!Object.is(value, this.state.current)) this.replace({ ...this.state, current: value });
  }

  private showNext(value: Value, options: CrossfadeOptions<Value>): void {
    const preparation = new AbortController();
    this.preparation = preparation;
    const commit = (): void => {
      if (!preparation.signal.aborted) this.commit(value, options);
    };
    const fail = (error: unknown): void => {
      if (!preparation.signal.aborted && !isAppearanceAbortError(error)) options.onPrepareError?.(error, value);
    };
    const waiting = options.prepare?.(value, preparation.signal);
    if (waiting) void waiting.then(commit, fail);
    else commit();
  }

  private commit(value: Value, options: CrossfadeOptions<Value>): void {
    clearTimeout(this.fadeTimer);
    const { current, generation } = this.state;
    const fades = canFade(options) && options.canTransition?.(current, value) !== false;
    this.replace({ current: value, outgoing: fades ? current : null, generation: generation + 1 });
    if (fades) this.fadeTimer = setTimeout(() => this.endFade(), options.durationMs ?? APPEARANCE_CROSSFADE_MS);
  }

  private endFade(): void {
    clearTimeout(this.fadeTimer);
    if (this.state.outgoing !== null) this.replace({ ...this.state, outgoing: null });
  }
}

function canFade({ enabled = true, durationMs = APPEARANCE_CROSSFADE_MS }: CrossfadeOptions<never>): boolean {
  return enabled && durationMs > 0;
}
