import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { AccessSession } from './AccessSession';

/** An answer that comes sooner needs no notice. */
const UNNOTICED_MS = 800;

/** Tells the player that what he wants at a tournament waits for the server, once that takes long enough to wonder. */
export class WaitingNotices {
  /** By request id. */
  private readonly timers = new Map<string, unknown>();

  constructor(
    private readonly context: ControllerContext,
    session: AccessSession,
  ) {
    session.atEnd(() => {
      for (const requestId of this.timers.keys()) this.end(requestId);
    });
  }

  start(requestId: string, name: string): void {
    const { operations, texts, timers } = this.context;
    const show = (): void => {
      const message = texts.t('Notifications:tournament.waitingForServer', { name });
      operations.tell({ message, variant: 'info', key: requestId, autoHideDuration: null, urgency: 'important' });
    };
    this.timers.set(requestId, timers.setTimeout(show, UNNOTICED_MS));
  }

  end(requestId: string): void {
    if (!this.timers.has(requestId)) return;
    this.context.timers.clearTimeout(this.timers.get(requestId));
    this.timers.delete(requestId);
    this.context.operations.closeSnackbar(requestId);
  }
}
