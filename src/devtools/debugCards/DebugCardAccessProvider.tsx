import { createContext, useContext, useEffect, useSyncExternalStore, type ReactNode } from 'react';
import type { DebugCardAccess, DebugCardAccessSnapshot } from '../../core/controller/debugCardAccess';

const DebugCardAccessContext = createContext<DebugCardAccess | null>(null);

interface DebugCardAccessProviderProps {
  controller: DebugCardAccess;
  children: ReactNode;
}

export function DebugCardAccessProvider({ controller, children }: DebugCardAccessProviderProps) {
  return <DebugCardAccessContext value={controller}>{children}</DebugCardAccessContext>;
}

export function useDebugCardAccess(): DebugCardAccess {
  const access = useContext(DebugCardAccessContext);
  if (!access) throw new Error('DebugCardAccessProvider is required');
  return access;
}

export function useDebugCardAccessSnapshot(): DebugCardAccessSnapshot {
  const { subscribe, getSnapshot } = useDebugCardAccess();
  return useSyncExternalStore(subscribe, getSnapshot);
}

/** For whoever keeps a table as it was: the others' cards have to go from there, too, once the access ends. */
export function useDebugCardsEnd(coverCards: () => void): void {
  const access = useDebugCardAccess();
  useEffect(
    () =>
      access.subscribe(() => {
        if (!access.acceptsCards()) coverCards();
      }),
    [access, coverCards],
  );
}
