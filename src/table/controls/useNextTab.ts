import { useEffect, type RefObject } from 'react';
import { rest } from '../../ui/presses';

/** The keyboard stays in them until they are closed. */
const OVERLAYS = '[role="dialog"], [role="alertdialog"], [role="menu"], [role="listbox"]';

/**
 * The next Tab leads into the row, from wherever the keyboard is. The focus doesn't go there by itself, for Enter may
 * be on its way to what has it.
 */
export function useNextTab(row: RefObject<HTMLElement | null>, isWanted: boolean): void {
  useEffect(() => {
    if (!isWanted) return undefined;
    const buttons = row.current!;
    const watching = new AbortController();
    const lead = ({ key, shiftKey, target }: KeyboardEvent): void => {
      const from = target as Element;
      if (key !== 'Tab' || from.closest(OVERLAYS)) return;
      watching.abort();
      if (shiftKey || buttons.parentElement!.contains(from)) return;
      // The browser goes on to the first button. Who was on his way to another one may press Enter right behind.
      buttons.focus({ preventScroll: true });
      rest(buttons);
    };
    buttons.ownerDocument.addEventListener('keydown', lead, { signal: watching.signal });
    return () => watching.abort();
  }, [row, isWanted]);
}
