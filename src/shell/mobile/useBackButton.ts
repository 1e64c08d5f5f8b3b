import { useEffect } from 'react';

/** What lies over the page and closes by Escape. */
const OPEN_OVERLAYS =
  ':is([role="dialog"], [role="alertdialog"], [role="menu"], [role="listbox"])[data-open], [data-open] > [role="listbox"]';
/** Leads to the former view of an overlay that has several. */
const WAY_BACK = '[data-way-back]';
const FOCUS_RETURN_MS = 500;

interface BackStop {
  isBackStop: true;
}

/**
 * A telephone's back button goes back in what lies over the page, closes it, then leads home, and only from there out
 * of the client.
 * For that the page has a second entry in the browser's history. Each way back uses it up.
 */
export function useBackButton(isHome: boolean, goHome: () => void): void {
  useEffect(() => {
    const handleBack = (): void => {
      if (hasBackStop()) return;
      const overlay = [...document.querySelectorAll(OPEN_OVERLAYS)].at(-1);
      if (overlay) goBackIn(overlay);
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
  if (!hasBackStop()) history.pushState({ ...history.state, isBackStop: true } satisfies BackStop, '');
}

function goBackIn(overlay: Element): void {
  const wayBack = overlay.querySelector<HTMLElement>(WAY_BACK);
  if (wayBack) wayBack.click();
  else closeUppermostOverlay();
}

function closeUppermostOverlay(): void {
  const target = document.activeElement ?? document.body;
  document.addEventListener('focusin', focusWithoutFrame, { once: true });
  setTimeout(() => document.removeEventListener('focusin', focusWithoutFrame), FOCUS_RETURN_MS);
  target.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
}

/** What a key has closed gives the focus back with a frame around it, which means nothing to a thumb. */
function focusWithoutFrame({ target }: FocusEvent): void {
  if (!(target instanceof HTMLButtonElement)) return;
  target.blur();
  target.focus({ preventScroll: true });
}
