import { lazy, type ReactNode } from 'react';
import type { CloseSnackbar, EnqueueSnackbar, NotificationVariant } from '../../core/controller/operations';
import type { UserState } from '../../core/model/AppState';
import type { IJoinedRoomState } from '../../protocol/room';
import type { TableCallbacks } from './tableCallbacks';
import type { TournamentLobbyWindows } from './tournamentLobbyWindows';

export interface TableHeaderAction {
  id: string;
  label: string;
  /** False: the icon speaks for itself. */
  tooltip: string | false;
  pressed: boolean;
  placement?: 'before-seat-action' | 'end';
  icon: ReactNode;
  onClick: () => void;
}

/** What a table's screen is given. */
export interface TableViewProps extends TableCallbacks, TournamentLobbyWindows {
  roomState: IJoinedRoomState;
  userState: UserState;
  isUserSeated: boolean;
  /** The table fills its window's view. */
  isSingleRoomView: boolean;
  /** The table has a window of its own. */
  isDetached: boolean;
  /** Leaves once the player has confirmed it; absent: `leaveRoom`. */
  confirmLeaveRoom?: () => void;
  onShowNotification: (message: string, variant?: NotificationVariant) => void;
  roomEnqueueSnackbar: EnqueueSnackbar;
  roomCloseSnackbar: CloseSnackbar;
  additionalHeaderActions: readonly TableHeaderAction[];
  debugCardsVisible: boolean;
}

/** The table's screen, fetched with the first table that is opened. */
export const TableView = lazy(() => import('./TablePlaceholder'));
