import type { HoleCards } from './cards';

/** One player's place in a hand. Lists of them are in playing order, beginning left of the button. */
export interface HandSeat {
  readonly seat: number;
  readonly cards: HoleCards;
  stack: number;
  /** Chips that lie before the player: the bet of this round or, after the last one, what nobody matched. */
  bet: number;
  ante: number;
  /** Chips that are in the pots: the ante and the bets of finished rounds. */
  committed: number;
  hasFolded: boolean;
  /** Has chosen an action in this round; posting a blind is no choice. */
  hasActed: boolean;
}

export function stillIn<Seat extends { readonly hasFolded: boolean }>(seats: readonly Seat[]): Seat[] {
  return seats.filter((seat) => !seat.hasFolded);
}

/** All seats in playing order, the given one last. A seat that isn't dealt in leaves the order as it is. */
export function seatsFollowing(seats: readonly HandSeat[], seatNumber: number): HandSeat[] {
  const next = seats.findIndex((seat) => seat.seat === seatNumber) + 1;
  return [...seats.slice(next), ...seats.slice(0, next)];
}

export function placeBet(seat: HandSeat, amount: number) {
  seat.stack -= amount;
  seat.bet += amount;
}
