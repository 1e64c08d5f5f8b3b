/*
 * Ties a playback store to a React component. The hook keeps one player in state, builds its
 * successor during render when another frame set comes in, and reads the controller through
 * useSyncExternalStore, so that each change in the store renders the component again. Two effects
 * follow the player in use and are undone when it is replaced or the component goes.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import type { Timers } from '../../core/environment';
import type { ReplayOptions } from '../document/HandReplayDocument';
import type { HandReplayFrameSet } from '../frames/HandReplayFrameSet';
import { HandReplayPlayback } from './HandReplayPlayback';
import type { HandReplayPlaybackController } from './HandReplayPlaybackController';

/** `performance` counts on evenly when somebody sets the computer's clock. */
const pageTimers: Timers = {
  now: () => performance.now(),
  setTimeout: (callback, delayMs) => window.setTimeout(callback, delayMs),
  clearTimeout: (timer) => window.clearTimeout(timer as number),
};

function followVisibility(playback: HandReplayPlayback): () => void {
  let cursorWhenHidden = 0;
  const follow = (): void => {
    if (document.hidden) cursorWhenHidden = playback.getController().cursor;
    else playback.comeBack(cursorWhenHidden);
  };
  document.addEventListener('visibilitychange', follow);
  return () => document.removeEventListener('visibilitychange', follow);
}

/** Plays the frames for as long as the component is on the screen; another set of frames begins anew. */
export function useHandReplayPlayback(
  frameSet: HandReplayFrameSet,
  options: ReplayOptions,
): HandReplayPlaybackController {
  // The options are read only when a player is built; changing them later leaves the present one
  // as it is.
  const [latest, setLatest] = useState(() => new HandReplayPlayback(frameSet, options, pageTimers));
  let playback = latest;
  if (latest.frameSet !== frameSet) {
    // Given the old player, the new one counts on from its epoch and runRevision: epoch 3 becomes
    // 4.
    playback = new HandReplayPlayback(frameSet, options, pageTimers, latest);
    setLatest(playback);
  }
  useEffect(() => playback.show(), [playback]);
  useEffect(() => followVisibility(playback), [playback]);
  return useSyncExternalStore(playback.subscribe, playback.getController);
}
