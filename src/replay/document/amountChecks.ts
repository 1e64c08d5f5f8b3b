import { parseScaledAmount } from './parseScaledAmount';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

/** The table draws amounts as numbers, and would draw larger ones wrong. */
const MOST_ATOMS = BigInt(Number.MAX_SAFE_INTEGER);

export interface AmountReading {
  errors: ValidationErrorCollector;
  /** Of the document's one currency. */
  fractionDigits: number;
  /** By their texts: a hand's few amounts come again in every table state. */
  acceptedAmounts: Map<string, bigint>;
}

/** In atoms. */
export function validateReplayAmount(
  value: unknown,
  path: string,
  { errors, fractionDigits, acceptedAmounts }: AmountReading,
): bigint | undefined {
  const known = acceptedAmounts.get(value as string);
  if (known !== undefined) return known;

  const amount = parseScaledAmount(value, fractionDigits);
  if (!amount) {
    const message = `Expected a canonical non-negative decimal with at most ${fractionDigits} fractional digits`;
    errors.add(path, 'invalid-value', message);
    return undefined;
  }
  if (amount.atoms > MOST_ATOMS) {
    errors.add(path, 'limit-exceeded', 'Scaled amount exceeds the renderer safe-integer boundary');
    return undefined;
  }
  acceptedAmounts.set(value as string, amount.atoms);
  return amount.atoms;
}

export function sum(amounts: Iterable<bigint>): bigint {
  let total = 0n;
  for (const amount of amounts) total += amount;
  return total;
}
