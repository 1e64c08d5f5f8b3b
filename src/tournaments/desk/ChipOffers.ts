import type { ControllerContext } from '../../core/controller/ControllerContext';

/** Rebuys and add-ons: what the server offers at a tournament's table, and what the player answers. */
export class ChipOffers {
  protected readonly context: ControllerContext;

  constructor(context: ControllerContext) {
    this.context = context;
  }

  readonly requestTournamentAddonGetOffer = (_gameId: string): void => {};

  readonly sendTournamentRebuyAccept = (_gameId: string): void => {};

  readonly sendTournamentRebuyDecline = (_gameId: string): void => {};

  readonly sendTournamentAddonAccept = (_gameId: string): void => {};

  readonly sendTournamentAddonDecline = (_gameId: string): void => {};

  readonly attachRebuyOfferToTournamentRoom = (_data: unknown): void => {};

  readonly attachAddonOfferToTournamentRoom = (_data: unknown): void => {};

  readonly handleTournamentAddonResult = (_data: unknown): void => {};

  readonly handleTournamentError = (_data: unknown): void => {};
}
