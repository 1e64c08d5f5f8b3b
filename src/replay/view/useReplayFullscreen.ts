/*
 * Lets one element fill the screen and reports whether it does. The browser holds the state:
 * toggling only sends a request, and the fullscreen events make React read the document again.
 */
import { useCallback, useSyncExternalStore, type RefObject } from 'react';

export interface ReplayFullscreen {
  readonly supported: boolean;
  readonly isFullscreen: boolean;
  readonly toggleFullscreen: () => void;
}

/** The page that frames the replay may not permit it, and telephones may not offer it. */
export function isReplayFullscreenSupported(element: Element | null): boolean {
  if (!element) return false;
  const { ownerDocument } = element;
  return (
    ownerDocument.fullscreenEnabled === true &&
    typeof element.requestFullscreen === 'function' &&
    typeof ownerDocument.exitFullscreen === 'function'
  );
}

export function useReplayFullscreen(element: RefObject<HTMLElement | null>): ReplayFullscreen {
  // The ref is still empty during the first render, so this begins as false. React compares the
  // snapshot again after mounting, when the element is there.
  const supported = useSyncExternalStore(listenToFullscreen, () => isReplayFullscreenSupported(element.current));
  const isFullscreen = useSyncExternalStore(listenToFullscreen, () => fillsScreen(element.current));

  const toggleFullscreen = useCallback(() => {
    const { current } = element;
    // Refused, all stays as it is, and so does the button.
    if (current && isReplayFullscreenSupported(current)) switchFullscreen(current).catch(() => undefined);
  }, [element]);

  return { supported, isFullscreen, toggleFullscreen };
}

/**
 * Stands outside the hook so that it stays the same function; a new one on each render would make
 * React subscribe anew.
 */
function listenToFullscreen(listener: () => void): () => void {
  document.addEventListener('fullscreenchange', listener);
  document.addEventListener('fullscreenerror', listener);
  return () => {
    document.removeEventListener('fullscreenchange', listener);
    document.removeEventListener('fullscreenerror', listener);
  };
}

const fillsScreen = (element: Element | null): boolean =>
  element !== null && element.ownerDocument.fullscreenElement === element;

/**
 * Being async, it turns an error thrown at once into a rejection too, which the caller's catch
 * then takes.
 */
async function switchFullscreen(element: Element): Promise<void> {
  if (fillsScreen(element)) await element.ownerDocument.exitFullscreen();
  else await element.requestFullscreen({ navigationUI: 'hide' });
}
