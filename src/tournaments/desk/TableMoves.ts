import type { ControllerContext } from '../../core/controller/ControllerContext';

/** The server evens out a tournament's tables and takes the player, with his window, to another one. */
export class TableMoves {
  protected readonly context: ControllerContext;

  constructor(context: ControllerContext) {
    this.context = context;
  }

  readonly handleTournamentTableMove = (_state: unknown): void => {};
}
