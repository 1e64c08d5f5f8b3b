import { roundAtDecimals } from '../../figures/decimals';

const BIG_BLIND_PRESETS = [30, 50, 100];

export interface BuyInLimits {
  readonly min: number;
  readonly max: number;
}

export interface BuyInPreset {
  readonly label: string;
  readonly amount: number;
  readonly isAllowed: boolean;
}

/** Shares of a full stack, in the currency's own units: 100 big blinds of 0.07 are 7, not a trace more. */
export function listBuyInPresets(bigBlind: number, { min, max }: BuyInLimits, decimals: number): BuyInPreset[] {
  return BIG_BLIND_PRESETS.map((count) => {
    const amount = roundAtDecimals(count * bigBlind, decimals);
    return { label: `${count}BB`, amount, isAllowed: amount >= min && amount <= max };
  });
}
