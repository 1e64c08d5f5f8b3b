/*
 * Checks the polling of live rows against a mocked server, on fake time. Each question gets its
 * own number as the player count, so the count on screen tells which question was answered.
 * answerTimes sets the delay of each answer and has to be filled before the first question.
 */
import { getEventListeners } from 'node:events';
import { environmentManager, QueryClient, QueryObserver } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { liveRowsQuery, readLiveRows } from './lobbyPolls';
import { fetchTournamentLobbyLiveRows } from './scheduleRequests';

vi.mock('./scheduleRequests');

/** How long each question waits for its answer; beyond the list, no time. */
let answerTimes: number[];
let asked: number;

beforeEach(() => {
  vi.useFakeTimers();
  // On a server nothing is asked again.
  environmentManager.setIsServer(() => false);
  asked = 0;
  vi.mocked(fetchTournamentLobbyLiveRows).mockImplementation((_, signal) => {
    const registeredPlayerCount = (asked += 1);
    return new Promise((resolve, reject) => {
      // Without this a question given up would stay pending for ever, and no further one would
      // follow it.
      signal!.addEventListener('abort', () => reject(signal!.reason as Error));
      const answer = { items: [{ gameId: 'g1', registeredPlayerCount }] };
      setTimeout(() => resolve(answer), answerTimes[registeredPlayerCount - 1] ?? 0);
    });
  });
});
afterEach(() => vi.useRealTimers());

it('waits for answers that take longer than the next question, but not for ever', async () => {
  // The first answer comes after the 5 s interval but within the 15 s limit; the second would take
  // an hour.
  answerTimes = [7000, 3_600_000];
  const observer = new QueryObserver(new QueryClient(), liveRowsQuery({ gameIdsIn: ['g1'] }));
  const stop = observer.subscribe(() => {});
  const readCount = (): number | undefined => observer.getCurrentResult().data?.items[0]!.registeredPlayerCount;
  await vi.advanceTimersByTimeAsync(8000);
  expect([asked, readCount()]).toEqual([1, 1]);

  // At 18 s the second question is still waiting, and the first count stays on show.
  await vi.advanceTimersByTimeAsync(10_000);
  expect([asked, readCount()]).toEqual([2, 1]);
  // Only a third or later question can give more than 2, so the second must have been given up.
  await vi.advanceTimersByTimeAsync(15_000);
  expect(readCount()).toBeGreaterThan(2);
  stop();
});

it('leaves nothing behind at the signal of a question that is asked again and again', async () => {
  answerTimes = [];
  const { signal } = new AbortController();
  const answer = readLiveRows({ gameIdsIn: ['g1'] }, signal);
  // The one listener is that of readLiveRows; the mock listens at the inner signal it is handed.
  expect(getEventListeners(signal, 'abort')).toHaveLength(1);
  await vi.runAllTimersAsync();
  await answer;
  expect(getEventListeners(signal, 'abort')).toHaveLength(0);
});
