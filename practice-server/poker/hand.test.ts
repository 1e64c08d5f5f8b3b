/*
 * Plays whole poker hands from short scripts and checks what `Hand` answers: forced bets, choices
 * offered, the order of streets and showdown, and final stacks. `play` builds a hand from an
 * `Example`, starts it and runs its actions; `settle` goes on to the payout, so its script has to
 * bring the betting to an end. `offered`, `posts` and `stacksAfter` boil the outcome down to
 * strings and numbers that fit a table row. Hands share no state, and the seeded random source
 * keeps runs repeatable.
 */
import { describe, expect, test } from 'vitest';
import type { Action, ActionType } from './bettingRound';
import { dealCards, type StackedCards } from './deal';
import { Hand, type HandEvent, type HandSetup } from './hand';
import { seededRandom } from './random';

/**
 * Players and deal are left out because `play` derives both from `stacks`; whatever else is given
 * replaces its defaults.
 */
interface Example extends Partial<Omit<HandSetup, 'players' | 'deal'>> {
  /** By seat; the button is at seat 0 unless told otherwise. */
  stacks: readonly number[];
  cards?: StackedCards;
  /**
   * The seat that pays a big blind to be dealt in. It has no effect on a seat that posts a blind
   * anyway.
   */
  enters?: number;
  /** Who does what, in order: "2 raise 60, 0 call, 1 fold". */
  actions?: string;
}

const BLINDS = { smallBlind: 10, bigBlind: 20, ante: 0 };

function play({ stacks, cards, enters, actions = '', ...setup }: Example) {
  const seats = stacks.map((_, seat) => seat);
  // Heads-up the button itself posts the small blind. These seats fit a button at seat 0, so an
  // example that moves the button has to bring its own `blindSeats`.
  const blindSeats = stacks.length === 2 ? { small: 0, big: 1 } : { small: 1, big: 2 };
  // `setup` is spread last so that an example can override any default above it. Without blind
  // seats the first bet is 0 and the turn passes on from the button.
  const hand = new Hand({
    game: 'texas',
    button: 0,
    blindSeats: setup.game === 'aof' ? null : blindSeats,
    ...BLINDS,
    players: stacks.map((stack, seat) => ({ seat, stack, postsToEnter: seat === enters })),
    deal: dealCards(seats, seededRandom('example'), cards),
    ...setup,
  });
  const events = hand.start();
  // Splitting an empty string gives one empty step; the filter drops it, so an example without
  // actions stops right after the forced bets.
  for (const step of actions.split(', ').filter(Boolean)) {
    // A step such as "0 call" has no amount and ends up with NaN; `Hand` itself looks at the
    // amount of a bet or raise only.
    const [seat, type, amount] = step.split(' ');
    // Checked before each step, so that a script in the wrong order fails at the step concerned
    // and not as a puzzling payout later.
    expect(hand.turn, `the turn before "${step}"`).toBe(Number(seat));
    events.push(...hand.act({ type: type as ActionType, amount: Number(amount) } as Action));
  }
  return { hand, events };
}

function settle(example: Example) {
  const { hand } = play(example);
  // These are the events of the settlement alone, so the first one is the showdown unless all but
  // one have folded. `result` is set by now, as `settle` either fills it or throws.
  const events = hand.settle();
  return { hand, events, result: hand.result! };
}

/** "fold call:20 raise:40-1000 all-in:1000" */
function offered(hand: Hand, seat = hand.turn!) {
  return hand
    .legalActions(seat)
    .map(({ type, minAmount, maxAmount }) => {
      if (maxAmount === 0) return type;
      // A raise is given as the total bet, a call or all-in as the chips added: with 10 already
      // posted from a stack of 500, "raise:120-500" and "all-in:490" both reach 500.
      return minAmount === maxAmount ? `${type}:${minAmount}` : `${type}:${minAmount}-${maxAmount}`;
    })
    .join(' ');
}

/**
 * Copied before sorting, because `seats` hands out the hand's own array, whose order from the left
 * of the button decides who posts, shows and is paid first.
 */
const stacksAfter = (hand: Hand) => [...hand.seats].sort((a, b) => a.seat - b.seat).map((seat) => seat.stack);
const posts = (events: readonly HandEvent[]) =>
  events.flatMap((event) => (event.type === 'posted' ? [`${event.seat} ${event.kind} ${event.amount}`] : []));

