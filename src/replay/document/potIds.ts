import { validateReplayString } from './fieldChecks';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

const POT_ID = /^(?:main|side-[1-9][0-9]*)$/;

/** Any text that could be one, whatever it says. */
export function validatePotText(value: unknown, path: string, errors: ValidationErrorCollector): string | undefined {
  return validateReplayString(value, path, errors, { min: 4, max: 32, isTrimmed: true });
}

/** "main", "side-1", "side-2" and so on. */
export function validatePotForm(potId: string, path: string, errors: ValidationErrorCollector): boolean {
  const isPotId = POT_ID.test(potId);
  if (!isPotId) errors.add(path, 'invalid-value', 'Expected main or side-N');
  return isPotId;
}

export function validatePotId(value: unknown, path: string, errors: ValidationErrorCollector): string | undefined {
  const potId = validatePotText(value, path, errors);
  return potId !== undefined && validatePotForm(potId, path, errors) ? potId : undefined;
}
