/*
 * Settles which kind of narration a replay gets and holds that choice in component state. Each
 * wanted mode goes through `resolve`, at the start as on a later change, so `authored` gives way
 * to the default when no entry has a comment with visible text. A change is also written to the
 * viewer's preferences, in its resolved form.
 */
import { useState } from 'react';
import type { HandReplayDocument } from '../document/HandReplayDocument';
import {
  readHandReplayViewerPreferences,
  writeHandReplayViewerPreferences,
  type HandReplayNarrationMode,
} from '../page/viewerPreferences';

export interface ReplayNarration {
  readonly mode: HandReplayNarrationMode;
  readonly defaultMode: HandReplayNarrationMode;
  readonly hasAuthoredComments: boolean;
  readonly setMode: (mode: HandReplayNarrationMode) => void;
}

const DEFAULT_MODE = 'off';

/** Where the comments come from. Begins with the preferred way, or the one that was last chosen in this tab. */
export function useReplayNarrationMode(
  replay: HandReplayDocument,
  preferredMode?: HandReplayNarrationMode,
): ReplayNarration {
  const hasAuthoredComments = replay.timeline.some((entry) => entry.comment?.trim());
  const resolve = (mode: HandReplayNarrationMode): HandReplayNarrationMode =>
    mode === 'authored' && !hasAuthoredComments ? DEFAULT_MODE : mode;

  const [chosen, setChosen] = useState(() => ({
    replay,
    mode: resolve(preferredMode ?? readHandReplayViewerPreferences().narrationMode ?? DEFAULT_MODE),
  }));

  const setMode = (wanted: HandReplayNarrationMode): void => {
    const mode = resolve(wanted);
    writeHandReplayViewerPreferences({ narrationMode: mode });
    setChosen({ replay, mode });
  };

  // A choice counts just for the replay object it was made with. The state initializer doesn't run
  // again for another one, so the default holds until `setMode` is called.
  return {
    mode: chosen.replay === replay ? chosen.mode : DEFAULT_MODE,
    defaultMode: DEFAULT_MODE,
    hasAuthoredComments,
    setMode,
  };
}
