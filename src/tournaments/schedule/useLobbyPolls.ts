import { useQuery, type UseQueryResult } from '@tanstack/react-query';
import { useEffect } from 'react';
import type { TournamentRecord } from '../../protocol/tournament';
import type { LiveRowsAnswer, LobbyDetailsAnswer } from '../record/normalizeTournaments';
import { liveRowsQuery, lobbyDetailsQuery } from './lobbyPolls';
import { POLLING_REFRESH_EVENT } from './scheduleKeys';
import type { LiveRowsRequest, LobbyDetailsRequest } from './scheduleRequests';

export function liveRowsRequestFor(records: readonly TournamentRecord[]): LiveRowsRequest | null {
  const gameIdsIn = records.map(({ gameId }) => gameId).filter(Boolean);
  return gameIdsIn.length > 0 ? { gameIdsIn } : null;
}

export function lobbyDetailsRequestFor(gameId: string | null | undefined): LobbyDetailsRequest | null {
  return gameId ? { gameId } : null;
}

export function liveRowItems(request: LiveRowsRequest | null, answer: LiveRowsAnswer | undefined): TournamentRecord[] {
  return request && answer ? answer.items : [];
}

/** How the tournaments in sight stand now. A failed question leaves what the last one has told. */
export function useLobbyLiveRows(request: LiveRowsRequest | null): UseQueryResult<LiveRowsAnswer> {
  const query = useQuery(liveRowsQuery(request));
  useRefreshes(request !== null, query.refetch);
  return query;
}

/** All about one tournament, in the same way. */
export function useLobbyDetails(request: LobbyDetailsRequest | null): UseQueryResult<LobbyDetailsAnswer> {
  const query = useQuery(lobbyDetailsQuery(request));
  useRefreshes(request !== null, query.refetch);
  return query;
}

/** Asks at once when the player comes back to the window, and whenever something has happened to a tournament. */
function useRefreshes(isAsking: boolean, refetch: UseQueryResult['refetch']): void {
  useEffect(() => {
    if (!isAsking) return undefined;
    // A question that is on its way will do.
    const askAgain = (): void => void refetch({ cancelRefetch: false });
    const askIfVisible = (): void => {
      if (document.visibilityState === 'visible') askAgain();
    };
    window.addEventListener('focus', askIfVisible);
    window.addEventListener(POLLING_REFRESH_EVENT, askAgain);
    return () => {
      window.removeEventListener('focus', askIfVisible);
      window.removeEventListener(POLLING_REFRESH_EVENT, askAgain);
    };
  }, [isAsking, refetch]);
}
