import type { GameplayEventBus } from '../../core/rooms/gameplayEventBus';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { TurnTimerClock } from '../../table/seat/turnProgress';
import type { HandReplayPlaybackRate } from '../document/HandReplayDocument';

/** Where a replay stands, and what can be done with it. Replaced whenever something in it changes. */
export interface HandReplayPlaybackController extends HandReplayPlaybackState, HandReplayPlaybackOperations {}

export interface HandReplayPlaybackState {
  /** How many frames have been shown; 0: the table before the hand. */
  readonly cursor: number;
  readonly totalFrames: number;
  readonly durationMs: number;
  readonly positionMs: number;
  readonly roomState: IJoinedRoomState;
  /** Rises with every jump: the table is then mounted anew, with a bus of its own. */
  readonly epoch: number;
  readonly eventChannel: GameplayEventBus;
  /** Rises with every pass through the hand. */
  readonly runRevision: number;
  /** This run has come to its end. */
  readonly isCompleted: boolean;
  readonly isPlaying: boolean;
  readonly autoplayEnabled: boolean;
  readonly loop: boolean;
  readonly muted: boolean;
  readonly playbackRate: HandReplayPlaybackRate;
  readonly canGoBack: boolean;
  readonly canGoForward: boolean;
  readonly turnTimerClock: TurnTimerClock;
}

export interface HandReplayPlaybackOperations {
  readonly play: () => void;
  readonly pause: () => void;
  readonly togglePlayback: () => void;
  /** Shows so many frames, and pauses. */
  readonly seekToFrame: (cursor: number) => void;
  readonly stepForward: () => void;
  readonly stepBack: () => void;
  readonly restart: () => void;
  readonly setPlaybackRate: (rate: HandReplayPlaybackRate) => void;
  readonly toggleAutoplay: () => void;
  readonly toggleLoop: () => void;
  readonly toggleMuted: () => void;
}
