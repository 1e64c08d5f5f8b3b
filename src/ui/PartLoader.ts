import type { ComponentType } from 'react';
import { settled } from '../loading/settled';
import { Store } from '../store/Store';

export interface PartModule<Props> {
  default: ComponentType<Props>;
}

export interface PartState<Props> {
  /** Null until its module is here. */
  readonly Content: ComponentType<Props> | null;
  readonly hasFailed: boolean;
  /** It has failed, and is being fetched again. */
  readonly isTrying: boolean;
}

const untouched = { Content: null, hasFailed: false, isTrying: false };

/** One part of the client that comes in a module of its own, and all places that show it. */
export class PartLoader<Props> extends Store<PartState<Props>> {
  private coming: Promise<void> | null = null;
  private awaited = settled;

  constructor(private readonly importModule: () => Promise<PartModule<Props>>) {
    super(untouched);
  }

  /** Settles when there is something to show: the part, or that it can't be had. */
  readonly load = (): Promise<void> => {
    const { Content, hasFailed } = this.state;
    if (!Content && !hasFailed) this.awaited = this.fetch();
    // Also afterwards: a drawing that had to wait goes on with the promise for which it waited.
    return this.awaited;
  };

  /** Somebody shows it, and sees nothing yet. */
  readonly isAwaited = (): boolean => {
    const { Content, hasFailed } = this.state;
    return this.coming !== null && !Content && !hasFailed;
  };

  /** Fetches it before it is shown. If that fails, whoever shows it never knows. */
  readonly preload = (): void => {
    if (!this.state.Content) this.importModule().then(this.takeOver, () => {});
  };

  readonly tryAgain = (): void => {
    this.replace({ ...this.state, isTrying: true });
    void this.fetch();
  };

  /** The next to show it has it fetched anew. */
  readonly forgetFailure = (): void => {
    if (this.state.hasFailed && !this.coming) this.replace(untouched);
  };

  private fetch(): Promise<void> {
    this.coming ??= this.bring();
    return this.coming;
  }

  private async bring(): Promise<void> {
    try {
      this.takeOver(await this.importModule());
    } catch (error) {
      console.error('A part of the client could not be loaded:', error);
      const isLeft = this.state.isTrying && this.listeners.size === 0;
      this.replace(isLeft ? untouched : { ...untouched, hasFailed: true });
    } finally {
      this.coming = null;
    }
  }

  private readonly takeOver = ({ default: Content }: PartModule<Props>): void => {
    if (this.state.Content !== Content) this.replace({ ...untouched, Content });
  };
}
