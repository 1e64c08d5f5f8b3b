import type { AutoActionIntent } from '../../src/protocol/room';
import type { Action, LegalAction } from '../poker/bettingRound';

/** What a player has chosen before the turn came. */
export interface AutomaticAction {
  readonly intent: AutoActionIntent;
  /** For "call": the most that the player wants to add, in cents. */
  readonly maxCall?: number;
}

/** Null when the choice no longer fits, so that the player must be asked. */
export function chooseAutomatically(
  { intent, maxCall = 0 }: AutomaticAction,
  actions: readonly LegalAction[],
): Action | null {
  const find = (type: LegalAction['type']): LegalAction | undefined => actions.find((action) => action.type === type);
  const allIn: Action | null = find('all-in') ? { type: 'all-in' } : null;
  const check: Action | null = find('check') ? { type: 'check' } : null;
  const call = find('call');
  // A call that takes the whole stack is offered as an all-in.
  const callCost = call?.minAmount ?? find('all-in')?.minAmount ?? 0;
  const callAny: Action | null = check ?? (call ? { type: 'call' } : allIn);

  switch (intent) {
    case 'checkOrFold':
    case 'fold':
      return check ?? { type: 'fold' };
    case 'call':
      return check ?? (callCost <= maxCall ? callAny : null);
    case 'callAny':
      return callAny;
    case 'allIn':
      return allIn ?? callAny;
  }
}
