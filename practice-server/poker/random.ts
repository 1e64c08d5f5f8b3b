/** A source of chance: every call gives the next number from 0 up to, but not including, 1. */
export type Random = () => number;

const TWO_TO_32 = 2 ** 32;
const WARM_UP_ROUNDS = 16;
const SECURE_BATCH = 256;

/** The same seed gives the same numbers on every machine. Give each table a seed of its own. */
export function seededRandom(seed: string): Random {
  let a = 0x9e3779b9;
  let b = 0x243f6a88;
  let c = hashText(seed);
  let counter = 1;

  const next = () => {
    const result = (a + b + counter) | 0;
    counter = (counter + 1) | 0;
    a = b ^ (b >>> 9);
    b = (c + (c << 3)) | 0;
    c = (((c << 21) | (c >>> 11)) + result) | 0;
    return (result >>> 0) / TWO_TO_32;
  };

  // The first numbers of similar seeds resemble each other.
  for (let round = 0; round < WARM_UP_ROUNDS; round++) next();
  return next;
}

/** Numbers that nobody can foresee, for real play. */
export function secureRandom(): Random {
  const batch = new Uint32Array(SECURE_BATCH);
  let used = SECURE_BATCH;

  return () => {
    if (used === SECURE_BATCH) {
      crypto.getRandomValues(batch);
      used = 0;
    }
    return batch[used++]! / TWO_TO_32;
  };
}

/** A whole number from 0 up to, but not including, the limit. */
export function randomBelow(limit: number, random: Random): number {
  return Math.floor(random() * limit);
}

function hashText(text: string): number {
  let hash = 0x811c9dc5;
  for (const letter of text) hash = Math.imul(hash ^ letter.codePointAt(0)!, 0x01000193);
  return hash;
}
