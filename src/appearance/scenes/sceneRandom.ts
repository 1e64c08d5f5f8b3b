export type SceneRandom = () => number;

/** What a seed of 0 stands for: the generator would never leave 0. */
const SEED_FOR_ZERO = 2654435769;
const STEPS = 100_000;

/** Gives the same numbers from 0 to 0.99999 for the same seed, so that a scene looks the same whenever it is shown. */
export function seededSceneRandom(seed: number): SceneRandom {
  let state = seed | 0 || SEED_FOR_ZERO | 0;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    return ((state >>> 0) % STEPS) / STEPS;
  };
}

export function randomBetween(random: SceneRandom, min: number, max: number): number {
  return min + random() * (max - min);
}

export function randomIntInclusive(random: SceneRandom, min: number, max: number): number {
  return Math.floor(randomBetween(random, min, max + 1));
}
