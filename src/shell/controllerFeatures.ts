import { CashDesk } from '../cash/CashDesk';
import type { ControllerFeatures } from '../core/controller/InteractionHandler';
import { TournamentDesk } from '../tournaments/TournamentDesk';
import { queryClient } from './queryClient';

/** What the controller needs only once somebody signs in. The login screen doesn't wait for it. */
export const controllerFeatures: ControllerFeatures = {
  createCash: (context) => new CashDesk(context),
  createTournaments: (context) => new TournamentDesk(context, queryClient),
};