// Forced bets are cut to what the stack holds. With an ante of 5, a stack of 3 pays 3 and has no
// blind left to post, while a stack of 12 keeps 7 for the big blind.
describe('forced bets', () => {
  test.each<[string, Example, string[], number | null]>([
    ['three players', { stacks: [500, 500, 500] }, ['1 smallBlind 10', '2 bigBlind 20'], 0],
    [
      'heads-up the button has the small blind and begins',
      { stacks: [500, 500] },
      ['0 smallBlind 10', '1 bigBlind 20'],
      0,
    ],
    ['an empty small blind', { stacks: [500, 500, 500], blindSeats: { small: 5, big: 1 } }, ['1 bigBlind 20'], 2],
    [
      'antes come first and can leave nothing for the blind',
      { stacks: [500, 3, 12], ante: 5 },
      ['1 ante 3', '2 ante 5', '0 ante 5', '2 bigBlind 7'],
      0,
    ],
    [
      'a player who comes in posts',
      { stacks: [500, 500, 500, 500], enters: 3 },
      ['1 smallBlind 10', '2 bigBlind 20', '3 entry 20'],
      3,
    ],
    ['all-in with the blinds, nobody is left to act', { stacks: [10, 15] }, ['0 smallBlind 10', '1 bigBlind 15'], null],
    [
      'a small blind that covers an all-in big blind is not asked',
      { stacks: [500, 8] },
      ['0 smallBlind 10', '1 bigBlind 8'],
      null,
    ],
    [
      'a big blind that covers an all-in small blind is not asked',
      { stacks: [4, 500] },
      ['0 smallBlind 4', '1 bigBlind 20'],
      null,
    ],
  ])('%s', (_, example, expectedPosts, turn) => {
    const { hand, events } = play(example);
    // Compared as a whole list, so a post that must not happen, such as one from an empty seat or
    // an empty stack, fails the test too.
    expect(posts(events)).toEqual(expectedPosts);
    // Null right after the start means that nobody owes an action and fewer than two players have
    // chips to bet with, so no street is dealt either.
    expect(hand.turn).toBe(turn);
  });
});

// The smallest raise adds the size of the last full one: from 20 to 100 is 80, so an all-in to 130
// adds too little to reopen the betting. A second all-in to 190 is 90 above the 100, which does,
// and the next raise starts at 190 + 80 = 270.
describe('what a player may do', () => {
  test.each<[string, Example, string]>([
    ['the first to act', { stacks: [500, 500, 500] }, 'fold call:20 raise:40-500 all-in:500'],
    [
      'the big blind may raise when all just called',
      { stacks: [500, 500, 500], actions: '0 call, 1 call' },
      'fold check raise:40-500 all-in:480',
    ],
    [
      'a bet on the flop is at least the big blind',
      { stacks: [500, 500], actions: '0 call, 1 check' },
      'fold check bet:20-480 all-in:480',
    ],
    [
      'a raise is at least as big as the last one',
      { stacks: [500, 500, 500], actions: '0 raise 70' },
      'fold call:60 raise:120-500 all-in:490',
    ],
    ['a short stack can only go all-in', { stacks: [500, 60, 500], actions: '0 raise 70' }, 'fold all-in:50'],
    ['too little for a full raise', { stacks: [500, 100, 500], actions: '0 raise 70' }, 'fold call:60 all-in:90'],
    ['the big blind is short, the price is not', { stacks: [500, 500, 5] }, 'fold call:20 raise:40-500 all-in:500'],
    [
      'against an all-in alone there is nothing to raise',
      { stacks: [500, 200], actions: '0 call, 1 all-in' },
      'fold call:180',
    ],
    ['heads-up against a short big blind only that is matched', { stacks: [500, 15] }, 'fold call:5'],
    [
      "a short all-in doesn't reopen the betting for the first raiser",
      { stacks: [1000, 130, 1000], actions: '0 raise 100, 1 all-in, 2 call' },
      'fold call:30',
    ],
    [
      '... but for a player who has not acted yet',
      { stacks: [1000, 130, 1000], actions: '0 raise 100, 1 all-in' },
      'fold call:110 raise:210-1000 all-in:980',
    ],
    [
      '... and two short all-ins that make a full raise together do',
      {
        stacks: [1000, 1000, 1000, 150, 190],
        actions: '3 call, 4 call, 0 raise 100, 1 call, 2 fold, 3 all-in, 4 all-in',
      },
      'fold call:90 raise:270-1000 all-in:900',
    ],
    [
      "an opening all-in below the big blind doesn't reopen it for who checked",
      { stacks: [500, 500, 30], actions: '0 call, 1 call, 2 check, 1 check, 2 all-in, 0 call' },
      'fold call:10',
    ],
    ['all-in or fold', { game: 'aof', stacks: [100, 100, 100], ante: 5 }, 'fold all-in:95'],
  ])('%s', (_, example, expected) => {
    expect(offered(play(example).hand)).toBe(expected);
  });

  // Seat 0 may raise to 40 up to 500 here, so 39 and 501 lie just outside. NaN and 50.5 also fail
  // the chip check, since neither leaves a remainder of 0.
  test.each<[string, Action]>([
    ['a raise below the smallest', { type: 'raise', amount: 39 }],
    ['a raise above the stack', { type: 'raise', amount: 501 }],
    ['a fraction of a chip', { type: 'raise', amount: 50.5 }],
    ['no number', { type: 'raise', amount: Number.NaN }],
    ['a check facing a bet', { type: 'check' }],
    ['a bet where there is one', { type: 'bet', amount: 100 }],
  ])('%s is refused and changes nothing', (_, action) => {
    const { hand } = play({ stacks: [500, 500, 500] });
    expect(hand.allows(action)).toBe(false);
    expect(() => hand.act(action)).toThrow('Not allowed');
    // `act` asks `allows` before it touches anything, so seat 0 is still to act and the pot holds
    // just the blinds, 10 + 20.
    expect([hand.turn, hand.potTotal]).toEqual([0, 30]);
  });
});

