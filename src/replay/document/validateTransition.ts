/*
 * Compares the states before and after one event and reports where the table differs from what the
 * event says. A rule about the board applies to every kind of event except streetDealt; after it,
 * a table keyed by event kind supplies the check for that kind, if it has one. Amounts in events
 * are text and are looked up in acceptedAmounts, so a comparison is left out when its amount was
 * not accepted. Nothing is changed here: findings go to the error collector.
 */
import { isRecord, toList, type JsonRecord } from '../../protocol/values';
import type { HandReading } from './HandReading';
import type { ReplayEventKind } from './HandReplayDocument';
import { areSameCards, areSameMembers } from './listChecks';
import type { ValidationErrorCollector } from './ValidationErrorCollector';
import { readRevealedHands, type Transition } from './validateHoleCardVisibility';

type TransitionCheck = (transition: Transition, reading: HandReading) => void;

/** The table changes as the event says, and in no other way. The event's own fields have been checked before. */
export function validateTransition(transition: Transition, reading: HandReading): void {
  const { path, event, before, after } = transition;
  if (event.kind !== 'streetDealt' && !areSameCards(before.board, after.board)) {
    reading.errors.addViolation(`${path}.state.board`, 'Only streetDealt may change the board');
  }
  // Kinds without an entry in the table have just the board rule to meet.
  const check: TransitionCheck | undefined = transitionChecks[event.kind];
  check?.(transition, reading);
}

const transitionChecks: { readonly [Kind in ReplayEventKind]?: TransitionCheck } = {
  streetDealt: ({ path, event, before, after }, { errors }) => {
    // A street closes the betting round, so nobody may be left to act before it, nor be made
    // active by it below.
    if (before.record.activePlayerId !== null) {
      const message = 'A new street cannot be dealt while a player still has pending action';
      errors.addViolation(`${path}.event.kind`, message);
    }
    const dealtCards = toTexts(event.record.cards);
    // With three cards on the board and one dealt, the new state must show those three and the
    // dealt one, so earlier cards can neither vanish nor change.
    if (!areSameCards([...before.board, ...dealtCards], after.board)) {
      errors.addViolation(`${path}.state.board`, 'State board must append exactly the dealt cards');
    }
    if (after.street !== event.record.street) {
      errors.addViolation(`${path}.state.street`, 'State street must match streetDealt');
    }
    if (after.record.activePlayerId !== null) {
      const message = 'No player may be active while community cards are being dealt';
      errors.addViolation(`${path}.state.activePlayerId`, message);
    }
  },

  turnStarted: ({ path, event, after }, { errors }) => {
    if (after.record.activePlayerId === event.record.playerId) return;
    errors.addViolation(`${path}.state.activePlayerId`, 'turnStarted player must become active');
  },

  forcedBetPosted: (transition, reading) => {
    validateForcedBetMoves(transition, reading);
    validateBlindActor(transition, reading.errors);
  },

  playerAction: ({ path, event, before, after }, { errors, acceptedAmounts }) => {
    const { playerId, action, totalBetAfter } = event.record;
    // Read from the state before the action, because the action itself may already have passed the
    // turn on.
    if (playerId !== before.record.activePlayerId) {
      const message = 'The acting player must match the previous state activePlayerId';
      errors.addViolation(`${path}.event.playerId`, message);
    }
    const actor = after.players.get(playerId as string);
    const totalBet = acceptedAmounts.get(totalBetAfter as string);
    // totalBetAfter is the whole bet, not the chips added: a player with 20 in front who raises to
    // 60 must now show 60. An action without an accepted total skips this comparison.
    if (totalBet !== undefined && actor && actor.bet !== totalBet) {
      errors.addViolation(`${path}.state.players`, 'Actor bet does not equal event totalBetAfter');
    }
    // An actor who is absent from the new state also fails, as there is no status to read.
    if (action === 'fold' && actor?.status !== 'folded') {
      errors.addViolation(`${path}.state.players`, 'Fold action must mark the actor folded');
    }
  },

  showdownStarted: ({ path, after }, { errors }) => {
    if (after.street === 'showdown') return;
    errors.addViolation(`${path}.state.street`, 'showdownStarted state must be showdown');
  },

  showdownCardsRevealed: ({ path, event, after }, { errors }) => {
    for (const { playerId, cards } of readRevealedHands(event)) {
      const player = after.players.get(playerId);
      // Both are needed: the player is marked as revealed, and the cards shown are those of the
      // event.
      if (player?.cardsVisibility === 'revealed' && areSameCards(player.cards, cards)) continue;
      errors.addViolation(`${path}.state.players`, 'Revealed cards must appear in the resulting state');
    }
  },

  allInEquityUpdated: ({ path, event, after }, { errors }) => {
    const potsPath = `${path}.event.pots`;
    const namedPots = new Set<string>();
    for (const [index, pot] of toList(event.record.pots).entries()) {
      if (!isRecord(pot) || typeof pot.potId !== 'string') continue;
      // Noted before the pot is checked, so a pot with wrong players isn't also reported as
      // missing.
      namedPots.add(pot.potId);
      validatePotEquity(pot, pot.potId, `${potsPath}[${index}]`, after, errors);
    }
    // The reverse direction: the pots named must exist in the state, and each layer of the state
    // must be named.
    for (const potId of after.potLayers.keys()) {
      if (!namedPots.has(potId)) errors.addViolation(potsPath, `Equity update is missing pot layer ${potId}`);
    }
  },
};

