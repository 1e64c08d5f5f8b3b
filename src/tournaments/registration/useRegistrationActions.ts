import { useEffect, useRef, useState } from 'react';
import type { TournamentOperations } from '../../core/controller/operations';

/** Long enough for an answer to change the buttons, so that nobody pays twice by clicking twice. */
const CLICK_LOCK_MS = 2000;

export type RegistrationController = Pick<
  TournamentOperations,
  'signUpForTournament' | 'registerForTournamentWithTicket' | 'unsignFromTournament'
>;

export interface RegistrationActions {
  /** One of them has just been carried out. Until the lock opens again, none does anything. */
  isLocked: boolean;
  register(gameId: string): void;
  registerWithTicket(gameId: string, ticketId: string): void;
  unregister(gameId: string): void;
}

/**
 * What registration buttons do. They share one lock. The outcome shows in the tournament's data and in the
 * controller's notices.
 */
export function useRegistrationActions(controller: RegistrationController | undefined): RegistrationActions {
  const [isLocked, setIsLocked] = useState(false);
  // The second click of a double click comes before the buttons are drawn again.
  const lock = useRef<ReturnType<typeof setTimeout> | null>(null);
  useEffect(() => () => clearTimeout(lock.current ?? undefined), []);

  const runOnce = (action: () => void): void => {
    if (lock.current !== null) return;
    setIsLocked(true);
    lock.current = setTimeout(() => {
      lock.current = null;
      setIsLocked(false);
    }, CLICK_LOCK_MS);
    action();
  };

  return {
    isLocked,
    register: (gameId) => runOnce(() => controller?.signUpForTournament(gameId)),
    registerWithTicket: (gameId, ticketId) =>
      runOnce(() => controller?.registerForTournamentWithTicket(gameId, ticketId)),
    unregister: (gameId) => runOnce(() => controller?.unsignFromTournament(gameId)),
  };
}
