import type { ControllerContext } from '../../core/controller/ControllerContext';

/** What the server tells of tournaments under way: their start, their end, and who is out. */
export class TournamentNews {
  protected readonly context: ControllerContext;

  constructor(context: ControllerContext) {
    this.context = context;
  }

  readonly notifyTournamentStarted = (_data: unknown): void => {};

  readonly notifyTournamentEnded = (_data: unknown): void => {};

  readonly handleTournamentEliminationStatus = (_data: unknown): void => {};

  readonly setGameId = (_data: unknown): void => {};
}
