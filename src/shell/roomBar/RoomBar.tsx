import { isMobileLayout } from '../../ui/isMobileLayout';
import { useAppState } from '../AppShellContext';
import { useJoinedRooms } from '../useJoinedRooms';
import { DetachedRoomWindow } from '../windows/DetachedRoomWindow';
import { DesktopRoomBar } from './DesktopRoomBar';
import { MobileTabStrip } from './MobileTabStrip';
import { TurnElsewhere } from './TurnElsewhere';
import { useBeforeUnloadPrompt } from './useBeforeUnloadPrompt';
import { useDetachedTables } from './useDetachedTables';

/** The strip of open tables and games, and the tables' own windows. */
export function RoomBar() {
  const { tables, state } = useDetachedTables();
  const joinedRooms = useJoinedRooms();
  const casinoSessions = useAppState((app) => app.casinoSessions);
  useBeforeUnloadPrompt(joinedRooms.length > 0 || casinoSessions.length > 0);

  const detachedRooms = joinedRooms.filter(({ roomId }) => state.detachedRooms.get(roomId));
  return (
    <>
      {isMobileLayout ? <MobileTabStrip tables={tables} /> : <DesktopRoomBar tables={tables} />}
      <TurnElsewhere tables={tables} />
      {detachedRooms.map((room) => (
        <DetachedRoomWindow
          key={`${room.roomId}:${state.windowNumbers.get(room.roomId) ?? 0}`}
          roomState={room}
          onClose={tables.handleDetachedWindowClose}
          onPopupBlocked={tables.handleDetachedPopupBlocked}
          onReady={tables.handleDetachedWindowReady}
        />
      ))}
    </>
  );
}
