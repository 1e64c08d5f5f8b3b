import type { Card } from '../poker/cards';
import type { Hand, HandEvent, Street } from '../poker/hand';
import { stillIn } from '../poker/handSeats';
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

/**
 * The pots with these bets in them already: those of players who have gone from the table, before whom no chips lie any
 * more, and at tables where each bet is the last.
 */
export function sweepBets(picture: HandPicture, isSwept: (seat: SeatPicture) => boolean): HandPicture {
  const { pots, seats } = picture;
  const amount = seats.filter(isSwept).reduce((sum, { bet }) => sum + bet, 0);
  // With side pots all bets are seen in them.
  if (amount === 0 || pots.length > 1) return picture;
  const main = pots[0] ?? { id: 'main', kind: 'main', amount: 0, seats: stillIn(seats).map(({ seat }) => seat) };
  return {
    ...picture,
    pots: [{ ...main, amount: main.amount + amount }],
    seats: seats.map((seat) => (isSwept(seat) ? { ...seat, bet: 0 } : seat)),
  };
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
