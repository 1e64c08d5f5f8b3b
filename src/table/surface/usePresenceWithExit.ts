import { useLayoutEffect, useReducer, useState } from 'react';
import { ExitPresence, type ExitTest, type Presence } from './ExitPresence';

/**
 * Keeps a value on screen while it fades out. Another value takes its place at once, unless `shouldExitBeforeReplace`
 * wants the old one gone before. A new reset key starts afresh.
 */
export function usePresenceWithExit<T>(
  value: T | null | undefined,
  exitDelayMs: number,
  resetKey: string,
  shouldExitBeforeReplace?: ExitTest<T>,
): Presence<T> {
  const [presence] = useState(() => new ExitPresence(value, resetKey));
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  const { rendered, isExiting } = presence.resolve(value, resetKey, shouldExitBeforeReplace);
  useLayoutEffect(() => {
    if (isExiting) return presence.leave(value, resetKey, exitDelayMs, drawAgain);
    presence.hold(value, resetKey);
    return undefined;
  }, [presence, value, resetKey, isExiting, exitDelayMs]);
  return { rendered, isExiting };
}
