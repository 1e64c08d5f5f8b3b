/*
 * Turns the server's offer into pre-action buttons and maps between those buttons and the armed
 * intent. The fold label takes part in both directions, since one fold button can stand for two
 * intents. Callers must therefore pass the same label when arming and when showing.
 */
import type { AutoActionIntent, TableAction } from '../../protocol/room';
import { findByName } from '../../protocol/values';

/**
 * Compared as a value as well as shown: with any other wording a press of fold arms a plain fold.
 */
export const CHECK_FOLD_LABEL = 'Check/Fold';

/**
 * Decides what is kept, not the order, which stays the server's. A table type without an entry
 * gets no buttons.
 */
const buttonsOfTable = {
  texas: ['check', 'fold', 'call', 'all-in'],
  aof: ['fold', 'all-in'],
};

/** What can be armed before the player's turn. Whoever can call can also call whatever is bet until then. */
export function listPreActions(tableType: string, potentialActions: readonly TableAction[] = []): TableAction[] {
  const offered = findByName(buttonsOfTable, tableType) ?? [];
  const actions = potentialActions.filter(({ type }) => offered.includes(type));
  const call = actions.find(({ type }) => type === 'call');
  // The added button carries the amounts of call, and the list passed in stays unchanged.
  return call ? [...actions, { ...call, type: 'call-any' }] : actions;
}

/** The button that shows an armed pre-action. */
export function selectedPreActionType(
  intent: AutoActionIntent | null | undefined,
  buttons: readonly TableAction[],
  foldLabel: string | undefined,
): string | null {
  const find = (type: string): string | null => (buttons.some((button) => button.type === type) ? type : null);
  switch (intent) {
    case 'checkOrFold':
      // Check comes first when both buttons are there; fold stands in for it only under the
      // combined label.
      return find('check') ?? (foldLabel === CHECK_FOLD_LABEL ? find('fold') : null);
    case 'fold':
      return find('fold');
    case 'call':
      return find('call');
    case 'callAny':
      return find('call-any');
    case 'allIn':
      return find('all-in');
    default:
      return null;
  }
}

export function getAutoActionIntent(buttonType: string, foldLabel: string | undefined): AutoActionIntent | null {
  switch (buttonType) {
    case 'check':
    case 'check-or-fold':
      return 'checkOrFold';
    case 'fold':
      return foldLabel === CHECK_FOLD_LABEL ? 'checkOrFold' : 'fold';
    case 'call':
      return 'call';
    case 'call-any':
      return 'callAny';
    case 'all-in':
      return 'allIn';
    default:
      return null;
  }
}
