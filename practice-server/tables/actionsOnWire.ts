import type { TableAction } from '../../src/protocol/room';
import { toAmount, toCents, type Money } from '../ground/money';
import type { Action, LegalAction } from '../poker/bettingRound';

export function toTableActions(actions: readonly LegalAction[], money: Money, timerMs?: number): TableAction[] {
  return actions.map(({ type, minAmount, maxAmount }) => ({
    type,
    minAmount: toAmount(minAmount, money),
    maxAmount: toAmount(maxAmount, money),
    ...(timerMs !== undefined && { timer: timerMs }),
  }));
}

/** `actions`: what the player could choose from, with the price of a call or an all-in. */
export function describeAction(
  action: Action,
  actions: readonly LegalAction[],
  money: Money,
): { action: Action['type']; amount: number } {
  const price = actions.find((candidate) => candidate.type === action.type)?.minAmount ?? 0;
  return { action: action.type, amount: toAmount('amount' in action ? action.amount : price, money) };
}

/** Null when it is no action at all. Whether it is allowed is for the hand to say. */
export function readAction(type: string, sent: number, money: Money): Action | null {
  switch (type) {
    case 'fold':
    case 'check':
    case 'call':
    case 'all-in':
      return { type };
    case 'bet':
    case 'raise': {
      const amount = toCents(sent, money);
      return amount === null ? null : { type, amount };
    }
    default:
      return null;
  }
}
