/*
 * Runs the playback of a sample hand against fake timers, so that each frame's moment can be
 * checked to the millisecond. `start` replaces the shared timers and playback before each test,
 * and again inside tests that need other options. The expected cursors follow from `frameTimes`:
 * cursor 0 is the state before the first frame, and cursor n means that the nth frame has come.
 * Positions run 1000 ms behind those times, as the first frame stands at position 0.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { FakeTimers } from '../../core/testing/FakeTimers';
import type { GameplayEvent } from '../../protocol/gameplay';
import type { HandReplayDocument, ReplayOptions } from '../document/HandReplayDocument';
import { buildHandReplayFrames } from '../frames/buildHandReplayFrames';
import kingsOnTheRiver from '../testing/kingsOnTheRiver.json';
import { HandReplayPlayback } from './HandReplayPlayback';

const frameSet = buildHandReplayFrames(kingsOnTheRiver as unknown as HandReplayDocument);
const FRAMES = frameSet.frames.length;
/** Since the start, when each frame comes. */
const frameTimes = [
  1000, 3000, 3500, 4000, 4300, 7300, 9300, 11300, 13300, 15800, 17800, 19800, 20200, 20900, 22400, 23400, 24400, 28400,
];
/**
 * One second after the last frame, at 28,400; a looping playback starts over at this moment.
 */
const END_MS = 29_400;

let timers: FakeTimers;
let playback: HandReplayPlayback;

beforeEach(() => start());

function start(options: Partial<ReplayOptions> = {}): void {
  timers = new FakeTimers();
  playback = new HandReplayPlayback(frameSet, { ...(kingsOnTheRiver.options as ReplayOptions), ...options }, timers);
  playback.show();
}

function look() {
  return playback.getController();
}

/** When each frame comes, counted from now, until playback stops. */
function watchTimes(): number[] {
  const from = timers.now();
  const times: number[] = [];
  // The playback may notify without a new frame, so only a changed cursor is noted.
  let { cursor } = look();
  const stop = playback.subscribe(() => {
    if (look().cursor !== cursor) times.push(timers.now() - from);
    ({ cursor } = look());
  });
  // Not for a looping playback, which never stops playing and would keep this going forever.
  while (look().isPlaying) timers.advance(10);
  stop();
  return times;
}

describe('playing', () => {
  test.each([1, 0.5, 0.75] as const)('brings each frame at its moment, at speed %s', (playbackRate) => {
    start({ playbackRate });
    playback.play();
    const times = watchTimes();
    expect(times).toHaveLength(FRAMES);
    // Precision -1 allows a difference of under 5 ms, as some moments are fractions: at speed 0.75
    // the first frame is due at 1333.3 ms.
    for (const [index, time] of times.entries()) expect(time).toBeCloseTo(frameTimes[index]! / playbackRate, -1);
    expect(look()).toMatchObject({ isCompleted: true, positionMs: frameSet.durationMs, runRevision: 0 });
  });

  test('goes on with just the time that was left, also at another speed', () => {
    playback.play();
    // Pauses at 5800, halfway between frame 5 at 4300 and frame 6 at 7300. The 1500 ms that are
    // left take 3000 at half speed.
    timers.advance(4300 + 1500);
    playback.pause();
    timers.advance(60_000);
    playback.setPlaybackRate(0.5);
    playback.play();
    timers.advance(2999);
    expect(look().cursor).toBe(5);
    timers.advance(1);
    expect(look().cursor).toBe(6);

    // At half speed this uses up 500 of the 2000 ms before frame 7, so 1500 remain at full speed.
    timers.advance(1000);
    playback.setPlaybackRate(1);
    timers.advance(1499);
    expect(look().cursor).toBe(6);
    timers.advance(1);
    expect(look().cursor).toBe(7);
  });

  test('shows the time that runs between two frames, and stands still in a pause', () => {
    const readClock = () => look().turnTimerClock.nowMs() - frameSet.clockOriginMs;
    playback.play();
    timers.advance(4300 + 1000);
    // 5300 ms after the start, less the 1000 before the first frame. It lies between frame 5 at
    // position 3300 and frame 6 at 6300, so the clock moves on between frames.
    expect(readClock()).toBe(4300);
    playback.pause();
    timers.advance(5000);
    expect(readClock()).toBe(4300);
    expect(look().turnTimerClock).toMatchObject({ running: false, derivedAudioEnabled: false });
  });

  test('begins a new run after the end, and with every loop', () => {
    playback.play();
    timers.advance(END_MS);
    playback.play();
    expect(look()).toMatchObject({ cursor: 0, runRevision: 1, isCompleted: false, isPlaying: true });
    playback.toggleLoop();
    timers.advance(END_MS);
    expect(look()).toMatchObject({ cursor: 0, runRevision: 2, isCompleted: false, isPlaying: true });
    timers.advance(1000);
    expect(look().cursor).toBe(1);
  });
});

