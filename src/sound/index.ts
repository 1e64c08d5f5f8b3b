import { fetchFile } from '../loading/fetchFile';
import { SoundEngine } from './SoundEngine';

export type { SoundPlaybackOptions } from './SoundEngine';

// Timers would do, but those of a page that is hidden behind its tables' windows run late.
const nextTasks: (() => void)[] = [];
const taskChannel = new MessageChannel();
taskChannel.port1.addEventListener('message', () => nextTasks.shift()?.());
taskChannel.port1.start();

const soundEngine = new SoundEngine({
  createAudioContext: (pressedWindow) => new ((pressedWindow as typeof globalThis | null) ?? globalThis).AudioContext(),
  fetch: fetchFile,
  runNext: (callback) => {
    nextTasks.push(callback);
    taskChannel.port2.postMessage(null);
  },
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
