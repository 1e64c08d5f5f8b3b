import { useCallback, useSyncExternalStore } from 'react';
import { useWindowContext } from './WindowContext';

/** Whether the player can see the window in which the component is drawn: a hidden one needs no motion. */
export function useDocumentVisible(): boolean {
  const { document } = useWindowContext();
  const subscribe = useCallback(
    (listener: () => void) => {
      document.addEventListener('visibilitychange', listener);
      return () => document.removeEventListener('visibilitychange', listener);
    },
    [document],
  );
  return useSyncExternalStore(subscribe, () => !document.hidden);
}
