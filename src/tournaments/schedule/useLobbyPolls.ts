import { useEffect, useState, useSyncExternalStore } from 'react';
import type { TournamentRecord } from '../../protocol/tournament';
import { logLiveRowsDebug, logLobbyDetailsDebug } from '../record/lobbyDiagnostics';
import {
  detailsTournament,
  normalizeLiveRowsAnswer,
  normalizeLobbyDetails,
  type LiveRowsAnswer,
  type LobbyDetailsAnswer,
} from '../record/normalizeTournaments';
import { LobbyPoll, type LobbyPollKind, type LobbyPollState } from './LobbyPoll';
import {
  fetchTournamentLobbyDetails,
  fetchTournamentLobbyLiveRows,
  type LiveRowsRequest,
  type LobbyDetailsRequest,
} from './scheduleRequests';

type PolledState<Answer> = LobbyPollState<Answer> & Pick<LobbyPoll<unknown, Answer>, 'refetch'>;

const liveRows: LobbyPollKind<LiveRowsRequest, LiveRowsAnswer> = {
  tag: 'lobby-live-rows',
  keyOf: ({ gameIdsIn }) => gameIdsIn.join('|'),
  read: async (request, signal) => normalizeLiveRowsAnswer(await fetchTournamentLobbyLiveRows(request, signal)),
  trace: (request, answer) => logLiveRowsDebug('lobby-live-rows-response', request, answer),
};

const details: LobbyPollKind<LobbyDetailsRequest, LobbyDetailsAnswer> = {
  tag: 'lobby-details',
  keyOf: ({ gameId }) => gameId,
  read: async (request, signal) => normalizeLobbyDetails(await fetchTournamentLobbyDetails(request, signal)),
  trace: (request, answer) => {
    const extra = { request, responseServerTime: answer.serverTime };
    logLobbyDetailsDebug('lobby-details-response', detailsTournament(answer), extra);
  },
};

export function liveRowsRequestFor(records: readonly TournamentRecord[]): LiveRowsRequest | null {
  const gameIdsIn = records.map(({ gameId }) => gameId).filter(Boolean);
  return gameIdsIn.length > 0 ? { gameIdsIn } : null;
}

export function lobbyDetailsRequestFor(gameId: string | null | undefined): LobbyDetailsRequest | null {
  return gameId ? { gameId } : null;
}

export function liveRowItems(request: LiveRowsRequest | null, answer: LiveRowsAnswer | null): TournamentRecord[] {
  return request && answer ? answer.items : [];
}

/** How the tournaments in sight stand now. */
export function useLobbyLiveRows(request: LiveRowsRequest | null): PolledState<LiveRowsAnswer> {
  return usePoll(liveRows, request);
}

/** All about one tournament. */
export function useLobbyDetails(request: LobbyDetailsRequest | null): PolledState<LobbyDetailsAnswer> {
  return usePoll(details, request);
}

function usePoll<Request, Answer>(kind: LobbyPollKind<Request, Answer>, request: Request | null): PolledState<Answer> {
  const [poll] = useState(() => new LobbyPoll(kind));
  const key = request && kind.keyOf(request);
  useEffect(() => {
    poll.start(request);
    return () => poll.stop();
    // oxlint-disable-next-line react/exhaustive-deps -- equal keys are the same question, however often it is put anew
  }, [poll, key]);
  return { ...useSyncExternalStore(poll.subscribe, poll.getState), refetch: poll.refetch };
}
