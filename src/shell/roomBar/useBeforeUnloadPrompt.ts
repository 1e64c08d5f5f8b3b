import { useEffect } from 'react';

let isPlayerTold = false;

/** The browser asks the player before the page goes. */
export function useBeforeUnloadPrompt(isNeeded: boolean): void {
  useEffect(() => {
    if (!isNeeded) return undefined;
    const ask = (event: BeforeUnloadEvent): void => {
      if (!isPlayerTold) event.preventDefault();
    };
    window.addEventListener('beforeunload', ask);
    return () => window.removeEventListener('beforeunload', ask);
  }, [isNeeded]);
}

/** For a page that goes by itself, and has said so. */
export function reloadWithoutPrompt(): void {
  isPlayerTold = true;
  location.reload();
}
