import { roundAtDecimals } from '../../figures/decimals';
import type { TableAction } from '../../protocol/room';
import { clampBetAmount } from '../presentation/potArithmetic';

const MOST_DECIMALS = 12;
const EXACT_DIGITS = 15;
const SLIDER_MARK_FRACTIONS = [0, 0.2, 0.4, 0.6, 0.8, 1];

/** What a player may do in a turn, and what bounds the size of a bet. */
export interface TurnOffer {
  readonly gameType: string;
  readonly actions: readonly TableAction[];
  /** What the player has already put in during this round. */
  readonly playerCurrentBet: number;
  readonly currencyDecimals: number;
}

/** A raise that goes up to the whole stack: its size is chosen in chips to add now, not as a total. */
export interface AdditionalBetAmounts {
  readonly allInAction: TableAction;
  readonly minAmount: number;
  readonly maxAmount: number;
  readonly toDisplay: (total: number) => number;
  readonly toTotal: (added: number) => number;
}

/** How the size of a bet or a raise is chosen. Amounts are shown as the player enters them, and sent as totals. */
export interface BetSizing {
  readonly action: TableAction;
  /** What the largest size really is; null when going all-in is an action apart. */
  readonly allInAction: TableAction | null;
  readonly minAmount: number;
  readonly maxAmount: number;
  readonly toDisplay: (total: number) => number;
  readonly toTotal: (shown: number) => number;
}

export function findSizingAction(actions: readonly TableAction[]): TableAction | undefined {
  return actions.find(({ type }) => type === 'raise' || type === 'bet');
}

/** The all-in that is the same as the largest raise; nothing where the two differ. */
export function findAllInEquivalentAction(offer: TurnOffer): TableAction | undefined {
  const { gameType, actions, playerCurrentBet, currencyDecimals } = offer;
  const sizing = findSizingAction(actions);
  const allIn = actions.find(({ type }) => type === 'all-in');
  if (gameType !== 'texas' || !sizing || !allIn || !isDecimals(currencyDecimals)) return undefined;

  const amounts = [sizing.minAmount, sizing.maxAmount, allIn.minAmount, allIn.maxAmount, playerCurrentBet];
  const decimals = limitDecimals(currencyDecimals, sizing);
  const units = amounts.map((amount) => toMinorUnits(amount, decimals));
  if (!units.every((unit) => unit !== null)) return undefined;
  const [sizingMin, sizingMax, allInMin, allInMax, current] = units as [number, number, number, number, number];
  const isInOrder = sizingMin <= sizingMax && allInMin <= allInMax && allInMax > 0;
  return isInOrder && sizingMax === allInMax + current ? allIn : undefined;
}

export function toAdditionalBetAmounts(offer: TurnOffer): AdditionalBetAmounts | null {
  const allInAction = findAllInEquivalentAction(offer);
  const sizing = findSizingAction(offer.actions);
  if (!allInAction || !sizing) return null;
  const decimals = limitDecimals(offer.currencyDecimals, sizing);
  const scale = 10 ** decimals;
  const toUnits = (amount: number): number => Math.round(roundAtDecimals(amount, decimals) * scale);
  const current = toUnits(offer.playerCurrentBet);
  const least = toUnits(sizing.minAmount) - current;
  if (least < 0) return null;
  return {
    allInAction,
    minAmount: least / scale,
    maxAmount: allInAction.maxAmount,
    toDisplay: (total) => (toUnits(total) - current) / scale,
    toTotal: (added) => (toUnits(added) + current) / scale,
  };
}

export function resolveBetSizing(offer: TurnOffer): BetSizing | null {
  const action = findSizingAction(offer.actions);
  if (!action) return null;
  const additional = toAdditionalBetAmounts(offer);
  if (additional) return { action, ...additional };
  const { minAmount, maxAmount } = action;
  return { action, allInAction: null, minAmount, maxAmount, toDisplay: keep, toTotal: keep };
}

/** The total that an amount stands for, brought within what may be bet. */
export function boundTotal({ action }: BetSizing, total: number, currencyDecimals: number): number {
  const { minAmount, maxAmount } = action;
  return clampBetAmount({ target: total, minAmount, maxAmount, currencyDecimals });
}

export function isAllInSize({ action, allInAction }: BetSizing, total: number, currencyDecimals: number): boolean {
  const decimals = limitDecimals(currencyDecimals, action);
  const largest = roundAtDecimals(action.maxAmount, decimals);
  return allInAction !== null && roundAtDecimals(total, decimals) === largest;
}

/** The amounts that the slider marks. */
export function betSliderMarks(minAmount: number, maxAmount: number, currencyDecimals: number): number[] {
  const range = maxAmount - minAmount;
  if (!Number.isFinite(range) || range <= 0) return [minAmount];
  const marks = SLIDER_MARK_FRACTIONS.map((fraction) => {
    const amount = fraction === 1 ? maxAmount : minAmount + range * fraction;
    return Math.min(Math.max(roundAtDecimals(amount, currencyDecimals), minAmount), maxAmount);
  });
  return Array.from(new Set(marks));
}

/** A large number hasn't all the decimals of a fine coin. */
function limitDecimals(decimals: number, { maxAmount }: TableAction): number {
  return Math.min(decimals, Math.floor(EXACT_DIGITS - Math.log10(maxAmount)));
}

/** Null for an amount that is finer than the currency, as a wrong one would be. */
function toMinorUnits(amount: number, decimals: number): number | null {
  const scaled = amount * 10 ** decimals;
  const units = Math.round(scaled);
  // Stacks and bets are differences, which can be further off than the amounts that `cashAmounts.ts` reads.
  const tolerance = 8 * Number.EPSILON * Math.max(1, scaled);
  const isWhole = amount >= 0 && Math.abs(scaled - units) <= tolerance && Number.isSafeInteger(units);
  return isWhole ? units : null;
}

function isDecimals(value: number): boolean {
  return Number.isInteger(value) && value >= 0 && value <= MOST_DECIMALS;
}

function keep(amount: number): number {
  return amount;
}
