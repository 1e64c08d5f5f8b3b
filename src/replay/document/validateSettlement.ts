/*
 * Holds the declared result against the table just before and just after the winners are declared.
 * The state before supplies the pots, the board and the hole cards; the state after supplies the
 * new stacks and deductions. Chips are followed three ways: by pot, by player and by what was
 * taken off the table. Hands are checked only where the result gives details of them. Nothing is
 * returned, and each mismatch goes to the collector without ending the other checks.
 */
import { normalizeCardCode } from '../../protocol/cards';
import { handCategories, type HandCategory } from '../../protocol/gameplay';
import { sum } from './amountChecks';
import type { ValidationErrorCollector } from './ValidationErrorCollector';
import type { AcceptedEvent } from './validateReplayEvent';
import type { AcceptedResult, AcceptedWinner } from './validateReplayResult';
import type { AcceptedState } from './validateReplayState';
import type { AcceptedShowdownHand } from './validateShowdownHands';

/** The frame that declares the winners, and the table before and after it. */
export interface SettlementFrame {
  path: string;
  event: AcceptedEvent;
  before: AcceptedState;
  after: AcceptedState;
}

/** The result and the table tell the same story, to the last chip. */
export function validateSettlement(
  frame: SettlementFrame,
  result: AcceptedResult,
  errors: ValidationErrorCollector,
): void {
  const { before } = frame;
  // A result without showdown hands skips these rules altogether, which is how a hand won by a
  // fold passes.
  if (result.showdownHands.length > 0) validateShowdown(frame, result, errors);
  for (const winner of result.winners) validateWinningHand(winner, before, errors);

  // Bets still in front of players would lie outside the pot layers, so the pots could not account
  // for all the chips being settled.
  if ([...before.players.values()].some(({ bet }) => bet !== 0n)) {
    errors.addViolation(`${frame.path}.state`, 'All player bets must be collected before winnerDeclared');
  }
  // validateReplayResult compares potTotal with the result's own routes; here it is compared with
  // the chips really on the table.
  if (sum([...before.potLayers.values()].map(({ amount }) => amount)) !== result.potTotal) {
    errors.addViolation('$.result.potTotal', 'potTotal must equal the pre-settlement pot layers');
  }
  validatePotsAreConsumed(before, result, errors);
  validateStacksAreSettled(frame, result, errors);
  // Deductions run up through the hand, so only the increase belongs to this result: from 3 before
  // to 8 after, the result must list 5.
  if (frame.after.deducted - before.deducted !== sum(result.deductions.map(({ amount }) => amount))) {
    errors.addViolation('$.result.deductions', 'Deductions do not match state accounting');
  }
}

function validateShowdown(
  { event, before }: SettlementFrame,
  result: AcceptedResult,
  errors: ValidationErrorCollector,
): void {
  const path = '$.result.showdownHands';
  if (event.record.reason === 'fold') {
    errors.addViolation(path, 'Fold wins must omit showdown hand diagnostics');
  }
  if (before.board.length !== 5) {
    errors.addViolation(path, 'Showdown hand diagnostics require a complete five-card board');
  }
  // The hands are still checked one by one after a fold or a short board has been reported.
  for (const hand of result.showdownHands) validateShowdownDiagnostics(hand, before, result, errors);
}

function validateShowdownDiagnostics(
  hand: AcceptedShowdownHand,
  before: AcceptedState,
  result: AcceptedResult,
  errors: ValidationErrorCollector,
): void {
  const path = `$.result.showdownHands[${hand.index}]`;
  const player = before.players.get(hand.playerId);
  // With no state for this player there are no hole cards or status to compare with.
  if (!player) return;
  // Cards shown only to the viewer are not enough, as perspective visibility is refused here along
  // with hidden.
  if (player.cardsVisibility !== 'revealed') {
    errors.addViolation(path, 'Showdown hand diagnostics require publicly revealed hole cards');
  }
  if (player.status === 'folded') {
    errors.addViolation(path, 'Folded players cannot expose showdown hand diagnostics');
  }
  if (player.cards.length !== 2) {
    errors.addViolation(path, 'Showdown hand diagnostics require exactly two revealed hole cards');
  }
  // Each stray card gets its own error at its position in the best five.
  for (const index of findStrayCards(hand.bestFiveCards, before.board, player.cards)) {
    const message = 'A best-five card must be on the final board or in this revealed hand';
    errors.addViolation(`${path}.bestFiveCards[${index}]`, message);
  }

  // A showdown hand may belong to a player who won nothing, and then there is no second
  // description to compare it with.
  const winner = result.winners.find(({ playerId }) => playerId === hand.playerId);
  if (winner) validateHandsAgree(hand, winner, path, errors);
}

