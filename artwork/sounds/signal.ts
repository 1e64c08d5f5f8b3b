/** Sound as a row of samples between -1 and 1, and the few operations from which all sounds are built. */
export type Signal = Float64Array;

export type Random = () => number;

export const sampleRate = 44_100;

export const silence = (seconds: number): Signal => new Float64Array(Math.ceil(seconds * sampleRate));

/** A seeded source of numbers from 0 to 1, so that every run draws the very same sounds. */
export function seededRandom(seedText: string): Random {
  let state = 0x9e3779b9;
  for (const letter of seedText) state = Math.imul(state ^ letter.charCodeAt(0), 0x85ebca6b);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** A number near `middle`, at most `share` of it away. */
export const around = (random: Random, middle: number, share: number) => middle * (1 + (random() * 2 - 1) * share);

export function noise(random: Random, seconds: number): Signal {
  return silence(seconds).map(() => random() * 2 - 1);
}

/** Adds a sound to another one; what reaches beyond the end is left out. */
export function mixInto(target: Signal, source: Signal, atSeconds: number, gain = 1): void {
  const start = Math.round(atSeconds * sampleRate);
  const end = Math.min(source.length, target.length - start);
  for (let index = Math.max(0, -start); index < end; index++) target[start + index]! += source[index]! * gain;
}

export function shape(signal: Signal, gainAt: (seconds: number) => number): Signal {
  return signal.map((sample, index) => sample * gainAt(index / sampleRate));
}

/** A swell that rises in `rise` seconds and dies away; `fall` is the time to a third of its height. */
export const swell = (rise: number, fall: number) => (seconds: number) =>
  seconds < rise ? Math.sin(((seconds / rise) * Math.PI) / 2) ** 2 : Math.exp(-(seconds - rise) / fall);

export type FilterKind = 'lowpass' | 'highpass' | 'bandpass';

/** A two-pole filter whose frequency may move while the sound runs. */
export function filter(
  signal: Signal,
  kind: FilterKind,
  frequency: number | ((seconds: number) => number),
  quality = Math.SQRT1_2,
): Signal {
  const frequencyAt = typeof frequency === 'number' ? () => frequency : frequency;
  let low = 0;
  let band = 0;
  return signal.map((sample, index) => {
    const reachable = Math.min(frequencyAt(index / sampleRate), sampleRate * 0.45);
    const slope = Math.tan((Math.PI * reachable) / sampleRate);
    const high = (sample - low - (1 / quality + slope) * band) / (1 + slope / quality + slope * slope);
    const nextBand = band + slope * high;
    const nextLow = low + slope * nextBand;
    band = nextBand + slope * high;
    low = nextLow + slope * nextBand;
    if (kind === 'lowpass') return nextLow;
    return kind === 'highpass' ? high : nextBand / quality;
  });
}

type Placed = readonly [atSeconds: number, source: Signal, gain?: number];

/** Lays sounds over one another, each at its own time. */
export function arrange(parts: readonly Placed[]): Signal {
  const result = silence(Math.max(...parts.map(([at, source]) => at + source.length / sampleRate)));
  for (const [at, source, gain] of parts) mixInto(result, source, at, gain);
  return result;
}

/** Lets the last part of a sound fade, so that it stops without a click. */
export function fadeEnd(signal: Signal, fadeSeconds: number): Signal {
  const seconds = signal.length / sampleRate;
  return shape(signal, (at) => Math.min(1, (seconds - at) / fadeSeconds));
}

/**
 * The air of a small, furnished room: a few hundred sparse echoes that thin out.
 * All sounds share it, so that they seem to come from one table.
 */
export function inRoom(signal: Signal, amount: number, tailSeconds = 0.28): Signal {
  const random = seededRandom('room');
  const echoesPerSecond = 1800;
  const wet = silence(signal.length / sampleRate + tailSeconds);
  const damped = filter(filter(signal, 'lowpass', 3800), 'highpass', 180);
  for (let seconds = 0.004; seconds < tailSeconds; seconds += 1 / echoesPerSecond) {
    const sign = random() < 0.5 ? -1 : 1;
    const gain = sign * Math.exp((-seconds / tailSeconds) * 5.5);
    mixInto(wet, damped, seconds + random() / echoesPerSecond, gain * amount * 0.12);
  }
  mixInto(wet, signal, 0);
  return wet;
}
