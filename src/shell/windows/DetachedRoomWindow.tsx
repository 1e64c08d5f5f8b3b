/*
 * Draws one joined table into a popup and turns what happens to that window into calls to the
 * controller and the owner. There are separate ways out: leaving gives up the table, perhaps after
 * a question, while closing the window or switching to the lobby only tells the owner through
 * onClose. Once the window is ready, the table's state is asked for again if events were missed.
 */
import { memo } from 'react';
import { isUserSeated, markPlaceRead } from '../../core/rooms/presence';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { PartBoundary } from '../../ui/PartBoundary';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { LostLinkSign } from '../reconnecting/LostLinkSign';
import { formatRoomWindowTitle } from './formatRoomWindowTitle';
import { GameRoomHost } from './GameRoomHost';
import { WindowPortal } from './WindowPortal';

interface DetachedRoomWindowProps {
  roomState: IJoinedRoomState;
  /** Each is called with the table's id. */
  onClose: (roomId: string) => void;
  /**
   * The browser let no window open, so the owner has to find the table another place.
   */
  onPopupBlocked: (roomId: string) => void;
  onReady: (roomId: string) => void;
}

/** A table in a popup window of its own. */
export const DetachedRoomWindow = memo(function DetachedRoomWindow(props: DetachedRoomWindowProps) {
  const { roomState, onClose, onPopupBlocked, onReady } = props;
  const { roomId, isTableClosed } = roomState;
  const { getRoomState, requestLeaveRoom, requestRoomState, updateRoomState } = useInteractionHandler();
  const userId = useAppState(({ user }) => user.id);

  // The question is part of the table's state in the store, not of this component.
  const askToLeave = (isAsking: boolean): void => updateRoomState({ roomId, state: { showLeaveRoomDialog: isAsking } });

  const leaveRoom = (): void => {
    // Only a seated player at an open table is asked first. Someone who just watches, or whose
    // table is closed, leaves at once.
    if (isUserSeated(roomState, userId) && !isTableClosed) askToLeave(true);
    else requestLeaveRoom(roomId);
  };

  const confirmLeaveRoom = (): void => {
    // The question is taken away before the request, so it doesn't stay up while the answer is
    // awaited.
    askToLeave(false);
    requestLeaveRoom(roomId);
  };

  const closeTable = (): void => {
    // Marked before the owner hears of it, while the table still counts as shown here.
    updateRoomState({ roomId, state: markPlaceRead(roomState) });
    onClose(roomId);
  };

  const reportReady = (): void => {
    onReady(roomId);
    // A window takes a moment to open. What happened meanwhile has been told to nobody.
    const { lastAppliedGameplaySequence = 0, lastGameplayEventSequence = 0 } = getRoomState(roomId) ?? {};
    // With event 9 received and 7 applied, two are missing and the whole state is requested. Equal
    // numbers, or a table that is no longer known, which counts as 0 and 0, request nothing.
    if (lastGameplayEventSequence > lastAppliedGameplaySequence) requestRoomState(roomId);
  };

  return (
    <WindowPortal
      title={formatRoomWindowTitle(roomState)}
      roomId={roomId}
      onClose={closeTable}
      onPopupBlocked={() => onPopupBlocked(roomId)}
      onReady={reportReady}
    >
      <PartBoundary>
        <GameRoomHost
          roomState={roomState}
          isDetached
          leaveRoom={leaveRoom}
          confirmLeaveRoom={confirmLeaveRoom}
          // The main window shows a lobby already, or what the player has opened there since.
          switchToLobby={() => onClose(roomId)}
        />
      </PartBoundary>
      <LostLinkSign open={roomState.isUnconfirmed === true} />
    </WindowPortal>
  );
});
