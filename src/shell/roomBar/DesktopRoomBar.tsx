import { memo } from 'react';
import { AppSection } from '../../core/model/AppSection';
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { scrollSideways } from '../../ui/scrollSideways';
import scrollRow from '../../ui/scrollRow.module.css';
import { useRoomAmongNotices } from '../../ui/useRoomAmongNotices';
import { useStore } from '../../ui/useStore';
import { useAppState } from '../AppShellContext';
import { useJoinedRooms } from '../useJoinedRooms';
import { AutoFocusButton } from './AutoFocusButton';
import { CasinoTab } from './CasinoTab';
import styles from './DesktopRoomBar.module.css';
import type { DetachedTables } from './DetachedTables';
import { LobbyButtons } from './LobbyButtons';
import { RoomTab } from './RoomTab';
import { TileButton } from './TileButton';

/** Only its tabs follow what happens at the tables. */
export const DesktopRoomBar = memo(function DesktopRoomBar({ tables }: { tables: DetachedTables }) {
  const t = useTexts('RoomBar');
  const { autoFocusEnabled } = useStore(tables);
  useRoomAmongNotices('data-room-bar', true);
  return (
    <div className={styles.bar}>
      <LobbyButtons />
      <nav className={styles.open} aria-label={t('RoomBar:openTabs')}>
        <TileButton />
        <OpenTabs tables={tables} />
        <AutoFocusButton isOn={autoFocusEnabled} onToggle={tables.toggleAutoFocus} />
      </nav>
    </div>
  );
});

function OpenTabs({ tables }: { tables: DetachedTables }) {
  const shownTables = useStore(tables, (state) => state.tables);
  const joinedRooms = useJoinedRooms();
  const casinoSessions = useAppState((state) => state.casinoSessions);
  const shownGameId = useAppState(({ user }) =>
    user.section === AppSection.CASINO_GAME_VIEW ? user.singleViewCasinoGameId : null,
  );
  return (
    <ul className={classNames(scrollRow.row, styles.tabs)} onWheel={scrollSideways}>
      {joinedRooms.map((room) => (
        <RoomTab key={room.roomId} room={room} tables={tables} place={shownTables.get(room.roomId)?.place} />
      ))}
      {casinoSessions.map((session) => (
        <CasinoTab key={session.sessionId} session={session} isShown={session.sessionId === shownGameId} />
      ))}
    </ul>
  );
}
