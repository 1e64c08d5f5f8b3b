/*
 * Checks one player's entry in a table state and turns it into typed values. Each field is read
 * through its own helper with its own path, and after that the fields are compared with one
 * another. Problems go to the collector inside the reading, while the return value says only
 * whether enough could be read to build a state. The declared visibility decides whether cards
 * must be present, must be absent or need the viewer's own seat.
 */
import type { JsonRecord } from '../../protocol/values';
import { validateReplayAmount } from './amountChecks';
import { validateReplayChoice, validateReplayObject } from './fieldChecks';
import { validatePlayerReference, type HandReading } from './HandReading';
import type { CardsVisibility, ReplayPlayerStatus } from './HandReplayDocument';
import { validateReplayCards } from './listChecks';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

const requiredFields = ['playerId', 'stack', 'bet', 'totalCommitted', 'status', 'cardsVisibility'];
const statuses: readonly ReplayPlayerStatus[] = ['active', 'folded', 'all-in', 'out'];
const visibilities: readonly CardsVisibility[] = ['hidden', 'perspective', 'revealed'];

export interface AcceptedPlayerState {
  /** Where it stands in the document. */
  path: string;
  playerId: string;
  stack: bigint;
  bet: bigint;
  totalCommitted: bigint;
  status: ReplayPlayerStatus;
  cardsVisibility: CardsVisibility;
  /** Empty when hidden. */
  cards: readonly string[];
}

export function validateReplayPlayerState(
  value: unknown,
  path: string,
  reading: HandReading,
): AcceptedPlayerState | undefined {
  const { errors } = reading;
  const player = validateReplayObject(value, path, errors, requiredFields, ['cards']);
  if (!player) return undefined;

  // The fields are read without stopping at the first bad one, so a single pass can report
  // problems in several of them.
  const playerId = validatePlayerReference(player.playerId, `${path}.playerId`, reading);
  const stack = validateReplayAmount(player.stack, `${path}.stack`, reading);
  const bet = validateReplayAmount(player.bet, `${path}.bet`, reading);
  const totalCommitted = validateReplayAmount(player.totalCommitted, `${path}.totalCommitted`, reading);
  const status = validateReplayChoice(player.status, `${path}.status`, errors, statuses);
  const cardsVisibility = validateReplayChoice(player.cardsVisibility, `${path}.cardsVisibility`, errors, visibilities);
  const cards = validateHoleCards(player, cardsVisibility, `${path}.cards`, errors);
  if (cardsVisibility === 'perspective') validatePrivateCardsAreAllowed(playerId, path, reading);

  // The chip comparison needs its amounts, but not the id or the choices, so those are tested only
  // after it.
  if (stack === undefined || bet === undefined || totalCommitted === undefined) return undefined;
  // Equality passes: a bet of 40 out of 40 committed is fine, while 50 out of 40 is reported. The
  // state is still returned after the report.
  if (bet > totalCommitted) errors.addViolation(path, 'Current bet cannot exceed total committed chips');
  if (playerId === undefined || !status || !cardsVisibility) return undefined;
  return { path, playerId, stack, bet, totalCommitted, status, cardsVisibility, cards };
}

function validateHoleCards(
  player: JsonRecord,
  cardsVisibility: CardsVisibility | undefined,
  path: string,
  errors: ValidationErrorCollector,
): readonly string[] {
  // Presence is what counts, so a cards field holding null is still a field that hidden cards must
  // not have.
  const hasCards = Object.hasOwn(player, 'cards');
  if (cardsVisibility === 'hidden') {
    if (hasCards) errors.addViolation(path, 'Hidden cards must be omitted');
    return [];
  }
  // Exactly two cards are asked for. A list that is not accepted becomes an empty one, so callers
  // can go through the cards without a check.
  if (hasCards) return validateReplayCards(player.cards, path, errors, 2, 2) ?? [];
  errors.add(path, 'missing-field', 'Visible cards are required');
  return [];
}

/**
 * Runs only for cards marked as perspective. The revealed-only policy refuses them for everyone;
 * the perspective policy allows them for the viewer alone.
 */
function validatePrivateCardsAreAllowed(playerId: string | undefined, path: string, reading: HandReading): void {
  const { errors, holeCards, viewerId } = reading;
  if (holeCards === 'revealed-only') {
    errors.addViolation(path, 'Perspective cards violate the revealed-only policy');
  } else if (holeCards === 'perspective' && playerId !== viewerId) {
    errors.addViolation(path, 'Only the perspective player may contain private cards');
  }
}
