/*
 * Rebuilds the readable steps of a hand from its record. A new Hand is set up with the recorded
 * stacks and seats, started, and fed with the recorded turns, which brings back the choices and
 * prices that the record leaves out. The cards are dummies, so nothing about the outcome is taken
 * from the replay: shown cards and winners come from the record. The steps come out as posts,
 * turns, refunds, showdown and prizes.
 */
import type { Action, LegalAction } from '../poker/bettingRound';
import type { HoleCards } from '../poker/cards';
import { Hand, type HandEvent, type HandSetup, type PostKind } from '../poker/hand';
import { stillIn } from '../poker/handSeats';
import type { HandStory, HandSummary, RecordedTurn } from './HandRecord';

/** One step of a hand, as players read it. Money is in cents. */
export interface HandStep {
  readonly time: number;
  readonly roundName: string;
  readonly seat: number;
  readonly action: string;
  /**
   * Null for steps that move no chips, such as a check or a show.
   */
  readonly amount: number | null;
  /** Null when there was nothing to choose. */
  readonly choices: readonly LegalAction[] | null;
}

/** Betting doesn't depend on the cards, and most of them are nobody's business. */
const FACE_DOWN: HoleCards = ['2C', '2D'];

const postNames: Record<PostKind, string> = {
  ante: 'ante',
  smallBlind: 'small_blind',
  bigBlind: 'big_blind',
  entry: 'post',
};

/** Plays the bets once more, to say what each player could choose from, and how the chips found their owners. */
export function retellHand(summary: HandSummary, story: HandStory): HandStep[] {
  const hand = new Hand(setUp(summary, story));
  // Starting the hand takes the posts, so it has to come before the first turn.
  const posts = hand
    .start()
    .flatMap((event) => (event.type === 'posted' ? [describePost(event, summary.startedAt)] : []));
  // Each call moves the hand on, so the turns must be taken in their recorded order, and the end
  // described after them.
  const turns = story.turns.map((turn) => takeTurn(hand, turn, summary.startedAt));
  return [...posts, ...turns, ...describeEnd(hand, summary, story)];
}

/**
 * Picks seat, stack before the hand and posting flag by their position in the recorded list.
 * Everybody gets the same two cards and the board is empty.
 */
export function setUp(
  { ante, bigBlind, game, smallBlind }: HandSummary,
  { blindSeats, button, players }: HandStory,
): HandSetup {
  return {
    game,
    button,
    blindSeats,
    smallBlind,
    bigBlind,
    ante,
    players: players.map(([seat, , , stack, , , posts]) => ({ seat, stack, postsToEnter: posts === 1 })),
    deal: { holeCards: new Map(players.map(([seat]) => [seat, FACE_DOWN])), board: [] },
  };
}

function describePost({ amount, kind, seat }: Extract<HandEvent, { type: 'posted' }>, time: number): HandStep {
  return {
    time,
    roundName: kind === 'ante' ? 'ante' : 'preFlop',
    seat,
    action: postNames[kind],
    amount,
    choices: null,
  };
}

function takeTurn(hand: Hand, [type, total, afterMs]: RecordedTurn, startedAt: number): HandStep {
  // Seat, street and choices are read before the action, because acting moves the hand on to the
  // next player or street.
  const seat = hand.turn!;
  const roundName = hand.street;
  const choices = hand.legalActions(seat);
  const action: Action = type === 'bet' || type === 'raise' ? { type, amount: total } : { type };
  // The recorded type has to be among the legal choices; if not, this throws.
  const price = choices.find((choice) => choice.type === type)!.minAmount;
  hand.act(action);
  const isFree = type === 'fold' || type === 'check';
  // A call and an all-in are recorded with a total of 0, so the price from the choices is used: a
  // call that costs 4 gives 0 || 4 = 4. A raise keeps its recorded total.
  const amount = isFree ? null : total || price;
  return { time: startedAt + afterMs, roundName, seat, action: type.replace('-', '_'), amount, choices };
}

/**
 * The steps here share the time at which the hand ended, so their order in the list alone tells
 * what came first.
 */
function describeEnd(hand: Hand, { endedAt, winners }: HandSummary, { players }: HandStory): HandStep[] {
  const left = stillIn(hand.seats);
  const step = (roundName: string, seat: number, action: string, amount: number | null = null): HandStep => ({
    time: endedAt,
    roundName,
    seat,
    action,
    amount,
    choices: null,
  });
  // An empty text means that the player has shown nothing.
  const hasShown = new Set(players.filter(([, , , , , shownCards]) => shownCards !== '').map(([seat]) => seat));
  // A bet still in front of a seat after the last turn was not matched, and goes back to that
  // player instead of into the pot.
  const unmatched = hand.seats.filter((seat) => seat.bet > 0);
  return [
    ...unmatched.map(({ bet, seat }) => step('refund', seat, 'refund', bet)),
    // Who is left alone need not show anything, but may.
    ...left
      .filter(({ seat }) => left.length > 1 || hasShown.has(seat))
      .map(({ seat }) => step('showdown', seat, hasShown.has(seat) ? 'show' : 'muck')),
    ...winners.map(([seat, , , won]) => step('prize', seat, 'prize', won)),
  ];
}
