/** What one chip or one turn of a machine may cost, in cents. */
export const stakes = [20, 50, 100, 200, 500, 1000, 2000, 5000];

export const LEAST_STAKE = stakes[0]!;
/** Of all chips on a table together. */
export const MOST_STAKED = 20_000;
/** A machine divides a stake among its lines, so every one is a whole count of this. */
export const STAKE_STEP = 10;
