import type { Action, ActionType } from './bettingRound';
import { drawChance, shareBeaten } from './handOdds';
import type { PlayerView } from './playerView';
import type { Random } from './random';
import { startingHandShare } from './startingHands';

export interface Temperament {
  /** The share of starting hands that is good enough to open with from the first seat of a full table. */
  readonly range: number;
  /** How often a good hand is bet or raised rather than played along. */
  readonly aggression: number;
  /** How often a chance to bluff is taken. */
  readonly bluffing: number;
  /** Added to the true chance of winning when a bet is to be called. */
  readonly curiosity: number;
}

export const TEMPERAMENTS = {
  careful: { range: 0.11, aggression: 0.6, bluffing: 0.08, curiosity: -0.05 },
  solid: { range: 0.16, aggression: 0.75, bluffing: 0.2, curiosity: 0 },
  curious: { range: 0.22, aggression: 0.4, bluffing: 0.1, curiosity: 0.1 },
  bold: { range: 0.24, aggression: 0.85, bluffing: 0.4, curiosity: 0.04 },
} as const satisfies Record<string, Temperament>;

const FULL_TABLE = 6;
/** Before the flop a raise comes to three times the last bet. */
const RAISE_FACTOR = 3;
/** Of the hands worth a call, the best ones are worth another raise. */
const RERAISED_SHARE = 0.22;
const CHANCE_WORTH_BETTING = 0.6;
const CHANCE_WORTH_RAISING = 0.8;
/** Who bets mostly holds something: each bet and raise counts like this many further opponents. */
const OPPONENTS_PER_RAISE = 1.7;
/** A bet or raise that would take this share of the stack takes all of it. */
const COMMITTED_SHARE = 0.6;

/**
 * What a bot does when it is its turn. It knows no more than a player at its seat would, and all its moods
 * come from `random`, so the same numbers make it play the same hand again.
 */
export function decide(view: PlayerView, temperament: Temperament, random: Random): Action {
  if (view.game === 'aof') return decideAllInOrFold(view, temperament);
  const decideStreet = view.street === 'preFlop' ? decideBeforeFlop : decideOnBoard;
  return decideStreet(view, temperament, random);
}

/** Nineteen antes are staked to win a few: the fewer can still answer, the more hands dare it. */
function decideAllInOrFold(view: PlayerView, { range }: Temperament): Action {
  const playable = view.raises === 0 ? (6 * range) / (view.opponentsToAct + 1) : (1.5 * range) / view.raises;
  return { type: startingHandShare(view.cards) <= playable ? 'all-in' : 'fold' };
}

function decideBeforeFlop(view: PlayerView, temperament: Temperament, random: Random): Action {
  const hand = startingHandShare(view.cards);
  if (view.raises === 0) return openPot(view, hand, temperament, random);

  const playable = shareWorthCalling(view, temperament);
  const isStrong = hand <= RERAISED_SHARE * playable && random() < temperament.aggression;
  const isBluff = hand > playable && hand < 2 * playable && random() < temperament.bluffing / 5;
  if (isStrong || isBluff) return raiseTo(view, RAISE_FACTOR * view.currentBet);
  return hand <= playable ? stay(view) : giveUp(view);
}

/** The fewer players are left to act, the more hands open; those just short of it call the big blind. */
function openPot(view: PlayerView, hand: number, { range, aggression }: Temperament, random: Random): Action {
  const playable = (5.5 * range) / (view.opponentsToAct + 0.5);
  const callers = Math.max(0, view.potTotal / view.bigBlind - 1.5);
  const raise = (random() < 0.5 ? 2.5 : 3) + callers;
  if (hand <= playable && random() < aggression + 0.2) return raiseTo(view, raise * view.bigBlind);
  return hand <= 1.3 * playable ? stay(view) : giveUp(view);
}

/**
 * Of all starting hands. The more a call costs, in big blinds and against the pot, the fewer are worth it;
 * with few players at the table, opponents raise with less and more are worth it.
 */
function shareWorthCalling(view: PlayerView, { range }: Temperament): number {
  const cost = amountToCall(view) / (2 * view.bigBlind);
  return (FULL_TABLE / view.players) * ((0.6 * range) / priceOf(view) / view.raises / Math.sqrt(cost));
}

function decideOnBoard(view: PlayerView, temperament: Temperament, random: Random): Action {
  const made = shareBeaten(view.cards, view.board) ** (view.opponents + OPPONENTS_PER_RAISE * view.raises);
  const draw = drawChance(view.cards, view.board);
  const winChance = made + (1 - made) * draw;
  const betSize = (0.4 + 0.4 * random()) * (view.potTotal + amountToCall(view));
  const isEager = random() < temperament.aggression;

  if (amountToCall(view) === 0) {
    const canAffordBluff = betSize < COMMITTED_SHARE * view.stack;
    const isBluff = canAffordBluff && random() < (temperament.bluffing * (1 + 2 * draw)) / view.opponents;
    return (winChance > CHANCE_WORTH_BETTING && isEager) || isBluff ? raiseTo(view, betSize) : stay(view);
  }
  if (winChance > CHANCE_WORTH_RAISING && isEager) return raiseTo(view, view.currentBet + betSize);
  return winChance + temperament.curiosity > priceOf(view) ? stay(view) : giveUp(view);
}

function amountToCall(view: PlayerView): number {
  const playAlong = view.actions.find((action) => action.type === 'check' || action.type === 'call');
  return playAlong?.minAmount ?? view.stack;
}

/** The chance of winning from which on a call pays. */
function priceOf(view: PlayerView): number {
  return amountToCall(view) / (view.potTotal + amountToCall(view));
}

/** Bets or raises to about this total, in round amounts as people do. */
function raiseTo(view: PlayerView, total: number): Action {
  const sized = view.actions.find((action) => action.type === 'bet' || action.type === 'raise');
  if (!sized || total > COMMITTED_SHARE * sized.maxAmount) {
    return canDo(view, 'all-in') ? { type: 'all-in' } : stay(view);
  }
  const unit = Math.max(1, Math.round(view.bigBlind / 2));
  const rounded = unit * Math.round(total / unit);
  const amount = Math.min(sized.maxAmount, Math.max(sized.minAmount, rounded));
  return { type: sized.type as 'bet' | 'raise', amount };
}

function stay(view: PlayerView): Action {
  if (canDo(view, 'check')) return { type: 'check' };
  return canDo(view, 'call') ? { type: 'call' } : { type: 'all-in' };
}

function giveUp(view: PlayerView): Action {
  return canDo(view, 'check') ? { type: 'check' } : { type: 'fold' };
}

function canDo(view: PlayerView, type: ActionType): boolean {
  return view.actions.some((action) => action.type === type);
}
