/*
 * Checks the currency and the stakes, the two blocks on which the reading of money rests. The
 * currency comes first, because its fraction digits become part of the AmountReading with which
 * the stakes and later amounts are read. The stakes are then compared with each other as bigints.
 */
import { validateReplayAmount, type AmountReading } from './amountChecks';
import { validateReplayChoice, validateReplayInteger, validateReplayObject, validateReplayString } from './fieldChecks';
import type { ReplayCurrency } from './HandReplayDocument';
import { MOST_FRACTION_DIGITS } from './parseScaledAmount';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

const currencyTypes: readonly ReplayCurrency['type'][] = ['fiat', 'crypto', 'tournament_chips'];

/** The fraction digits of every amount in the document. */
export function validateCurrency(value: unknown, errors: ValidationErrorCollector): number | undefined {
  const path = '$.currency';
  const currency = validateReplayObject(value, path, errors, ['code', 'type', 'fractionDigits']);
  if (!currency) return undefined;
  validateReplayString(currency.code, `${path}.code`, errors, { min: 2, max: 12, pattern: /^[A-Z0-9]+$/ });
  validateReplayChoice(currency.type, `${path}.type`, errors, currencyTypes);
  return validateReplayInteger(currency.fractionDigits, `${path}.fractionDigits`, errors, 0, MOST_FRACTION_DIGITS);
}

export function validateStakes(value: unknown, reading: AmountReading): void {
  const { errors } = reading;
  const path = '$.stakes';
  const stakes = validateReplayObject(value, path, errors, ['smallBlind', 'bigBlind', 'ante']);
  if (!stakes) return;
  const smallBlind = validateReplayAmount(stakes.smallBlind, `${path}.smallBlind`, reading);
  const bigBlind = validateReplayAmount(stakes.bigBlind, `${path}.bigBlind`, reading);
  const ante = validateReplayAmount(stakes.ante, `${path}.ante`, reading);
  // An amount that was refused is undefined and not 0n, so it does not raise this violation on top
  // of its own error. Blinds of 0 and 0 with an ante of 5 pass; a small blind of 1 with neither
  // big blind nor ante breaks this rule and the next.
  if (smallBlind !== undefined && bigBlind === 0n && ante === 0n) {
    errors.addViolation(path, 'A replay needs a big blind or ante');
  }
  // Equal blinds are allowed.
  if (smallBlind !== undefined && bigBlind !== undefined && smallBlind > bigBlind) {
    errors.addViolation(path, 'smallBlind cannot exceed bigBlind');
  }
}
