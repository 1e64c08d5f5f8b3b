/**
 * The way into tournaments that need a password, and what hides them from whoever hasn't given it.
 *
 * What a player wants at a tournament starts in `AccessIntents`, and waits until `TournamentAccess` has opened the way.
 * What the server says to it comes to `AccessReplies`; all else that tells of tournaments passes `AccessGate`.
 * - `server/`: what the server is asked about access, and what its answers mean
 * - `knowledge/`: decides which tournaments are open to the player
 * - `password/`: asks him for the password
 * - `redaction/`: takes what he may not see out of data and caches; `redactTournament` says which function is for what
 * - `view/`: what screens use, and the lock beside a tournament's name
 */
import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../../core/controller/ControllerContext';
import { gatherOperations } from '../../core/controller/gatherOperations';
import type { TournamentOperations } from '../../core/controller/operations';
import { AccessGate } from './AccessGate';
import { AccessIntents } from './AccessIntents';
import { AccessReplies } from './AccessReplies';
import { AccessSession } from './AccessSession';
import { TournamentAccess } from './TournamentAccess';

export function createTournamentAccess(context: ControllerContext, queryClient: QueryClient) {
  const session = new AccessSession(context);
  const tournamentAccess = new TournamentAccess(context, queryClient, session);
  const gate = new AccessGate(context, tournamentAccess);
  const intents = new AccessIntents(context, session, tournamentAccess, gate);
  const replies = new AccessReplies(context, session, tournamentAccess, intents);
  return gatherOperations([gate, intents, replies], {
    tournamentAccess,
    captureTournamentAccessSession: session.capture,
    resetTournamentAccessConnection: session.end,
    clearTournamentAccessRuntime: () => {
      session.end();
      tournamentAccess.forgetPlayer();
    },
  } satisfies Partial<TournamentOperations>);
}
