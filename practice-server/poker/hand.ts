import { BettingRound, type Action, type ActionType, type Game, type LegalAction } from './bettingRound';
import type { Card } from './cards';
import type { Deal } from './deal';
import { placeBet, stillIn, type HandSeat } from './handSeats';
import { seatsAfter, type Positions } from './positions';
import { splitPots, uncalledStake, type Pot } from './pots';
import { awardPots, showHands, type HandResult, type ShownHand } from './settlement';

export type Street = 'preFlop' | 'flop' | 'turn' | 'river';

export interface HandPlayer {
  readonly seat: number;
  readonly stack: number;
  /** Pays a big blind to be dealt in before the big blind comes around. */
  readonly postsToEnter?: boolean;
}

export interface HandSetup extends Positions {
  readonly game: Game;
  /** Two to six. */
  readonly players: readonly HandPlayer[];
  readonly smallBlind: number;
  readonly bigBlind: number;
  readonly ante: number;
  /** What can't be split any further; left out, one minor unit. */
  readonly chip?: number;
  readonly deal: Deal;
}

export type PostKind = 'ante' | 'smallBlind' | 'bigBlind' | 'entry';

export type HandEvent =
  | { type: 'posted'; seat: number; kind: PostKind; amount: number }
  /** `added`: the chips that went from the stack to the bet. */
  | { type: 'acted'; seat: number; action: ActionType; added: number }
  | { type: 'streetDealt'; street: 'flop' | 'turn' | 'river'; cards: readonly Card[]; board: readonly Card[] }
  | { type: 'showdown'; hands: readonly ShownHand[] }
  | { type: 'settled'; result: HandResult };

const NEXT_STREET = { preFlop: 'flop', flop: 'turn', turn: 'river' } as const;
const BOARD_LENGTH = { preFlop: 0, flop: 3, turn: 4, river: 5 } as const;

/**
 * One hand of poker, in whole minor units. `start` it, `act` while it is somebody's turn, then `settle` it:
 * each answers with what happened, in order. Betting and settling are apart so that a table can show
 * what lies in the pots before it is paid.
 */
export class Hand {
  street: Street = 'preFlop';
  /** The seat that is to act; null before the start and once the betting is over. */
  turn: number | null = null;
  result: HandResult | null = null;

  private readonly ownSeats: readonly HandSeat[];
  private readonly chipsInPlay: number;
  private round: BettingRound;
  private isStarted = false;

  constructor(readonly setup: HandSetup) {
    checkSetup(setup);
    this.ownSeats = takeSeats(setup);
    this.chipsInPlay = this.countChips();
    // A big blind that is short of chips doesn't make the game cheaper for the others.
    const firstBet = setup.blindSeats ? setup.bigBlind : 0;
    this.round = new BettingRound(setup.game, this.ownSeats, setup.bigBlind, firstBet);
  }

  get seats(): readonly Readonly<HandSeat>[] {
    return this.ownSeats;
  }

  get board(): readonly Card[] {
    return this.setup.deal.board.slice(0, BOARD_LENGTH[this.street]);
  }

  /** The highest bet of the round. */
  get currentBet(): number {
    return this.round.currentBet;
  }

  /** How often the bet of the round went up, blinds left out. */
  get raises(): number {
    return this.round.raises;
  }

  /** Antes and the bets of finished rounds, the main pot first. Empty once the hand is settled. */
  get pots(): Pot[] {
    return splitPots(this.ownSeats);
  }

  /** All that was put in, chips that still lie before the players included. */
  get potTotal(): number {
    return this.ownSeats.reduce((sum, seat) => sum + seat.committed + seat.bet, 0);
  }

  get isBettingOver(): boolean {
    return this.isStarted && this.turn === null;
  }

  /** What the player at the seat may do or, out of turn, could do if it were theirs. */
  legalActions(seat: number): LegalAction[] {
    return this.round.legalActions(this.seatAt(seat));
  }

  /** Whether the player whose turn it is may do this. */
  allows(action: Action): boolean {
    if (this.turn === null || !this.round.allows(this.seatAt(this.turn), action)) return false;
    const isSized = action.type === 'bet' || action.type === 'raise';
    return !isSized || action.amount % (this.setup.chip ?? 1) === 0;
  }

  start(): HandEvent[] {
    if (this.isStarted) throw new Error('The hand has started already');
    this.isStarted = true;
    const posts = [...this.postAntes(), ...this.postBlinds()];
    return [...posts, ...this.passTurn(this.setup.blindSeats?.big ?? this.setup.button)];
  }

  /** The player whose turn it is acts. Ask `allows` first about anything that came from outside. */
  act(action: Action): HandEvent[] {
    if (this.turn === null || !this.allows(action)) {
      throw new Error(`Not allowed now: ${JSON.stringify(action)}`);
    }
    const seat = this.turn;
    const added = this.round.act(this.seatAt(seat), action);
    return [{ type: 'acted', seat, action: action.type, added }, ...this.passTurn(seat)];
  }

  /** Shows the hands, deals what is missing of the board, and pays the pots. */
  settle(): HandEvent[] {
    if (!this.isBettingOver || this.result) throw new Error('There is nothing to settle');
    const isFoldWin = stillIn(this.ownSeats).length === 1;
    const events = isFoldWin ? [] : [this.showdown(), ...this.dealRestOfBoard()];

    this.result = { ...awardPots(this.ownSeats, this.board, this.setup.chip), returned: this.returnUncalledBet() };
    for (const seat of this.ownSeats) seat.committed = 0;
    for (const { seat, won } of this.result.players) this.seatAt(seat).stack += won;
    this.checkChips();
    return [...events, { type: 'settled', result: this.result }];
  }

