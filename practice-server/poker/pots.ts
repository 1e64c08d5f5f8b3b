import { stillIn } from './handSeats';

export interface Pot {
  readonly id: 'main' | `side-${number}`;
  readonly kind: 'main' | 'side';
  readonly amount: number;
  /** Who can win it, in the order of the seats given. */
  readonly seats: readonly number[];
}

export interface Stake {
  readonly seat: number;
  /** What the player has put into the pots of this hand. */
  readonly committed: number;
  /** As long as the player may still match others: up to where. */
  readonly limit?: number;
  readonly hasFolded: boolean;
}

/**
 * Splits the chips into a main pot and side pots: one for each height up to which some players of the hand
 * have paid and beyond which others went on.
 */
export function splitPots(stakes: readonly Stake[]): Pot[] {
  const contenders = stillIn(stakes).map(({ seat, committed, limit = committed }) => ({ seat, limit }));
  const heights = [...new Set(contenders.map((contender) => contender.limit))].sort((a, b) => a - b);
  const pots: Pot[] = [];
  let floor = 0;

  for (const [index, height] of heights.entries()) {
    // What folded players paid beyond everybody else is won with the last pot.
    const ceiling = index === heights.length - 1 ? Infinity : height;
    const layers = stakes.map((stake) => Math.max(0, Math.min(stake.committed, ceiling) - floor));
    const amount = layers.reduce((sum, layer) => sum + layer, 0);
    const seats = contenders.filter((contender) => contender.limit >= height).map((contender) => contender.seat);
    if (amount > 0) pots.push({ ...potName(pots.length), amount, seats });
    floor = height;
  }
  return pots;
}

function potName(index: number): Pick<Pot, 'id' | 'kind'> {
  return index === 0 ? { id: 'main', kind: 'main' } : { id: `side-${index}`, kind: 'side' };
}

/** What a player of the hand has paid beyond everybody else: nobody matched it, so it goes back. */
export function uncalledStake(stakes: readonly Stake[]): { seat: number; amount: number } | null {
  for (const { seat, committed, hasFolded } of stakes) {
    const matched = Math.max(...stakes.filter((other) => other.seat !== seat).map((other) => other.committed));
    if (!hasFolded && committed > matched) return { seat, amount: committed - matched };
  }
  return null;
}

/** Equal parts for all winners; chips that don't divide go one each to the first of them. */
export function shareOut(amount: number, winners: number, chip = 1): number[] {
  const chips = Math.floor(amount / chip);
  const part = Math.floor(chips / winners);
  const oddChips = chips % winners;
  return Array.from({ length: winners }, (_, place) => chip * (part + (place < oddChips ? 1 : 0)));
}
