/*
 * Tests the scene runtime without a browser, by putting a hand-moved clock, timer and frame queue
 * in place of the window. makeRoom supplies the host, its page and its window, and makeRuntime
 * supplies a runtime that notes every picture and error. A test mounts the runtime on the host,
 * moves time with showFrameAt or visibility with setHidden, and then looks at the notes and at
 * what is still pending.
 */
import { expect, test } from 'vitest';
import type { GameRoomBackgroundSceneFrame } from './GameRoomBackgroundScene';
import { GameRoomBackgroundSceneRuntime, SCENE_STEP_MS, SCENE_STEP_SECONDS } from './GameRoomBackgroundSceneRuntime';

/** A window whose clock and frames the test moves. */
class FakeWindow {
  now = 0;
  timer: { run: () => void; dueAt: number } | null = null;
  frame: ((timestamp: number) => void) | null = null;
  readonly performance = { now: () => this.now };

  /**
   * Holds one timer at most, which is all the runtime keeps pending; the handle only has to be
   * something other than null.
   */
  readonly setTimeout = (run: () => void, delay: number) => {
    this.timer = { run, dueAt: this.now + delay };
    return 1;
  };
  readonly clearTimeout = () => {
    this.timer = null;
  };
  readonly requestAnimationFrame = (run: (timestamp: number) => void) => {
    this.frame = run;
    return 2;
  };
  readonly cancelAnimationFrame = () => {
    this.frame = null;
  };

  get isIdle() {
    return !this.timer && !this.frame;
  }

  /** Lets the pending timer ring, and shows the frame it asks for at the given time. */
  showFrameAt(time: number): void {
    const { timer } = this;
    // Both slots are emptied before their callbacks run, since those callbacks fill them again:
    // the timer asks for a frame, and the frame sets the next timer. The timer rings even if its
    // dueAt lies ahead.
    this.timer = null;
    timer?.run();
    this.now = time;
    const { frame } = this;
    this.frame = null;
    frame?.(time);
  }
}

function makeRoom({ hidden = false } = {}) {
  const view = new FakeWindow();
  const listeners = new Set<() => void>();
  const children = new Set<object>();
  const page = {
    hidden,
    defaultView: view as FakeWindow | null,
    addEventListener: (_: string, listener: () => void) => listeners.add(listener),
    removeEventListener: (_: string, listener: () => void) => listeners.delete(listener),
    createElement: () => {
      const canvas = { width: 0, height: 0, setAttribute: () => {}, getContext: () => ({}), remove: () => {} };
      // Set after the canvas exists, because it has to take that very object out of the host's
      // children.
      canvas.remove = () => children.delete(canvas);
      return canvas;
    },
  };
  const host = { ownerDocument: page, appendChild: (child: object) => children.add(child) };
  const setHidden = (isHidden: boolean) => {
    // The flag changes before the listeners are told, because the runtime's listener reads it from
    // the page.
    page.hidden = isHidden;
    for (const listener of listeners) listener();
  };
  return { view, page, listeners, children, host: host as unknown as HTMLElement, setHidden };
}

function makeRuntime(
  motion: 'full' | 'reduced' = 'full',
  draw: (frame: GameRoomBackgroundSceneFrame) => void = () => {},
) {
  const frames: { time: number; steps: number }[] = [];
  const errors: unknown[] = [];
  const definition = {
    sceneId: 'test',
    displayName: 'Test',
    create: () => ({
      draw: (frame: GameRoomBackgroundSceneFrame) => {
        // Noted before draw runs, so a picture that fails is counted too. Rounding turns the delta
        // back into a whole number of steps despite floating-point error.
        frames.push({ time: frame.time, steps: Math.round(frame.delta / SCENE_STEP_SECONDS) });
        draw(frame);
      },
    }),
  };
  const runtime = new GameRoomBackgroundSceneRuntime(definition, {
    viewport: 'desktop',
    motion,
    onError: (error) => errors.push(error),
  });
  return { runtime, frames, errors };
}

// Pausing and resuming must not start a loop either: startLoop turns back when motion is reduced.
test('wished stillness gets one picture, and nothing waits for another', () => {
  const { view, host, listeners } = makeRoom();
  const { runtime, frames } = makeRuntime('reduced');
  runtime.mount(host);
  runtime.pause();
  runtime.resume();
  expect(frames).toEqual([{ time: SCENE_STEP_SECONDS, steps: 1 }]);
  expect(view.isIdle).toBe(true);
  expect(listeners.size).toBe(0);
});

