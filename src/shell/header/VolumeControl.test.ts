/*
 * Drives the control by hand: a fake clock, a plain object in place of the client's sound, and an
 * array that collects what is saved. Time moves on only through timers.advance, so a test performs
 * an action, advances the clock and then looks at the array.
 */
import { expect, test } from 'vitest';
import { FakeTimers } from '../../core/testing/FakeTimers';
import { VolumeControl } from './VolumeControl';

function createControl(volume: number, isMuted = false) {
  const timers = new FakeTimers();
  const sound = { volume, isMuted };
  const saved: number[] = [];
  const control = new VolumeControl({
    timers,
    sound: {
      getSoundVolume: () => sound.volume,
      isSoundMuted: () => sound.isMuted,
      setSoundVolume: (next) => void (sound.volume = next),
      setSoundMuted: (next) => void (sound.isMuted = next),
    },
    save: (next) => saved.push(next),
  });
  return { control, timers, sound, saved };
}

test('a slider that keeps moving saves every two seconds, and once when it rests', () => {
  const { control, timers, saved } = createControl(0.5);
  // Fifty moves, 100 ms apart, never leave the 500 ms of rest a save waits for. The longest delay
  // fires at 2000 and 4000 instead, and 35 is rounded up to 0.4 both times.
  for (let time = 0; time < 5000; time += 100) {
    control.moveTo(35);
    timers.advance(100);
  }
  expect(saved).toEqual([0.4, 0.4]);
  control.moveTo(34);
  timers.advance(500);
  expect(saved).toEqual([0.4, 0.4, 0.3]);
  timers.advance(10_000);
  expect(saved).toHaveLength(3);
});

test('muting is saved as silence, and gives the volume back', () => {
  const { control, timers, sound, saved } = createControl(0.7);
  control.toggleMute();
  expect(sound).toEqual({ volume: 0, isMuted: true });
  // Long enough for the silence to be saved by itself. Without this pause the second click would
  // replace the waiting 0, and only 0.7 would be saved.
  timers.advance(500);
  control.toggleMute();
  expect(control.getState()).toEqual({ volume: 70, isMuted: false });
  timers.advance(500);
  expect(saved).toEqual([0, 0.7]);
});

test('pulling the slider down mutes, and the button restores what was there before', () => {
  const { control } = createControl(0.6);
  control.moveTo(0);
  expect(control.getState().isMuted).toBe(true);
  control.toggleMute();
  expect(control.getState()).toEqual({ volume: 60, isMuted: false });
});

test('a client that starts muted is unmuted to its full volume', () => {
  const { control } = createControl(0, true);
  control.toggleMute();
  expect(control.getState().volume).toBe(100);
});
