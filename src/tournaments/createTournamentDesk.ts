import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../core/controller/ControllerContext';
import { gatherOperations } from '../core/controller/gatherOperations';
import type { TournamentOperations } from '../core/controller/operations';
import { createTournamentAccess } from './access';
import { refreshTournamentSchedule } from './access/server/accessQueries';
import { ChipOffers } from './desk/ChipOffers';
import { PlaceRequests } from './desk/PlaceRequests';
import { RankingsFeed } from './desk/RankingsFeed';
import { Registrations } from './desk/Registrations';
import { TableMoves } from './desk/TableMoves';
import { TournamentNews } from './desk/TournamentNews';

/**
 * All of the controller's dealings with tournaments. Each concern has a class of its own.
 *
 * What costs money is paid once. A place, a rebuy and an add-on keep their request id until the server has answered, or
 * the player has what he wanted, over however many links: who asks again asks under the same id, and the server does it
 * once. The next purchase has an id of its own, and whose answer an answer is, `SentRequests` says. The client never asks
 * again by itself, since the player may have changed his mind.
 * - A place, and giving it back (`desk/PlaceRequests`): if the answer was lost with its link, the server is asked over the
 *   next one whether he is in. If that isn't what he wanted, he reads so.
 * - Chips (`desk/OpenOffers`): their offer stands until the answer or the chips have come, or its time is up. Then he
 *   reads that his purchase isn't confirmed.
 *
 * All else can be done twice. Who opens a lobby or a table reads that he waits while the server is asked whether he may
 * (`access/WaitingNotices`). His wish ends with the link, with the screen that wanted it, or when no answer comes
 * (`access/AccessIntents`). A table that was open is asked for again (`core/rooms/RejoiningTables`).
 */
export function createTournamentDesk(context: ControllerContext, queryClient: QueryClient): TournamentOperations {
  const access = createTournamentAccess(context, queryClient);
  const registrations = new Registrations(context, new PlaceRequests(context), queryClient);
  return gatherOperations(
    [
      registrations,
      new ChipOffers(context),
      new TournamentNews(context),
      new TableMoves(context),
      new RankingsFeed(context),
    ],
    {
      ...access,
      handleTournamentAccessProtocolResult: (event, data) => {
        const result = access.handleTournamentAccessProtocolResult(event, data);
        registrations.noteResult(event, data);
        return result;
      },
      refreshTournamentSchedule: () => void refreshTournamentSchedule(queryClient),
    } satisfies Partial<TournamentOperations>,
  );
}