function validateForcedBetMoves(
  { path, event, before, after }: Transition,
  { errors, acceptedAmounts }: HandReading,
): void {
  const posted = acceptedAmounts.get(event.record.amount as string);
  const actorBefore = before.players.get(event.record.playerId as string);
  const actorAfter = after.players.get(event.record.playerId as string);
  if (posted === undefined || !actorBefore || !actorAfter) return;
  // All three figures move together. Posting 20 from a stack of 1000, with nothing bet or
  // committed, must leave 980, 20 and 20; a stack cut short or chips counted twice breaks one of
  // the equations.
  const hasMoved =
    actorAfter.stack === actorBefore.stack - posted &&
    actorAfter.bet === actorBefore.bet + posted &&
    actorAfter.totalCommitted === actorBefore.totalCommitted + posted;
  if (hasMoved) return;
  const message = 'A forced bet must move exactly its amount from the actor stack into bet and totalCommitted';
  errors.addViolation(`${path}.state.players`, message);
}

/** Antes, straddles and bring-ins are posted from anywhere. */
function validateBlindActor({ path, event, before }: Transition, errors: ValidationErrorCollector): void {
  const { playerId, betKind } = event.record;
  // The blind positions come from the state before the post, so the event can't justify itself by
  // moving them.
  if (betKind === 'smallBlind' && playerId !== before.record.smallBlindPlayerId) {
    errors.addViolation(`${path}.event.playerId`, 'The small blind actor must match smallBlindPlayerId');
  }
  if (betKind === 'bigBlind' && playerId !== before.record.bigBlindPlayerId) {
    errors.addViolation(`${path}.event.playerId`, 'The big blind actor must match bigBlindPlayerId');
  }
}

function validatePotEquity(
  pot: JsonRecord,
  potId: string,
  path: string,
  after: Transition['after'],
  errors: ValidationErrorCollector,
): void {
  const layer = after.potLayers.get(potId);
  if (!layer) {
    const message = 'Equity pot must reference a pot layer in the resulting state';
    errors.add(`${path}.potId`, 'unresolved-reference', message);
    return;
  }
  if (!Array.isArray(pot.playerEquities)) return;
  // An entry that isn't a record becomes null, which toTexts then drops.
  const playerIds = toTexts(pot.playerEquities.map((equity) => (isRecord(equity) ? equity.playerId : null)));
  if (areSameMembers(playerIds, layer.eligiblePlayerIds)) return;
  const message = 'Equity players must exactly match the pot layer eligible players';
  errors.addViolation(`${path}.playerEquities`, message);
}

export function toTexts(value: unknown): string[] {
  return toList(value).filter((element) => typeof element === 'string');
}
