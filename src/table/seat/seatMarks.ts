import { useCallback, useSyncExternalStore } from 'react';

/** What seats show between two records, as soon as it happens. Each follows its own, so that no other is drawn. */
export interface SeatMarks {
  subscribe(listener: () => void): () => void;
  /** What the player did last in this hand. */
  getAction(userId: string): string | null;
  /** Grows whenever chips leave the player's stack: it flashes. */
  getBalanceChange(userId: string): number;
}

export function useSeatMarks(marks: SeatMarks, userId: string): { action: string | null; balanceChange: number } {
  const getAction = useCallback(() => marks.getAction(userId), [marks, userId]);
  const getBalanceChange = useCallback(() => marks.getBalanceChange(userId), [marks, userId]);
  return {
    action: useSyncExternalStore(marks.subscribe, getAction),
    balanceChange: useSyncExternalStore(marks.subscribe, getBalanceChange),
  };
}
