/*
 * Checks that `keepNewest` leaves a collection at its limit untouched and otherwise deletes from
 * the oldest key on.
 */
import { expect, it } from 'vitest';
import { keepNewest } from './keepNewest';

it('drops from a map or a set what was added first, and no more than it must', () => {
  const names = new Set(['a', 'b', 'c']);
  keepNewest(names, 3);
  expect([...names]).toEqual(['a', 'b', 'c']);

  const numbers = new Map([...names].map((name, index) => [name, index]));
  keepNewest(numbers, 2);
  expect([...numbers.keys()]).toEqual(['b', 'c']);
});
