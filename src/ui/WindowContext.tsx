import { createContext, useContext, useMemo, type ReactNode } from 'react';

/**
 * The window in which a component is drawn. Tables, the chat and others stand in popup windows that the main page
 * draws into, so a component asks here and never uses the page's own `window` and `document`.
 */
export interface WindowSurface {
  window: Window & typeof globalThis;
  document: Document;
  /** Where dialogs, menus, tooltips and notices are placed. */
  overlays: HTMLElement;
}

export const WindowContext = createContext<WindowSurface | null>(null);

let mainWindow: WindowSurface | null = null;

function getMainWindow(): WindowSurface {
  mainWindow ??= { window, document, overlays: document.body };
  return mainWindow;
}

export function useWindowContext(): WindowSurface {
  return useContext(WindowContext) ?? getMainWindow();
}

interface WindowProviderProps {
  window: Window;
  /** Absent: the window's body. The content beside it needs a stacking context of its own to stay below. */
  overlays?: HTMLElement;
  children: ReactNode;
}

/** Around everything that is drawn into a popup window. */
export function WindowProvider({ window: target, overlays, children }: WindowProviderProps) {
  const surface = useMemo<WindowSurface>(
    () => ({
      window: target as Window & typeof globalThis,
      document: target.document,
      overlays: overlays ?? target.document.body,
    }),
    [target, overlays],
  );
  return <WindowContext value={surface}>{children}</WindowContext>;
}