describe('the course of a hand', () => {
  // Both cases end at seat 1: a new street looks for the next player after the button, which
  // heads-up is the big blind.
  test('after the flop the player left of the button begins, heads-up the big blind', () => {
    expect(play({ stacks: [500, 500, 500], actions: '0 call, 1 call, 2 check' }).hand.turn).toBe(1);
    expect(play({ stacks: [500, 500], actions: '0 call, 1 check' }).hand.turn).toBe(1);
  });

  test('bets go into the pot when the next street is dealt', () => {
    const { hand, events } = play({ stacks: [500, 500, 500], actions: '0 raise 60, 1 fold, 2 call' });
    expect(events.at(-1)).toMatchObject({ type: 'streetDealt', street: 'flop', cards: hand.board });
    // Two bets of 60 and the folded small blind of 10 make 130. The folded seat pays in but can't
    // win, so it is missing from `seats`.
    expect(hand.pots).toEqual([{ id: 'main', kind: 'main', amount: 130, seats: [2, 0] }]);
    expect(hand.seats.map((seat) => seat.bet)).toEqual([0, 0, 0]);
  });

  test('an all-in that is called deals the board when the hand is settled, with all cards shown', () => {
    // The flop was dealt during the betting, so the settlement adds only turn and river. Seat 0
    // still has 100 chips, but one player alone can't bet on.
    const { events, hand } = settle({ stacks: [500, 400], actions: '0 call, 1 check, 1 all-in, 0 call' });
    expect(events.map((event) => event.type)).toEqual(['showdown', 'streetDealt', 'streetDealt', 'settled']);
    expect(events[0]).toMatchObject({
      hands: [
        { seat: 1, mustShow: true },
        { seat: 0, mustShow: true },
      ],
    });
    expect(hand.board).toHaveLength(5);
  });
});

