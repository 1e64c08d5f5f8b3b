import { Avatars } from '../account/avatars/Avatars';
import { CasinoGames } from '../account/casino/CasinoGames';
import { createCashDesk } from '../cash/createCashDesk';
import { getPokerGraphqlEndpoint } from '../core/connection/pokerGraphqlRequest';
import { gatherOperations } from '../core/controller/gatherOperations';
import type { ControllerFeatures } from '../core/controller/InteractionHandler';
import { DebugCardAccessController } from '../devtools/debugCards/DebugCardAccessController';
import { disableDebugCardAccessOnExit } from '../devtools/debugCards/disableDebugCardAccessOnExit';
import { createTournamentDesk } from '../tournaments/createTournamentDesk';
import { queryClient } from './queryClient';
import { casinoGameWindows } from './windows/casinoGameWindow';

/** What the controller needs only once somebody signs in. The login screen doesn't wait for it. */
export const controllerFeatures: ControllerFeatures = {
  createAvatars: (context) => gatherOperations([new Avatars(context)]),
  createCash: (context) => createCashDesk(context),
  createCasino: (context) => gatherOperations([new CasinoGames(context, casinoGameWindows)]),
  createDebugCardAccess: ({ connection, lifetimes, operations }) => {
    const access = new DebugCardAccessController({
      getSocketId: () => connection.getSocketId(),
      revokeVisibility: () => operations.revokeDebugCardVisibility(),
      disableKeepalive: () => {
        // A page without a session of its own would take the cards from the one in which the player is signed in.
        if (connection.credentials.ownSessionToken) disableDebugCardAccessOnExit(getPokerGraphqlEndpoint);
      },
    });
    lifetimes.link.atEnd(access.clearSession);
    return access;
  },
  createTournaments: (context) => createTournamentDesk(context, queryClient),
};
