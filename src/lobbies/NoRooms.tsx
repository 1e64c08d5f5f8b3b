import { useEffect, useState } from 'react';
import type { LobbyState } from '../core/model/AppState';
import { useTexts } from '../i18n';
import { Skeleton } from '../ui/Skeleton';
import type { LobbyList } from './lobbyRoom';
import styles from './NoRooms.module.css';

/** A lobby that has not answered by then is taken to be empty. */
const LONGEST_WAIT_MS = 4000;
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

/** The tournament tables have a feed of their own, which is only asked for when their list opens. */
function useWaitForFeed(lobbyState: LobbyState, list: LobbyList): boolean {
  const [firstState] = useState(lobbyState);
  const [isOverdue, setIsOverdue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsOverdue(true), LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);
  const hasFeed = lobbyState !== firstState || (list !== 'tournamentTables' && lobbyState.rooms.length > 0);
  return !hasFeed && !isOverdue;
}
