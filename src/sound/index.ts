import { SoundEngine } from './SoundEngine';

export type { SoundPlaybackOptions } from './SoundEngine';

const soundEngine = new SoundEngine({
  createAudioContext: () => new AudioContext(),
  fetch: (url) => fetch(url),
  gestures: globalThis.document,
});

/** The page's one sound engine. */
export const {
  ensureAudioUnlock,
  playSound,
  stopSoundChannel,
  setSoundMuted,
  isSoundMuted,
  setSoundVolume,
  getSoundVolume,
} = soundEngine;
