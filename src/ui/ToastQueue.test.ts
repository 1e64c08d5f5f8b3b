/*
 * Checks `ToastQueue` on a fake clock: how long notices stay, which one gives way in a full queue,
 * and what happens to duplicates, held notices and reused keys. The queue takes its timers from
 * `globalThis` by default, so the fakes have to be installed before a notice is enqueued. The
 * tests then move time by hand and read the state.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ToastQueue } from './ToastQueue';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Leaves out notices on their way off, which stay in the state for another 200 ms.
 */
const shown = (queue: ToastQueue): unknown[] =>
  queue
    .getState()
    .filter((toast) => !toast.leaving)
    .map((toast) => toast.message);

test('each notice has its own time on the screen', () => {
  const queue = new ToastQueue({ autoHideDuration: 5000 });
  queue.enqueue('short', { autoHideDuration: 3000 });
  queue.enqueue('usual');
  queue.enqueue('kept', { persist: true });
  queue.enqueue('until closed', { autoHideDuration: null });
  // Cut to 600,000 ms, so it is gone at the last step, 663,000 ms in.
  queue.enqueue('endless', { autoHideDuration: 1e15 });
  vi.advanceTimersByTime(3000);
  expect(shown(queue)).toEqual(['usual', 'kept', 'until closed', 'endless']);
  vi.advanceTimersByTime(60_000);
  expect(shown(queue)).toEqual(['kept', 'until closed', 'endless']);
  vi.advanceTimersByTime(600_000);
  expect(shown(queue)).toEqual(['kept', 'until closed']);
  queue.close();
  vi.advanceTimersByTime(1000);
  expect(queue.getState()).toEqual([]);
});

test('a full queue gives up its oldest notice, and a lasting one last', () => {
  const queue = new ToastQueue({ maxShown: 3 });
  queue.enqueue('lasting', { persist: true });
  // Room for three: 'c' sends 'a' away, and 'd' drops 'b' at once because 'a' is still leaving.
  for (const message of ['a', 'b', 'c', 'd']) queue.enqueue(message);
  expect(shown(queue)).toEqual(['lasting', 'c', 'd']);
});

test('the same message is shown once, unless it is allowed to repeat', () => {
  const queue = new ToastQueue();
  const key = queue.enqueue('same');
  expect(queue.enqueue('same')).toBe(key);
  queue.enqueue('same', { preventDuplicate: false });
  expect(shown(queue)).toEqual(['same', 'same']);
  // Leaving notices don't count as duplicates, so the next 'same' gets in.
  queue.close();
  queue.enqueue('same');
  expect(shown(queue)).toEqual(['same']);
});

test('a notice that is being read stays, and then has its whole time again', () => {
  const queue = new ToastQueue({ autoHideDuration: 5000 });
  const key = queue.enqueue('read me');
  vi.advanceTimersByTime(4000);
  queue.hold(key);
  vi.advanceTimersByTime(60_000);
  queue.release(key);
  // 4000 of the new 5000 ms; what ran before the hold doesn't count.
  vi.advanceTimersByTime(4000);
  expect(shown(queue)).toEqual(['read me']);
  vi.advanceTimersByTime(1000);
  expect(shown(queue)).toEqual([]);
});

test('a key that comes back while its old notice leaves is shown anew and stays', () => {
  const queue = new ToastQueue();
  queue.enqueue('first', { key: 'seat' });
  queue.close('seat');
  queue.enqueue('second', { key: 'seat' });
  vi.advanceTimersByTime(1000);
  expect(queue.getState().map((toast) => toast.message)).toEqual(['second']);
});

test('a burst is drawn once, and what nobody can have read is gone at once', () => {
  const queue = new ToastQueue();
  const draw = vi.fn();
  queue.subscribe(draw);
  for (let number = 1; number <= 1000; number += 1) queue.enqueue(`notice ${number}`);
  // Five shown and 'notice 1' leaving make six; the later ones that give way are dropped without a
  // way out.
  expect(queue.getState().length).toBeLessThan(10);
  vi.advanceTimersByTime(100);
  expect(draw).toHaveBeenCalledTimes(1);
  expect(shown(queue)).toEqual(['notice 996', 'notice 997', 'notice 998', 'notice 999', 'notice 1000']);
  vi.advanceTimersByTime(5000);
  expect(shown(queue)).toEqual([]);
});
