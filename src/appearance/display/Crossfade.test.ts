/*
 * Tests Crossfade on fake timers, so that the length of a fade can be checked to the millisecond.
 * A helper keeps the preparation of each value open until the test settles it by hand, which lets
 * the tests choose the order in which values come, fail or are given up. Time is moved with the
 * async timer calls where promises are involved, because their callbacks must run before the state
 * is read.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { APPEARANCE_CROSSFADE_MS, Crossfade, type CrossfadeOptions } from './Crossfade';
import { createAppearanceAbortError } from './preloadAppearanceImage';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Each picture waits until the test lets it come or fail. */
function loadByHand() {
  const arrivals = new Map<string, { come: () => void; fail: () => void }>();
  const failures: string[] = [];
  const options: CrossfadeOptions<string> = {
    prepare: (value, signal) =>
      new Promise((resolve, reject) => {
        // Rejects on abort as a real preload does. The entry stays in arrivals, but calling come
        // afterwards has no effect, since a promise settles once.
        signal.addEventListener('abort', () => reject(createAppearanceAbortError()));
        arrivals.set(value, { come: resolve, fail: () => reject(new Error('404')) });
      }),
    onPrepareError: (_error, value) => failures.push(value),
  };
  return { arrivals, failures, options };
}

test('shows the next picture when it has come, over the one before it, which then goes', async () => {
  const { arrivals, options } = loadByHand();
  const crossfade = new Crossfade('old');
  crossfade.show('new', options);
  // Far longer than a fade, to show that waiting for a preparation has no time limit.
  await vi.advanceTimersByTimeAsync(5000);
  expect(crossfade.getState()).toEqual({ current: 'old', outgoing: null, generation: 0 });

  arrivals.get('new')!.come();
  // The commit runs before the clock moves, so the fade starts now: at 219 ms the old value is
  // still there, and one more reaches 220.
  await vi.advanceTimersByTimeAsync(APPEARANCE_CROSSFADE_MS - 1);
  expect(crossfade.getState()).toEqual({ current: 'new', outgoing: 'old', generation: 1 });
  await vi.advanceTimersByTimeAsync(1);
  expect(crossfade.getState()).toEqual({ current: 'new', outgoing: null, generation: 1 });
});

test('never shows what was given up while it loaded, and keeps the old picture when the new one fails', async () => {
  const { arrivals, failures, options } = loadByHand();
  const crossfade = new Crossfade('old');
  crossfade.show('slow', options);
  // Aborts the preparation of "slow", which is therefore neither shown nor listed among the
  // failures.
  crossfade.show('broken', options);
  arrivals.get('slow')!.come();
  arrivals.get('broken')!.fail();
  await vi.advanceTimersByTimeAsync(0);
  expect(crossfade.getState().current).toBe('old');
  expect(failures).toEqual(['broken']);

  crossfade.show('late', options);
  crossfade.stop();
  arrivals.get('late')!.come();
  await vi.advanceTimersByTimeAsync(0);
  expect(crossfade.getState().current).toBe('old');
});

test('swaps at once what needs no preparation, without a fade where none is possible', () => {
  const crossfade = new Crossfade({ name: 'a', detail: 1 });
  const options = { getIdentity: ({ name }: { name: string }) => name };
  // The identity is still "a", so the value is replaced in place: detail becomes 2 and generation
  // stays 0.
  crossfade.show({ name: 'a', detail: 2 }, options);
  expect(crossfade.getState()).toEqual({ current: { name: 'a', detail: 2 }, outgoing: null, generation: 0 });
  crossfade.show({ name: 'b', detail: 1 }, { ...options, canTransition: () => false });
  expect(crossfade.getState()).toMatchObject({ current: { name: 'b' }, outgoing: null, generation: 1 });
  crossfade.show({ name: 'c', detail: 1 }, options);
  expect(crossfade.getState().outgoing).toMatchObject({ name: 'b' });
  // Again the same identity, so generation stays 2, but switching fades off ends the running one
  // from "b" at once.
  crossfade.show({ name: 'c', detail: 1 }, { ...options, enabled: false });
  expect(crossfade.getState()).toMatchObject({ outgoing: null, generation: 2 });
});
