import type { AllInEquityUpdate } from '../../src/protocol/gameplay';
import { FULL_DECK, type Card, type HoleCards } from './cards';
import { scoreTogether, suitSets, together, type SuitSets } from './handScore';
import type { Pot } from './pots';
import { randomBelow, seededRandom, type Random } from './random';

export interface SeatEquity {
  readonly seat: number;
  readonly winPercentage: number;
  readonly tiePercentage: number;
  readonly equityPercentage: number;
}

export interface PotEquity extends Pot {
  readonly equities: readonly SeatEquity[];
}

/** What the players of an all-in may hope for, pot by pot, in the words of the protocol but by seat. */
export interface AllInEquity extends Pick<
  AllInEquityUpdate,
  'street' | 'communityCardsCount' | 'cardsToCome' | 'method' | 'sampleCount' | 'totalPossibleRunouts' | 'isApproximate'
> {
  readonly pots: readonly PotEquity[];
}

interface PotTally {
  readonly pot: Pot;
  /** The pot's players, as places in the list of all hands. */
  readonly places: readonly number[];
  readonly wins: number[];
  readonly ties: number[];
  /** Whole pots won, a split one counting as its fraction. */
  readonly shares: number[];
}

type CountBoard = (board: SuitSets) => void;

const BOARD_LENGTH = 5;
/** From the flop on there are at most 990 boards; before it 1.7 million for two players. */
const MOST_CARDS_ENUMERATED = 2;
/** Keeps the error near a third of a percentage point. */
const SAMPLED_BOARDS = 20_000;

/**
 * The equity of every player in every pot, judged by the cards on the table alone: folded cards count
 * as unknown. The same cards always give the same answer, also where boards are sampled.
 */
export function allInEquity(
  holeCards: ReadonlyMap<number, HoleCards>,
  board: readonly Card[],
  pots: readonly Pot[],
): AllInEquity {
  const seats = [...new Set(pots.flatMap((pot) => pot.seats))];
  const known = [...board, ...seats.flatMap((seat) => holeCards.get(seat)!)];
  const unseen = FULL_DECK.filter((card) => !known.includes(card));
  const cardsToCome = BOARD_LENGTH - board.length;
  const isApproximate = cardsToCome > MOST_CARDS_ENUMERATED;

  const hands = seats.map((seat) => suitSets(holeCards.get(seat)!));
  const tallies = pots.map((pot) => startTally(pot, seats));
  const scores = hands.map(() => 0);
  const count: CountBoard = (complete) => {
    for (let place = 0; place < hands.length; place++) scores[place] = scoreTogether(hands[place]!, complete);
    for (const tally of tallies) countWinners(tally, scores);
  };

  const deck = unseen.map((card) => suitSets([card]));
  const sampleCount = isApproximate
    ? sampleBoards(suitSets(board), deck, cardsToCome, seededRandom(known.join(' ')), count)
    : enumerateBoards(suitSets(board), deck, cardsToCome, count);

  return {
    street: streetOf(board),
    communityCardsCount: board.length,
    cardsToCome,
    method: isApproximate ? 'deterministicMonteCarlo' : 'exactEnumeration',
    sampleCount,
    totalPossibleRunouts: combinations(unseen.length, cardsToCome),
    isApproximate,
    pots: tallies.map((tally) => finishTally(tally, sampleCount)),
  };
}

function streetOf(board: readonly Card[]): AllInEquity['street'] {
  if (board.length === 0) return 'preFlop';
  if (board.length === 3) return 'flop';
  return board.length === 4 ? 'turn' : 'river';
}

function combinations(items: number, chosen: number): number {
  let result = 1;
  for (let step = 0; step < chosen; step++) result = (result * (items - step)) / (step + 1);
  return result;
}

/** Counts every way to complete the board and answers how many there are. */
function enumerateBoards(board: SuitSets, deck: readonly SuitSets[], cardsToCome: number, count: CountBoard): number {
  if (cardsToCome === 0) {
    count(board);
    return 1;
  }
  let boards = 0;
  for (let place = 0; place < deck.length; place++) {
    boards += enumerateBoards(together(board, deck[place]!), deck.slice(place + 1), cardsToCome - 1, count);
  }
  return boards;
}

function sampleBoards(
  board: SuitSets,
  unseen: readonly SuitSets[],
  cardsToCome: number,
  random: Random,
  count: CountBoard,
): number {
  const deck = [...unseen];
  for (let sample = 0; sample < SAMPLED_BOARDS; sample++) {
    let complete = board;
    for (let drawn = 0; drawn < cardsToCome; drawn++) {
      const place = drawn + randomBelow(deck.length - drawn, random);
      const card = deck[place]!;
      deck[place] = deck[drawn]!;
      deck[drawn] = card;
      complete = together(complete, card);
    }
    count(complete);
  }
  return SAMPLED_BOARDS;
}

function startTally(pot: Pot, seats: readonly number[]): PotTally {
  const zeroes = () => pot.seats.map(() => 0);
  const places = pot.seats.map((seat) => seats.indexOf(seat));
  return { pot, places, wins: zeroes(), ties: zeroes(), shares: zeroes() };
}

function countWinners({ places, wins, ties, shares }: PotTally, scores: readonly number[]) {
  let best = 0;
  let winners = 0;
  for (const place of places) {
    const score = scores[place]!;
    if (score === best) winners += 1;
    if (score <= best) continue;
    best = score;
    winners = 1;
  }
  for (let player = 0; player < places.length; player++) {
    if (scores[places[player]!] !== best) continue;
    const counts = winners === 1 ? wins : ties;
    counts[player]! += 1;
    shares[player]! += 1 / winners;
  }
}

function finishTally({ pot, wins, ties, shares }: PotTally, boards: number): PotEquity {
  const percentage = (count: number) => Math.min(100, (100 * count) / boards);
  const equities = pot.seats.map((seat, player) => ({
    seat,
    winPercentage: percentage(wins[player]!),
    tiePercentage: percentage(ties[player]!),
    equityPercentage: percentage(shares[player]!),
  }));
  return { ...pot, equities };
}
