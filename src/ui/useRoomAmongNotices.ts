import { useEffect } from 'react';
import { useWindowContext } from './WindowContext';

type Mark = 'data-room-bar' | 'data-table-speaks' | 'data-tabs-in-lobby';

/**
 * The page's notices stand below what lies at their place, not on it; `ToastView.module.css` says how far. With `:has`
 * it would search the whole page for that whenever anything in it changes.
 */
export function useRoomAmongNotices(mark: Mark, isNeeded: boolean): void {
  const { document } = useWindowContext();
  useEffect(() => {
    if (!isNeeded) return undefined;
    const page = document.documentElement;
    page.setAttribute(mark, '');
    return () => page.removeAttribute(mark);
  }, [document, isNeeded, mark]);
}
