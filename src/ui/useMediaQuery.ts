import { useCallback, useMemo, useSyncExternalStore } from 'react';
import { useWindowContext } from './WindowContext';

/** Whether the player asks for less motion. Style sheets ask the same with `prefers-reduced-motion`. */
export function useReducedMotion(): boolean {
  return useMediaQuery('(prefers-reduced-motion: reduce)');
}

/** Answers for the window in which the component is drawn. */
export function useMediaQuery(query: string): boolean {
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
