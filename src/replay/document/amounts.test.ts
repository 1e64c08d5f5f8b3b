/*
 * Checks that amounts stay exact from their decimal text to the totals of a whole hand. The first
 * test gives texts straight to the parser; the second puts changed copies of a replay through the
 * full validation, at Number.MAX_SAFE_INTEGER atoms and one past it. Atoms are bigints throughout,
 * since numbers would round beyond that bound.
 */
import { expect, test } from 'vitest';
import { changeReplay, type ReplayChanges } from '../testing/changeReplay';
import { parseScaledAmount } from './parseScaledAmount';
import { validateHandReplay } from './validateHandReplay';

// Atoms are the amount times ten for each fraction digit: 12.5 with 2 digits is 1250n. The parser
// itself has no upper bound at the safe integers, so 90071992547409930.7 passes here.
test.each([
  ['12.5', 2, 1250n],
  ['0.50', 2, 50n],
  ['7', 0, 7n],
  ['0.000000000000000001', 18, 1n],
  ['90071992547409930.7', 1, 900719925474099307n],
  ['0.5', 0, undefined],
  ['01', 2, undefined],
  ['1.', 2, undefined],
  ['.5', 2, undefined],
  ['-1', 2, undefined],
  ['1e3', 2, undefined],
  [' 1', 2, undefined],
  ['1\n', 2, undefined],
  ['', 2, undefined],
  ['1'.repeat(65), 2, undefined],
  ['1', 19, undefined],
  [1, 2, undefined],
])('%j with %i fraction digits is %s atoms', (text, fractionDigits, atoms) => {
  expect(parseScaledAmount(text, fractionDigits)?.atoms).toBe(atoms);
});

test('a cent counts beside the largest stack that a table can show', () => {
  const stack = '90071992547409.91';
  const changes: ReplayChanges = { 'players[1].startingStack': stack };
  const states = ['initialState', ...Array.from({ length: 18 }, (_, index) => `timeline[${index}].state`)];
  // The first two states, initialState and timeline[0], hold the full stack; from timeline[1] on
  // it is 1.00 less.
  for (const [index, state] of states.entries()) {
    changes[`${state}.players[1].stack`] = index < 2 ? stack : '90071992547408.91';
  }
  expect(validateHandReplay(changeReplay(changes)).ok).toBe(true);

  // The two stacks now add up to 9007199254744892 atoms, where neighbouring numbers are 2 apart
  // and a single cent could vanish.
  const oneCentMore = { ...changes, 'timeline[17].state.players[0].stack': '40.01' };
  const message = 'Stacks, bets, pots, and deductions do not conserve the starting chips';
  expect(validateHandReplay(changeReplay(oneCentMore))).toEqual({
    ok: false,
    errors: [{ path: '$.timeline[17].state', code: 'invariant-violation', message }],
  });

  const boundary = 'Scaled amount exceeds the renderer safe-integer boundary';
  expect(validateHandReplay(changeReplay({ 'timeline[1].event.amount': '90071992547409.92' }))).toEqual({
    ok: false,
    errors: [{ path: '$.timeline[1].event.amount', code: 'limit-exceeded', message: boundary }],
  });
  // A refused stack can lead to further errors, so only the first is compared.
  const tooMuch = validateHandReplay(changeReplay({ 'players[1].startingStack': '90071992547409.92' }));
  expect(tooMuch.ok || tooMuch.errors[0]).toEqual({
    path: '$.players[1].startingStack',
    code: 'limit-exceeded',
    message: boundary,
  });
});
