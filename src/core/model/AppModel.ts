import { Store } from '../../store/Store';
import { createInitialState, type AppState } from './AppState';

export type StateChange<S> = Partial<S> | ((state: S) => Partial<S> | null);

/**
 * The state of the page, outside the view library. Changes apply at once and in the order in which they are
 * asked for; views read it through `useAppState`.
 */
export class AppModel extends Store<AppState> {
  private waiting: (() => void)[] = [];
  private views = 0;
  private callbacksScheduled = false;
  private revision = 0;

  constructor(private readonly getLanguage: () => string = () => 'en') {
    super(createInitialState(getLanguage()));
  }

  /** Grows with each change that views may show. */
  readonly getRevision = (): number => this.revision;

  getInitialState = (): AppState => createInitialState(this.getLanguage());

  /**
   * Replaces top-level fields. `afterwards` runs when every mounted view has drawn the change, so what it does
   * finds the new page: a hand's first events may go out to a table view that shows that hand.
   */
  setState(change: StateChange<AppState>, afterwards?: () => void): void {
    const fields = typeof change === 'function' ? change(this.state) : change;
    if (!fields && !afterwards) return;
    if (afterwards) this.waiting.push(afterwards);
    this.revision += 1;
    // With a callback there is always something new to draw, or nobody would say that it has been drawn.
    this.replace({ ...this.state, ...fields });
    if (this.waiting.length > 0 && this.views === 0) this.runCallbacksSoon();
  }

  /** The same for what no view shows: it stands there for whoever asks, and none is drawn for it. */
  noteState(fields: Partial<AppState>): void {
    this.state = { ...this.state, ...fields };
  }

  resetState(): void {
    this.setState(this.getInitialState());
  }

  /** The root view announces itself; from then on it says when a change has been drawn. */
  attachView(): () => void {
    this.views += 1;
    return () => {
      this.views -= 1;
      if (this.views === 0 && this.waiting.length > 0) this.runCallbacksSoon();
    };
  }

  /** Called by the root view after each drawing. */
  runCallbacks = (): void => {
    const callbacks = this.waiting;
    this.waiting = [];
    for (const callback of callbacks) {
      try {
        callback();
      } catch (error) {
        console.error('A callback of a state change failed:', error);
      }
    }
  };

  private runCallbacksSoon(): void {
    if (this.callbacksScheduled) return;
    this.callbacksScheduled = true;
    queueMicrotask(() => {
      this.callbacksScheduled = false;
      this.runCallbacks();
    });
  }
}
