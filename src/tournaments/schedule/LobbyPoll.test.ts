/*
 * Takes a poll through a slow answer and a hopeless one on fake time. Bare event targets take the
 * place of window and document, which start() needs.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { LobbyPoll } from './LobbyPoll';
import { POLLING_REFRESH_EVENT } from './scheduleKeys';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('waits for answers that take longer than the next question, but not for ever', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', Object.assign(new EventTarget(), { visibilityState: 'visible' }));
  let answerTime = 7000;
  let asked = 0;
  const read = (): Promise<number> => {
    asked += 1;
    const answer = asked;
    return new Promise((resolve) => setTimeout(() => resolve(answer), answerTime));
  };
  const poll = new LobbyPoll({ tag: 'test', read, keyOf: String, trace: () => {} });
  poll.start('g1');
  await vi.advanceTimersByTimeAsync(8000);
  expect(poll.getState().data).toBe(1);

  answerTime = 3_600_000;
  window.dispatchEvent(new Event(POLLING_REFRESH_EVENT));
  // Asked at 8 seconds, this question is left alone by the ticks at 10, 15 and 20. At 25 it is 17
  // seconds old, over the limit of 15, so a third one goes out and is answered 100 ms later.
  expect(asked).toBe(2);
  answerTime = 100;
  await vi.advanceTimersByTimeAsync(20_000);
  expect(poll.getState().data).toBeGreaterThan(2);
  poll.stop();
});
