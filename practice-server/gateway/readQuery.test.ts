import { expect, test } from 'vitest';
import { readQuery } from './readQuery';

const field = 'debugCardAccessStatus { eligible }';
const repeat = (count: number, write: (index: number) => string): string =>
  Array.from({ length: count }, (_, index) => write(index)).join(' ');

test.each([
  ['twenty thousand aliases', `{ ${repeat(20_000, (index) => `a${index}: ${field}`)} }`, 'tokens'],
  ['more aliases than any page has', `{ ${repeat(21, (index) => `a${index}: ${field}`)} }`, 'aliases'],
  [
    'three of a kind',
    `{ a: ${field} ...Others } fragment Others on Query { ${field} ... { b: ${field} } }`,
    'more than 2 times',
  ],
  [
    'aliases that multiply from fragment to fragment',
    `{ a: b { ...F0 } } ${repeat(60, (index) => `fragment F${index} on Query { a: b { ...F${index + 1} } c: b { ...F${index + 1} } }`)}`,
    'deep',
  ],
  ['endless depth', `{ ${'a { '.repeat(100)} b ${'} '.repeat(100)} }`, 'deep'],
  ['a fragment that holds itself', '{ ...F } fragment F on Query { ...F }', 'itself'],
  ['an unknown field', '{ jackpot }', 'jackpot'],
])('%s is refused before anything is worked out', (_, query, reason) => {
  expect(() => readQuery(query)).toThrow(reason);
});

test('an ordinary query is let through', () => {
  expect(
    readQuery(`query Status { ...Status ${field} } fragment Status on Query { now: ${field} }`).definitions,
  ).toHaveLength(2);
});
