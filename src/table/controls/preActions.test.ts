/*
 * Follows a pre-action from the server's offer to its button, then to the intent that a press
 * arms, and back to the button that shows it. The way back need not end where it began: fold under
 * "Check/Fold" comes back as check.
 */
import { describe, expect, test } from 'vitest';
import type { TableAction } from '../../protocol/room';
import { getAutoActionIntent, listPreActions, selectedPreActionType } from './preActions';

const potentialActions: TableAction[] = ['check', 'fold', 'call', 'bet', 'all-in'].map((type) => ({
  type,
  minAmount: 2,
  maxAmount: 4,
}));

/**
 * Keeps the order of potentialActions whatever the order of the arguments, so the expected lists
 * below follow that order.
 */
function offerOf(...types: string[]): TableAction[] {
  return potentialActions.filter(({ type }) => types.includes(type));
}

// In the second row bet is dropped and call-any is added at the end, because call is offered. The
// aof row loses check and call, and without call there is no call-any.
test.each([
  ['texas', offerOf('check', 'fold', 'all-in'), ['check', 'fold', 'all-in']],
  ['texas', offerOf('fold', 'call', 'bet', 'all-in'), ['fold', 'call', 'all-in', 'call-any']],
  ['aof', offerOf('check', 'fold', 'call', 'all-in'), ['fold', 'all-in']],
  ['omaha', offerOf('check', 'fold'), []],
])('%s offers its buttons in the order of the server', (tableType, offer, types) => {
  expect(listPreActions(tableType, offer).map(({ type }) => type)).toEqual(types);
});

describe('a button and the intent that it arms', () => {
  test.each([
    ['fold', 'Check/Fold', 'checkOrFold', 'check'],
    ['check', 'Check/Fold', 'checkOrFold', 'check'],
    ['fold', 'Fold', 'fold', 'fold'],
    ['fold', undefined, 'fold', 'fold'],
    ['call', 'Fold', 'call', 'call'],
    ['call-any', 'Fold', 'callAny', 'call-any'],
    ['all-in', 'Fold', 'allIn', 'all-in'],
  ])('%s under the fold label %j arms %s, which shows at %s', (button, foldLabel, intent, shownAt) => {
    const buttons = listPreActions('texas', potentialActions);
    const armed = getAutoActionIntent(button, foldLabel);
    expect(armed).toBe(intent);
    expect(selectedPreActionType(armed, buttons, foldLabel)).toBe(shownAt);
  });

  test('check or fold shows at fold where there is no check', () => {
    const buttons = listPreActions('texas', offerOf('fold', 'all-in'));
    expect(selectedPreActionType('checkOrFold', buttons, 'Check/Fold')).toBe('fold');
    // Under "Fold" the same button stands for a plain fold, so showing checkOrFold there would
    // mislead.
    expect(selectedPreActionType('checkOrFold', buttons, 'Fold')).toBeNull();
  });
});
