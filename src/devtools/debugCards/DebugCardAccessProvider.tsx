/*
 * Hands one controller down the React tree through a context, from which components take either
 * the controller itself or its current snapshot, rendering again when that changes.
 */
import { createContext, useContext, useSyncExternalStore, type ReactNode } from 'react';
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
  // Both functions are called detached from the controller, so a controller must supply ones that
  // do not rely on this.
  const { subscribe, getSnapshot } = useDebugCardAccess();
  return useSyncExternalStore(subscribe, getSnapshot);
}
