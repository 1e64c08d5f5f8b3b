import { useEffect, useLayoutEffect, useState } from 'react';
import { Skeleton } from '../../../ui/Skeleton';
import { useAppState } from '../../AppShellContext';
import { useHomeTournaments } from '../HomeTournaments';
import styles from './HomeToCome.module.css';

/** A lobby that has not answered by then is taken to be empty. */
const LONGEST_WAIT_FOR_TABLES_MS = 4000;
/** The tables don't wait any longer for the tournaments. */
const LONGEST_WAIT_FOR_TOURNAMENTS_MS = 1200;

/**
 * Keeps the place of the games until it is known which of them the player has joined: those stand on top, and would
 * push all others down if they came later.
 */
export function HomeToCome({ onKnown }: { onKnown: () => void }) {
  const hasTables = useAppState(
    ({ cashQuickJoinDiscoveryAvailable, lobby }) => cashQuickJoinDiscoveryAvailable || lobby.rooms.length > 0,
  );
  const { isLoading } = useHomeTournaments();
  const areTablesOverdue = useIsOverdue(!hasTables, LONGEST_WAIT_FOR_TABLES_MS);
  const areTournamentsOverdue = useIsOverdue(hasTables && isLoading, LONGEST_WAIT_FOR_TOURNAMENTS_MS);
  const isKnown = areTablesOverdue || (hasTables && (!isLoading || areTournamentsOverdue));
  useLayoutEffect(() => {
    if (isKnown) onKnown();
  }, [isKnown, onKnown]);
  return (
    <div className={styles.places}>
      <Skeleton height={90} className={styles.place} />
      <Skeleton height={190} className={styles.place} />
      <Skeleton height={84} className={styles.place} />
      <Skeleton height={84} className={styles.place} />
    </div>
  );
}

function useIsOverdue(isAwaited: boolean, longestWaitMs: number): boolean {
  const [isOverdue, setIsOverdue] = useState(false);
  useEffect(() => {
    if (!isAwaited) return undefined;
    const timer = setTimeout(() => setIsOverdue(true), longestWaitMs);
    return () => clearTimeout(timer);
  }, [isAwaited, longestWaitMs]);
  return isOverdue;
}
