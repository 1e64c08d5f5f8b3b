import { useCallback, useMemo, useSyncExternalStore } from 'react';
import { useWindowContext } from './WindowContext';

const REDUCED_MOTION = '(prefers-reduced-motion: reduce)';

/** Whether the player asks for less motion. Style sheets ask the same with `prefers-reduced-motion`. */
export function usePrefersReducedMotion(): boolean {
  return useMediaQueryMatch(REDUCED_MOTION);
}

/** The same, asked only when something is about to move. */
export function prefersReducedMotion(window: Window): boolean {
  return window.matchMedia(REDUCED_MOTION).matches;
}

/** Answers for the window in which the component is drawn. */
export function useMediaQueryMatch(query: string): boolean {
  const { window } = useWindowContext();
  const list = useMemo(() => window.matchMedia(query), [window, query]);
  const subscribe = useCallback(
    (listener: () => void) => {
      list.addEventListener('change', listener);
      return () => list.removeEventListener('change', listener);
    },
    [list],
  );
  return useSyncExternalStore(subscribe, () => list.matches);
}
