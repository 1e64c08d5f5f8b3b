import type { BlindLevel, PayoutBand } from './terms';

const SECOND_MS = 1_000;

/** The small blind is half of it. */
const BIG_BLINDS = [20, 30, 50, 80, 120, 200, 300, 500, 800, 1_200, 2_000, 3_000, 5_000, 8_000, 12_000, 20_000];
const FIRST_ANTE_LEVEL = 4;
const ANTES_PER_BIG_BLIND = 10;

/** Levels that grow by half again and again. From the fourth on everybody pays an ante. */
export function planLevels(seconds: number): BlindLevel[] {
  return BIG_BLINDS.map((bigBlind, index) => ({
    smallBlind: bigBlind / 2,
    bigBlind,
    ante: index + 1 < FIRST_ANTE_LEVEL ? 0 : Math.round(bigBlind / ANTES_PER_BIG_BLIND),
    durationMs: seconds * SECOND_MS,
  }));
}

export const ordinaryPayouts: readonly PayoutBand[] = [
  { minPlayers: 2, maxPlayers: 4, percentages: [100] },
  { minPlayers: 5, maxPlayers: 9, percentages: [65, 35] },
  { minPlayers: 10, maxPlayers: 18, percentages: [50, 30, 20] },
  { minPlayers: 19, maxPlayers: 30, percentages: [42, 26, 18, 14] },
  { minPlayers: 31, maxPlayers: 48, percentages: [36, 23, 16, 11, 8, 6] },
  { minPlayers: 49, maxPlayers: 1_000, percentages: [30, 19.5, 14, 10.5, 8, 6, 4.5, 3.5, 2.5, 1.5] },
];

/** In a satellite the money that the tickets leave goes to the first place without one. */
export function payAfterTickets(tickets: number): readonly PayoutBand[] {
  const percentages = [...Array.from({ length: tickets }, () => 0), 100];
  return [{ minPlayers: 2, maxPlayers: 1_000, percentages }];
}
