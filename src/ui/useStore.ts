import { useRef, useSyncExternalStore } from 'react';
import type { ReadableStore } from '../store/Store';

/**
 * Reads a store, or a part of it, and draws again when that changes. A selector that builds a new record on every call
 * needs `isEqual`, for example `haveSameFields`.
 */
export function useStore<S, T = S>(
  store: ReadableStore<S>,
  select: (state: S) => T = (state) => state as unknown as T,
  isEqual: (a: T, b: T) => boolean = Object.is,
): T {
  const last = useRef<{ value: T } | null>(null);
  const getSelection = (): T => {
    const value = select(store.getState());
    if (!last.current || !isEqual(last.current.value, value)) last.current = { value };
    return last.current.value;
  };
  return useSyncExternalStore(store.subscribe, getSelection);
}

export function haveSameFields<T extends object>(a: T, b: T): boolean {
  const keys = Object.keys(a) as (keyof T)[];
  return keys.length === Object.keys(b).length && keys.every((key) => Object.is(a[key], b[key]));
}
