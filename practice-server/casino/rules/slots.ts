import type { Random } from '../../poker/random';

export const REELS = 5;
export const ROWS = 3;

/** For each line the row on which it crosses each reel. */
export const lines: readonly (readonly number[])[] = [
  [1, 1, 1, 1, 1],
  [0, 0, 0, 0, 0],
  [2, 2, 2, 2, 2],
  [0, 1, 2, 1, 0],
  [2, 1, 0, 1, 2],
  [0, 0, 1, 2, 2],
  [2, 2, 1, 0, 0],
  [1, 0, 0, 0, 1],
  [1, 2, 2, 2, 1],
  [0, 1, 1, 1, 0],
];

/** How often each symbol falls, the rarest first. */
const chances = [0.04, 0.07, 0.11, 0.15, 0.19, 0.21, 0.23];
export const SYMBOLS = chances.length;

/** What a line pays, times its stake, for three, four and five of a symbol from the left. */
export type PayTable = readonly (readonly [three: number, four: number, five: number])[];

const calm: PayTable = [
  [120, 500, 2000],
  [80, 250, 800],
  [50, 130, 400],
  [34, 75, 200],
  [24, 50, 110],
  [18, 40, 90],
  [15, 32, 70],
];
const lively: PayTable = [
  [200, 1000, 6000],
  [100, 400, 2000],
  [55, 160, 650],
  [32, 80, 260],
  [21, 52, 130],
  [17, 36, 90],
  [14, 26, 65],
];
const wild: PayTable = [
  [350, 3500, 35_000],
  [140, 850, 5500],
  [56, 220, 1200],
  [29, 90, 350],
  [18, 46, 150],
  [14, 34, 95],
  [12, 23, 70],
];

export interface SlotsWin {
  /** Its place among the lines. */
  line: number;
  symbol: number;
  /** Reels from the left. */
  count: number;
  /** Cents. */
  amount: number;
}

export interface SlotsResult {
  /** The symbols of each reel, from above. */
  reels: number[][];
  wins: SlotsWin[];
  /** Cents. */
  won: number;
}

/** `volatility`: from 1, many small wins, to 5, few large ones. */
export function getPayTable(volatility: number): PayTable {
  if (volatility <= 2) return calm;
  return volatility === 3 ? lively : wild;
}

export function spin(stake: number, pays: PayTable, random: Random): SlotsResult {
  const reels = Array.from({ length: REELS }, () => Array.from({ length: ROWS }, () => drawSymbol(random)));
  const lineStake = stake / lines.length;
  const wins = lines.flatMap((rows, line): SlotsWin[] => {
    const symbols = rows.map((row, reel) => reels[reel]![row]!);
    const symbol = symbols[0]!;
    const end = symbols.findIndex((other) => other !== symbol);
    const count = end < 0 ? REELS : end;
    const amount = count < 3 ? 0 : pays[symbol]![count - 3]! * lineStake;
    return amount > 0 ? [{ line, symbol, count, amount }] : [];
  });
  return { reels, wins, won: wins.reduce((sum, { amount }) => sum + amount, 0) };
}

/** The share of all stakes that comes back in the long run. */
export function getReturnToPlayer(pays: PayTable): number {
  return pays.reduce((sum, [three, four, five], symbol) => {
    const chance = chances[symbol]!;
    return sum + chance ** 3 * (1 - chance) * three + chance ** 4 * (1 - chance) * four + chance ** 5 * five;
  }, 0);
}

function drawSymbol(random: Random): number {
  let rest = random();
  return Math.max(
    0,
    chances.findIndex((chance) => (rest -= chance) < 0),
  );
}
