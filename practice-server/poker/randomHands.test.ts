/*
 * Plays a long run of random hands and looks for broken chip accounting. randomHand sets up a
 * table, faultOf drives it with randomAction until nobody has the turn and then settles it, and
 * the test stops at the first fault. All of them draw from one seeded source, so adding or
 * removing a single draw shifts those that follow.
 */
import { expect, test } from 'vitest';
import { UNTIL_DONE } from '../testing/longRuns';
import type { Action, Game } from './bettingRound';
import { dealCards } from './deal';
import { Hand } from './hand';
import { nextButton, nextPositions } from './positions';
import { randomBelow, seededRandom, type Random } from './random';

const HANDS = 100_000;
const MOST_ACTIONS = 200;

const total = (amounts: readonly number[]) => amounts.reduce((sum, amount) => sum + amount, 0);

function randomHand(random: Random): Hand {
  const game: Game = random() < 0.2 ? 'aof' : 'texas';
  const seats = [0, 1, 2, 3, 4, 5].filter(() => random() < 0.6);
  // nextPositions throws for fewer than two players, so such a draw is made again.
  if (seats.length < 2) return randomHand(random);

  const anySeat = () => randomBelow(6, random);
  // The three seats are drawn apart, so they may coincide or be empty in this hand.
  const previous = { button: anySeat(), blindSeats: { small: anySeat(), big: anySeat() } };
  // Draws of 0 to 5 all end at 0, so about six in ten Hold'em hands have no ante and the others 1
  // to 4.
  const ante = game === 'aof' ? 5 : Math.max(0, randomBelow(10, random) - 5);
  return new Hand({
    game,
    ...(game === 'aof' ? nextButton(previous, seats) : nextPositions(previous, seats)),
    players: seats.map((seat) => ({
      seat,
      stack: 1 + randomBelow(random() < 0.3 ? 25 : 1_000, random),
      postsToEnter: random() < 0.05,
    })),
    smallBlind: 5,
    bigBlind: 10,
    ante,
    deal: dealCards(seats, random),
  });
}

function randomAction(hand: Hand, random: Random): Action {
  const actions = hand.legalActions(hand.turn!);
  const { type, minAmount, maxAmount } = actions[randomBelow(actions.length, random)]!;
  // Left to chance alone, few hands would see a river.
  if ((type === 'fold' || type === 'all-in') && random() < 0.7) return randomAction(hand, random);
  if (type !== 'bet' && type !== 'raise') return { type };
  // Half of the bets and raises stay within 20 chips of the minimum, which leaves chips for later
  // ones; the + 1 below lets the maximum itself come up.
  const span = random() < 0.5 ? Math.min(20, maxAmount - minAmount) : maxAmount - minAmount;
  return { type, amount: minAmount + randomBelow(span + 1, random) };
}

/** Plays the hand to its end and answers with the first rule that it broke. */
function faultOf(hand: Hand, random: Random): string | null {
  const before = hand.seats.map((seat) => seat.stack);
  const inPlay = total(before);
  hand.start();
  for (let actions = 0; hand.turn !== null; actions++) {
    if (actions > MOST_ACTIONS) return 'the betting never ends';
    hand.act(randomAction(hand, random));
    const stacks = hand.seats.map((seat) => seat.stack);
    if (total(stacks) + hand.potTotal !== inPlay) return 'chips appeared or vanished while betting';
  }

  const paid = hand.seats.map((seat) => seat.committed);
  hand.settle();
  const after = hand.seats.map((seat) => seat.stack);
  if (total(after) !== inPlay) return 'chips appeared or vanished in the settlement';
  if (after.some((stack) => !Number.isSafeInteger(stack) || stack < 0)) return 'a stack is no amount of chips';

  // The limit on winnings holds only without folds: when 10, a folded 30 and 10 are paid, the
  // winner gets 50 although the matched stakes add up to 30.
  const nobodyFolded = hand.seats.every((seat) => !seat.hasFolded);
  const wonTooMuch = after.some((stack, place) => {
    // The sum includes the player's own stake: with 50, 100 and 100 paid, the first can get at
    // most 150.
    const matched = total(paid.map((other) => Math.min(other, paid[place]!)));
    return stack > before[place]! - paid[place]! + matched;
  });
  return nobodyFolded && wonTooMuch ? 'somebody won more than they matched' : null;
}

test(
  `no chip appears or vanishes in ${HANDS} hands of random play`,
  () => {
    const random = seededRandom('random hands');
    const endings = { folded: 0, shown: 0, sidePots: 0, split: 0, returned: 0 };
    for (let number = 1; number <= HANDS; number++) {
      const hand = randomHand(random);
      const fault = faultOf(hand, random);
      if (fault) expect.fail(`Hand ${number}: ${fault}\n${JSON.stringify([hand.setup, hand.result])}`);

      const result = hand.result!;
      endings[result.isFoldWin ? 'folded' : 'shown'] += 1;
      if (result.pots.length > 1) endings.sidePots += 1;
      // With a single winner for each pot there can't be more winners than pots, so a surplus
      // proves a split. A split stays uncounted when one of its winners also takes a side pot
      // alone.
      if (result.players.filter((player) => player.won > 0).length > result.pots.length) endings.split += 1;
      if (result.returned) endings.returned += 1;
    }
    // The play is only worth something when it comes through all doors often.
    expect(Math.min(...Object.values(endings))).toBeGreaterThan(HANDS / 200);
  },
  UNTIL_DONE,
);
