/*
 * Builds the button sounds as a table from name to maker, and nothing is rendered until a maker is
 * called. Each maker lays very short layers over one another with `arrange`: noise ticks, gliding
 * tones and struck bodies. Makers that use `random` draw from it in the order of their layers, so
 * swapping two layers changes what a seeded source yields.
 */
import { cardFlick, chipClick, knock } from './materials';
import { arrange, filter, noise, sampleRate, shape, silence, swell } from './signal';
import type { Random, Signal } from './signal';

/** A soft drop of sound whose pitch glides from one frequency to another. */
function drop(from: number, to: number, fall: number): Signal {
  // Phase is summed sample by sample; multiplying time by a moving frequency would overshoot the
  // glide.
  let phase = 0;
  // After eight falls the swell is near e^-8, about 0.0003, so the cut end is inaudible.
  const glide = silence(fall * 8).map((_, index) => {
    const way = 1 - Math.exp(-index / sampleRate / (fall * 0.6));
    phase += (2 * Math.PI * (from + (to - from) * way)) / sampleRate;
    return Math.sin(phase);
  });
  return shape(glide, swell(0.0015, fall));
}

const touch = (random: Random, pitch: number, fall: number): Signal =>
  shape(filter(noise(random, fall * 8), 'bandpass', pitch, 1.4), swell(0.0006, fall));

const chip = { pitch: 2500, ring: 0.006, grit: 0.3 };

/** The sounds of buttons: short, dry and quiet, because they are heard all evening. */
export const clicks: Record<string, (random: Random) => Signal> = {
  'action-click': (random) =>
    arrange([
      [0, knock(random, 410, 0.012), 0.8],
      [0.002, chipClick(random, chip), 0.5],
    ]),
  'action-hover': (random) =>
    arrange([
      [0, touch(random, 2600, 0.004)],
      [0, drop(900, 820, 0.007), 0.25],
    ]),
  'pre-action-click': (random) =>
    arrange([
      [0, touch(random, 2100, 0.003), 0.8],
      [0.001, drop(620, 930, 0.016), 0.6],
    ]),
  'pre-action-unclick': (random) =>
    arrange([
      [0, touch(random, 1500, 0.003), 0.8],
      [0.001, drop(840, 520, 0.016), 0.6],
    ]),
  pop: () => arrange([[0, drop(330, 760, 0.022)]]),
  click: (random) =>
    arrange([
      [0, cardFlick(random, { snap: 2300, air: 6000 })],
      [0, drop(1050, 900, 0.007), 0.3],
    ]),
  tap: (random) =>
    arrange([
      [0, drop(520, 400, 0.014)],
      [0, touch(random, 1700, 0.003), 0.45],
    ]),
};
