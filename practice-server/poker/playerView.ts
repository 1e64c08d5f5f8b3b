import type { Game, LegalAction } from './bettingRound';
import type { Card, HoleCards } from './cards';
import type { Hand, Street } from './hand';
import { stillIn } from './handSeats';

/** What one player knows of the hand: their own cards and what everybody at the table can see. */
export interface PlayerView {
  readonly game: Game;
  readonly street: Street;
  readonly cards: HoleCards;
  readonly board: readonly Card[];
  readonly stack: number;
  readonly bigBlind: number;
  readonly currentBet: number;
  readonly raises: number;
  readonly potTotal: number;
  /** How many were dealt in, this player included. */
  readonly players: number;
  /** Players who can still win against this one. */
  readonly opponents: number;
  /** Those of them who have yet to choose an action in this round. */
  readonly opponentsToAct: number;
  readonly actions: readonly LegalAction[];
}

export function viewFrom(hand: Hand, seatNumber: number): PlayerView {
  const own = hand.seats.find((seat) => seat.seat === seatNumber)!;
  const opponents = stillIn(hand.seats).filter((seat) => seat !== own);
  return {
    game: hand.setup.game,
    street: hand.street,
    cards: own.cards,
    board: hand.board,
    stack: own.stack,
    bigBlind: hand.setup.bigBlind,
    currentBet: hand.currentBet,
    raises: hand.raises,
    potTotal: hand.potTotal,
    players: hand.seats.length,
    opponents: opponents.length,
    opponentsToAct: opponents.filter((seat) => !seat.hasActed && seat.stack > 0).length,
    actions: hand.legalActions(seatNumber),
  };
}
