import type { ControllerContext } from '../../core/controller/ControllerContext';

/** One player on one link. Whatever was asked in another session must not act in this one. */
export class AccessSession {
  private epoch = 0;

  constructor(private readonly context: ControllerContext) {}

  /** What it returns says whether the player, his session and the link are still the same. */
  readonly capture = (): (() => boolean) => {
    const { lifetimes, model } = this.context;
    const { epoch } = this;
    const { id } = model.getState().user;
    const isSameLink = lifetimes.link.capture();
    return () => {
      const { user } = model.getState();
      return user.authenticated && user.id === id && this.epoch === epoch && isSameLink();
    };
  };

  end(): void {
    this.epoch += 1;
  }
}
