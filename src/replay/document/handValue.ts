import type { JsonRecord } from '../../protocol/values';
import { validateReplayInteger } from './fieldChecks';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

const MOST_HAND_VALUE = 1_000_000_000;

/** How strong a hand is, where the document says it. */
export function validateHandValue(
  hand: JsonRecord,
  path: string,
  errors: ValidationErrorCollector,
): number | undefined {
  if (!Object.hasOwn(hand, 'handValue')) return undefined;
  return validateReplayInteger(hand.handValue, `${path}.handValue`, errors, 0, MOST_HAND_VALUE);
}
