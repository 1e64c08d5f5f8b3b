import { createContext, useContext } from 'react';
import type { InteractionHandler } from '../core/controller/InteractionHandler';
import type { AppState } from '../core/model/AppState';
import { useStore } from '../ui/useStore';
import type { AppShell, ShellState } from './AppShell';

export const AppShellContext = createContext<AppShell | null>(null);

export function useAppShell(): AppShell {
  const shell = useContext(AppShellContext);
  if (!shell) throw new Error('This component belongs inside the application shell.');
  return shell;
}

export function useInteractionHandler(): InteractionHandler {
  return useAppShell().interactionHandler;
}

/** Draws again only when the selected part of the state changes. */
export function useAppState<T>(select: (state: AppState) => T, isEqual?: (a: T, b: T) => boolean): T {
  return useStore(useAppShell().model, select, isEqual);
}

export function useShellState<T>(select: (state: ShellState) => T): T {
  return useStore(useAppShell(), select);
}
