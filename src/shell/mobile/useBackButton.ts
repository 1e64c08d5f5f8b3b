import { useEffect } from 'react';

/** What lies over the page and closes by Escape. */
const OPEN_OVERLAYS = ':is([role="dialog"], [role="alertdialog"], [role="menu"], [role="listbox"])[data-open]';

interface BackStop {
  isBackStop: true;
}

/**
 * A telephone's back button closes what lies over the page, then leads home, and only from there out of the client.
 * For that the page has a second entry in the browser's history. Each way back uses it up.
 */
export function useBackButton(isHome: boolean, goHome: () => void): void {
  useEffect(() => {
    const handleBack = (): void => {
      if (hasBackStop()) return;
      if (document.querySelector(OPEN_OVERLAYS)) closeUppermostOverlay();
      else if (isHome) return history.back();
      else goHome();
      addBackStop();
    };
    // Not before the player has touched the page: browsers pass over such entries.
    document.addEventListener('click', addBackStop, true);
    window.addEventListener('popstate', handleBack);
    return () => {
      document.removeEventListener('click', addBackStop, true);
      window.removeEventListener('popstate', handleBack);
    };
  }, [isHome, goHome]);
}

function hasBackStop(): boolean {
  return (history.state as BackStop | null)?.isBackStop === true;
}

function addBackStop(): void {
  if (!hasBackStop()) history.pushState({ isBackStop: true } satisfies BackStop, '');
}

function closeUppermostOverlay(): void {
  const target = document.activeElement ?? document.body;
  target.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
}
