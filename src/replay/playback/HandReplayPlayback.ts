import type { Timers } from '../../core/environment';
import { createGameplayEventBus } from '../../core/rooms/gameplayEventBus';
import { Store } from '../../store/Store';
import type { TurnTimerClock } from '../../table/seat/turnProgress';
import type { HandReplayPlaybackRate, ReplayOptions } from '../document/HandReplayDocument';
import type { HandReplayFrameSet } from '../frames/HandReplayFrameSet';
import type {
  HandReplayPlaybackController,
  HandReplayPlaybackOperations,
  HandReplayPlaybackState,
} from './HandReplayPlaybackController';

/** Before a run's first frame, so that whoever watches has seen the table. */
export const REPLAY_FIRST_FRAME_LEAD_MS = 1000;
/** Hidden pages get their timers once a second. What is later than that was slept through. */
const MOST_LATENESS_MS = 1500;

/** What the controller is made of; the rest follows from it. */
type Playback = Pick<
  HandReplayPlaybackState,
  | 'cursor'
  | 'positionMs'
  | 'roomState'
  | 'epoch'
  | 'eventChannel'
  | 'runRevision'
  | 'isCompleted'
  | 'isPlaying'
  | 'autoplayEnabled'
  | 'loop'
  | 'muted'
  | 'playbackRate'
>;

interface RunningTimer {
  handle: unknown;
  startedAt: number;
  /** Of replay time. */
  delayMs: number;
}

/**
 * Walks through the frames of one replay. Delays are kept in replay time and counted from the moment at which the
 * last frame was due, not from when it came: so a slow page shows a frame late, but never the ones after it.
 */
export class HandReplayPlayback extends Store<Playback> implements HandReplayPlaybackOperations {
  private controller: HandReplayPlaybackController;
  private timer: RunningTimer | null = null;
  /** Of the gap in which playback was paused. */
  private remainderMs: number | null = null;
  private isShown = false;

  constructor(
    readonly frameSet: HandReplayFrameSet,
    options: ReplayOptions,
    private readonly timers: Timers,
    previous?: HandReplayPlayback,
  ) {
    super({
      ...findPlace(frameSet, 0),
      epoch: previous ? previous.state.epoch + 1 : 0,
      eventChannel: createGameplayEventBus(),
      runRevision: previous ? previous.state.runRevision + 1 : 0,
      isCompleted: false,
      isPlaying: options.autoplay,
      autoplayEnabled: options.autoplay,
      loop: options.loop,
      muted: options.muted,
      playbackRate: options.playbackRate,
    });
    this.controller = this.createController();
  }

  readonly getController = (): HandReplayPlaybackController => this.controller;

  /** Time passes only while the replay is on the screen. Returns what takes it off. */
  readonly show = (): (() => void) => {
    this.isShown = true;
    this.awaitNextMoment();
    return () => {
      this.holdTimer();
      this.isShown = false;
    };
  };

  readonly play = (): void => {
    const { cursor, positionMs, isPlaying } = this.state;
    if (isPlaying) return;
    if (cursor === this.frameSet.frames.length && positionMs >= this.frameSet.durationMs) this.startRun();
    this.change({ isPlaying: true });
    this.awaitNextMoment();
  };

  readonly pause = (): void => {
    this.holdTimer();
    this.change({ isPlaying: false });
  };

  readonly togglePlayback = (): void => (this.state.isPlaying ? this.pause() : this.play());

  readonly seekToFrame = (frame: number): void => {
    const { cursor } = this.state;
    const target = Math.min(Math.max(Math.trunc(frame) || 0, 0), this.frameSet.frames.length);
    this.halt();
    if (target === cursor + 1) this.showNextFrame();
    else this.jump(target);
  };

  readonly stepForward = (): void => {
    this.halt();
    if (this.state.cursor < this.frameSet.frames.length) this.showNextFrame();
  };

  readonly stepBack = (): void => this.seekToFrame(this.state.cursor - 1);

  readonly restart = (): void => {
    this.halt();
    this.startRun();
  };

  readonly setPlaybackRate = (playbackRate: HandReplayPlaybackRate): void => {
    if (playbackRate === this.state.playbackRate) return;
    this.holdTimer();
    this.change({ playbackRate });
    this.awaitNextMoment();
  };

  readonly toggleAutoplay = (): void => {
    const autoplayEnabled = !this.state.autoplayEnabled;
    this.change({ autoplayEnabled });
    if (autoplayEnabled) this.play();
    else this.pause();
  };

  readonly toggleLoop = (): void => this.change({ loop: !this.state.loop });
  readonly toggleMuted = (): void => this.change({ muted: !this.state.muted });

  /** To be called when a hidden page is seen again: its timers ran late, and so did what moves on the table. */
  readonly comeBack = (cursorWhenHidden: number): void => {
    if (this.timer && this.getTimeLeft() < 0) {
      this.timers.clearTimeout(this.timer.handle);
      this.reachMoment();
    }
    if (this.state.cursor !== cursorWhenHidden) this.mountAnew();
  };