// A step lasts about 41.67 ms. At 100 ms late two whole steps were missed, so the frame takes 3;
// at 230 ms five were missed, so it takes 6. At 300 ms the lag is over the 250 ms limit, and the
// frame takes a single step. The two early cases lie on either side of the 0.01 ms tolerance.
test.each([
  ['in time', 0, 1],
  ['a hair early', -0.005, 1],
  ['too early', -0.02, 0],
  ['100 ms late', 100, 3],
  ['230 ms late', 230, 6],
  ['300 ms late', 300, 1],
])('a frame that comes %s goes on by the steps that are due', (_, lateBy, steps) => {
  const { view, host } = makeRoom();
  const { runtime, frames } = makeRuntime();
  runtime.mount(host);
  view.showFrameAt(SCENE_STEP_MS + lateBy);
  // The first picture comes from mount itself and is left out of the count.
  expect(frames.slice(1).map((frame) => frame.steps)).toEqual(steps ? [steps] : []);
  expect(view.timer).not.toBeNull();
});

test('after a long stall the next frame is due one step later', () => {
  const { view, host } = makeRoom();
  const { runtime } = makeRuntime();
  runtime.mount(host);
  view.showFrameAt(SCENE_STEP_MS + 300);
  // The stalled frame is painted at 300 ms plus one step, and the next is due one step after that,
  // at about 383.3 ms.
  expect(view.timer?.dueAt).toBeCloseTo(300 + 2 * SCENE_STEP_MS);
});

test('nothing runs in a hidden window, and hidden time is never painted', () => {
  const { view, host, setHidden } = makeRoom({ hidden: true });
  const { runtime, frames } = makeRuntime();
  runtime.mount(host);
  // Even a hidden window gets its first picture, so there is something to see when it is shown.
  expect(frames).toHaveLength(1);
  expect(view.isIdle).toBe(true);

  view.now = 60_000;
  setHidden(false);
  view.showFrameAt(60_000 + SCENE_STEP_MS);
  // A minute has gone by on the clock, yet the scene's time moves on by just one step.
  expect(frames[1]).toEqual({ time: 2 * SCENE_STEP_SECONDS, steps: 1 });

  setHidden(true);
  expect(view.isIdle).toBe(true);
});

test('a window that is shown again leaves a paused scene alone', () => {
  const { view, host, setHidden } = makeRoom();
  const { runtime } = makeRuntime();
  runtime.mount(host);
  runtime.pause();
  setHidden(true);
  setHidden(false);
  expect(view.isIdle).toBe(true);
  runtime.resume();
  expect(view.isIdle).toBe(false);
});

test('a scene that fails while it draws is taken away for good, and reported once', () => {
  const { view, host, children, listeners } = makeRoom();
  const failure = new Error('out of paint');
  const { runtime, frames, errors } = makeRuntime('full', ({ time }) => {
    // Lets the first picture through and fails on the second, so the failure comes from the loop
    // and not from mount.
    if (time > SCENE_STEP_SECONDS) throw failure;
  });
  runtime.mount(host);
  expect(children.size).toBe(1);
  view.showFrameAt(SCENE_STEP_MS);
  runtime.mount(host);
  expect(errors).toEqual([failure]);
  expect(frames).toHaveLength(2);
  expect([children.size, listeners.size, view.isIdle]).toEqual([0, 0, true]);
});

test('a host that stands in no window is reported, and another can be tried', () => {
  const { host, page } = makeRoom();
  const { runtime, frames, errors } = makeRuntime();
  page.defaultView = null;
  runtime.mount(host);
  expect(errors).toEqual([new Error('GameRoom background scene needs a live owner document')]);
  // The failed mount did not dispose the runtime, so it accepts a host that has a window.
  runtime.mount(makeRoom().host);
  expect(frames).toHaveLength(1);
});

test('disposing ends everything, and mounting again does nothing', () => {
  const { view, host, children, listeners } = makeRoom();
  const { runtime, frames } = makeRuntime();
  runtime.mount(host);
  // The second mount is ignored while a host is held, hence the single canvas and the single
  // picture.
  runtime.mount(host);
  runtime.dispose();
  runtime.mount(host);
  runtime.resume();
  expect(frames).toHaveLength(1);
  expect([children.size, listeners.size, view.isIdle]).toEqual([0, 0, true]);
});
