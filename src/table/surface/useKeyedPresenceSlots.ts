import { useLayoutEffect, useReducer, useState } from 'react';
import { KeyedPresence, type PresenceSlot } from './KeyedPresence';

/**
 * Keeps the places of items that come and go: one that goes fades out where it was, and the others close up only
 * afterwards. A new reset key starts afresh.
 */
export function useKeyedPresenceSlots<T>(
  items: readonly T[],
  getKey: (item: T) => string,
  exitDelayMs: number,
  resetKey: string,
): PresenceSlot<T>[] {
  const [presence] = useState(() => new KeyedPresence<T>());
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  const slots = presence.resolve(items, getKey, resetKey);
  useLayoutEffect(() => presence.hold(slots, resetKey, exitDelayMs, drawAgain));
  useLayoutEffect(() => () => presence.dispose(), [presence]);
  return slots;
}
