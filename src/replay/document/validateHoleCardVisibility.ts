/*
 * Checks a single transition of the hand for what it does to the players' hole cards. The state
 * after the event is compared with the state before it, with the hands that the event reveals, and
 * with the cards remembered in knownHoleCards. That map is filled here as cards first show, so one
 * map has to serve a whole replay, and the transitions have to come in timeline order. Faults go
 * to the collector and nothing is returned.
 */
import { isRecord, toList } from '../../protocol/values';
import { areSameCards } from './listChecks';
import type { ValidationErrorCollector } from './ValidationErrorCollector';
import type { AcceptedEvent } from './validateReplayEvent';
import type { AcceptedPlayerState } from './validateReplayPlayerState';
import type { AcceptedState } from './validateReplayState';

/** One step of the hand: what happened, and the table before and after. */
export interface Transition {
  /** Of the frame. */
  path: string;
  event: AcceptedEvent;
  before: AcceptedState;
  after: AcceptedState;
}

/** Per player, the first cards that any state showed. */
export type KnownHoleCards = Map<string, readonly string[]>;

export interface RevealedHand {
  /** Where it stands in the event's list. */
  index: number;
  playerId: string;
  cards: readonly string[];
}

/** Hole cards never change, become public at the showdown only, and stay so. */
export function validateHoleCardVisibility(
  { path, event, before, after }: Transition,
  hasShowdownStarted: boolean,
  knownHoleCards: KnownHoleCards,
  errors: ValidationErrorCollector,
): void {
  const isReveal = event.kind === 'showdownCardsRevealed';
  const revealedHands = isReveal ? readRevealedHands(event) : [];
  // A reveal that comes too early is told here for the event. Players whose cards turn public with
  // it are told as well in the loop below, since mayBecomePublic is false until the showdown has
  // started.
  if (isReveal && !hasShowdownStarted) {
    errors.addViolation(`${path}.event.kind`, 'Hole cards cannot be revealed before showdownStarted');
  }

  // Being named in the event is not enough: the cards in the state must also match those in the
  // event.
  const mayBecomePublic = ({ playerId, cards }: AcceptedPlayerState) =>
    hasShowdownStarted && revealedHands.some((hand) => hand.playerId === playerId && areSameCards(hand.cards, cards));
  // A player who is absent from the earlier state counts as not revealed.
  const wasRevealed = (playerId: string) => before.players.get(playerId)?.cardsVisibility === 'revealed';

  for (const player of after.players.values()) {
    validateCardsStayTheSame(player, knownHoleCards, errors);
    const isRevealed = player.cardsVisibility === 'revealed';
    if (wasRevealed(player.playerId)) {
      if (isRevealed) continue;
      errors.addViolation(`${player.path}.cardsVisibility`, 'Publicly revealed hole cards must remain revealed');
    } else if (isRevealed && !mayBecomePublic(player)) {
      const message = 'Hole cards may first become public only through showdownCardsRevealed after showdownStarted';
      errors.addViolation(`${player.path}.cardsVisibility`, message);
    }
  }

  for (const { index, playerId } of revealedHands) {
    if (wasRevealed(playerId)) {
      const message = 'A showdown reveal may contain only newly revealed players';
      errors.addViolation(`${path}.event.players[${index}].playerId`, message);
    }
  }
}

export function readRevealedHands({ record }: AcceptedEvent): RevealedHand[] {
  return toList(record.players).flatMap((player, index) => {
    // An entry that cannot be read is skipped, but index still counts it: of a broken entry and a
    // good one, the good one keeps index 1, so error paths point at the right place.
    if (!isRecord(player) || typeof player.playerId !== 'string') return [];
    const cards = toList(player.cards).filter((card) => typeof card === 'string');
    return { index, playerId: player.playerId, cards };
  });
}

function validateCardsStayTheSame(
  { path, playerId, cardsVisibility, cards }: AcceptedPlayerState,
  knownHoleCards: KnownHoleCards,
  errors: ValidationErrorCollector,
): void {
  // Hidden cards tell nothing, so they are neither remembered nor compared.
  if (cardsVisibility === 'hidden') return;
  const knownCards = knownHoleCards.get(playerId);
  if (!knownCards) {
    // Only the first sight is stored. If a player shows A, then B, then A again, B alone is a
    // violation, because B never replaces A in the map.
    knownHoleCards.set(playerId, cards);
  } else if (!areSameCards(knownCards, cards)) {
    errors.addViolation(`${path}.cards`, "A player's known hole cards cannot change during one replay");
  }
}