describe('a page that the browser holds up', () => {
  test('shows the late frame, and the next one in time', () => {
    playback.play();
    timers.advance(900);
    // Time jumps from 900 to 1700, past frame 1 at 1000. Frame 2 still comes at 3000, which is
    // 1300 ms later, so the delay isn't carried forward.
    timers.freeze(800);
    expect(look()).toMatchObject({ cursor: 1, epoch: 0 });
    timers.advance(1299);
    expect(look().cursor).toBe(1);
    timers.advance(1);
    expect(look().cursor).toBe(2);
  });

  test('shows a still table when it is seen again and the hand has gone on meanwhile', () => {
    playback.play();
    timers.advance(4500);
    const { epoch, eventChannel } = look();
    // The cursor is 5 at 4500. An equal argument changes nothing; a lower one keeps the cursor but
    // raises the epoch and replaces the event channel.
    playback.comeBack(5);
    expect(look()).toMatchObject({ cursor: 5, epoch });
    playback.comeBack(2);
    expect(look()).toMatchObject({ cursor: 5, epoch: epoch + 1 });
    expect(look().eventChannel).not.toBe(eventChannel);
    // 4500 and 2800 make 7300, the usual moment of frame 6: coming back hasn't shifted the
    // schedule.
    timers.advance(2800);
    expect(look().cursor).toBe(6);
  });

  test.each([
    ['in the middle of the hand', false, 14_000, { cursor: 9, isPlaying: true, epoch: 1 }],
    ['after its end', false, 90_000, { cursor: FRAMES, isPlaying: false, isCompleted: true, positionMs: 28_400 }],
    ['many loops later', true, 100 * END_MS + 14_000, { cursor: 9, isPlaying: true }],
  ])('comes back %s, where the hand would be by now', (_, loop, ms, expected) => {
    start({ autoplay: true, loop });
    const events: GameplayEvent[] = [];
    look().eventChannel.subscribe((event) => events.push(event));
    // 14,000 lies between frame 9 at 13,300 and frame 10 at 15,800, which leaves 1800 ms. A
    // hundred whole loops of `END_MS` before it change nothing about that remainder.
    timers.freeze(ms);
    expect(look()).toMatchObject(expected);
    // The frames that were jumped over send no events to a listener from before the freeze.
    expect(events).toEqual([]);
    if (!look().isPlaying) return;
    timers.advance(1799);
    expect(look().cursor).toBe(9);
    timers.advance(1);
    expect(look().cursor).toBe(10);
  });
});

describe('moving by hand', () => {
  test('animates only the step to the next frame', () => {
    const events: string[] = [];
    // Returns the new cursor and by how much the epoch rose: 0 for an animated step, 1 for a jump.
    const step = (move: () => void) => {
      const { epoch, eventChannel } = look();
      const stop = eventChannel.subscribe(({ kind }) => events.push(kind));
      move();
      stop();
      return [look().cursor, look().epoch - epoch];
    };
    expect(step(() => playback.seekToFrame(1))).toEqual([1, 0]);
    expect(step(playback.stepForward)).toEqual([2, 0]);
    expect(events).toEqual(['handStarted']);
    // Seeking to the frame already shown counts as a jump too.
    expect(step(() => playback.seekToFrame(2))).toEqual([2, 1]);
    // Fractions are cut off, so 2.7 means frame 2; targets beyond either end, as below, are held
    // to the range from 0 to `FRAMES`.
    expect(step(() => playback.seekToFrame(2.7))).toEqual([2, 1]);
    expect(step(() => playback.seekToFrame(FRAMES + 5))).toEqual([FRAMES, 1]);
    expect(step(playback.stepForward)).toEqual([FRAMES, 0]);
    expect(step(playback.stepBack)).toEqual([FRAMES - 1, 1]);
    expect(step(() => playback.seekToFrame(-3))).toEqual([0, 1]);
    expect(events).toEqual(['handStarted']);
  });

  test('pauses, and forgets what was left of the gap', () => {
    playback.play();
    // Stops with 500 ms to go before the end. After the seek, frame 6 takes its full 3000 ms, so
    // nothing of those 500 is left over.
    timers.advance(END_MS - 500);
    playback.seekToFrame(5);
    timers.advance(60_000);
    expect(look()).toMatchObject({ cursor: 5, isPlaying: false, positionMs: 3300 });
    playback.play();
    timers.advance(3000);
    expect(look().cursor).toBe(6);
    playback.restart();
    timers.advance(60_000);
    expect(look()).toMatchObject({ cursor: 0, isPlaying: false, runRevision: 1, roomState: frameSet.initialRoomState });
  });
});

test('another hand begins anew, with its own options', () => {
  playback.play();
  timers.advance(5000);
  const { epoch, runRevision } = look();
  // Given the former playback, the new one continues its epoch and run count, each one higher, so
  // neither number is repeated from one hand to the next.
  const next = new HandReplayPlayback(
    { ...frameSet },
    { ...(kingsOnTheRiver.options as ReplayOptions), loop: true },
    timers,
    playback,
  );
  expect(next.getController()).toMatchObject({ cursor: 0, epoch: epoch + 1, runRevision: runRevision + 1, loop: true });
});
