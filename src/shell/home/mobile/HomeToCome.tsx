import { useEffect, useLayoutEffect, useState } from 'react';
import { Skeleton } from '../../../ui/Skeleton';
import { useAppState } from '../../AppShellContext';
import styles from './HomeToCome.module.css';
import { useHomeTournaments } from './HomeTournaments';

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
  // The lobby's own feed may say so first.
  const hasNoTournaments = useAppState(({ lobbyTournament }) => lobbyTournament.registeredTournaments?.length === 0);
  const { isLoading } = useHomeTournaments();
  const areTablesOverdue = useIsPast(LONGEST_WAIT_FOR_TABLES_MS);
  const areTournamentsOverdue = useIsPast(LONGEST_WAIT_FOR_TOURNAMENTS_MS);
  const knowsTournaments = hasNoTournaments || !isLoading || areTournamentsOverdue;
  const isKnown = (hasTables || areTablesOverdue) && knowsTournaments;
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

function useIsPast(delayMs: number): boolean {
  const [isPast, setIsPast] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsPast(true), delayMs);
    return () => clearTimeout(timer);
  }, [delayMs]);
  return isPast;
}
