import { useStore } from '../../ui/useStore';
import { AppSection } from '../../core/model/AppSection';
import { useAppState } from '../AppShellContext';
import { AutoFocusButton } from './AutoFocusButton';
import { CasinoTab } from './CasinoTab';
import styles from './DesktopRoomBar.module.css';
import type { DetachedTables } from './DetachedTables';
import { LobbyButtons } from './LobbyButtons';
import { RoomTab } from './RoomTab';
import { TileButton } from './TileButton';

export function DesktopRoomBar({ tables }: { tables: DetachedTables }) {
  const { detachedRooms, popupBlockedRooms, closedWindowRooms, autoFocusEnabled } = useStore(tables, (state) => state);
  const joinedRooms = useAppState((state) => state.joinedRooms);
  const casinoSessions = useAppState((state) => state.casinoSessions);
  const shownGameId = useAppState(({ user }) =>
    user.section === AppSection.CASINO_GAME_VIEW ? user.singleViewCasinoGameId : null,
  );
  return (
    <div className={styles.bar}>
      <LobbyButtons />
      <div className={styles.open}>
        <TileButton />
        <ul className={styles.tabs} aria-label="Open tables and games">
          {joinedRooms.map((room) => (
            <RoomTab
              key={room.roomId}
              room={room}
              tables={tables}
              isDetached={detachedRooms[room.roomId] === true}
              isBlocked={popupBlockedRooms.has(room.roomId)}
              isClosed={closedWindowRooms.has(room.roomId)}
            />
          ))}
          {casinoSessions.map((session) => (
            <CasinoTab key={session.sessionId} session={session} isShown={session.sessionId === shownGameId} />
          ))}
        </ul>
        <AutoFocusButton isOn={autoFocusEnabled} onToggle={tables.toggleAutoFocus} />
      </div>
    </div>
  );
}
