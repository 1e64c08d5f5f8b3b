/*
 * Puts a button before the player when he has to act at a table out of his sight. The store of
 * `tables` names the room and `windowsInSight` the window; the notice is drawn into that window's
 * page, and a click hands both to `selectRoom`.
 */
import ArrowUpRight from 'lucide-react/icons/arrow-up-right';
import { createPortal } from 'react-dom';
import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { useRest } from '../../ui/presses';
import { useStore } from '../../ui/useStore';
import { useJoinedRooms } from '../useJoinedRooms';
import { detachedWindows } from '../windows/pageWindows';
import { windowsInSight } from '../windows/playersWindow';
import type { DetachedTables } from './DetachedTables';
import styles from './TurnElsewhere.module.css';

/** In the window before the player: he has to act at a table that he doesn't see. */
export function TurnElsewhere({ tables }: { tables: DetachedTables }) {
  const t = useTexts('RoomBar');
  const roomId = useStore(tables, ({ unseenRoomId }) => unseenRoomId);
  // Finds nothing when no table is waiting or the player has already left it.
  const room = useJoinedRooms().find((joined) => joined.roomId === roomId);
  const frontWindowId = useStore(windowsInSight, ({ ids }) => ids.at(-1));
  const way = useRest(roomId, { comesUnasked: true });
  // Stays below the hooks, which React needs in the same number with each render.
  if (!room) return null;
  // The main window stands in when no window is listed or none is found under the id.
  const front = (frontWindowId && detachedWindows.getActiveWindow(frontWindowId)) || window;
  return createPortal(
    // The next dialog hides from screen readers what doesn't speak for itself.
    <p
      className={styles.notice}
      role="status"
      aria-live="polite"
      data-notices
      data-mobile={isMobileLayout || undefined}
    >
      <Button
        ref={way}
        variant="primary"
        size={isMobileLayout ? 'small' : 'medium'}
        onClick={() => tables.selectRoom(room.roomId, front)}
      >
        <span className={styles.text}>
          <bdi>{t('RoomBar:turnElsewhere', { table: room.name })}</bdi>
        </span>
        <ArrowUpRight aria-hidden />
      </Button>
    </p>,
    front.document.body,
  );
}
