/*
 * Spins a wheel with a single zero and settles all bets on it at once. A bet names its spot as
 * text; findSpot turns that text into what the spot covers and pays, and both isSpot and spinWheel
 * rely on it.
 */
import { randomBelow, type Random } from '../../poker/random';

export const POCKETS = 37;

const redNumbers = [1, 3, 5, 7, 9, 12, 14, 16, 18, 19, 21, 23, 25, 27, 30, 32, 34, 36];

export const isRed = (number: number): boolean => redNumbers.includes(number);

interface Spot {
  covers: (number: number) => boolean;
  /** Times the stake, which comes back as well. */
  pays: number;
}

/** The spots beside the numbers. None of them covers the zero. */
const outsideSpots = {
  red: { covers: isRed, pays: 1 },
  black: { covers: (number) => !isRed(number), pays: 1 },
  even: { covers: (number) => number % 2 === 0, pays: 1 },
  odd: { covers: (number) => number % 2 === 1, pays: 1 },
  low: { covers: (number) => number <= 18, pays: 1 },
  high: { covers: (number) => number > 18, pays: 1 },
  dozen1: { covers: (number) => number <= 12, pays: 2 },
  dozen2: { covers: (number) => number > 12 && number <= 24, pays: 2 },
  dozen3: { covers: (number) => number > 24, pays: 2 },
} satisfies Record<string, Spot>;

export type OutsideSpot = keyof typeof outsideSpots;

export interface RouletteBet {
  /** A number as text, or the name of a spot beside them. */
  spot: string;
  /** Cents. */
  stake: number;
}

export interface RouletteResult {
  number: number;
  winningSpots: string[];
  /** Cents. */
  won: number;
}

export function isSpot(spot: string): boolean {
  return findSpot(spot) !== undefined;
}

/**
 * Spots must have passed isSpot before, as an unknown one throws here. 100 cents on the number
 * that falls bring back 100 * (35 + 1) = 3600.
 */
export function spinWheel(bets: readonly RouletteBet[], random: Random): RouletteResult {
  const number = randomBelow(POCKETS, random);
  const winners = bets.filter(({ spot }) => findSpot(spot)!.covers(number));
  return {
    number,
    winningSpots: winners.map(({ spot }) => spot),
    won: winners.reduce((sum, { spot, stake }) => sum + stake * (findSpot(spot)!.pays + 1), 0),
  };
}

function findSpot(name: string): Spot | undefined {
  // Text that is no number becomes 37, fails the next test and is looked up among the names. '37'
  // itself goes the same way and finds nothing.
  const number = /^\d{1,2}$/.test(name) ? Number(name) : POCKETS;
  if (number < POCKETS) return { covers: (drawn) => drawn === number, pays: 35 };
  if (!Object.hasOwn(outsideSpots, name)) return undefined;
  const spot: Spot = outsideSpots[name as OutsideSpot];
  // Zero is even, not red and below 19, so without this test it would win on even, black, low and
  // dozen1.
  return { ...spot, covers: (drawn) => drawn > 0 && spot.covers(drawn) };
}
