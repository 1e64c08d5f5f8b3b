import { sampleRate } from './signal';
import type { Signal } from './signal';

type Coefficients = readonly [b0: number, b1: number, b2: number, a1: number, a2: number];

/**
 * The two filters of ITU-R BS.1770, which weigh sound as ears do: a lift of the highs, and a cut of the lows.
 * The standard prints them for 48 kHz; these are the same curves at 44.1 kHz.
 */
const lift: Coefficients = [1.53084123, -2.650979995, 1.16907908, -1.663655113, 0.712595428];
const lowCut: Coefficients = [1, -2, 1, -1.9891696736, 0.9891990358];

function weigh(signal: Signal, [b0, b1, b2, a1, a2]: Coefficients): Signal {
  let x1 = 0;
  let x2 = 0;
  let y1 = 0;
  let y2 = 0;
  return signal.map((x) => {
    const y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
    x2 = x1;
    x1 = x;
    y2 = y1;
    y1 = y;
    return y;
  });
}

/** The loudest fifth of a second, in decibels: what counts for a sound that is over at once. */
export function loudness(signal: Signal, windowSeconds = 0.2): number {
  const weighted = weigh(weigh(signal, lift), lowCut);
  const size = Math.round(windowSeconds * sampleRate);
  let energy = 0;
  let most = 0;
  weighted.forEach((sample, index) => {
    energy += sample * sample;
    if (index >= size) energy -= weighted[index - size]! ** 2;
    most = Math.max(most, energy);
  });
  return 10 * Math.log10(most / size) - 0.691;
}

const ceiling = 0.82;

/** Holds the highest peaks under the ceiling without cutting them off: they bend from half of it on. */
const soften = (sample: number) => {
  const knee = ceiling * 0.5;
  const size = Math.abs(sample);
  if (size <= knee) return sample;
  return Math.sign(sample) * (knee + (ceiling - knee) * Math.tanh((size - knee) / (ceiling - knee)));
};

/** Brings a sound to a loudness in decibels. Softened peaks cost some of it, so it takes a few rounds. */
export function atLoudness(signal: Signal, target: number): Signal {
  let gain = 1;
  let result = signal;
  for (let round = 0; round < 6; round++) {
    gain *= 10 ** ((target - loudness(result)) / 20);
    result = signal.map((sample) => soften(sample * gain));
  }
  return result;
}
