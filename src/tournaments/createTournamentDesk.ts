import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../core/controller/ControllerContext';
import { gatherOperations } from '../core/controller/gatherOperations';
import type { TournamentOperations } from '../core/controller/operations';
import { createTournamentAccess } from './access';
import { refreshTournamentSchedule } from './access/server/accessQueries';
import { ChipOffers } from './desk/ChipOffers';
import { RankingsFeed } from './desk/RankingsFeed';
import { Registrations } from './desk/Registrations';
import { TableMoves } from './desk/TableMoves';
import { TournamentNews } from './desk/TournamentNews';
import { TournamentRequests } from './TournamentRequests';

/** All of the controller's dealings with tournaments. Each concern has a class of its own. */
export function createTournamentDesk(context: ControllerContext, queryClient: QueryClient): TournamentOperations {
  const requests = new TournamentRequests(context);
  const access = createTournamentAccess(context, queryClient, requests);
  const registrations = new Registrations(context, requests, queryClient);
  return gatherOperations(
    [
      registrations,
      new ChipOffers(context, requests),
      new TournamentNews(context),
      new TableMoves(context),
      new RankingsFeed(context),
    ],
    {
      ...access,
      handleTournamentAccessProtocolResult: (event, data) => {
        const result = access.handleTournamentAccessProtocolResult(event, data);
        if (result.terminal) registrations.noteResult(event, data);
        return result;
      },
      refreshTournamentSchedule: () => void refreshTournamentSchedule(queryClient),
    } satisfies Partial<TournamentOperations>,
  );
}
