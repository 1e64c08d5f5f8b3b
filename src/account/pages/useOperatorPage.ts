import { useState } from 'react';
import { useTexts } from '../../i18n';
import { toWebAddress, type VisitEnd } from './operatorPage';
import { useIsLate, usePageVisit, useVisitRenewal } from './usePageVisit';

interface PageOptions<Session> {
  request: (signal: AbortSignal) => Promise<Session>;
  getAddress: (session: Session) => unknown;
  noAddressText: string;
  lateText: string;
  /** Before the visit ends: mounts the page anew. */
  renew: () => void;
}

export interface OperatorPage<Session> {
  isLoading: boolean;
  /** In the page's place. */
  error: string | null;
  session: Session | null;
  address: string | null;
  /** The page has said that it is ready, or is taken to be. */
  isLoaded: boolean;
  setLoaded: (isLoaded: boolean) => void;
}

/** A page for which the server opens a visit, that has to report within some seconds, and that is renewed in time. */
export function useOperatorPage<Session extends VisitEnd>(options: PageOptions<Session>): OperatorPage<Session> {
  const { getAddress, lateText, noAddressText, renew, request } = options;
  const t = useTexts();
  const { isLoading, session, error: failure } = usePageVisit(request, t('errors.genericError'));
  const [isLoaded, setLoaded] = useState(false);
  const address = session && toWebAddress(getAddress(session));
  const isLate = useIsLate(address !== null && !isLoaded);

  const findError = (): string | null => {
    if (isLoading) return null;
    if (failure !== null) return failure;
    if (!address) return noAddressText;
    return isLate ? lateText : null;
  };
  const error = findError();
  useVisitRenewal(error ? null : session, renew);
  return { isLoading, error, session, address, isLoaded, setLoaded };
}
