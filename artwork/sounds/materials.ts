import { around, arrange, filter, mixInto, noise, sampleRate, shape, silence, swell } from './signal';
import type { Random, Signal } from './signal';

/** One way in which a body rings: pitch against the body's lowest one, loudness, staying power. */
type Mode = readonly [ratio: number, gain: number, lasting: number];

/** How free round plates and wooden boards ring: far from a musical scale, so they never sing. */
const plateModes: readonly Mode[] = [
  [1, 0.8, 1],
  [1.73, 0.9, 0.75],
  [2.33, 0.75, 0.6],
  [3.91, 0.4, 0.4],
];
const boardModes: readonly Mode[] = [
  [1, 1, 1],
  [1.62, 0.8, 0.75],
  [2.41, 0.65, 0.55],
  [3.87, 0.42, 0.35],
  [5.6, 0.25, 0.25],
];

interface Body {
  modes: readonly Mode[];
  /** Pitch of the lowest mode in hertz. */
  pitch: number;
  /** Time in seconds until the lowest mode has died to a third. */
  ring: number;
  /** Time in seconds for which the two bodies touch: the longer, the duller the sound. */
  contact: number;
  /** How far each mode may stray from strike to strike, as a share of its pitch. */
  looseness: number;
}

/** Strikes a body: a short, slightly rough push that sets its modes ringing. */
function strike(random: Random, body: Body): Signal {
  const push = silence(body.contact).map(
    (_, index, { length }) => Math.sin((Math.PI * (index + 0.5)) / length) ** 2 * (0.75 + random() * 0.5),
  );
  const strength = push.reduce((sum, sample) => sum + sample, 0);
  const sound = silence(body.ring * 7 + body.contact);
  for (const [ratio, gain, lasting] of body.modes) {
    const turn = (2 * Math.PI * around(random, body.pitch * ratio, body.looseness)) / sampleRate;
    if (turn > 2.6) continue;
    const keep = Math.exp(-1 / (body.ring * lasting * sampleRate));
    let last = 0;
    let beforeLast = 0;
    for (let index = 0; index < sound.length; index++) {
      const drive = (push[index] ?? 0) * Math.sin(turn);
      const next = 2 * keep * Math.cos(turn) * last - keep * keep * beforeLast + drive;
      sound[index]! += (next * gain) / strength;
      beforeLast = last;
      last = next;
    }
  }
  return sound;
}

function burst(random: Random, fall: number, from: number, to: number): Signal {
  const hiss = filter(filter(noise(random, fall * 8), 'highpass', from), 'lowpass', to);
  return shape(hiss, swell(0.0004, fall));
}

export interface ChipStock {
  /** Pitch of a chip in hertz: clay is low and dry, ceramic high and clear. */
  pitch: number;
  ring: number;
  /** Share of dry grit in the click. */
  grit: number;
}

/** Two chips touching. */
export function chipClick(random: Random, chip: ChipStock): Signal {
  const body = { modes: plateModes, ring: chip.ring, contact: 0.00014, looseness: 0.07 };
  return arrange([
    [0, strike(random, { ...body, pitch: around(random, chip.pitch, 0.13) })],
    [0.0003, strike(random, { ...body, pitch: around(random, chip.pitch * 1.27, 0.13) }), 0.8],
    [0, burst(random, 0.0024, 1900, 9000), chip.grit],
  ]);
}

/** A chip that falls onto others: a click and its quickening bounces. */
export function chipDrop(random: Random, chip: ChipStock): Signal {
  const sound = silence(0.32);
  let at = 0;
  let gap = around(random, 0.036, 0.25);
  for (let gain = 1; gain > 0.06; gain *= around(random, 0.5, 0.2)) {
    mixInto(sound, chipClick(random, chip), at, gain);
    at += gap;
    gap *= 0.62;
  }
  mixInto(sound, tableThump(random), 0, 0.35);
  return sound;
}

const wood = { modes: boardModes, looseness: 0.012 };

/** The padded table answering to what lands on it. */
export function tableThump(random: Random, pitch = 128): Signal {
  return strike(random, { ...wood, pitch: around(random, pitch, 0.06), ring: 0.022, contact: 0.004 });
}

/** A knuckle on the table's wooden rail. */
export function knock(random: Random, pitch: number, ring = 0.034): Signal {
  return arrange([
    [0, strike(random, { ...wood, pitch: around(random, pitch, 0.02), ring, contact: 0.0009 })],
    [0, tableThump(random, pitch * 0.52), 0.55],
    [0, burst(random, 0.005, 500, 4200), 0.3],
  ]);
}

export interface CardStock {
  /** Where the snap is strongest, in hertz: linen paper is lower, plastic higher. */
  snap: number;
  /** Upper end of the sliding hiss in hertz. */
  air: number;
}

/** A card let go by a finger: paper springs back with a short, dry tick. */
export function cardFlick(random: Random, card: CardStock): Signal {
  const snap = around(random, card.snap, 0.14);
  return arrange([
    [0, filter(burst(random, 0.0042, 500, 9000), 'bandpass', snap, 1.5), 1.5],
    [0.0006, burst(random, 0.0018, 3000, 11_000), 0.35],
  ]);
}

/** A card that lands flat: a slap of air, the snap of the paper and the cloth below. */
export function cardLanding(random: Random, card: CardStock): Signal {
  const air = filter(burst(random, 0.03, 900, card.air), 'bandpass', 2600, 0.7);
  return arrange([
    [0, filter(burst(random, 0.011, 300, 7000), 'bandpass', card.snap * 0.62, 0.8), 1.15],
    [0.0015, cardFlick(random, card), 0.9],
    [0.001, tableThump(random, 176), 0.5],
    [0.012, shape(air, swell(0.004, 0.022)), 0.22],
  ]);
}

/** Paper sliding over cloth: a breath of noise that brightens as the card gains speed. */
export function cardSlide(random: Random, card: CardStock, seconds: number): Signal {
  const grain = filter(noise(random, seconds), 'lowpass', 90);
  const brightnessAt = (at: number) => 1500 + (at / seconds) * (card.air * 0.42 - 1500);
  const hiss = filter(noise(random, seconds), 'bandpass', brightnessAt, 0.75);
  const cloth = filter(noise(random, seconds), 'bandpass', 640, 0.9);
  const sound = hiss.map((sample, index) => (sample + cloth[index]! * 0.4) * (0.75 + grain[index]! * 3.4));
  return shape(filter(sound, 'lowpass', card.air), (at) => {
    const way = at / seconds;
    return Math.sin(Math.PI * way ** 0.72) ** 1.6;
  });
}
