import { FULL_DECK, shuffle, type Card, type HoleCards } from './cards';
import type { Random } from './random';

/** All cards that one hand can need. The board is complete from the start; the hand turns it over. */
export interface Deal {
  readonly holeCards: ReadonlyMap<number, HoleCards>;
  readonly board: readonly Card[];
}

/** Cards that must come: hole cards by seat, and the board's first cards (none to five). */
export interface StackedCards {
  readonly holeCards?: Readonly<Record<number, HoleCards>>;
  readonly board?: readonly Card[];
}

const BOARD_LENGTH = 5;

/** Deals to the seats from a freshly shuffled deck; cards that the caller stacked come as told. */
export function dealCards(seats: readonly number[], random: Random, stacked: StackedCards = {}): Deal {
  const stackedBoard = stacked.board ?? [];
  const stackedHands = seats.map((seat) => stacked.holeCards?.[seat]);
  const taken = [...stackedBoard, ...stackedHands.flatMap((cards) => cards ?? [])];
  const deck = shuffle(deckWithout(taken), random);

  const draw = () => deck.pop()!;
  const drawTwo = (): HoleCards => [draw(), draw()];
  const holeCards = new Map(seats.map((seat, index) => [seat, stackedHands[index] ?? drawTwo()]));
  const board = Array.from({ length: BOARD_LENGTH }, (_, index) => stackedBoard[index] ?? draw());
  return { holeCards, board };
}

function deckWithout(taken: readonly Card[]): readonly Card[] {
  if (taken.length === 0) return FULL_DECK;
  const rest = FULL_DECK.filter((card) => !taken.includes(card));
  if (rest.length !== FULL_DECK.length - taken.length) {
    throw new Error(`Stacked cards must be different cards of one deck: ${taken.join(' ')}`);
  }
  return rest;
}
