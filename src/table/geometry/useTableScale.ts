import { useLayoutEffect, useState, type RefObject } from 'react';
import { followTableScale } from './tableScale';

/** The scale of a table, measured on its own box and followed as the window changes. 1 while disabled. */
export function useTableScale(element: RefObject<HTMLElement | null>, isEnabled: boolean): number {
  const [scale, setScale] = useState(1);

  useLayoutEffect(() => {
    const target = element.current;
    // Observers belong to a window: one of the main page does not reliably follow elements of a popup.
    const view = target?.ownerDocument.defaultView;
    if (!isEnabled || !target || !view) return undefined;
    // The box in its own pixels: a table may be shown as a smaller picture of itself.
    const measure = (): void =>
      setScale((kept) => followTableScale(kept, { width: target.offsetWidth, height: target.offsetHeight }));
    measure();
    const observer = new view.ResizeObserver(measure);
    observer.observe(target);
    return () => observer.disconnect();
  }, [element, isEnabled]);

  return isEnabled ? scale : 1;
}
