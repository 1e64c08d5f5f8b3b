/*
 * Reads the messages of the cashier's page into a typed record and keeps the size of its frame
 * within bounds.
 */
import { toIdentifier } from '../../protocol/values';
import { clampLength, readPageMessage, toPositiveNumber, type PageSize } from './operatorPage';

const types = ['vlm.deposit.loaded', 'vlm.deposit.started', 'vlm.deposit.closed', 'vlm.deposit.resize'] as const;

/** What the cashier's page says. */
export interface DepositMessage extends PageSize {
  type: (typeof types)[number];
  cashierSessionId: string | null;
}

export function parseDepositMessage(data: unknown): DepositMessage | null {
  const message = readPageMessage(data);
  // Taken from the known list, which also gives the value its narrow type. Unknown types and
  // unreadable data both end in null.
  const type = types.find((known) => known === message?.type);
  if (!message || !type) return null;
  return {
    type,
    cashierSessionId: toIdentifier(message.cashierSessionId),
    width: toPositiveNumber(message.width),
    height: toPositiveNumber(message.height),
  };
}

export function clampCashierSize({ width, height }: PageSize): Required<PageSize> {
  // Each side is handled alone: a width of 1000 becomes 900, and a missing height 820.
  return {
    width: clampLength(width, { least: 320, most: 900, usual: 560 }),
    height: clampLength(height, { least: 420, most: 1400, usual: 820 }),
  };
}
