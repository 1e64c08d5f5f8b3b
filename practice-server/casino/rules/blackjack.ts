/*
 * Plays a hand of blackjack between one player and the dealer, keeping nothing between calls.
 * dealBlackjack makes the hand, playBlackjack answers a move with a new one, and getWinnings turns
 * the outcome into cents. A hand is open while its outcome is null; finish draws the dealer's
 * cards and settles it, except that a bust loses at once.
 */
import type { Random } from '../../poker/random';
import { drawCard, getRank } from './shoe';

export const MOST_POINTS = 21;
const DEALER_STANDS_AT = 17;

export type BlackjackMove = 'hit' | 'stand' | 'double';
export type BlackjackOutcome = 'blackjack' | 'win' | 'push' | 'lose';

export interface BlackjackHand {
  player: string[];
  /** The dealer's second card is drawn only when the player is done. */
  dealer: string[];
  /** Cents. */
  stake: number;
  /** Null while the player is to move. */
  outcome: BlackjackOutcome | null;
}

export function dealBlackjack(stake: number, random: Random): BlackjackHand {
  const player = [drawCard(random), drawCard(random)];
  const hand: BlackjackHand = { player, dealer: [drawCard(random)], stake, outcome: null };
  return isBlackjack(player) ? finish(hand, random) : hand;
}

/**
 * Checks neither that the hand is open nor that doubling is allowed: outcome must be null, and
 * canDouble must hold before a double. The given hand stays as it was.
 */
export function playBlackjack(hand: BlackjackHand, move: BlackjackMove, random: Random): BlackjackHand {
  if (move === 'stand') return finish(hand, random);
  const stake = move === 'double' ? hand.stake * 2 : hand.stake;
  const next = { ...hand, stake, player: [...hand.player, drawCard(random)] };
  const points = countHand(next.player);
  if (points > MOST_POINTS) return { ...next, outcome: 'lose' };
  return move === 'double' || points === MOST_POINTS ? finish(next, random) : next;
}

export function canDouble({ outcome, player }: BlackjackHand): boolean {
  return outcome === null && player.length === 2;
}

/** An ace counts eleven as long as that isn't too much. */
export function countHand(cards: readonly string[]): number {
  const points = cards.reduce((sum, card) => sum + Math.min(getRank(card), 10), 0);
  const hasAce = cards.some((card) => getRank(card) === 1);
  // Aces were summed as one, and a single one is raised: A, A, 9 is 11, then 21. Raising two would
  // come to 22 at least.
  return hasAce && points + 10 <= MOST_POINTS ? points + 10 : points;
}

/** Cents, the stake among them. */
export function getWinnings({ outcome, stake }: BlackjackHand): number {
  // A stake of 50 gives 125; an even number of cents keeps this whole.
  if (outcome === 'blackjack') return stake * 2.5;
  if (outcome === 'win') return stake * 2;
  return outcome === 'push' ? stake : 0;
}

function finish(hand: BlackjackHand, random: Random): BlackjackHand {
  const dealer = [...hand.dealer, drawCard(random)];
  // Against a blackjack nothing but another one counts.
  while (!isBlackjack(hand.player) && countHand(dealer) < DEALER_STANDS_AT) dealer.push(drawCard(random));
  return { ...hand, dealer, outcome: decide(hand.player, dealer) };
}

function decide(player: readonly string[], dealer: readonly string[]): BlackjackOutcome {
  if (isBlackjack(player)) return isBlackjack(dealer) ? 'push' : 'blackjack';
  // The dealer's two-card 21 also beats a 21 that the player made with three cards or more.
  if (isBlackjack(dealer)) return 'lose';
  const lead = countHand(player) - countHand(dealer);
  if (countHand(dealer) > MOST_POINTS || lead > 0) return 'win';
  return lead === 0 ? 'push' : 'lose';
}

function isBlackjack(cards: readonly string[]): boolean {
  return cards.length === 2 && countHand(cards) === MOST_POINTS;
}
