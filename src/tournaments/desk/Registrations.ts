import type { ControllerContext } from '../../core/controller/ControllerContext';

/** Signs the player up for tournaments and off again. */
export class Registrations {
  protected readonly context: ControllerContext;

  constructor(context: ControllerContext) {
    this.context = context;
  }

  readonly signUpForTournament = (_gameId: string): void => {};

  readonly unsignFromTournament = (_gameId: string): void => {};

  readonly registerForTournamentWithTicket = (_gameId: string, _ticketId: string): void => {};

  readonly handleTournamentPlayerUnregistered = (_data: unknown): void => {};
}