  /** The next moment is a frame or, behind the last one, the end of the run. */
  private awaitNextMoment(latenessMs = 0): void {
    if (!this.state.isPlaying || !this.isShown) return;
    const delayMs = (this.remainderMs ?? this.getGapMs()) - latenessMs;
    this.remainderMs = null;
    this.timer = {
      delayMs,
      startedAt: this.timers.now(),
      handle: this.timers.setTimeout(this.reachMoment, Math.max(0, delayMs) / this.state.playbackRate),
    };
  }

  private readonly reachMoment = (): void => {
    const latenessMs = -this.getTimeLeft();
    this.timer = null;
    if (latenessMs > MOST_LATENESS_MS) this.catchUp(latenessMs);
    else {
      this.passMoment();
      this.awaitNextMoment(latenessMs);
    }
  };

  private passMoment(): void {
    if (this.state.cursor < this.frameSet.frames.length) this.showNextFrame();
    else this.endRun();
  }

  /** Goes to where the hand would be by now: what happened meanwhile isn't shown all at once. */
  private catchUp(latenessMs: number): void {
    const { frames, durationMs } = this.frameSet;
    let left = this.state.loop ? latenessMs % (REPLAY_FIRST_FRAME_LEAD_MS + durationMs) : latenessMs;
    while (this.state.isPlaying) {
      const { cursor } = this.state;
      if (cursor < frames.length) this.change(findPlace(this.frameSet, cursor + 1));
      else this.endRun();
      const gapMs = this.getGapMs();
      if (left < gapMs) break;
      left -= gapMs;
    }
    this.mountAnew();
    this.awaitNextMoment(left);
  }

  private showNextFrame(): void {
    const { cursor, eventChannel } = this.state;
    const { gameplayEvent } = this.frameSet.frames[cursor]!;
    this.remainderMs = null;
    if (gameplayEvent) eventChannel.publish(gameplayEvent);
    this.change(findPlace(this.frameSet, cursor + 1));
  }

  private endRun(): void {
    if (this.state.loop) this.startRun();
    else this.change({ positionMs: this.frameSet.durationMs, isCompleted: true, isPlaying: false });
  }

  private startRun(): void {
    this.change({ runRevision: this.state.runRevision + 1, isCompleted: false });
    this.jump(0);
  }

  private jump(cursor: number): void {
    this.remainderMs = null;
    this.change(findPlace(this.frameSet, cursor));
    this.mountAnew();
  }

  /** The table drops all that still moves on it, and starts from the record. */
  private mountAnew(): void {
    this.change({ epoch: this.state.epoch + 1, eventChannel: createGameplayEventBus() });
  }

  private halt(): void {
    this.holdTimer();
    this.remainderMs = null;
    this.change({ isPlaying: false });
  }

  private holdTimer(): void {
    if (!this.timer) return;
    this.remainderMs = Math.max(0, this.getTimeLeft());
    this.timers.clearTimeout(this.timer.handle);
    this.timer = null;
  }

  /** Of replay time, until the next moment; below 0 when it is late. */
  private getTimeLeft(): number {
    if (!this.timer) return this.remainderMs ?? 0;
    const { startedAt, delayMs } = this.timer;
    return delayMs - Math.max(0, this.timers.now() - startedAt) * this.state.playbackRate;
  }

  private getNextMomentMs(): number {
    return this.frameSet.frames[this.state.cursor]?.atMs ?? this.frameSet.durationMs;
  }

  private getGapMs(): number {
    const { cursor } = this.state;
    const gapMs = Math.max(0, this.getNextMomentMs() - findPlace(this.frameSet, cursor).positionMs);
    return cursor === 0 ? REPLAY_FIRST_FRAME_LEAD_MS + gapMs : gapMs;
  }

  /** The replay time that the table's clocks show: it runs on between two frames. */
  private getShownMs(): number {
    if (!this.timer && this.remainderMs === null) return this.state.positionMs;
    return Math.max(0, this.getNextMomentMs() - Math.max(0, this.getTimeLeft()));
  }

  private change(changes: Partial<Playback>): void {
    this.state = { ...this.state, ...changes };
    this.controller = this.createController();
    this.notify();
  }

  private createController(): HandReplayPlaybackController {
    const { state: playback, frameSet } = this;
    const totalFrames = frameSet.frames.length;
    const turnTimerClock: TurnTimerClock = {
      nowMs: () => frameSet.clockOriginMs + this.getShownMs(),
      running: playback.isPlaying,
      derivedAudioEnabled: false,
    };
    const { play, pause, togglePlayback, seekToFrame, stepForward, stepBack, restart } = this;
    const { setPlaybackRate, toggleAutoplay, toggleLoop, toggleMuted } = this;
    return {
      ...playback,
      totalFrames,
      durationMs: frameSet.durationMs,
      canGoBack: playback.cursor > 0,
      canGoForward: playback.cursor < totalFrames,
      turnTimerClock,
      play,
      pause,
      togglePlayback,
      seekToFrame,
      stepForward,
      stepBack,
      restart,
      setPlaybackRate,
      toggleAutoplay,
      toggleLoop,
      toggleMuted,
    };
  }
}

function findPlace(
  { frames, initialRoomState }: HandReplayFrameSet,
  cursor: number,
): Pick<Playback, 'cursor' | 'positionMs' | 'roomState'> {
  const frame = frames[cursor - 1];
  return { cursor, positionMs: frame?.atMs ?? 0, roomState: frame?.roomState ?? initialRoomState };
}
