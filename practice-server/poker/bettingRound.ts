import { placeBet, seatsFollowing, stillIn, type HandSeat } from './handSeats';

/**
 * "texas" is no-limit hold'em. "aof" is all-in-or-fold: antes in place of blinds, and a single round in which
 * a player has just these two choices.
 */
export type Game = 'texas' | 'aof';
export type ActionType = 'fold' | 'check' | 'call' | 'bet' | 'raise' | 'all-in';

/** The amount of a bet or raise is the player's total of the round, chips that already lie there included. */
export type Action = { type: 'fold' | 'check' | 'call' | 'all-in' } | { type: 'bet' | 'raise'; amount: number };

/**
 * Bets and raises are totals of the round, as in `Action`; calls and all-ins are the chips to add.
 * A call that would take the whole stack is offered as an all-in.
 */
export interface LegalAction {
  readonly type: ActionType;
  readonly minAmount: number;
  readonly maxAmount: number;
}

/** Who may do what, and who is next, from the first action of a street to the last. */
export class BettingRound {
  /** How often the bet went up, the first bet included and blinds left out. */
  raises = 0;
  /** The seat that raised last. */
  aggressor: number | null = null;

  private smallestRaise: number;

  constructor(
    private readonly game: Game,
    private readonly seats: readonly HandSeat[],
    bigBlind: number,
    public currentBet: number = 0,
  ) {
    this.smallestRaise = bigBlind;
  }

  legalActions(seat: HandSeat): LegalAction[] {
    if (seat.hasFolded || seat.stack === 0) return [];
    const fold: LegalAction = { type: 'fold', minAmount: 0, maxAmount: 0 };
    const allIn: LegalAction = { type: 'all-in', minAmount: seat.stack, maxAmount: seat.stack };
    const toCall = this.amountToCall(seat);
    if (this.game === 'aof' || toCall >= seat.stack) return [fold, allIn];

    const stay = { type: toCall === 0 ? 'check' : 'call', minAmount: toCall, maxAmount: toCall } as const;
    if (!this.mayRaise(seat)) return [fold, stay];

    const minAmount = this.currentBet + this.smallestRaise;
    const maxAmount = seat.bet + seat.stack;
    if (minAmount > maxAmount) return [fold, stay, allIn];
    return [fold, stay, { type: this.currentBet === 0 ? 'bet' : 'raise', minAmount, maxAmount }, allIn];
  }

  allows(seat: HandSeat, action: Action): boolean {
    const legal = this.legalActions(seat).find((candidate) => candidate.type === action.type);
    if (!legal) return false;
    if (action.type !== 'bet' && action.type !== 'raise') return true;
    const { amount } = action;
    return Number.isInteger(amount) && amount >= legal.minAmount && amount <= legal.maxAmount;
  }

  /** Carries out a legal action and answers with the chips that it added to the player's bet. */
  act(seat: HandSeat, action: Action): number {
    const added = this.chipsToAdd(seat, action);
    placeBet(seat, added);
    seat.hasActed = true;
    seat.hasFolded = action.type === 'fold';
    if (seat.bet > this.currentBet) this.noteRaise(seat);
    return added;
  }

  /** Null when nobody owes an action any more. */
  nextToAct(after: number): number | null {
    return seatsFollowing(this.seats, after).find((seat) => this.owesAction(seat))?.seat ?? null;
  }

  private chipsToAdd(seat: HandSeat, action: Action): number {
    if (action.type === 'bet' || action.type === 'raise') return action.amount - seat.bet;
    if (action.type === 'call') return this.amountToCall(seat);
    return action.type === 'all-in' ? seat.stack : 0;
  }

  private noteRaise(seat: HandSeat) {
    // An all-in may fall short of a full raise: it lifts the bet, but not what the next raise must add.
    this.smallestRaise = Math.max(this.smallestRaise, seat.bet - this.currentBet);
    this.currentBet = seat.bet;
    this.raises += 1;
    this.aggressor = seat.seat;
  }

  private owesAction(seat: HandSeat): boolean {
    if (seat.hasFolded || seat.stack === 0) return false;
    return this.amountToCall(seat) > 0 || (!seat.hasActed && this.canBeAnswered(seat));
  }

  private amountToCall(seat: HandSeat): number {
    if (this.canBeAnswered(seat)) return this.currentBet - seat.bet;
    // Against players who are all all-in it is enough to match the highest of them, also below the big blind.
    const highest = Math.max(...stillIn(this.seats).map((contender) => contender.bet));
    return highest - seat.bet;
  }

  /** Who has acted may raise again only when facing a full raise, be it the sum of several short all-ins. */
  private mayRaise(seat: HandSeat): boolean {
    if (!this.canBeAnswered(seat)) return false;
    return !seat.hasActed || this.currentBet - seat.bet >= this.smallestRaise;
  }

  /** Whether an opponent still has chips to answer a bet with. */
  private canBeAnswered(seat: HandSeat): boolean {
    return this.seats.some((other) => other !== seat && !other.hasFolded && other.stack > 0);
  }
}
