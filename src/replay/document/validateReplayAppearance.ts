/*
 * Checks the appearance block: an optional profile and optional overrides, each naming a selection
 * by its id. Faults go to the collector, and a part that is absent is simply passed over.
 */
import { validateReplayObject, validateReplaySelectionId } from './fieldChecks';
import type { ReplayAppearanceOverrides } from './HandReplayDocument';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

/**
 * Serves both as the list of permitted override fields and as the list of those to check, so a new
 * look is added here once.
 */
const looks: readonly (keyof ReplayAppearanceOverrides)[] = [
  'background',
  'table',
  'overlayEffect',
  'potTray',
  'cardDeck',
  'flopRevealAnimation',
];

/** Only the form: whether there are such looks is found out when the replay is shown. */
export function validateReplayAppearance(value: unknown, errors: ValidationErrorCollector): void {
  const appearance = validateReplayObject(value, '$.appearance', errors, [], ['profile', 'overrides']);
  if (!appearance) return;
  if (Object.hasOwn(appearance, 'profile')) {
    validateReplaySelectionId(appearance.profile, '$.appearance.profile', errors);
  }
  if (!Object.hasOwn(appearance, 'overrides')) return;

  const path = '$.appearance.overrides';
  const overrides = validateReplayObject(appearance.overrides, path, errors, [], looks);
  for (const look of looks) {
    if (overrides && Object.hasOwn(overrides, look)) {
      validateReplaySelectionId(overrides[look], `${path}.${look}`, errors);
    }
  }
}
