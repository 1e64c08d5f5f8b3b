import type { ComponentType, ReactNode } from 'react';
import type { AppearanceMenuControl } from '../../appearance/menu/GameRoomAppearanceSelector';
import type { GameRoomAppearancePreferenceStore } from '../../appearance/profiles/GameRoomAppearancePreferenceStore';
import type { DebugCardAccess } from '../../core/controller/debugCardAccess';
import type { ControllerOperations } from '../../core/controller/operations';
import type { GameplayEventBus } from '../../core/rooms/gameplayEventBus';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { DrawnTable } from '../picture/drawTable';
import type { TurnTimerClock } from '../seat/turnProgress';

/** What a table asks of the controller, or of whoever plays its part. */
export interface TableOperations extends Pick<
  ControllerOperations,
  | 'sendAction'
  | 'switchToLobby'
  | 'sendBalanceUpdate'
  | 'requestSitOptions'
  | 'requestSit'
  | 'updateRoomState'
  | 'requestShowCardsOption'
  | 'requestTopUpNextHand'
  | 'requestTopUpAlways'
  | 'requestCancelTopUp'
  | 'requestSitOutNextHand'
  | 'requestCancelSitOutNextHand'
  | 'requestSitOutNextBb'
  | 'requestCancelSitOutNextBb'
  | 'requestSetAutoAction'
  | 'requestCancelAutoAction'
  | 'requestSendTableReaction'
  | 'requestSitBackIn'
> {
  leaveRoom: ControllerOperations['requestLeaveRoom'];
  standFromRoom: ControllerOperations['requestStandFromRoom'];
}

/** A button that the host adds to the table's header. */
export interface GameRoomHeaderAction {
  id: string;
  label: string;
  /** False: the icon speaks for itself. Absent: the label. */
  tooltip?: string | false;
  pressed?: boolean;
  /** "end" when absent. */
  placement?: 'before-seat-action' | 'end';
  icon: ReactNode;
  onClick: () => void;
}

/** Lists what the client holds of a table. */
export interface DebugPanelProps {
  show: boolean;
  onClose: () => void;
  roomState: IJoinedRoomState;
  currentUsername: string;
  isPaused: boolean;
  onPauseToggle: () => void;
}

export interface TournamentLobbyIntent {
  tournamentGameId: string;
  /** False as soon as the player has moved on. */
  isCurrent: () => boolean;
  sourceRoomId: string;
  roomTournamentData: IJoinedRoomState;
  /** Absent in the main window. */
  sourceWindow?: Window;
}

export interface GameRoomViewProps extends TableOperations, DrawnTable {
  /** Absent: the page's own bus. */
  gameplayEventSource?: GameplayEventBus;
  turnTimerClock?: TurnTimerClock;
  /** No real turn can be missed here: its end is heard only in a window that has the focus, like all else. */
  isTurnTimerDiscreet?: boolean;

  /** Absent: the look that the page remembers for the room. */
  appearancePreferenceStore?: GameRoomAppearancePreferenceStore;
  /** "debug": the appearance menu stays open while one look after the other is tried. */
  appearanceSelectorMode?: AppearanceMenuControl['mode'];
  /** Given by a host that keeps the menu open while it draws the table anew. */
  appearanceSelectorOpen?: boolean;
  onAppearanceSelectorOpenChange?: AppearanceMenuControl['onOpenChange'];
  appearanceSelectorExpandedSections?: AppearanceMenuControl['expandedSections'];
  onAppearanceSelectorExpandedSectionsChange?: AppearanceMenuControl['onExpandedSectionsChange'];
  theme?: string;
  /** Absent: nobody here sees the others' cards. */
  debugCardAccess?: DebugCardAccess;
  /** Width over height. */
  desktopTableAspectRatioOverride?: string;
  additionalHeaderActions?: readonly GameRoomHeaderAction[];
  /** For developers: the table's record can be looked at. */
  DebugPanel?: ComponentType<DebugPanelProps>;

  /** Leaves once the player has confirmed it; absent: `leaveRoom`. */
  confirmLeaveRoom?: () => void;
  openTournamentLobby: (intent: TournamentLobbyIntent) => boolean;
  guardTournamentDetails: (intent: TournamentLobbyIntent, onAllowed: () => void) => boolean;
}
