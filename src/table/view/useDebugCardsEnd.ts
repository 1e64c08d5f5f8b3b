import { useEffect } from 'react';
import type { DebugCardAccess } from '../../core/controller/debugCardAccess';

/** For whoever keeps a table as it was: the others' cards have to go from there, too, once the access ends. */
export function useDebugCardsEnd({ subscribe, acceptsCards }: DebugCardAccess, coverCards: () => void): void {
  useEffect(
    () =>
      subscribe(() => {
        if (!acceptsCards()) coverCards();
      }),
    [subscribe, acceptsCards, coverCards],
  );
}
