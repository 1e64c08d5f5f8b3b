import { FULL_DECK, RANKS, type Card, type HoleCards } from './cards';

/** From the two to the ace. */
const RANK_POINTS = [1, 1.5, 2, 2.5, 3, 3.5, 4, 4.5, 5, 6, 7, 8, 10] as const;
const LEAST_PAIR_POINTS = 5;
const SUITED_POINTS = 2;
/** By the number of ranks missing between the two cards; the last holds for all wider gaps. */
const GAP_POINTS = [0, -1, -2, -4, -5] as const;
/** Close cards below a queen make straights that end above both of them. */
const LOW_CONNECTOR_POINTS = 1;
const QUEEN = RANKS.indexOf('Q');

/** A hand's worth before the flop: high cards, pairs, and what straights and flushes it may still make. */
function pointsOf([first, second]: HoleCards): number {
  const [low, high] = [rankPlace(first), rankPlace(second)].sort((a, b) => a - b) as [number, number];
  const highPoints = RANK_POINTS[high]!;
  if (low === high) return Math.max(LEAST_PAIR_POINTS, 2 * highPoints);

  const gap = high - low - 1;
  const suited = first.at(-1) === second.at(-1) ? SUITED_POINTS : 0;
  const connector = gap <= 1 && high < QUEEN ? LOW_CONNECTOR_POINTS : 0;
  return highPoints + suited + connector + GAP_POINTS[Math.min(gap, GAP_POINTS.length - 1)]!;
}

function rankPlace(card: Card): number {
  return RANKS.findIndex((rank) => card.slice(0, -1) === rank);
}

const allPoints = FULL_DECK.flatMap((first, place) =>
  FULL_DECK.slice(place + 1).map((second) => pointsOf([first, second])),
);
const shareWith = (points: number) => allPoints.filter((other) => other >= points).length / allPoints.length;
const sharesByPoints = new Map([...new Set(allPoints)].map((points) => [points, shareWith(points)]));

/** The share of all starting hands that are at least as good as this one: 0.005 for aces, 1 for the worst. */
export function startingHandShare(cards: HoleCards): number {
  return sharesByPoints.get(pointsOf(cards))!;
}
