/*
 * Plays hands between decision functions and judges the bots by what they do and win. One helper
 * runs a whole table over many hands and gives back net winnings and a log of decisions; the other
 * brings a single heads-up spot about 200 times and counts the answers. Both start from a fixed
 * seed, so limits such as "more than 80 checks" give the same verdict on each run as long as the
 * bots draw their random numbers in the same order.
 */
import { describe, expect, test, vi } from 'vitest';
import type { Action, Game } from './bettingRound';
import { decide, TEMPERAMENTS, type Temperament } from './botMind';
import type { Card, HoleCards } from './cards';
import { dealCards } from './deal';
import { Hand } from './hand';
import { viewFrom, type PlayerView } from './playerView';
import { nextButton, nextPositions, type Positions } from './positions';
import { seededRandom, type Random } from './random';

/** Thousands of hands take their time where other things run beside them. */
vi.setConfig({ testTimeout: 60_000 });

/**
 * Bots with their temperament bound and hand-written opponents share this shape, so they can sit
 * at one table.
 */
type Mind = (view: PlayerView, random: Random) => Action;

const BLINDS = { smallBlind: 10, bigBlind: 20, ante: 0 };
const NO_BLINDS = { smallBlind: 0, bigBlind: 0 };

const botWith =
  (temperament: Temperament): Mind =>
  (view, random) =>
    decide(view, temperament, random);
const bots = Object.values(TEMPERAMENTS).map(botWith);

/** Every hand begins with the same stacks. Answers with what each mind won, and with all that was done. */
function playHands(minds: readonly Mind[], { hands = 500, stack = 2_000, game = 'texas' as Game } = {}) {
  // One generator feeds both the shuffles and the minds, so an extra draw in one decision changes
  // the cards of the hands after it.
  const random = seededRandom('an evening');
  const seats = minds.map((_, seat) => seat);
  const won = minds.map(() => 0);
  const log: { seat: number; view: PlayerView; action: Action }[] = [];
  let positions: Positions | null = null;

  for (let number = 0; number < hands; number++) {
    positions = game === 'aof' ? nextButton(positions, seats) : nextPositions(positions, seats);
    const players = seats.map((seat) => ({ seat, stack }));
    const stakes = game === 'aof' ? { ...NO_BLINDS, ante: 100 } : BLINDS;
    const hand = new Hand({ game, players, ...positions, ...stakes, deal: dealCards(seats, random) });
    hand.start();
    while (hand.turn !== null) {
      const seat = hand.turn;
      // Taken before the action is carried out, because the log must show what the mind was
      // facing.
      const view = viewFrom(hand, seat);
      const action = minds[seat]!(view, random);
      log.push({ seat, view, action });
      hand.act(action);
    }
    hand.settle();
    // Net result: a stack of 2,000 that ends at 1,940 counts as -60.
    for (const { seat, stack: left } of hand.seats) won[seat]! += left - stack;
  }
  return { won, log };
}

/** How often the big blind does what heads-up, on the river or, without a board, before the flop. */
function habits(temperament: Temperament, cards: HoleCards, board: readonly Card[], facing?: 'all-in') {
  const random = seededRandom('habits');
  const counts: Partial<Record<Action['type'], number>> = {};
  for (let time = 0; time < 200; time++) {
    const deal = dealCards([0, 1], random, { holeCards: { 1: cards }, board });
    // Seat 1 has 100 more, so an all-in of 2,000 doesn't cover it and its choice is between fold
    // and call, not fold and all-in.
    const players = [
      { seat: 0, stack: 2_000 },
      { seat: 1, stack: 2_100 },
    ];
    const hand = new Hand({ game: 'texas', players, deal, ...BLINDS, ...nextPositions(null, [0, 1]) });
    hand.start();
    if (board.length > 0) {
      hand.act({ type: 'call' });
      while (hand.street !== 'river') hand.act({ type: 'check' });
      // The big blind is first to act on the river, so it has to check before seat 0 can move
      // all-in against it.
      if (facing) hand.act({ type: 'check' });
    }
    if (facing) hand.act({ type: facing });
    const { type } = decide(viewFrom(hand, 1), temperament, random);
    // An action that never comes up gets no entry, which is why readers of the counts default to
    // 0.
    counts[type] = (counts[type] ?? 0) + 1;
  }
  return counts;
}

describe.each(Object.entries(TEMPERAMENTS))('a %s bot', (_, temperament) => {
  test.each<[string, HoleCards, readonly Card[], boolean]>([
    ['never folds aces before the flop', ['AS', 'AH'], [], true],
    ['never folds the best possible hand', ['AS', 'KS'], ['QS', 'JS', '10S', '2D', '2C'], true],
    ['folds rubbish before the flop', ['7S', '2H'], [], false],
    ['folds rubbish on the river', ['7S', '2H'], ['KS', 'QH', 'JD', '9C', '4C'], false],
  ])('%s facing an all-in', (_, cards, board, stays) => {
    const { fold = 0 } = habits(temperament, cards, board, 'all-in');
    // None or all of the 200 tries must fold: no random draw, not even one for a bluff, may turn
    // these answers.
    expect(fold).toBe(stays ? 0 : 200);
  });

  test('bluffs at times, not always', () => {
    const { check = 0 } = habits(temperament, ['7S', '2H'], ['KS', 'QH', 'JD', '9C', '4C']);
    // Nothing is owed here, so whatever isn't a check is a bet with rubbish: fewer than 120 bluffs
    // in 200 tries, but at least one.
    expect(check).toBeGreaterThan(80);
    expect(check).toBeLessThan(200);
  });

  test('takes money from an opponent who calls everything', () => {
    // Never folds. A call that would take the whole stack is only offered as an all-in, hence the
    // last choice.
    const caller: Mind = ({ actions }) => {
      const types = actions.map((action) => action.type);
      if (types.includes('check')) return { type: 'check' };
      return { type: types.includes('call') ? 'call' : 'all-in' };
    };
    expect(playHands([botWith(temperament), caller], { hands: 2_000 }).won[0]).toBeGreaterThan(0);
  });
});

test("a table of bots is lively: they fold to bets often, and often they don't", () => {
  const { log } = playHands(bots, { hands: 1_000 });
  // Before the flop the blinds alone lift currentBet above zero; on later streets that takes a
  // real bet.
  const answers = log.filter(({ view }) => view.street !== 'preFlop' && view.currentBet > 0);
  const folds = answers.filter(({ action }) => action.type === 'fold').length / answers.length;
  expect(folds).toBeGreaterThan(0.3);
  expect(folds).toBeLessThan(0.6);
});

// In big blinds of 20 these stacks are 1,000 and 6.5; the last one is twenty antes of 100.
test.each([
  ['deep', { stack: 20_000 }],
  ['short', { stack: 130 }],
  ['all-in or fold', { game: 'aof' as const, stack: 2_000 }],
])('with %s stacks they only do what is allowed, and the same again from the same seed', (_, conditions) => {
  const first = playHands(bots, conditions);
  expect(playHands(bots, conditions).log).toEqual(first.log);
});
