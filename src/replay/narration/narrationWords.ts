import type { ReplayDealtStreet, ReplayForcedBetKind, ReplayStakes } from '../document/HandReplayDocument';

export const forcedBetWords = Object.freeze({
  ante: 'ante',
  smallBlind: 'small blind',
  bigBlind: 'big blind',
  straddle: 'straddle',
  bringIn: 'bring-in',
} satisfies Record<ReplayForcedBetKind, string>);

export const streetWords = Object.freeze({
  preFlop: 'Preflop',
  flop: 'Flop',
  turn: 'Turn',
  river: 'River',
} satisfies Record<'preFlop' | ReplayDealtStreet, string>);

/** At most two decimals, and none that say nothing: 33.333 is "33.33", 12.5 stays. */
export function formatPercentage(percentage: number): string {
  return String(Number(percentage.toFixed(2)));
}

/** Which side pot "side-2" is. */
export function readSidePotNumber(potId: string): string {
  return potId.slice('side-'.length);
}

export function isZeroAmount(amount: string): boolean {
  return /^0+(?:\.0+)?$/.test(amount);
}

export function hasBlinds({ smallBlind, bigBlind }: ReplayStakes): boolean {
  return !isZeroAmount(smallBlind) || !isZeroAmount(bigBlind);
}
