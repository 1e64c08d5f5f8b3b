/*
 * Draws the tabs for a telephone: casino games first, then the joined tables, followed by the
 * switch for auto-focus and the way to the lobby. The section in the app state, together with the
 * room or game in single view, decides which tab counts as shown; that in turn drives the
 * scrolling and the attributes for the stylesheet. Taps on tables go to the shared `tables` object
 * and taps on games to the interaction handler, and the strip follows when the state changes.
 */
import House from 'lucide-react/icons/house';
import Check from 'lucide-react/icons/check';
import Dices from 'lucide-react/icons/dices';
import Focus from 'lucide-react/icons/focus';
import X from 'lucide-react/icons/x';
import { useEffect, useRef } from 'react';
import { AppSection, casinoGameSection, isTableSection } from '../../core/model/AppSection';
import type { CasinoGameSession } from '../../core/model/AppState';
import { useTexts } from '../../i18n';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { useRoomAmongNotices } from '../../ui/useRoomAmongNotices';
import { useStore } from '../../ui/useStore';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { useBackButton } from '../mobile/useBackButton';
import { useJoinedRooms } from '../useJoinedRooms';
import { raiseCasinoGameWindow } from '../windows/casinoGameWindow';
import { useDebugCardSwitch } from '../windows/useDebugCards';
import { ChipOfferButtons } from './ChipOfferButtons';
import type { DetachedTables } from './DetachedTables';
import styles from './MobileTabStrip.module.css';
import { SeatMark } from './SeatMark';
import { TurnBar } from './TurnBar';

/** Shows the upper part of a card: its rank and suit. */
const cardStyle = { width: 22, height: 24, borderRadius: 1, objectFit: 'cover', objectPosition: 'top' } as const;

export function MobileTabStrip({ tables }: { tables: DetachedTables }) {
  const t = useTexts('RoomBar');
  const { section, singleViewRoomId, singleViewCasinoGameId } = useAppState(({ user }) => user);
  const joinedRooms = useJoinedRooms();
  const casinoSessions = useAppState((state) => state.casinoSessions);
  const hasDebugSwitch = useDebugCardSwitch().isOffered;
  const tabs = useRef<HTMLUListElement>(null);
  useBackButton(section === AppSection.LOBBY_HOME, tables.goToLobby);

  const tabCount = joinedRooms.length + casinoSessions.length;

  // The newest tab comes into sight.
  useEffect(() => {
    // This hangs on the number of tabs alone. When one table takes another's place in the same
    // render, the count stays as it was, and this effect leaves the strip where it is.
    if (tabCount > 0) tabs.current?.scrollTo({ left: tabs.current.scrollWidth, behavior: 'smooth' });
  }, [tabCount]);

  // Asked for by itself, so that the test bench counts as a table for notices and styling,
  // whatever `isTableSection` says of it.
  const isTestBench = section === AppSection.GAME_ROOM_TEST_BENCH;
  const isTableView = isTableSection(section);
  const isAtTable = isTableView || isTestBench;
  // True solely in sections away from the tables and while there are tabs, so it turns false with
  // the last tab that goes.
  useRoomAmongNotices('data-tabs-in-lobby', tabCount > 0 && !isAtTable);
  // The id alone isn't enough: with a room id in the state but the lobby on screen this is null,
  // and no table's tab is marked. The game's id below is held back in the same way.
  const shownRoomId = isTableView ? singleViewRoomId : null;
  const shownGameId = section === AppSection.CASINO_GAME_VIEW ? singleViewCasinoGameId : null;

  // The shown one does, too: a table comes by itself when it is the player's turn there, and words widen its tab.
  useEffect(() => {
    // `TableTab` and `GameTab` set this attribute. In the lobby there may be none, and then there
    // is nothing to observe.
    const shownTab = tabs.current?.querySelector('[data-shown]');
    if (!shownTab) return;
    // A ResizeObserver also reports once when it begins to observe, so the first scroll comes from
    // here too and needs no call of its own.
    const observer = new ResizeObserver(() =>
      shownTab.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'nearest' }),
    );
    observer.observe(shownTab);
    // Without this the tab shown before would pull the strip back to itself whenever its width
    // changed.
    return () => observer.disconnect();
  }, [shownRoomId, shownGameId]);

  return (
    <div
      className={styles.strip}
      data-at-table={isAtTable || undefined}
      data-beside-debug-switch={isTestBench || (isTableView && hasDebugSwitch) || undefined}
    >
      <ul ref={tabs} className={styles.tabs} aria-label={t('RoomBar:openTabs')}>
        {casinoSessions.map((session) => (
          <GameTab key={session.sessionId} session={session} isShown={session.sessionId === shownGameId} />
        ))}
        {joinedRooms.map((room) => (
          <TableTab key={room.roomId} room={room} tables={tables} isShown={room.roomId === shownRoomId} />
        ))}
      </ul>
      {joinedRooms.length > 0 && <AutoFocusSwitch tables={tables} />}
      {isTableView && (
        <button type="button" className={styles.button} aria-label={t('RoomBar:goToLobby')} onClick={tables.goToLobby}>
          <House />
        </button>
      )}
    </div>
  );
}

