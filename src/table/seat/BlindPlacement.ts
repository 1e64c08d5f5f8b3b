import type { ForcedBetLabel, ForcedBetPlacementCue } from './forcedBets';

/** How long the effect of a forced bet plays. */
export const BLIND_PLACEMENT_MS = 1500;

export interface BlindPlacement {
  readonly key: string;
  readonly label: ForcedBetLabel;
  readonly amount: number;
}

/** What a seat shows now. */
export interface SeatBetPicture {
  /** 0: nothing lies there. */
  bet: number;
  /** Names the hand, and the start of its presentation. */
  identity: string;
  isEnabled: boolean;
  /** Whether a bet that is simply there may count as one that was just posted. */
  infersFromBet: boolean;
  explicitCue: Pick<ForcedBetPlacementCue, 'key' | 'label' | 'amount'> | null;
  inferredLabel: ForcedBetLabel | null;
}

/** What the last picture has left behind. */
export interface PlacementMemory {
  readonly identity: string;
  readonly bet: number;
  readonly isEnabled: boolean;
  readonly cueKey: string | null;
  /** An announced bet that has not yet reached the seat. */
  readonly pendingCueKey: string | null;
  readonly placement: BlindPlacement | null;
}

/** A seat that is just being drawn has seen nothing happen, whatever lies in front of it. */
export function startPlacementMemory(seat: SeatBetPicture): PlacementMemory {
  const { bet, identity, isEnabled, explicitCue } = seat;
  return { identity, bet, isEnabled, cueKey: explicitCue?.key ?? null, pendingCueKey: null, placement: null };
}

/** Sees from one picture of a seat to the next whether a blind or an ante was posted. */
export function followPlacement(memory: PlacementMemory, seat: SeatBetPicture): PlacementMemory {
  const { bet, identity, isEnabled, explicitCue } = seat;
  const cueKey = explicitCue?.key ?? null;
  const isNewCue = cueKey !== null && cueKey !== memory.cueKey;
  const isWithdrawn = memory.pendingCueKey !== null && cueKey === null;
  const isSamePicture = identity === memory.identity && bet === memory.bet && isEnabled === memory.isEnabled;
  if (isSamePicture && !isNewCue && !isWithdrawn) return memory;

  const isSameHand = identity === memory.identity;
  const tolerance = Math.max(Number.EPSILON, bet * 1e-12);
  const cue = explicitCue && (isNewCue || cueKey === memory.pendingCueKey) ? explicitCue : null;
  const place = (): BlindPlacement | null => {
    if (!isEnabled) return null;
    if (explicitCue) {
      const hasArrived = cue !== null && isSameHand && bet > 0 && bet + tolerance >= cue.amount;
      return hasArrived ? { key: `${identity}:${cue.key}`, label: cue.label, amount: bet } : null;
    }
    const hasGrown = bet > (isSameHand ? memory.bet + tolerance : 0);
    const { inferredLabel } = seat;
    if (!seat.infersFromBet || !hasGrown || !inferredLabel) return null;
    return { key: `${identity}:inferred:${bet}`, label: inferredLabel, amount: bet };
  };
  const placed = place();
  const isOver = !isSameHand || Math.abs(bet - memory.bet) > tolerance;
  return {
    identity,
    bet,
    isEnabled,
    cueKey: cueKey ?? memory.cueKey,
    pendingCueKey: cue && !placed ? cue.key : null,
    placement: placed ?? (isOver ? null : memory.placement),
  };
}
