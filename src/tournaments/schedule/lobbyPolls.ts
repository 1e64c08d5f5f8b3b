import { keepPreviousData, queryOptions, skipToken } from '@tanstack/react-query';
import { logLiveRowsDebug, logLobbyDetailsDebug, traceTournamentLobby } from '../record/lobbyDiagnostics';
import {
  detailsTournament,
  normalizeLiveRowsAnswer,
  normalizeLobbyDetails,
  type LiveRowsAnswer,
} from '../record/normalizeTournaments';
import { isFinishedTournamentStatus } from '../record/registration';
import { knownRegistrations } from '../registration/knownRegistrations';
import { scheduleKeys } from './scheduleKeys';
import {
  fetchTournamentLobbyDetails,
  fetchTournamentLobbyLiveRows,
  type LiveRowsRequest,
  type LobbyDetailsRequest,
} from './scheduleRequests';
import { scheduleRefetchIntervalMs } from './useTournamentSchedule';

export const lobbyPollIntervalMs = 5000;
/** On a slow link an answer may take longer than the next question, but not for ever. */
const MAX_WAIT_MS = 3 * lobbyPollIntervalMs;

/**
 * Screens that look at the same share one answer until the next is due. Nothing is kept that nobody looks at: it would be
 * taken for how things stand.
 */
const polled = { refetchInterval: lobbyPollIntervalMs, staleTime: lobbyPollIntervalMs, gcTime: 0 };

/** How these tournaments stand now, and whether the player is in. */
export async function readLiveRows(request: LiveRowsRequest, signal: AbortSignal): Promise<LiveRowsAnswer> {
  const read = (limit: AbortSignal) => fetchTournamentLobbyLiveRows(request, limit);
  const question = { request, requestKey: request.gameIdsIn.join('|') };
  const remember = knownRegistrations.ask();
  const answer = normalizeLiveRowsAnswer(await ask('lobby-live-rows', question, signal, read));
  logLiveRowsDebug('lobby-live-rows-response', request, answer);
  remember(answer.items);
  return answer;
}

/** The same of the tournaments in sight, again and again. */
export function liveRowsQuery(request: LiveRowsRequest | null) {
  const gameIds = request?.gameIdsIn ?? [];
  return queryOptions({
    ...polled,
    queryKey: scheduleKeys.liveRows(gameIds),
    // When others come into sight, those that stay keep their counters until the answer for all of them is there.
    placeholderData: keepPreviousData,
    queryFn: request ? ({ signal }) => readLiveRows(request, signal) : skipToken,
  });
}

/** All about one tournament. */
export function lobbyDetailsQuery(request: LobbyDetailsRequest | null) {
  const gameId = request?.gameId ?? '';
  return queryOptions({
    ...polled,
    queryKey: scheduleKeys.details(gameId),
    queryFn: request
      ? async ({ signal }) => {
          const read = (limit: AbortSignal) => fetchTournamentLobbyDetails(request, limit);
          const remember = knownRegistrations.ask();
          const answer = normalizeLobbyDetails(
            await ask('lobby-details', { request, requestKey: gameId }, signal, read),
          );
          const tournament = detailsTournament(answer);
          const extra = { request, responseServerTime: answer.serverTime };
          logLobbyDetailsDebug('lobby-details-response', tournament, extra);
          if (tournament) remember([tournament]);
          return answer;
        }
      : skipToken,
    // Once it is over there is hardly anything new.
    refetchInterval: ({ state }) =>
      isFinishedTournamentStatus(detailsTournament(state.data)?.status)
        ? scheduleRefetchIntervalMs
        : lobbyPollIntervalMs,
  });
}

let sequence = 0;

/** `tag`: in the console's traces. */
async function ask<Answer>(
  tag: string,
  question: { request: unknown; requestKey: string },
  signal: AbortSignal,
  read: (signal: AbortSignal) => Promise<Answer>,
): Promise<Answer> {
  sequence += 1;
  traceTournamentLobby(`${tag}-request`, { ...question, sequence });
  const reading = new AbortController();
  const giveUp = (): void => reading.abort(new DOMException('No answer in time', 'TimeoutError'));
  const timer = setTimeout(giveUp, MAX_WAIT_MS);
  const obey = (): void => reading.abort();
  signal.addEventListener('abort', obey);
  try {
    return await read(reading.signal);
  } catch (error) {
    const message = error instanceof Error ? error.message : String(error);
    if (!signal.aborted) traceTournamentLobby(`${tag}-error`, { ...question, error: message });
    throw error;
  } finally {
    clearTimeout(timer);
    signal.removeEventListener('abort', obey);
  }
}
