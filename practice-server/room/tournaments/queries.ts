/*
 * Answers GraphQL queries about tournaments for the player who asks. Resolvers find the
 * tournament, work out that player's access, and leave the description to the lobby and schedule
 * helpers. A tournament that can't be found is an error when asked for alone, but is simply left
 * out of the live rows.
 */
import { GraphQLError } from 'graphql';
import { toIsoTime } from '../../ground/clock';
import { MOST_LIVE_ROWS } from '../../ground/limits';
import type { Tournament } from '../../tournaments/Tournament';
import type { GuardedTournament } from '../../tournaments/TournamentAccess';
import type { Asker } from '../Asker';
import { describeLive, describeLobby, isRegistered, type Viewer } from './lobbyDetails';
import { describeForSchedule } from './scheduleItem';
import { findSchedulePage, type ScheduleQuery } from './schedulePage';
import type { UnlockRequest } from './UnlockDesk';

const NOT_AVAILABLE = 'This tournament is no longer available.';

/** What is asked about tournaments over GraphQL. */
export const tournamentResolvers = {
  tournamentSchedule: (query: ScheduleQuery, asker: Asker) => {
    // The page is chosen from all tournaments, protected ones included; access only affects how
    // each item is described.
    const { tournaments, nextCursor } = findSchedulePage(asker.room.tournaments.all, query);
    return {
      items: tournaments.map((tournament) => describeForSchedule(tournament, hasAccess(tournament, asker))),
      nextCursor,
      hasNextPage: nextCursor !== null,
    };
  },
  tournamentLobbyLiveRows: ({ gameIdsIn }: { gameIdsIn: readonly string[] }, asker: Asker) => {
    // Counted before duplicates are removed, so repeated ids use up the limit too.
    if (gameIdsIn.length > MOST_LIVE_ROWS) throw new GraphQLError(`Ask for ${MOST_LIVE_ROWS} tournaments at most.`);
    const { clock, tournaments } = asker.room;
    // The set drops repeats and the empty list drops unknown ids: for a, a and x, with x unknown,
    // one row comes back. Clients must match rows by gameId, not by position.
    const found = [...new Set(gameIdsIn)].flatMap((gameId) => tournaments.find(gameId) ?? []);
    return {
      serverTime: toIsoTime(clock.now()),
      items: found.map((tournament) => describeLive(tournament, toViewer(tournament, asker), clock.now())),
    };
  },
  tournamentLobbyDetails: ({ gameId }: { gameId: string }, asker: Asker) => {
    // Looks among the current tournaments, while the access status below asks the history.
    const tournament = findTournament(gameId, asker);
    return describeLobby(tournament, toViewer(tournament, asker), asker.room.clock.now());
  },
  tournamentAccessStatus: ({ gameId }: { gameId: string }, asker: Asker) => {
    // Also of one that is over, for who was in it.
    const tournament = asker.room.tournamentHistory.findGuarded(asker.userId, gameId);
    if (!tournament) throw new GraphQLError(NOT_AVAILABLE);
    return {
      gameId,
      isPasswordProtected: tournament.terms.password !== null,
      hasAccess: hasAccess(tournament, asker),
      isRegistered: isRegistered(tournament, asker.userId),
    };
  },
  // A denied password comes back as a code in the result, not as a GraphQL error.
  unlockTournamentAccess: ({ input }: { input: UnlockRequest }, { room, userId }: Asker) =>
    room.unlockDesk.unlock(userId, input),
};

/**
 * Throws instead of returning undefined, so callers can use the result directly.
 */
function findTournament(gameId: string, { room }: Asker): Tournament {
  const tournament = room.tournaments.find(gameId);
  if (!tournament) throw new GraphQLError(NOT_AVAILABLE);
  return tournament;
}

function toViewer(tournament: Tournament, asker: Asker): Viewer {
  return { userId: asker.userId, hasAccess: hasAccess(tournament, asker) };
}

/**
 * Takes the narrower GuardedTournament, so that it serves both current tournaments and those found
 * in the history.
 */
function hasAccess(tournament: GuardedTournament, { room, userId }: Asker): boolean {
  return room.tournaments.access.hasAccess(userId, tournament);
}
