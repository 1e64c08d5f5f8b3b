/*
 * Sorts four rows by either field and compares the resulting names.
 */
import { expect, test } from 'vitest';
import { sortRows } from './sortRows';

const rows = [
  { name: 'Table 10', seats: 2 },
  { name: 'ash', seats: 5 },
  { name: 'Table 2', seats: 2 },
  { name: 'Oak', seats: undefined },
];

// Both rows with 2 seats keep their order in either direction, and Oak, without seats, comes last
// both times.
test.each([
  ['seats', true, ['ash', 'Table 10', 'Table 2', 'Oak']],
  ['seats', false, ['Table 10', 'Table 2', 'ash', 'Oak']],
  ['name', false, ['ash', 'Oak', 'Table 2', 'Table 10']],
] as const)('by %s, descending: %s', (field, descending, names) => {
  expect(sortRows(rows, (row) => row[field], descending).map((row) => row.name)).toEqual(names);
});
