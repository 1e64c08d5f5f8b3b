import { FULL_DECK, type Card, type HoleCards } from './cards';
import { CATEGORY_SHIFT, scoreTogether, suitSets, together } from './handScore';

const STRAIGHT = 4;
const BOARD_LENGTH = 5;

/** The share of all hands that an opponent could hold which are beaten as the board lies; ties count half. */
export function shareBeaten(cards: HoleCards, board: readonly Card[]): number {
  const boardSets = suitSets(board);
  const score = scoreTogether(suitSets(cards), boardSets);
  const unseen = unseenCards(cards, board);
  let beaten = 0;
  for (let place = 0; place < unseen.length; place++) {
    const first = together(boardSets, unseen[place]!);
    for (let other = place + 1; other < unseen.length; other++) {
      const opponent = scoreTogether(first, unseen[other]!);
      if (score > opponent) beaten += 1;
      else if (score === opponent) beaten += 0.5;
    }
  }
  return beaten / ((unseen.length * (unseen.length - 1)) / 2);
}

/** The chance that a hand below a straight becomes one or better, and not by the board's doing alone. */
export function drawChance(cards: HoleCards, board: readonly Card[]): number {
  const boardSets = suitSets(board);
  const own = together(suitSets(cards), boardSets);
  if (scoreTogether(own, boardSets) >> CATEGORY_SHIFT >= STRAIGHT) return 0;

  const unseen = unseenCards(cards, board);
  const outs = unseen.filter((card) => {
    const category = scoreTogether(own, card) >> CATEGORY_SHIFT;
    return category >= STRAIGHT && category > scoreTogether(boardSets, card) >> CATEGORY_SHIFT;
  });
  const missChance = 1 - outs.length / unseen.length;
  return 1 - missChance ** (BOARD_LENGTH - board.length);
}

function unseenCards(cards: HoleCards, board: readonly Card[]) {
  const unseen = FULL_DECK.filter((card) => !cards.includes(card) && !board.includes(card));
  return unseen.map((card) => suitSets([card]));
}
