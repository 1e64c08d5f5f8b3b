import type { GameplayEvent } from '../../protocol/gameplay';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { ForcedBetPlacementCue } from '../../table/seat/forcedBets';

/** A recorded hand as the table understands it: what it shows, and when. */
export interface HandReplayFrameSet {
  readonly roomId: string;
  readonly gameId: string;
  readonly handId: string;
  /** Milliseconds since the epoch: every `atMs` counts from here. */
  readonly clockOriginMs: number;
  readonly initialRoomState: IJoinedRoomState;
  /** One for each entry of the document's timeline. */
  readonly frames: readonly HandReplayFrame[];
  readonly durationMs: number;
}

export interface HandReplayFrame {
  readonly sequence: number;
  readonly atMs: number;
  /** The table after what happens in this frame. */
  readonly roomState: IJoinedRoomState;
  /** Where a live server would have sent one. */
  readonly gameplayEvent: GameplayEvent | null;
  readonly forcedBetPlacement: ForcedBetPlacementCue | null;
}
