import type { ControllerContext } from '../../core/controller/ControllerContext';

/** One player on one link. Whatever was asked in another session must not act in this one. */
export class AccessSession {
  private epoch = 0;

  constructor(private readonly context: ControllerContext) {}

  /** What it returns says whether the player, his session and the link are still the same. */
  readonly capture = (): (() => boolean) => {
    const { connection, model } = this.context;
    const { epoch } = this;
    const { id } = model.getState().user;
    const socketId = connection.getSocketId();
    return () => {
      const { user } = model.getState();
      return user.authenticated && user.id === id && this.epoch === epoch && connection.getSocketId() === socketId;
    };
  };

  end(): void {
    this.epoch += 1;
  }
}
