import type { LobbyState } from '../core/model/AppState';
import { useTexts } from '../i18n';
import { Skeleton } from '../ui/Skeleton';
import type { LobbyList } from './lobbyRoom';
import styles from './NoRooms.module.css';
import { useWaitForFeed } from './useWaitForFeed';

const PLACEHOLDERS = 6;

interface NoRoomsProps {
  lobbyState: LobbyState;
  list: LobbyList;
}

/** In the place of the tables: until they come, or when there are none. */
export function NoRooms({ lobbyState, list }: NoRoomsProps) {
  const t = useTexts();
  const isWaiting = useWaitForFeed(lobbyState, list);
  if (isWaiting) {
    return (
      <div className={styles.placeholders}>
        {Array.from({ length: PLACEHOLDERS }, (_, index) => (
          <Skeleton key={index} height={49} className={styles.placeholder} />
        ))}
      </div>
    );
  }
  return (
    <div className={styles.message}>
      <p className={styles.title}>{t('lobby.noTables')}</p>
      <p>{t('lobby.newTablesAppear')}</p>
    </div>
  );
}
