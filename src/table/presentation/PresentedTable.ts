import type { UserState } from '../../core/model/AppState';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { GameplayEvent } from '../../protocol/gameplay';
import type { PresentationClock } from './PresentationTimers';

/** A table as a hand is shown at it. */
export interface PresentedTable {
  roomState: IJoinedRoomState;
  userState: Pick<UserState, 'id' | 'username' | 'balance'>;
  /** "replay": shows a recorded hand, asks for nothing and offers nothing. */
  viewMode?: 'live' | 'replay';
  /** The table fills its window's view; only then it sounds. */
  isSingleRoomView?: boolean;
  /** The table has a window of its own. */
  isDetached?: boolean;
  /** Of the hand on the table, for one that is opened in the middle of a recorded hand. */
  earlierEvents?: readonly GameplayEvent[];
  /** Absent: the timers of the window that shows the table. */
  presentationClock?: PresentationClock;
  gameplayAudioEnabled?: boolean;
}
