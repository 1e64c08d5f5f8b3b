import { useEffect, useState } from 'react';
import type { LobbyState } from '../core/model/AppState';
import type { LobbyList } from './lobbyRoom';

/** A lobby that has not answered by then is taken to be empty. */
const LONGEST_WAIT_MS = 4000;

/**
 * Whether the tables of a list are still to come. The tournament tables have a feed of their own, which is only asked
 * for when their list opens.
 */
export function useWaitForFeed(lobbyState: LobbyState, list: LobbyList): boolean {
  const [firstState] = useState(lobbyState);
  const [isOverdue, setIsOverdue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsOverdue(true), LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);
  const hasFeed = lobbyState !== firstState || (list !== 'tournamentTables' && lobbyState.rooms.length > 0);
  return !hasFeed && !isOverdue;
}
