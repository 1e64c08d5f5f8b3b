import { useEffect, useEffectEvent, useState } from 'react';
import { getErrorMessage } from '../../core/getErrorMessage';
import { sessionRefreshDelay, type VisitEnd } from './operatorPage';

export interface PageVisit<Session> {
  isLoading: boolean;
  session: Session | null;
  error: string | null;
}

const LOAD_LIMIT_MS = 10_000;

/**
 * Asks the server, once, for a visit to one of the operator's pages. Whoever wants another visit mounts anew, so that
 * nothing is left of the last one.
 */
export function usePageVisit<Session>(
  request: (signal: AbortSignal) => Promise<Session>,
  failureText: string,
): PageVisit<Session> {
  const [visit, setVisit] = useState<PageVisit<Session>>({ isLoading: true, session: null, error: null });
  const ask = useEffectEvent(request);
  const describe = useEffectEvent((error: unknown) => getErrorMessage(error, failureText));
  useEffect(() => {
    const asking = new AbortController();
    const take = (answer: Partial<PageVisit<Session>>): void => {
      if (!asking.signal.aborted) setVisit({ isLoading: false, session: null, error: null, ...answer });
    };
    ask(asking.signal).then(
      (session) => take({ session }),
      (error: unknown) => take({ error: describe(error) }),
    );
    return () => asking.abort();
  }, []);
  return visit;
}

/** Calls back some time before the visit ends; null holds it. */
export function useVisitRenewal(session: VisitEnd | null, renew: () => void): void {
  const startAnew = useEffectEvent(renew);
  useEffect(() => {
    const delay = session && sessionRefreshDelay(session);
    if (delay === null) return;
    const timer = setTimeout(() => startAnew(), delay);
    return () => clearTimeout(timer);
  }, [session]);
}

/** True once the page has been waited for too long. */
export function useIsLate(isWaiting: boolean): boolean {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setLate(true), LOAD_LIMIT_MS);
    return () => clearTimeout(timer);
  }, [isWaiting]);
  return isLate;
}
