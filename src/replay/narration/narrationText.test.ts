/*
 * Pins down the edges of the text helpers: what is cleaned away, where a cut falls, and when a
 * list gives way to a count. The expected lists are in English, so they rest on the wording of the
 * text library as well.
 */
import { expect, test } from 'vitest';
import {
  elideNarrationText,
  formatNarrationNameList,
  joinNarrationClauses,
  sanitizeNarrationText,
  truncateNarrationText,
} from './narrationText';

test('a comment is one clean line', () => {
  // The control characters become spaces before runs of space are drawn together, so the words
  // stay apart; the lone half of a character turns into U+FFFD.
  expect(sanitizeNarrationText(' Ann\u0007\t \u00A0folds\u0085\uD83E ')).toBe('Ann folds \uFFFD');
  expect(sanitizeNarrationText('a 🦜')).toBe('a 🦜');
});

// The cut keeps 299 units and adds the ellipsis. A space counts only beyond place 150: at 151 the
// line ends there, at 150 the long word is cut instead.
test.each([
  ['as long as may be', 'x'.repeat(300), 'x'.repeat(300)],
  ['one long word', 'x'.repeat(301), `${'x'.repeat(299)}…`],
  ['a late space', `${'x'.repeat(151)} ${'y'.repeat(200)}`, `${'x'.repeat(151)}…`],
  ['a space too early', `${'x'.repeat(150)} ${'y'.repeat(200)}`, `${'x'.repeat(150)} ${'y'.repeat(148)}…`],
  ['half a character at the cut', `${'x'.repeat(298)}🦜🦜`, `${'x'.repeat(298)}…`],
])('cuts what is too long: %s', (_, text, cut) => {
  expect(truncateNarrationText(text)).toBe(cut);
});

test('a long name loses its middle', () => {
  expect(elideNarrationText('123456789012345678', 18)).toBe('123456789012345678');
  // Of 18 places one is for the ellipsis; 60% of the other 17, rounded up, gives 11 in front and
  // leaves 6 behind.
  expect(elideNarrationText('abcdefghijklmnopqrstuvwxyz', 18)).toBe('abcdefghijk…uvwxyz');
  expect(elideNarrationText(`abcdefghij🦜${'x'.repeat(20)}`, 18)).toBe('abcdefghij\uFFFD…xxxxxx');
});

test('lists of names', () => {
  const names = ['Ann', 'Bob', 'Cat', 'Dan', 'Eve', 'Flo'];
  // Up to four names are given in full; from five on, three names and a count.
  expect([0, 1, 2, 3, 4, 5, 6].map((count) => formatNarrationNameList(names.slice(0, count)))).toEqual([
    'the table',
    'Ann',
    'Ann and Bob',
    'Ann, Bob, and Cat',
    'Ann, Bob, Cat, and Dan',
    'Ann, Bob, Cat, and 2 others',
    'Ann, Bob, Cat, and 3 others',
  ]);
});

test('as many clauses as fit, and the number of the others', () => {
  // "one; two" has just the 8 characters allowed. The limit holds for the clauses alone, not for
  // the count added after them.
  expect(joinNarrationClauses(['one', 'two', 'three'], 'pot', 8)).toBe('one; two; and 1 more pot');
  expect(joinNarrationClauses(['a very long one', 'two', 'three'], 'pot', 8)).toBe('a very long one; and 2 more pots');
  expect(joinNarrationClauses(['one', 'two'], 'pot')).toBe('one; two');
});
