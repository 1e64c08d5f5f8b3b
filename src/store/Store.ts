/** State that lives outside the view library, as those see it who only read it. `useStore` brings it into views. */
export interface ReadableStore<State> {
  readonly getState: () => State;
  /** Returns what ends the subscription. */
  readonly subscribe: (listener: () => void) => () => void;
}

/** A class that extends it decides itself how its state changes. States are replaced, never changed in place. */
export abstract class Store<State> implements ReadableStore<State> {
  protected readonly listeners = new Set<() => void>();

  constructor(protected state: State) {}

  readonly getState = (): State => this.state;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  protected replace(state: State): void {
    this.state = state;
    this.notify();
  }

  /** `replace` does it at once. By itself it tells of a state that was set before, or of what lies beside the state. */
  protected notify(): void {
    for (const listener of this.listeners) listener();
  }
}
