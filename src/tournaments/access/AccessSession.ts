import type { ControllerContext } from '../../core/controller/ControllerContext';
import { Lifetime } from '../../core/Lifetimes';

/** One player on one link. Whatever was asked in another session must not act in this one. */
export class AccessSession {
  private readonly lifetime = new Lifetime();
  readonly atEnd = this.lifetime.atEnd;
  readonly end = this.lifetime.end;

  constructor(private readonly context: ControllerContext) {
    context.lifetimes.link.atEnd(this.end);
  }

  /** What it returns says whether the player, his session and the link are still the same. */
  readonly capture = (): (() => boolean) => {
    const { lifetimes, model } = this.context;
    const { id } = model.getState().user;
    const isSameSession = this.lifetime.capture();
    const isSameLink = lifetimes.link.capture();
    return () => {
      const { user } = model.getState();
      return user.authenticated && user.id === id && isSameSession() && isSameLink();
    };
  };
}
