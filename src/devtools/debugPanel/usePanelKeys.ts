import { useEffect, useLayoutEffect, type RefObject } from 'react';
import { useWindowContext } from '../../ui/WindowContext';

/** Takes the keyboard to the panel and, when it closes, back to where it was. */
export function usePanelKeys(panel: RefObject<HTMLElement | null>, onClose: () => void): void {
  const { window } = useWindowContext();

  useLayoutEffect(() => {
    const element = panel.current!;
    const before = window.document.activeElement as HTMLElement | null;
    element.focus({ preventScroll: true });
    return () => {
      if (element.contains(window.document.activeElement)) before?.focus({ preventScroll: true });
    };
  }, [window, panel]);

  useEffect(() => {
    // A menu or a dialog that closes by the same key keeps it from coming this far.
    const closeByEscape = ({ key }: KeyboardEvent): void => {
      if (key === 'Escape') onClose();
    };
    window.addEventListener('keydown', closeByEscape);
    return () => window.removeEventListener('keydown', closeByEscape);
  }, [window, onClose]);
}
