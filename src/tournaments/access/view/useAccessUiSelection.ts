import { useEffect, useRef, useState } from 'react';

type CancelIntent = (requestId: string, gameId: string) => void;

export interface AccessUiSelection {
  isCurrent(): boolean;
  /** It is done; there is nothing left to take back. */
  complete(): void;
  /** Says how to take it back when the player chooses something else. */
  track(requestId: string | null, gameId: string, cancelIntent: CancelIntent): void;
}

/** Of the tournaments that a player clicks on one after the other, only the last is still wanted. */
export class AccessUiSelectionTracker {
  private current: object | null = null;
  private takeBack: (() => void) | null = null;

  readonly begin = (isValid: () => boolean = () => true): AccessUiSelection => {
    this.cancel();
    const token = {};
    let isComplete = false;
    this.current = token;
    const isCurrent = (): boolean => this.current === token && isValid();
    return {
      isCurrent,
      complete: () => {
        isComplete = true;
        if (this.current === token) this.takeBack = null;
      },
      track: (requestId, gameId, cancelIntent) => {
        if (!requestId || isComplete) return;
        if (isCurrent()) this.takeBack = () => cancelIntent(requestId, gameId);
        else cancelIntent(requestId, gameId);
      },
    };
  };

  readonly cancel = (): void => {
    const { takeBack } = this;
    this.current = null;
    this.takeBack = null;
    takeBack?.();
  };
}

/** `key`: whose selection it is, such as the player's id. Another one, or leaving the screen, takes it back. */
export function useAccessUiSelection(key: string): Pick<AccessUiSelectionTracker, 'begin' | 'cancel'> {
  const [tracker] = useState(() => new AccessUiSelectionTracker());
  const shownKey = useRef<string | null>(key);
  useEffect(() => {
    shownKey.current = key;
    return () => {
      shownKey.current = null;
      tracker.cancel();
    };
  }, [key, tracker]);
  const [selection] = useState(() => ({
    begin: (): AccessUiSelection => {
      const beginKey = shownKey.current;
      return tracker.begin(() => beginKey !== null && shownKey.current === beginKey);
    },
    cancel: tracker.cancel,
  }));
  return selection;
}
