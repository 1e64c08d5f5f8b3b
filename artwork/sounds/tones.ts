import { fadeEnd, filter, mixInto, noise, sampleRate, shape, silence, swell } from './signal';
import type { Random, Signal } from './signal';

/** Plays one note of a pitch in hertz. */
export type Instrument = (random: Random, pitch: number) => Signal;

type Partial = readonly [ratio: number, gain: number, fall: number];

function partials(seconds: number, pitch: number, rise: number, list: readonly Partial[]): Signal {
  const sound = silence(seconds);
  for (const [ratio, gain, fall] of list) {
    const turn = (2 * Math.PI * pitch * ratio) / sampleRate;
    const loudnessAt = swell(rise, fall);
    for (let index = 0; index < sound.length; index++) {
      sound[index]! += Math.sin(turn * index) * gain * loudnessAt(index / sampleRate);
    }
  }
  return fadeEnd(sound, 0.12);
}

function withMallet(random: Random, note: Signal, pitch: number, gain: number): Signal {
  const tap = shape(filter(noise(random, 0.03), 'bandpass', pitch * 2.2, 1.1), swell(0.0008, 0.005));
  mixInto(note, tap, 0, gain);
  return note;
}

/** Wooden bars with a soft mallet. */
export const marimba: Instrument = (random, pitch) =>
  withMallet(
    random,
    partials(0.75, pitch, 0.002, [
      [1, 1, 0.16],
      [3.93, 0.2, 0.045],
      [9.6, 0.05, 0.014],
    ]),
    pitch,
    0.28,
  );

/** Metal bars with a felt mallet: rounder and longer than wood. */
export const vibraphone: Instrument = (random, pitch) =>
  withMallet(
    random,
    partials(1.3, pitch, 0.004, [
      [1, 1, 0.34],
      [1.002, 0.35, 0.34],
      [4, 0.14, 0.13],
      [10.1, 0.03, 0.03],
    ]),
    pitch,
    0.12,
  );

/** The small brass bell of a front desk. */
export const deskBell: Instrument = (random, pitch) =>
  withMallet(
    random,
    partials(1.3, pitch, 0.0015, [
      [1, 0.8, 0.36],
      [1.004, 0.4, 0.36],
      [2.03, 0.32, 0.2],
      [2.74, 0.22, 0.14],
      [5.4, 0.07, 0.05],
    ]),
    pitch,
    0.15,
  );

/** Thin glass, touched lightly. */
export const glass: Instrument = (random, pitch) =>
  withMallet(
    random,
    partials(1, pitch, 0.0025, [
      [1, 0.9, 0.22],
      [2.001, 0.3, 0.16],
      [3.01, 0.12, 0.09],
      [5.43, 0.06, 0.05],
    ]),
    pitch,
    0.08,
  );

/** A rounded electronic pluck without any wood or metal in it. */
export const pluck: Instrument = (_random, pitch) => {
  const note = partials(0.7, pitch, 0.003, [
    [1, 1, 0.13],
    [2, 0.3, 0.07],
    [3, 0.14, 0.04],
    [0.5, 0.24, 0.1],
  ]);
  return filter(note, 'lowpass', (seconds) => 900 + 3600 * Math.exp(-seconds / 0.05));
};
