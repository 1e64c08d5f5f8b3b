/*
 * Takes volumes from 0 to 100, passes them to the client's sound as 0 to 1, and publishes them as
 * the store's state. Each change also becomes the one unsaved value and starts the short timer
 * again. Slider moves run under a second, longer timer as well. Whichever fires first saves the
 * value and stops both.
 */
import type { Timers } from '../../core/environment';
import { Store } from '../../store/Store';

export interface VolumeState {
  /** 0 to 100. */
  readonly volume: number;
  readonly isMuted: boolean;
}

interface Sound {
  getSoundVolume(): number;
  isSoundMuted(): boolean;
  setSoundVolume(volume: number): void;
  setSoundMuted(isMuted: boolean): void;
}

interface VolumeControlPorts {
  sound: Sound;
  timers: Timers;
  /** From 0 to 1, in tenths. */
  save(volume: number): void;
}

const SAVE_DELAY_MS = 500;
/** While the slider keeps moving, the server hears of it at least this often. */
const LONGEST_SAVE_DELAY_MS = 2000;
const FULL_VOLUME = 100;

/** Sets the client's loudness at once, and has it saved when it rests. */
export class VolumeControl extends Store<VolumeState> {
  /**
   * What the button gives back after a mute; null while nothing is remembered, and then unmuting
   * goes to full volume.
   */
  private volumeBeforeMute: number | null = null;

  private unsavedVolume: number | null = null;
  private delayTimer: unknown = null;
  private longestDelayTimer: unknown = null;

  constructor(private readonly ports: VolumeControlPorts) {
    // Rounded because a fraction times 100 can miss the whole number: 0.57 gives
    // 56.99999999999999.
    super({ volume: Math.round(ports.sound.getSoundVolume() * 100), isMuted: ports.sound.isSoundMuted() });
  }

  readonly moveTo = (volume: number): void => {
    // A slider resting at 0 may report it repeatedly; the first remembered volume is kept, or the
    // second 0 would overwrite it.
    this.volumeBeforeMute = volume === 0 ? (this.volumeBeforeMute ?? this.state.volume) : null;
    this.apply(volume);
    // Started only when none is running, so further moves can't push it back.
    this.longestDelayTimer ??= this.ports.timers.setTimeout(this.save, LONGEST_SAVE_DELAY_MS);
  };

  readonly toggleMute = (): void => {
    const { isMuted, volume } = this.state;
    const nextVolume = isMuted ? (this.volumeBeforeMute ?? FULL_VOLUME) : 0;
    this.volumeBeforeMute = isMuted ? null : volume;
    // Before apply, which starts a new short timer that would otherwise be stopped at once.
    this.stopTimers();
    this.apply(nextVolume);
  };

  /** What still waits is not saved any more. */
  readonly dispose = (): void => {
    this.stopTimers();
    this.unsavedVolume = null;
  };

  private apply(volume: number): void {
    const { sound, timers } = this.ports;
    const isMuted = volume === 0;
    sound.setSoundVolume(volume / 100);
    sound.setSoundMuted(isMuted);
    this.unsavedVolume = Math.round(volume / 10) / 10;
    timers.clearTimeout(this.delayTimer);
    this.delayTimer = timers.setTimeout(this.save, SAVE_DELAY_MS);
    this.replace({ volume, isMuted });
  }

  private readonly save = (): void => {
    // Read first, as dispose clears it.
    const volume = this.unsavedVolume;
    this.dispose();
    if (volume !== null) this.ports.save(volume);
  };

  private stopTimers(): void {
    this.ports.timers.clearTimeout(this.delayTimer);
    this.ports.timers.clearTimeout(this.longestDelayTimer);
    this.delayTimer = null;
    this.longestDelayTimer = null;
  }
}
