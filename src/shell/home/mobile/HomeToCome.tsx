import { useEffect, useLayoutEffect, useState } from 'react';
import { useWaitForFeed } from '../../../lobbies/useWaitForFeed';
import { useHomeTournamentSummary } from '../../../tournaments/schedule/useHomeTournamentSummary';
import { Skeleton } from '../../../ui/Skeleton';
import { useAppState } from '../../AppShellContext';
import styles from './HomeToCome.module.css';

/** The tables don't wait any longer for the tournaments. */
const LONGEST_WAIT_FOR_TOURNAMENTS_MS = 600;

/**
 * Keeps the place of the games until it is known which of them the player has joined: those stand on top, and would
 * push all others down if they came later.
 */
export function HomeToCome({ onKnown }: { onKnown: () => void }) {
  const isWaitingForTables = useWaitForFeed(useAppState(({ lobby }) => lobby), 'cash');
  const isWaitingForTournaments = useWaitForTournaments();
  const isKnown = !isWaitingForTables && !isWaitingForTournaments;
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

function useWaitForTournaments(): boolean {
  const { isLoading } = useHomeTournamentSummary();
  const [isOverdue, setIsOverdue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsOverdue(true), LONGEST_WAIT_FOR_TOURNAMENTS_MS);
    return () => clearTimeout(timer);
  }, []);
  return isLoading && !isOverdue;
}
