import { useEffect, useState } from 'react';
import { createBrowserEnvironment } from '../../core/browserEnvironment';
import { isOnline } from '../../core/model/AppState';
import { hasToAct } from '../../core/rooms/presence';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { openDialogs } from '../../ui/openDialogs';
import { rest } from '../../ui/presses';
import { useStore } from '../../ui/useStore';
import { useAppShell, useAppState, useShellState } from '../AppShellContext';
import { isWriting } from '../isWriting';
import { useJoinedRooms } from '../useJoinedRooms';
import { buildPopupFeatures } from '../windows/DetachedWindowRegistry';
import { detachedIssues, detachedWindows, tableWindows, windowFocusManager } from '../windows/pageWindows';
import { windowsInSight } from '../windows/playersWindow';
import { restWhenRaised } from '../windows/restWhenRaised';
import { DetachedTables, type DetachedTablesState, type DetachedTablesWindows } from './DetachedTables';

/** How often the windows are asked where a called player is: no event tells of who goes straight into a frame. */
const LOOK_MS = 1000;

/**
 * Out here on purpose: made where the tables are drawn, these functions would hold the tables of that moment for as
 * long as they have a player.
 */
const windows: DetachedTablesWindows = {
  reserveDetachedWindow: (roomId, requestWindow) => {
    const former = detachedWindows.getActiveWindow(roomId);
    const features = former
      ? buildPopupFeatures(former.innerWidth, former.innerHeight, { left: former.screenX, top: former.screenY })
      : windowFocusManager.buildPlacedFeatures();
    return detachedWindows.reserveDetachedWindow(roomId, features, requestWindow) !== null;
  },
  focusWindow: (roomId) => windowFocusManager.focusWindow(roomId),
  focusPage: tableWindows.focusPage,
  isHidden: (roomId) => {
    const popup = detachedWindows.getActiveWindow(roomId);
    const { ids } = windowsInSight.look();
    if (ids.length > 0 && !ids.includes(popup && roomId)) return true;
    const shown = popup ?? window;
    return !shown.document.hasFocus() && windowFocusManager.coversOthers(shown);
  },
  isCovered: (roomId) => openDialogs.cover(findPage(roomId)),
  uncover: (roomId) => {
    const page = findPage(roomId);
    if (!openDialogs.cover(page)) return;
    openDialogs.closeOver(page);
    // A double tap would hit what lay under the dialog.
    rest(page.documentElement);
  },
  isWriting,
  restWhenRaised: (roomId) => {
    const popup = detachedWindows.getActiveWindow(roomId);
    if (popup) restWhenRaised(popup, windowFocusManager.coversOthers(popup));
  },
  logDetachedIssue: detachedIssues.logDetachedIssue,
};

/** The tables' windows, for as long as their player is there. */
export function useDetachedTables(): { tables: DetachedTables; state: DetachedTablesState } {
  const { interactionHandler, handleDetachedRoomsChange } = useAppShell();
  const [tables] = useState(createDetachedTables);
  const state = useStore(tables);
  const { id: userId, section, singleViewRoomId } = useAppState(({ user }) => user);
  const joinedRooms = useJoinedRooms();
  useStore(windowsInSight);
  useStore(openDialogs);
  const roomTransfer = useShellState((shell) => shell.roomTransfer);
  const isConnected = useAppState(isOnline);
  const isCalled = joinedRooms.some((room) => hasToAct(room, userId));

  useEffect(() => {
    if (!isCalled) return;
    const timer = setInterval(() => windowsInSight.look(), LOOK_MS);
    return () => clearInterval(timer);
  }, [isCalled]);

  useEffect(() => {
    // Without a link the tables stand still, and none calls the player.
    if (!isConnected) return;
    const { ids, hasPlayer } = windowsInSight.look();
    tables.follow({
      userId,
      joinedRooms,
      section,
      singleViewRoomId,
      frontWindowId: ids.at(-1),
      isAway: !hasPlayer,
      roomTransfer,
      setSection: interactionHandler.setSection,
      leaveRoom: interactionHandler.requestLeaveRoom,
      bringToMainView: interactionHandler.bringToMainView,
      releaseTable: (roomId) => interactionHandler.updateRoomState({ roomId, state: { isHeldBack: false } }),
      speakForTable: ({ roomId }) => interactionHandler.speakForTable(roomId),
      onDetachedRoomsChange: handleDetachedRoomsChange,
    });
  });
  useEffect(() => tables.dispose, [tables]);
  useEffect(
    () => interactionHandler.registerQuickJoinDetachedPresentation(tables.isShownDetached),
    [interactionHandler, tables],
  );
  return { tables, state };
}

/** The page that shows the table, or would. */
function findPage(roomId: string): Document {
  return (detachedWindows.getActiveWindow(roomId) ?? window).document;
}

function createDetachedTables(): DetachedTables {
  return new DetachedTables({ isMobileLayout, timers: createBrowserEnvironment(window).timers, windows });
}