  private postAntes(): HandEvent[] {
    if (this.setup.ante === 0) return [];
    return this.ownSeats.map((seat) => {
      seat.ante = Math.min(this.setup.ante, seat.stack);
      seat.stack -= seat.ante;
      seat.committed = seat.ante;
      return { type: 'posted', seat: seat.seat, kind: 'ante', amount: seat.ante };
    });
  }

  private postBlinds(): HandEvent[] {
    const { blindSeats, smallBlind, bigBlind, players } = this.setup;
    if (!blindSeats) return [];
    const { small, big } = blindSeats;
    const entering = players.filter(({ seat, postsToEnter }) => postsToEnter && seat !== small && seat !== big);
    return [
      ...this.post('smallBlind', small, smallBlind),
      ...this.post('bigBlind', big, bigBlind),
      ...entering.flatMap(({ seat }) => this.post('entry', seat, bigBlind)),
    ];
  }

  private post(kind: PostKind, seatNumber: number, blind: number): HandEvent[] {
    const seat = this.ownSeats.find((candidate) => candidate.seat === seatNumber);
    const amount = Math.min(blind, seat?.stack ?? 0);
    if (!seat || amount === 0) return [];
    placeBet(seat, amount);
    return [{ type: 'posted', seat: seatNumber, kind, amount }];
  }

  /** Gives the turn to the next player who owes an action, or ends the round. */
  private passTurn(after: number): HandEvent[] {
    this.turn = this.round.nextToAct(after);
    if (this.turn !== null) return [];

    this.collectBets();
    const ableToBet = stillIn(this.ownSeats).filter((seat) => seat.stack > 0);
    if (ableToBet.length < 2 || this.street === 'river') return [];
    const dealt = this.dealNextStreet();
    this.turn = this.round.nextToAct(this.setup.button);
    return [dealt];
  }

  private collectBets() {
    for (const seat of this.ownSeats) {
      seat.committed += seat.bet;
      seat.bet = 0;
    }
    const uncalled = uncalledStake(this.ownSeats);
    if (!uncalled) return;
    const seat = this.seatAt(uncalled.seat);
    seat.committed -= uncalled.amount;
    seat.bet = uncalled.amount;
  }

  private returnUncalledBet(): HandResult['returned'] {
    const seat = this.ownSeats.find((candidate) => candidate.bet > 0);
    if (!seat) return null;
    const amount = seat.bet;
    placeBet(seat, -amount);
    return { seat: seat.seat, amount };
  }

  private dealNextStreet(): HandEvent {
    if (this.street === 'river') throw new Error('The board is complete');
    const dealtBefore = this.board.length;
    const street = NEXT_STREET[this.street];
    this.street = street;
    for (const seat of this.ownSeats) seat.hasActed = false;
    this.round = new BettingRound(this.setup.game, this.ownSeats, this.setup.bigBlind);
    return { type: 'streetDealt', street, cards: this.board.slice(dealtBefore), board: this.board };
  }

  private dealRestOfBoard(): HandEvent[] {
    const events: HandEvent[] = [];
    while (this.street !== 'river') events.push(this.dealNextStreet());
    return events;
  }

  /** Who bet or raised last shows first; without a bet on the river, the first player left of the button. */
  private showdown(): HandEvent {
    const first = Math.max(
      0,
      this.ownSeats.findIndex((seat) => seat.seat === this.round.aggressor),
    );
    const players = stillIn([...this.ownSeats.slice(first), ...this.ownSeats.slice(0, first)]);
    const isAllIn = players.some((seat) => seat.stack === 0);
    return { type: 'showdown', hands: showHands(players, this.board, isAllIn) };
  }

  private seatAt(seatNumber: number): HandSeat {
    const seat = this.ownSeats.find((candidate) => candidate.seat === seatNumber);
    if (!seat) throw new RangeError(`Nobody is dealt in at seat ${seatNumber}`);
    return seat;
  }

  private countChips(): number {
    return this.ownSeats.reduce((sum, seat) => sum + seat.stack + seat.bet + seat.committed, 0);
  }

  private checkChips() {
    const chips = this.countChips();
    if (chips === this.chipsInPlay) return;
    throw new Error(`The hand began with ${this.chipsInPlay} chips and ended with ${chips}`);
  }
}

function takeSeats({ players, button, deal }: HandSetup): HandSeat[] {
  const stacks = new Map(players.map((player) => [player.seat, player.stack]));
  return seatsAfter(button, [...stacks.keys()]).map((seat) => ({
    seat,
    cards: deal.holeCards.get(seat)!,
    stack: stacks.get(seat)!,
    bet: 0,
    ante: 0,
    committed: 0,
    hasFolded: false,
    hasActed: false,
  }));
}

function checkSetup({ game, players, blindSeats, smallBlind, bigBlind, ante, deal }: HandSetup) {
  const seats = new Set(players.map((player) => player.seat));
  if (seats.size !== players.length || seats.size < 2 || seats.size > 6) {
    throw new RangeError('A hand needs two to six players, each at a seat of their own');
  }
  const amounts = [smallBlind, bigBlind, ante, ...players.map((player) => player.stack)];
  if (!amounts.every((amount) => Number.isSafeInteger(amount) && amount >= 0)) {
    throw new RangeError(`Amounts are whole minor units: ${amounts.join(', ')}`);
  }
  if (players.some((player) => player.stack === 0 || !deal.holeCards.has(player.seat))) {
    throw new RangeError('Every player needs chips and cards');
  }
  if (game === 'texas' && !(blindSeats && seats.has(blindSeats.big))) {
    throw new RangeError('Somebody must have the big blind');
  }
}