describe('who is paid what', () => {
  /** Seat 0 has the best hand, then 1, 2 and 3. */
  const ranked: StackedCards = {
    holeCards: { 0: ['AS', 'AH'], 1: ['KS', 'KH'], 2: ['QS', 'QH'], 3: ['JS', 'JH'] },
    board: ['2C', '3D', '7H', '8S', '10C'],
  };
  // An ace-high straight on the board with no three cards of one suit: no hole cards can beat it,
  // so all who stay in split.
  const splitBoard = ['AC', 'KD', 'QH', 'JS', '10C'] as const;

  // For stacks of 50, 120, 300 and 500 all-in, the main pot is 4 × 50 = 200, the side pots are 3 ×
  // 70 = 210 and 2 × 180 = 360, and the last 200 go back to seat 3.
  test.each<[string, Example, number[]]>([
    [
      'a bet that all fold to goes back',
      { stacks: [500, 500, 500], actions: '0 raise 300, 1 fold, 2 fold' },
      [530, 490, 480],
    ],
    [
      'a walk: the big blind wins the small one',
      { stacks: [500, 500, 500], actions: '0 fold, 1 fold' },
      [500, 490, 510],
    ],
    ["what the shorter stack can't match goes back", { stacks: [300, 1000], actions: '0 all-in, 1 call' }, [600, 700]],
    [
      'three all-ins of different height: each pot to its best hand',
      { stacks: [50, 120, 300, 500], actions: '3 all-in, 0 all-in, 1 all-in, 2 all-in' },
      [200, 210, 360, 200],
    ],
    [
      'the short big blind wins no more than its part from each',
      {
        stacks: [5, 500, 500],
        button: 1,
        blindSeats: { small: 2, big: 0 },
        actions: '1 call, 2 call, 2 check, 1 check, 2 check, 1 check, 2 check, 1 check',
      },
      [15, 510, 480],
    ],
    [
      "chips that don't divide go to the first players left of the button",
      {
        stacks: [100, 100, 100],
        ante: 1,
        cards: { board: splitBoard },
        actions: '0 raise 41, 1 call, 2 fold, 1 check, 0 check, 1 check, 0 check, 1 check, 0 check',
      },
      [110, 111, 79],
    ],
    [
      'odd chips of each pot on its own',
      {
        stacks: [31, 84, 84, 500],
        cards: { board: splitBoard },
        actions: '3 raise 40, 0 all-in, 1 all-in, 2 all-in, 3 fold',
      },
      [41, 100, 98, 460],
    ],
  ])('%s', (_, example, expected) => {
    // An example's own `cards` replace the ranked ones, which is how the split cases get their
    // board.
    const { hand } = settle({ cards: ranked, ...example });
    expect(stacksAfter(hand)).toEqual(expected);
  });

  test('the result names returned chips and the awards of each pot', () => {
    const actions = '0 all-in, 1 all-in, 2 all-in';
    const { result } = settle({ stacks: [50, 300, 120], cards: ranked, actions });
    // Seat 1 put in 300 against at most 120, so 180 come back. They belong to no pot and don't
    // count in `won`.
    expect(result.returned).toEqual({ seat: 1, amount: 180 });
    expect(result.pots.map((pot) => [pot.id, pot.amount])).toEqual([
      ['main', 150],
      ['side-1', 140],
    ]);
    expect(result.players).toMatchObject([
      { seat: 1, won: 140, awards: [{ potId: 'side-1', amount: 140 }], rank: { name: 'One Pair' } },
      { seat: 2, won: 0, awards: [] },
      { seat: 0, won: 150, awards: [{ potId: 'main', amount: 150 }] },
    ]);
  });

  // `mustShow` depends on the hands shown before: after queens, aces must be shown, but kings
  // after the aces need not be.
  test.each<[string, string, [number, boolean][]]>([
    [
      'who bet the river shows first, a better hand after it',
      '1 check, 2 bet 20, 0 call, 1 call',
      [
        [2, true],
        [0, true],
        [1, false],
      ],
    ],
    [
      'without a bet the first left of the button does',
      '1 check, 2 check, 0 check',
      [
        [1, true],
        [2, false],
        [0, true],
      ],
    ],
  ])('%s', (_, river, expected) => {
    // One street of checks, used for flop and turn. Each street has a betting round of its own, so
    // only a bet on the river changes who shows first.
    const quiet = '1 check, 2 check, 0 check';
    const { events } = settle({
      stacks: [500, 500, 500],
      cards: ranked,
      actions: `0 call, 1 call, 2 check, ${quiet}, ${quiet}, ${river}`,
    });
    const [showdown] = events;
    // The check narrows the event type; should another event come first, the empty list fails the
    // comparison below.
    const shown = showdown?.type === 'showdown' ? showdown.hands : [];
    expect(shown.map((hand) => [hand.seat, hand.mustShow])).toEqual(expected);
  });

  test.each<[string, string, number[], boolean]>([
    ['nobody dares: the last one has the antes without being asked', '1 fold, 2 fold', [110, 95, 45], true],
    ['one is called by a shorter stack', '1 all-in, 2 all-in, 0 fold', [95, 155, 0], false],
  ])('all-in or fold: %s', (_, actions, expected, isFoldWin) => {
    // In the called case the pot is 3 × 5 in antes plus 2 × 45 = 105. Seat 1 wins it and gets back
    // the 50 that seat 2 couldn't match, which makes 155.
    const { hand, result } = settle({ game: 'aof', stacks: [100, 100, 50], ante: 5, cards: ranked, actions });
    expect(stacksAfter(hand)).toEqual(expected);
    expect(result.isFoldWin).toBe(isFoldWin);
  });
});
