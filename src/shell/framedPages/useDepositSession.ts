/*
 * Keeps one visit to the cashier as state: closed, then loading, then a session, an error or both.
 * Opening starts a request with an AbortController of its own; closing or unmounting aborts it,
 * and an aborted request's answer is dropped. Failures become text in the state, so callers have
 * nothing to catch.
 */
import { useEffect, useRef, useState } from 'react';
import { getErrorMessage } from '../../core/getErrorMessage';
import { getCurrentLanguage, t } from '../../i18n/textFiles';
import type { DepositSession } from '../../account/pages/visits';

interface DepositState {
  isOpen: boolean;
  loading: boolean;
  session: DepositSession | null;
  /** Shown in the cashier's place. */
  error: string | null;
}

export interface DepositVisit extends DepositState {
  open: () => void;
  close: () => void;
}

const closed: DepositState = { isOpen: false, loading: false, session: null, error: null };

/** Asks for a visit to the cashier. Its dialog opens at once, and closing it ends the request. */
export function useDepositSession(): DepositVisit {
  const [state, setState] = useState(closed);
  const request = useRef<AbortController | null>(null);
  useEffect(() => () => request.current?.abort(), []);

  const open = async (): Promise<void> => {
    // This is the loading state of the last render. Should two calls come before the next render,
    // both pass here, and the abort below ends the first request.
    if (state.loading) return;
    request.current?.abort();
    const { signal } = (request.current = new AbortController());
    setState({ ...closed, isOpen: true, loading: true });
    const answer = await requestSession(signal);
    // Without this check, a late answer would open the dialog again after close, or overwrite the
    // state of a newer visit.
    if (!signal.aborted) setState({ isOpen: true, loading: false, ...answer });
  };

  const close = (): void => {
    request.current?.abort();
    setState(closed);
  };

  return { ...state, open: () => void open(), close };
}

async function requestSession(signal: AbortSignal): Promise<Pick<DepositState, 'session' | 'error'>> {
  // This hook stands around the login screen, too, which needn't wait for them.
  const visits = await import('../../account/pages/visits').catch(() => null);
  if (!visits) return { session: null, error: t('DesktopHeader:depositFlow.error') };
  const input = { language: getCurrentLanguage(), returnUrl: `${location.origin}/cashier` };
  try {
    const session = await visits.createDepositSession(input, signal);
    // A session with an empty address still goes into the state, but together with the text that
    // says the cashier is unavailable.
    return { session, error: session.cashierUrl ? null : t('DesktopHeader:depositFlow.unavailable') };
  } catch (error) {
    return { session: null, error: getErrorMessage(error, t('DesktopHeader:depositFlow.error')) };
  }
}
