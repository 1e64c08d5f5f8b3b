import { roundAtDecimals } from '../../figures/decimals';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { toFiniteNumber, toNonNegativeNumber } from '../../protocol/values';

const MOST_DECIMALS = 12;

export interface PotLayers {
  mainPot: number;
  sidePotTotal: number;
  totalPot: number;
  /** The pots are settled apart: there is a main pot of its own, or a side pot. */
  isLayeredSettlement: boolean;
}

type Layer = { readonly amount: number };
type BettingPlayer = { currentBet?: number };

export function splitPotLayers(
  pot: number | null | undefined,
  mainPot: number | null | undefined,
  sidePots: readonly Layer[] = [],
): PotLayers {
  const main = toNonNegativeNumber(mainPot);
  const sidePotTotal = sumOf(sidePots.map(({ amount }) => amount));
  const isLayeredSettlement = main > 0 || sidePots.length > 0;
  const shownMain = isLayeredSettlement ? main : toNonNegativeNumber(pot);
  return { mainPot: shownMain, sidePotTotal, totalPot: shownMain + sidePotTotal, isLayeredSettlement };
}

/** All chips in the middle. Side pots mean that the round's bets have been swept in already. */
export function visibleTotalPot(
  pot: number | null | undefined,
  sidePots: readonly Layer[] = [],
  players: readonly BettingPlayer[] = [],
  options: { includeCurrentBetsWithSidePots?: boolean } = {},
): number {
  const inTheMiddle = sumOf([pot, ...sidePots.map(({ amount }) => amount)]);
  if (sidePots.length > 0 && !options.includeCurrentBetsWithSidePots) return inTheMiddle;
  return inTheMiddle + sumOf(players.map(({ currentBet }) => currentBet));
}

/** The pot of which the bet buttons take a half, three quarters or all. */
export function potForBetSizing(
  room: Pick<IJoinedRoomState, 'type' | 'visiblePot' | 'visibleSidePots' | 'players' | 'pot'>,
): number {
  if (room.type !== 'texas') return room.pot ?? 0;
  return visibleTotalPot(room.visiblePot, room.visibleSidePots, room.players);
}

export function potFractionAmount({ totalPot, fraction }: { totalPot: number; fraction: number }): number {
  return toNonNegativeNumber(totalPot) * toNonNegativeNumber(fraction);
}

/** The nearest amount that may be bet. What can't be read counts as the smallest. */
export function clampBetAmount(bet: {
  target: unknown;
  minAmount: unknown;
  maxAmount: unknown;
  currencyDecimals: number;
}): number {
  const lowest = readAmount(bet.minAmount) ?? 0;
  const highest = Math.max(lowest, readAmount(bet.maxAmount) ?? lowest);
  const decimals = Number.isInteger(bet.currencyDecimals)
    ? Math.min(Math.max(bet.currencyDecimals, 0), MOST_DECIMALS)
    : 0;
  const amount = roundAtDecimals(readAmount(bet.target) ?? lowest, decimals);
  return Math.min(Math.max(amount, lowest), highest);
}

/** Chips that are taken away fade out first; chips that come lie there at once. */
export function isAmountDecrease(heldAmount: unknown, nextAmount: unknown): boolean {
  const held = toFiniteNumber(heldAmount);
  const next = toFiniteNumber(nextAmount);
  return held !== null && next !== null && next < held;
}

function sumOf(amounts: (number | null | undefined)[]): number {
  return amounts.reduce<number>((sum, amount) => sum + toNonNegativeNumber(amount), 0);
}

function readAmount(value: unknown): number | null {
  if (value == null || value === '') return null;
  const amount = Number(value);
  return Number.isFinite(amount) && amount >= 0 ? amount : null;
}
