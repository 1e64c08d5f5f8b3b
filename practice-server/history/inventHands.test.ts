/*
 * Checks 600 invented hands for two things: that the chips in each told story add up, and that the
 * hands lie in the past without overlapping. The hands are made once and shared by both tests,
 * which just read them. The first test recounts the stacks from the story's steps and compares
 * them with the final balances that describeHandDetails gives.
 */
import { describe, expect, test } from 'vitest';
import { toCents } from '../ground/money';
import { seededRandom } from '../poker/random';
import { describeHandDetails } from './describeHand';
import { inventHands } from './inventHands';

/**
 * Noon in local time, as inventHands counts its days from local midnight.
 */
const NOW = new Date(2026, 4, 20, 12).getTime();
const owner = { userId: 'u-1', username: 'Ann' };
/**
 * The fixed seed repeats the same random choices in each run.
 */
const hands = inventHands(600, seededRandom('past'), NOW);
type Details = ReturnType<typeof describeHandDetails>;

/** Follows the chips through the story, as a reader would. */
function countStacks({ players, turnHistory }: Details): Map<string, number> {
  // Turned into cents first, because sums of dollar fractions would not be exact.
  const stacks = new Map(players.map(({ initialBalance, userId }) => [userId, toCents(initialBalance)!]));
  let bets = new Map<string, number>();
  let round = '';
  for (const { action, amount, playerId, roundName } of turnHistory) {
    // Antes are a round of their own, so they don't count towards a bet before the flop, but
    // blinds do: a small blind of 1 that raises to 6 pays 5 more.
    if (roundName !== round) bets = new Map();
    round = roundName;
    const cents = toCents(amount ?? 0)!;
    const bet = bets.get(playerId) ?? 0;
    // A bet and a raise name the player's total of the round.
    const paid = action === 'bet' || action === 'raise' ? cents - bet : cents;
    // In these two steps chips come back to the player; in the others they leave his stack or the
    // amount is zero.
    const isPaidOut = action === 'prize' || action === 'refund';
    bets.set(playerId, bet + paid);
    stacks.set(playerId, stacks.get(playerId)! + (isPaidOut ? cents : -paid));
  }
  return stacks;
}

describe('an invented past', () => {
  test('tells stories that add up to the cent', () => {
    for (const hand of hands) {
      const details = describeHandDetails(hand, owner);
      const final = new Map(details.players.map(({ finalBalance, userId }) => [userId, toCents(finalBalance)]));
      expect(countStacks(details)).toEqual(final);
      // Refunds are left out here: they are steps of the story, but neither part of the pot nor of
      // what the winners get.
      expect(details.winners.reduce((sum, { amount }) => sum + toCents(amount)!, 0)).toBe(hand.pot);
    }
  });

  test('lies on evenings before today, one hand after the other', () => {
    expect(hands).toHaveLength(600);
    expect(hands.at(-1)!.endedAt).toBeLessThan(NOW);
    // Start and end of each hand in turn. If a hand began before the last one had ended, sorting
    // would change this list.
    const times = hands.flatMap(({ endedAt, startedAt }) => [startedAt, endedAt]);
    expect(times).toEqual(times.toSorted((one, other) => one - other));
  });
});
