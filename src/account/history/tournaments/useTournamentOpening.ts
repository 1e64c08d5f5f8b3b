import { useCallback, useEffect, useRef, useState } from 'react';
import { isTournamentAccessDenied } from '../../../tournaments/access/knowledge/accessDenial';
import { useTournamentAccess } from '../../../tournaments/access/view/useTournamentAccess';
import type { TournamentHistoryItem, TournamentHistoryPage } from '../data/historyRecords';
import { findTournamentHistoryItem, redactTournamentHistoryItem } from '../data/tournamentHistoryAccess';

/** A player's wish to see a tournament, which may wait for a password. */
interface Opening {
  /** Takes the question for the password back. */
  withdraw?: () => void;
}

interface TournamentOpeningOptions {
  userId: string;
  /** The list as it stands in the page's cache at this moment. */
  readPages: () => readonly TournamentHistoryPage[];
  /** None when they can't be had. */
  refetchPages: () => Promise<readonly TournamentHistoryPage[]>;
  onOpen: (tournament: TournamentHistoryItem) => void;
}

/**
 * Opens tournaments once the player may see them. Only the last wish counts, and none after he has left the list: an
 * answer that comes later does nothing.
 */
export function useTournamentOpening({ onOpen, readPages, refetchPages, userId }: TournamentOpeningOptions) {
  const access = useTournamentAccess();
  const current = useRef<Opening | null>(null);
  const [isFetching, setFetching] = useState(false);

  const cancel = useCallback((): void => {
    const opening = current.current;
    current.current = null;
    setFetching(false);
    opening?.withdraw?.();
  }, []);
  useEffect(() => cancel, [cancel, userId]);

  const open = (row: TournamentHistoryItem): void => {
    const { hasPasswordAccess, isPasswordProtected, name, tournamentGameId: gameId } = row;
    if (!gameId) return;
    cancel();
    const opening: Opening = {};
    current.current = opening;
    const isCurrent = (): boolean => current.current === opening;
    const wasLocked = isTournamentAccessDenied(row, access?.getKnownAccess(gameId));

    const show = (item: TournamentHistoryItem | null): boolean => {
      if (!item || !isCurrent()) return false;
      const shown = redactTournamentHistoryItem(item, access?.getKnownAccess(gameId));
      if (isTournamentAccessDenied(shown)) return false;
      onOpen(shown);
      return true;
    };
    const proceed = async (): Promise<void> => {
      const cached = findTournamentHistoryItem(readPages(), gameId);
      if (!wasLocked) {
        show(cached ?? row);
        return;
      }
      // What was locked has come without its result.
      if (cached?.hasPasswordAccess === true && show(cached)) return;
      setFetching(true);
      const pages = await refetchPages();
      if (!isCurrent()) return;
      setFetching(false);
      show(findTournamentHistoryItem(pages, gameId));
    };

    if (!access) {
      if (!wasLocked) void proceed();
      return;
    }
    let isGranted = false;
    const requestId = access.guardIntent(
      { kind: 'details', gameId, isCurrent, tournamentName: name ?? undefined, isPasswordProtected, hasPasswordAccess },
      () => {
        isGranted = true;
        delete opening.withdraw;
        if (isCurrent()) void proceed();
      },
    );
    if (requestId && !isGranted) opening.withdraw = () => access.cancelIntent(requestId, gameId);
  };

  return { open, cancel, isFetching };
}
