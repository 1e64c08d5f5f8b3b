import { useLayoutEffect, type RefObject } from 'react';
import { useEscapeKey } from '../../ui/useEscapeKey';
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

  useEscapeKey(onClose);
}