interface TableTabProps {
  room: IJoinedRoomState;
  tables: DetachedTables;
  isShown: boolean;
}

/**
 * The tab has no room for the table's name, so the name is given to screen readers as the button's
 * label. The chip offers stand beside that button, not in it, as buttons can't be nested.
 */
function TableTab({ room, tables, isShown }: TableTabProps) {
  return (
    <li className={styles.table} data-shown={isShown || undefined}>
      <button
        type="button"
        className={styles.select}
        aria-label={room.name}
        onClick={() => tables.selectRoom(room.roomId)}
      >
        <SeatMark room={room} cardStyle={cardStyle} />
      </button>
      <ChipOfferButtons room={room} tables={tables} />
      <TurnBar room={room} />
    </li>
  );
}

/**
 * Showing and closing are two buttons side by side, so a tap on the cross doesn't bring up the
 * game that it closes. A game without a picture gets the dice.
 */
function GameTab({ session, isShown }: { session: CasinoGameSession; isShown: boolean }) {
  const t = useTexts('RoomBar');
  const { closeCasinoGameSession, setSection } = useInteractionHandler();
  const { sessionId, title, image } = session;
  // The section is built from the session's id, so that the state tells which of several open
  // games is meant; the window of the same session is raised after that.
  const show = (): void => {
    setSection(casinoGameSection(sessionId));
    raiseCasinoGameWindow(sessionId);
  };
  return (
    <li className={styles.game} data-shown={isShown || undefined}>
      <button type="button" aria-label={title} onClick={show}>
        {image ? <img src={image} alt="" /> : <Dices />}
      </button>
      <button
        type="button"
        className={styles.close}
        aria-label={t('RoomBar:closeGame')}
        onClick={() => closeCasinoGameSession(sessionId)}
      >
        <X strokeWidth={3} />
      </button>
    </li>
  );
}

/**
 * Drawn while at least one table is joined. It reads the setting from the store of `tables`, so a
 * change made elsewhere shows here as well.
 */
function AutoFocusSwitch({ tables }: { tables: DetachedTables }) {
  const t = useTexts('RoomBar');
  const isOn = useStore(tables, ({ autoFocusEnabled }) => autoFocusEnabled);
  const { tell } = useInteractionHandler();
  // `isOn` is the value from the last render, from before the toggle, so the message names its
  // opposite: if it was on, the player is told "inactive" in the error variant.
  const toggle = (): void => {
    tables.toggleAutoFocus();
    const message = `${t('RoomBar:autoFocus')} ${t(isOn ? 'RoomBar:inactive' : 'RoomBar:active')}`;
    tell({ message, variant: isOn ? 'error' : 'success', urgency: 'important' });
  };
  return (
    <button
      type="button"
      className={styles.button}
      aria-label={t('RoomBar:autoFocusLabel')}
      aria-pressed={isOn}
      onClick={toggle}
    >
      <Focus />
      <Check className={styles.badge} strokeWidth={4} />
    </button>
  );
}
