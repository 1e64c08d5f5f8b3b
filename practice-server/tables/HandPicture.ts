import type { Card } from '../poker/cards';
import type { Hand, HandEvent, Street } from '../poker/hand';
import { splitPots, type Pot } from '../poker/pots';

/**
 * A hand's chips and cards as the players see them at one moment. The table shows pictures rather than the hand
 * itself, which sweeps the bets together and deals the next street in one go.
 */
export interface HandPicture {
  readonly street: Street;
  readonly board: readonly Card[];
  /** The bets of finished rounds. */
  readonly pots: readonly Pot[];
  readonly seats: readonly SeatPicture[];
}

export interface SeatPicture {
  readonly seat: number;
  readonly stack: number;
  /** What lies before the player. */
  readonly bet: number;
  /** What the player has in the pots. */
  readonly committed: number;
  readonly hasFolded: boolean;
  readonly hasActed: boolean;
}

type ActedEvent = Extract<HandEvent, { type: 'acted' }>;

export function takePicture(hand: Hand): HandPicture {
  return {
    street: hand.street,
    board: hand.board,
    pots: hand.pots,
    seats: hand.seats.map(({ seat, stack, bet, committed, hasFolded, hasActed }) => ({
      seat,
      stack,
      bet,
      committed,
      hasFolded,
      hasActed,
    })),
  };
}

/** The moment between an action and what follows from it: the chips still lie where the player put them. */
export function addAction(picture: HandPicture, { seat, action, added }: ActedEvent): HandPicture {
  const act = (player: SeatPicture): SeatPicture => ({
    ...player,
    stack: player.stack - added,
    bet: player.bet + added,
    hasActed: true,
    hasFolded: action === 'fold',
  });
  return { ...picture, seats: picture.seats.map((player) => (player.seat === seat ? act(player) : player)) };
}

/** From the first side pot on clients draw no bets before the players: they see them in the pots at once. */
export function getVisiblePots({ pots, seats }: HandPicture): readonly Pot[] {
  if (pots.length < 2) return pots;
  return splitPots(
    seats.map(({ seat, stack, bet, committed, hasFolded }) => ({
      seat,
      committed: committed + bet,
      hasFolded,
      ...(stack > 0 && { limit: Infinity }),
    })),
  );
}

export function getHighestBet({ seats }: HandPicture): number {
  return Math.max(0, ...seats.map((seat) => seat.bet));
}

/** Everything that was put in, chips before the players included. */
export function getPotTotal({ pots, seats }: HandPicture): number {
  const amounts = [...pots.map((pot) => pot.amount), ...seats.map((seat) => seat.bet)];
  return amounts.reduce((sum, amount) => sum + amount, 0);
}
