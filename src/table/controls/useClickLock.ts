import { useEffect, useRef, useState } from 'react';

const LOCK_MS = 1600;

interface ClickLock {
  /** Whose click has been let through. */
  pending: string | null;
  /** False while another click is on its way. */
  acquire: (name: string) => boolean;
}

/** Lets one click through and none behind it: a double click must not act twice. */
export function useClickLock(): ClickLock {
  const [pending, setPending] = useState<string | null>(null);
  // The second click may come before the first one has been drawn.
  const isLocked = useRef(false);

  useEffect(() => {
    if (pending === null) return undefined;
    const timer = setTimeout(() => {
      isLocked.current = false;
      setPending(null);
    }, LOCK_MS);
    return () => clearTimeout(timer);
  }, [pending]);

  const acquire = (name: string): boolean => {
    if (isLocked.current) return false;
    isLocked.current = true;
    setPending(name);
    return true;
  };
  return { pending, acquire };
}
