/*
 * Checks the showdown hands listed in a replay's result and returns those whose player, five cards
 * and tie-break category were all accepted. Entries are checked in document order, and problems go
 * to the shared error collector rather than being thrown, so one bad entry doesn't keep the next
 * from being checked. One set of player ids passes through the whole list, which is how a repeated
 * player is found however far apart the two entries stand.
 */
import { handCategories, ranksOfCategory, type HandCategory } from '../../protocol/gameplay';
import { validateReplayChoice, validateReplayInteger, validateReplayObject } from './fieldChecks';
import { validatePlayerReference, type HandReading } from './HandReading';
import { handReplayLimits } from './handReplayLimits';
import { validateHandValue } from './handValue';
import { readReplayList, validateReplayCards } from './listChecks';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

const CARDS_OF_A_HAND = 5;
const LOWEST_RANK = 2;
const ACE = 14;

export interface AcceptedShowdownHand {
  /** Where the hand stands in the document's list. */
  index: number;
  playerId: string;
  handValue: number | undefined;
  bestFiveCards: readonly string[];
  category: HandCategory;
}

export function validateShowdownHands(value: unknown, reading: HandReading): AcceptedShowdownHand[] {
  const hands = readReplayList(value, '$.result.showdownHands', reading.errors, {
    notAList: 'Expected showdown hand array',
    min: 1,
    max: handReplayLimits.maxPlayers,
    wrongCount: 'Invalid showdown hand count',
  });
  const playerIds = new Set<string>();
  // A rejected hand drops out here, so positions in the result can shift: if entry 0 fails, entry
  // 1 comes first but still carries index 1.
  return hands.flatMap((hand, index) => validateShowdownHand(hand, index, playerIds, reading) ?? []);
}

function validateShowdownHand(
  value: unknown,
  index: number,
  earlierIds: Set<string>,
  reading: HandReading,
): AcceptedShowdownHand | undefined {
  const { errors } = reading;
  const path = `$.result.showdownHands[${index}]`;
  const hand = validateReplayObject(value, path, errors, ['playerId', 'bestFiveCards', 'tieBreak'], ['handValue']);
  if (!hand) return undefined;

  const playerId = validatePlayerReference(hand.playerId, `${path}.playerId`, reading);
  if (playerId !== undefined) {
    // A repeat is reported on the later entry. It doesn't reject that hand, so both can be in the
    // returned list.
    if (earlierIds.has(playerId)) {
      errors.add(`${path}.playerId`, 'duplicate-value', 'Showdown hand player is duplicated');
    }
    earlierIds.add(playerId);
  }
  const handValue = validateHandValue(hand, path, errors);
  const cardsPath = `${path}.bestFiveCards`;
  const bestFiveCards = validateReplayCards(hand.bestFiveCards, cardsPath, errors, CARDS_OF_A_HAND, CARDS_OF_A_HAND);
  const category = validateTieBreak(hand.tieBreak, `${path}.tieBreak`, errors);
  // A missing handValue is no ground for rejection, because the field is optional.
  if (playerId === undefined || !bestFiveCards || !category) return undefined;
  return { index, playerId, handValue, bestFiveCards, category };
}

function validateTieBreak(value: unknown, path: string, errors: ValidationErrorCollector): HandCategory | undefined {
  const tieBreak = validateReplayObject(value, path, errors, ['category', 'ranks']);
  if (!tieBreak) return undefined;
  const category = validateReplayChoice(tieBreak.category, `${path}.category`, errors, handCategories);
  validateRanks(tieBreak.ranks, `${path}.ranks`, category, errors);
  return category;
}

function validateRanks(
  value: unknown,
  path: string,
  category: HandCategory | undefined,
  errors: ValidationErrorCollector,
): void {
  if (!Array.isArray(value)) {
    errors.add(path, 'invalid-type', 'Expected rank array');
    return;
  }
  // Without an accepted category there is no count to compare with, but the ranks themselves are
  // still checked.
  if (category && value.length !== ranksOfCategory[category]) {
    errors.add(path, 'invalid-value', `${category} requires ${ranksOfCategory[category]} comparison ranks`);
  }
  const ranks = new Set<number>();
  for (const [index, element] of value.entries()) {
    const rank = validateReplayInteger(element, `${path}[${index}]`, errors, LOWEST_RANK, ACE);
    // A rejected rank stays out of the set. In 14, 14, 9 the second 14 is the duplicate; in 15, 15
    // both are merely out of range.
    if (rank === undefined) continue;
    if (ranks.has(rank)) errors.add(`${path}[${index}]`, 'duplicate-value', 'Tie-break rank is duplicated');
    ranks.add(rank);
  }
}
