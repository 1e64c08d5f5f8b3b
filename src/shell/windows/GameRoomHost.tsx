import { useMemo } from 'react';
import { isUserSeated } from '../../core/rooms/presence';
import type { IJoinedRoomState } from '../../protocol/room';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { getTableCallbacks, type TableCallbacks } from './tableCallbacks';
import { TableView, type TableViewProps } from './TableView';
import { useTournamentLobbyWindows } from './tournamentLobbyWindows';
import { useDebugCardActions, useDebugCardSwitch } from './useDebugCards';
import { useWindowNotices } from './WindowNotices';

/** Callbacks that are given take the place of the controller's. */
interface GameRoomHostProps extends Partial<TableCallbacks>, Pick<TableViewProps, 'confirmLeaveRoom'> {
  roomState: IJoinedRoomState;
  isDetached?: boolean;
}

/** One table, with all that it needs of the controller and of the window around it. */
export function GameRoomHost({ roomState, isDetached = false, ...callbacks }: GameRoomHostProps) {
  const controller = useInteractionHandler();
  const tableCallbacks = useMemo(() => getTableCallbacks(controller), [controller]);
  const userState = useAppState(({ user }) => user);
  const notices = useWindowNotices();
  return (
    <TableView
      {...tableCallbacks}
      {...callbacks}
      {...useTournamentLobbyWindows()}
      roomState={roomState}
      userState={userState}
      isUserSeated={isUserSeated(roomState, userState.id)}
      isSingleRoomView
      isDetached={isDetached}
      onShowNotification={(message, variant = 'info') => void notices.enqueue(message, { variant })}
      roomEnqueueSnackbar={notices.enqueue}
      roomCloseSnackbar={notices.close}
      additionalHeaderActions={useDebugCardActions()}
      debugCardsVisible={useDebugCardSwitch().isOn}
    />
  );
}
