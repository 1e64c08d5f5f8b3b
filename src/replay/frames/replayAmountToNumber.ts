/*
 * Converts an amount string of the document into a number in whole currency units, and throws if
 * it can't be parsed or has too many atoms.
 */
import type { HandReplayDocument } from '../document/HandReplayDocument';
import { parseScaledAmount } from '../document/parseScaledAmount';

/** As the table's own records hold amounts. */
export function replayAmountToNumber({ currency }: Pick<HandReplayDocument, 'currency'>, amount: string): number {
  const scaled = parseScaledAmount(amount, currency.fractionDigits);
  if (!scaled || scaled.atoms > BigInt(Number.MAX_SAFE_INTEGER)) {
    throw new Error(`Replay amount '${amount}' cannot be displayed safely.`);
  }
  // With two fraction digits, 150 atoms become 1.5.
  return Number(scaled.atoms) / 10 ** currency.fractionDigits;
}
