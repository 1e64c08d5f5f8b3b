import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../core/controller/ControllerContext';
import { gatherOperations } from '../core/controller/gatherOperations';
import type { TournamentOperations } from '../core/controller/operations';
import { refreshTournamentSchedule } from './access/server/accessQueries';
import { AccessGate } from './access/AccessGate';
import { TournamentAccess } from './access/TournamentAccess';
import { AccessIntents } from './access/AccessIntents';
import { AccessReplies } from './access/AccessReplies';
import { AccessSession } from './access/AccessSession';
import { ChipOffers } from './desk/ChipOffers';
import { RankingsFeed } from './desk/RankingsFeed';
import { Registrations } from './desk/Registrations';
import { TableMoves } from './desk/TableMoves';
import { TournamentNews } from './desk/TournamentNews';
import { knownRegistrations } from './registration/knownRegistrations';

/** All of the controller's dealings with tournaments. Each concern has a class of its own. */
export function createTournamentDesk(context: ControllerContext, queryClient: QueryClient): TournamentOperations {
  const session = new AccessSession(context);
  const tournamentAccess = new TournamentAccess(context, queryClient);
  const gate = new AccessGate(context, tournamentAccess);
  const intents = new AccessIntents(context, session, tournamentAccess, gate);
  const replies = new AccessReplies(context, session, tournamentAccess, intents);
  const registrations = new Registrations(context);

  /** The link is gone, and with it every answer that was waited for. */
  const resetTournamentAccessConnection = (): void => {
    session.end();
    intents.giveUpAll();
    replies.clear();
    tournamentAccess.reset();
  };

  return gatherOperations(
    gate,
    intents,
    replies,
    registrations,
    new ChipOffers(context),
    new TournamentNews(context),
    new TableMoves(context),
    new RankingsFeed(context),
    {
      tournamentAccess,
      captureTournamentAccessSession: session.capture,
      resetTournamentAccessConnection,
      /** The player is gone, or another one has come. */
      clearTournamentAccessRuntime: () => {
        resetTournamentAccessConnection();
        tournamentAccess.forgetPlayer();
        knownRegistrations.forget();
        context.operations.clearRoomProtocolMemory();
      },
      handleTournamentAccessProtocolResult: (event, data) => {
        const result = replies.handleTournamentAccessProtocolResult(event, data);
        if (result.terminal) registrations.noteResult(event, data);
        return result;
      },
      refreshTournamentSchedule: () => void refreshTournamentSchedule(queryClient),
    } satisfies Partial<TournamentOperations>,
  );
}
