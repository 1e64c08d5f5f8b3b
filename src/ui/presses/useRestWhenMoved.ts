import { useCallback, type RefCallback } from 'react';
import { restMovedRows, type Places } from './restMovedRows';

/** The `ref` of a column whose parts rest when others, which come and go by themselves, have pushed them up or down. */
export function useRestWhenMoved(): RefCallback<HTMLElement> {
  return useCallback((column: HTMLElement) => {
    let places: Places = new Map();
    const observer = new ResizeObserver(() => {
      places = restMovedRows(column, places);
    });
    observer.observe(column);
    return () => observer.disconnect();
  }, []);
}
