import type { Speech } from './speech';

/**
 * Random runs are short unless somebody wants to know more: RUN_LENGTH=100 RUN_SEEDS=ten,nine npm run test:unit -- Pools
 */
export const RUN_LENGTH = Number(process.env.RUN_LENGTH ?? 1);
export const RUN_SEEDS = (process.env.RUN_SEEDS ?? 'ace,king').split(',');

export interface LongRun {
  readonly seed: string;
  readonly speech: Speech;
  readonly rounds: number;
}

/** So many rounds with each seed, and a short evening of its own in each other way of speaking. */
export function planRuns(rounds: number, shortRounds: number, speeches: readonly Speech[]): LongRun[] {
  return [
    ...RUN_SEEDS.map((seed) => ({ seed, speech: 'plainly' as const, rounds: rounds * RUN_LENGTH })),
    ...speeches.map((speech) => ({ seed: `${RUN_SEEDS[0]} ${speech}`, speech, rounds: shortRounds * RUN_LENGTH })),
  ];
}

/**
 * The time limit of a test that plays long by clocks of its own: none. It is over when it has done what it does, however
 * busy the machine is.
 */
export const UNTIL_DONE = 0;
