import { useMemo } from 'react';
import type { IJoinedRoomState } from '../../protocol/room';
import type { GameRoomViewProps, TableOperations } from '../../table/view/GameRoomViewProps';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { getTableCallbacks } from './tableCallbacks';
import { TableView } from './TableView';
import { useTournamentLobbyWindows } from './tournamentLobbyWindows';
import { useDebugCardActions, useDebugCardSwitch } from './useDebugCards';

/** Callbacks that are given take the place of the controller's. */
interface GameRoomHostProps extends Partial<TableOperations>, Pick<GameRoomViewProps, 'confirmLeaveRoom'> {
  roomState: IJoinedRoomState;
  isDetached?: boolean;
}

/** One table, with all that it needs of the controller and of the window around it. */
export function GameRoomHost({ roomState, isDetached = false, ...callbacks }: GameRoomHostProps) {
  const controller = useInteractionHandler();
  const tableCallbacks = useMemo(() => getTableCallbacks(controller), [controller]);
  const userState = useAppState(({ user }) => user);
  return (
    <TableView
      {...tableCallbacks}
      {...callbacks}
      {...useTournamentLobbyWindows()}
      roomState={roomState}
      userState={userState}
      isSingleRoomView
      isDetached={isDetached}
      additionalHeaderActions={useDebugCardActions()}
      debugCardsVisible={useDebugCardSwitch().isOn}
    />
  );
}
