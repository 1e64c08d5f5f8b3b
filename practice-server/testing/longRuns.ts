/**
 * Random runs are short unless somebody wants to know more: RUN_LENGTH=100 RUN_SEEDS=ten,nine npm run test:unit -- Pools
 */
export const RUN_LENGTH = Number(process.env.RUN_LENGTH ?? 1);
export const RUN_SEEDS = (process.env.RUN_SEEDS ?? 'ace,king').split(',');

/**
 * The time limit of a test that plays long by clocks of its own: none. It is over when it has done what it does, however
 * busy the machine is.
 */
export const UNTIL_DONE = 0;
