/*
 * Checks that a request made of SharedTime goes to each joined window, that the first answer runs
 * its callback once, and that the others are withdrawn. Two fake windows hold their callbacks
 * until a test calls `answer`, and `now` is a plain variable, so due times follow from numbers set
 * by hand. Callbacks write to `calls`, while `delays` shows what a window is still being asked
 * for.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { beforeEach, expect, test } from 'vitest';
import { SharedTime, type TimeSource } from './SharedTime';

// The flag gives `gc` only to contexts made after it, so it has to come before the new one below.
setFlagsFromString('--expose-gc');
const collectGarbage = runInNewContext('gc') as () => void;

/** A window whose timers and frames come when the test says so. */
class FakeSource implements TimeSource {
  private lastId = 0;
  private readonly waiting = new Map<number, { callback: () => void; delayMs: number }>();

  readonly setTimeout = (callback: () => void, delayMs = 0): number => {
    this.waiting.set((this.lastId += 1), { callback, delayMs });
    return this.lastId;
  };
  readonly clearTimeout = (id: number): void => void this.waiting.delete(id);
  readonly requestAnimationFrame = (callback: () => void): number => this.setTimeout(callback);
  /**
   * Frames and timers share one map and one run of ids, so the same function withdraws both.
   */
  readonly cancelAnimationFrame = this.clearTimeout;

  get delays(): number[] {
    return [...this.waiting.values()].map(({ delayMs }) => delayMs);
  }

  answer(): void {
    // Copied and cleared first: what a callback asks for while it runs, as an interval does, waits
    // for the next answer.
    const due = [...this.waiting.values()];
    this.waiting.clear();
    for (const { callback } of due) callback();
  }
}

let now: number;
let page: FakeSource;
let popup: FakeSource;
let time: SharedTime;
let calls: string[];
const call = (name: string) => (): void => void calls.push(name);

beforeEach(() => {
  now = 1000;
  page = new FakeSource();
  popup = new FakeSource();
  time = new SharedTime(page, () => now);
  calls = [];
});

test('the first window to answer serves a request, and the others forget it', () => {
  time.join(popup);
  time.requestAnimationFrame((at) => calls.push(`frame ${at}`));
  time.setTimeout((name) => calls.push(name), 50, 'timer');
  popup.answer();
  page.answer();
  expect(calls).toEqual(['frame 1000', 'timer']);
  expect(page.delays).toEqual([]);
});

test('a window that opens later is asked for what is still due, and one that has closed for nothing more', () => {
  time.setTimeout(call('timer'), 50);
  now += 30;
  const leave = time.join(popup);
  // Due at 1050 and joined at 1030, so 20 are left.
  expect(popup.delays).toEqual([20]);
  popup.answer();
  leave();
  time.setTimeout(call('next'), 50);
  expect(popup.delays).toEqual([]);
  expect(calls).toEqual(['timer']);
});

test('a window that another table takes over is asked once for what is due, and one that has left is held by nothing', async () => {
  time.setTimeout(call('timer'), 3_600_000);
  const comeAndGo = (): WeakRef<FakeSource> => {
    const source = new FakeSource();
    time.join(source)();
    const leave = time.join(source);
    expect(source.delays).toEqual([3_600_000]);
    leave();
    return new WeakRef(source);
  };
  const left = comeAndGo();
  // A new WeakRef holds its target until the next task.
  await new Promise((resolve) => setTimeout(resolve));
  collectGarbage();
  expect(left.deref()).toBeUndefined();
  page.answer();
  expect(calls).toEqual(['timer']);
});

test('an interval keeps its pace and ends from within', () => {
  const interval = time.setInterval(() => {
    calls.push('tick');
    if (calls.length === 2) time.cancel(interval);
  }, 100);
  now += 130;
  page.answer();
  // Due at 1100 but answered at 1130, it is next due at max(1100, 1030) + 100 = 1200, which is 70
  // away.
  expect(page.delays).toEqual([70]);
  page.answer();
  // The next tick is requested before the callback runs, so cancelling from within finds it and
  // withdraws it.
  expect(page.delays).toEqual([]);
  expect(calls).toEqual(['tick', 'tick']);
  expect(time.cancel(interval)).toBe(false);
});
