/*
 * Keeps the choice to show the commentator, both in state and in the stored preferences.
 */
import { useState } from 'react';
import type { HandReplayDocument } from '../document/HandReplayDocument';
import { readHandReplayViewerPreferences, writeHandReplayViewerPreferences } from '../page/viewerPreferences';

export interface ReplayCommentator {
  readonly enabled: boolean;
  readonly setEnabled: (enabled: boolean) => void;
  readonly toggleEnabled: () => void;
}

/** Whether the parrot is wanted. Begins with the preference, or with what was last chosen in this tab. */
export function useReplayCommentator(replay: HandReplayDocument, preferred?: boolean): ReplayCommentator {
  // Read once, on mounting: a later change of the preferred value has no effect. The choice is
  // kept with its replay, and for another replay object the result is false until it is set again.
  const [chosen, setChosen] = useState(() => ({
    replay,
    enabled: preferred ?? readHandReplayViewerPreferences().commentatorEnabled ?? false,
  }));
  const enabled = chosen.replay === replay && chosen.enabled;

  const setEnabled = (value: boolean): void => {
    writeHandReplayViewerPreferences({ commentatorEnabled: value });
    setChosen({ replay, enabled: value });
  };

  return { enabled, setEnabled, toggleEnabled: () => setEnabled(!enabled) };
}
