/*
 * Checks one layer of the pot and its place among the layers. The caller passes the position in
 * the list, because the id a layer must carry follows from it. The kind is compared with the id
 * and then dropped, so the accepted layer holds just the id, the chips and the players who can win
 * them.
 */
import { validateReplayAmount } from './amountChecks';
import { validateReplayChoice, validateReplayObject } from './fieldChecks';
import { validatePlayersAreInRoster, type HandReading } from './HandReading';
import { handReplayLimits } from './handReplayLimits';
import { validateReplayIdentifierList } from './listChecks';
import { validatePotForm, validatePotText } from './potIds';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

export interface AcceptedPotLayer {
  id: string;
  amount: bigint;
  eligiblePlayerIds: readonly string[];
}

export function validateReplayPotLayer(
  value: unknown,
  path: string,
  position: number,
  reading: HandReading,
): AcceptedPotLayer | undefined {
  const { errors } = reading;
  const layer = validateReplayObject(value, path, errors, ['id', 'kind', 'amount', 'eligiblePlayerIds']);
  if (!layer) return undefined;

  const id = validatePotText(layer.id, `${path}.id`, errors);
  const kind = validateReplayChoice(layer.kind, `${path}.kind`, errors, ['main', 'side']);
  const amount = validateReplayAmount(layer.amount, `${path}.amount`, reading);
  const eligiblePath = `${path}.eligiblePlayerIds`;
  const { maxPlayers } = handReplayLimits;
  // A layer needs at least one player who can win it, and no more than a table may hold.
  const eligiblePlayerIds = validateReplayIdentifierList(layer.eligiblePlayerIds, eligiblePath, errors, 1, maxPlayers);

  if (id !== undefined) validatePlaceOfPot(id, kind, path, position, errors);
  // A zero amount is reported, but the layer is still returned.
  if (amount === 0n) errors.addViolation(`${path}.amount`, 'Zero-value pot layers must be omitted');
  const strangerMessage = 'Eligible player is not in the replay roster';
  // An unreadable list counts as empty here, so it brings no roster errors on top of its own.
  validatePlayersAreInRoster(eligiblePlayerIds ?? [], eligiblePath, reading, strangerMessage);

  if (id === undefined || amount === undefined || !eligiblePlayerIds) return undefined;
  return { id, amount, eligiblePlayerIds };
}

function validatePlaceOfPot(
  id: string,
  kind: string | undefined,
  path: string,
  position: number,
  errors: ValidationErrorCollector,
): void {
  // Position 0 must be main, position 1 side-1 and position 2 side-2. The numbers leave no gap:
  // main followed by side-2 is reported, since side-1 is expected at position 1.
  const expectedId = position === 0 ? 'main' : `side-${position}`;
  if (id !== expectedId) errors.addViolation(`${path}.id`, `Pot layers must be ordered as ${expectedId}`);
  // Both sides must be true or both false, which catches a main id of kind side as well as a side
  // id of kind main.
  if ((id === 'main') !== (kind === 'main')) errors.addViolation(path, 'Pot id and kind disagree');
  validatePotForm(id, `${path}.id`, errors);
}
