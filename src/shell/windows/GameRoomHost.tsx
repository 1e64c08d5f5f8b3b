/*
 * Gathers what a table's view needs from the app's state, the controller and the lobby windows,
 * and hands it all to the view in one go. The controller's callbacks come first and the caller's
 * are spread over them, so a popup can put its own way of leaving in place of the usual one. What
 * is named after both can't be replaced by a caller.
 */
import { useMemo } from 'react';
import { LazyDebugPanel } from '../../devtools/debugPanel/LazyDebugPanel';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { GameRoomViewProps, TableOperations } from '../../table/model/GameRoomViewProps';
import { useTournamentLobbyWindows } from '../../tournaments/lobby/windows/useTournamentLobbyWindows';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { isDeveloperAccount } from '../isDeveloperAccount';
import { getTableCallbacks } from './tableCallbacks';
import { TableView } from './TableView';
import { useDebugCardActions, useDebugCardSwitch } from './useDebugCards';

/** Callbacks that are given take the place of the controller's. */
interface GameRoomHostProps extends Partial<TableOperations>, Pick<GameRoomViewProps, 'confirmLeaveRoom'> {
  roomState: IJoinedRoomState;
  /**
   * Taken out of the rest with a default, so the view gets false rather than nothing.
   */
  isDetached?: boolean;
}

/** One table, with all that it needs of the controller and of the window around it. */
export function GameRoomHost({ roomState, isDetached = false, ...callbacks }: GameRoomHostProps) {
  const controller = useInteractionHandler();
  // Built anew only when the controller changes, not each time the table's state does.
  const tableCallbacks = useMemo(() => getTableCallbacks(controller), [controller]);
  const userState = useAppState(({ user }) => user);
  const { guardTournamentDetails, openTournamentLobby } = useTournamentLobbyWindows();
  return (
    <TableView
      {...tableCallbacks}
      {...callbacks}
      openTournamentLobby={openTournamentLobby}
      guardTournamentDetails={guardTournamentDetails}
      roomState={roomState}
      userState={userState}
      isSingleRoomView
      isDetached={isDetached}
      additionalHeaderActions={useDebugCardActions()}
      DebugPanel={isDeveloperAccount(userState.username) ? LazyDebugPanel : undefined}
      debugCardAccess={controller.debugCardAccessController}
      debugCardsVisible={useDebugCardSwitch().isOn}
    />
  );
}