function validateHandsAgree(
  hand: AcceptedShowdownHand,
  winner: AcceptedWinner,
  path: string,
  errors: ValidationErrorCollector,
): void {
  // Both values are optional, and one alone cannot contradict anything.
  const haveValues = hand.handValue !== undefined && winner.handValue !== undefined;
  if (haveValues && hand.handValue !== winner.handValue) {
    errors.addViolation(`${path}.handValue`, 'Showdown handValue must match the winner handValue');
  }
  // Wording that names no known category gives undefined, and the comparison is skipped without an
  // error.
  const category = toHandCategory(winner.handCategory);
  if (category && category !== hand.category) {
    const message = 'Showdown category must match the canonical winner handCategory';
    errors.addViolation(`${path}.tieBreak.category`, message);
  }
}

/** "Full House" and "FULL_HOUSE" are "full-house"; other words than the nine are none. */
function toHandCategory(words = ''): HandCategory | undefined {
  // Trimming comes first, so outer spaces do not turn into hyphens. A run of spaces and
  // underscores becomes one hyphen: "  Two  Pair " gives "two-pair".
  const name = words
    .trim()
    .toLowerCase()
    .replace(/[\s_]+/g, '-');
  return handCategories.find((category) => category === name);
}

function validateWinningHand(winner: AcceptedWinner, before: AcceptedState, errors: ValidationErrorCollector): void {
  const path = `$.result.winners[${winner.index}]`;
  const player = before.players.get(winner.playerId);
  if (!player) return;
  // Hidden cards leave nothing in the document to support a category or a value, so giving either
  // one is reported.
  if (player.cardsVisibility === 'hidden' && winner.hasHandDetails) {
    errors.addViolation(path, 'Winner hand details require cards visible to this replay audience');
  }
  // A hidden hand is an empty list, so for such a winner only cards on the board are accepted.
  for (const index of findStrayCards(winner.winningCards, before.board, player.cards)) {
    const message = "A winning card must be public on the board or visible in the winner's hand";
    errors.addViolation(`${path}.winningCards[${index}]`, message);
  }
}

/** Where the cards stand that lie neither on the board nor in the hand. */
function findStrayCards(cards: readonly string[], board: readonly string[], hand: readonly string[]): number[] {
  // Both sides are normalized, so a card written in another accepted form is not taken for a stray
  // one.
  const known = new Set([...board, ...hand].map(normalizeCardCode));
  // Gives positions, not cards: if only the second of three cards is unknown, the outcome is [1].
  return cards.flatMap((card, index) => (known.has(normalizeCardCode(card)) ? [] : [index]));
}

/** What is awarded, returned and taken from a pot is all that lay in it. */
function validatePotsAreConsumed(
  before: AcceptedState,
  result: AcceptedResult,
  errors: ValidationErrorCollector,
): void {
  // Sums by pot id over winners, returns and deductions, since several of them may draw on the
  // same pot.
  const routed = new Map<string, bigint>();
  const route = (potId: string, amount: bigint) => routed.set(potId, (routed.get(potId) ?? 0n) + amount);
  for (const { awards } of result.winners) {
    for (const [potId, amount] of awards) route(potId, amount);
  }
  for (const { potId, amount } of [...result.returns, ...result.deductions]) route(potId, amount);

  // Catches chips taken from a pot that was not on the table. The loop below goes through existing
  // pots only and would miss them.
  for (const potId of routed.keys()) {
    if (!before.potLayers.has(potId)) {
      errors.add('$.result', 'unresolved-reference', `Settlement references absent pot ${potId}`);
    }
  }
  for (const { id, amount } of before.potLayers.values()) {
    // The match must be exact in both directions. A main pot of 100 may split into 90 awarded, 6
    // returned and 4 deducted, while 99 or 101 is reported. A pot that nothing draws on counts as
    // 0 and is reported too.
    if ((routed.get(id) ?? 0n) !== amount) {
      errors.addViolation('$.result', `Settlement routes do not consume ${id}`);
    }
  }
}

function validateStacksAreSettled(
  { before, after }: SettlementFrame,
  result: AcceptedResult,
  errors: ValidationErrorCollector,
): void {
  const awards = new Map(result.winners.map(({ playerId, totalAward }) => [playerId, totalAward]));
  // Goes through all players from before, not only the winners, so a loser's stack must stay
  // exactly as it was.
  for (const { playerId, stack } of before.players.values()) {
    // One player may have returns from several pots, so they are all gathered.
    const returned = result.returns.filter((route) => route.playerId === playerId).map(({ amount }) => amount);
    // A stack of 500 with an award of 90 and a return of 10 must end at 600. Deductions belong to
    // no player and are left out.
    const settledStack = stack + (awards.get(playerId) ?? 0n) + sum(returned);
    // A player missing from the later state gives undefined, which equals no amount and is
    // therefore reported.
    if (after.players.get(playerId)?.stack !== settledStack) {
      errors.addViolation('$.result', `Settled stack does not match routed chips for ${playerId}`);
    }
  }
}
