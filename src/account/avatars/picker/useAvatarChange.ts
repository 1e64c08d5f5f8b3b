/*
 * Runs a selection or an upload and keeps track of which one is busy and what went wrong. `run`
 * clears the last failure, waits for the given work, and then either calls `onDone` or records a
 * message; in both cases it ends the busy state.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { getErrorMessage } from '../../../core/getErrorMessage';
import { t } from '../../../i18n/textFiles';

export type AvatarAction = 'select' | 'upload';

export interface FailedAction {
  readonly action: AvatarAction;
  readonly message: string;
}

const fallbackKeys: Readonly<Record<AvatarAction, string>> = {
  select: 'Avatars:errors.select',
  upload: 'Avatars:errors.upload',
};

export interface AvatarChange {
  /** What the server has not answered yet. */
  readonly busyAction: AvatarAction | null;
  readonly failure: FailedAction | null;
  readonly forgetFailure: () => void;
  /**
   * Resolves after a failed change too; the outcome is found in `failure`.
   */
  readonly run: (action: AvatarAction, perform: () => Promise<void>) => Promise<void>;
}

/** Carries out one change at a time. `onDone` isn't called any more when the player has left meanwhile. */
export function useAvatarChange(onDone: () => void): AvatarChange {
  const [busyAction, setBusyAction] = useState<AvatarAction | null>(null);
  const [failure, setFailure] = useState<FailedAction | null>(null);
  const isThere = useRef(true);
  useEffect(() => {
    // Set again here because React's StrictMode runs effects, cleanup and effects once more in
    // development, which would otherwise leave it false.
    isThere.current = true;
    return () => {
      isThere.current = false;
    };
  }, []);

  const run = async (action: AvatarAction, perform: () => Promise<void>): Promise<void> => {
    if (busyAction) return;
    setBusyAction(action);
    setFailure(null);
    try {
      await perform();
      if (isThere.current) onDone();
    } catch (error) {
      // The action is kept with the message, since a failed selection is offered a refresh and a
      // failed upload isn't.
      if (isThere.current) setFailure({ action, message: getErrorMessage(error, t(fallbackKeys[action])) });
    } finally {
      setBusyAction(null);
    }
  };
  // Keeps its identity, because the picker has it among the dependencies of an effect whose
  // cleanup discards the choice.
  const forgetFailure = useCallback(() => setFailure(null), []);
  return { busyAction, failure, forgetFailure, run };
}
