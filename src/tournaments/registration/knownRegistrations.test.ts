/*
 * An answer is judged by when its question was asked, not by when it arrives. The tests share the
 * one exported store, so it is emptied before each of them.
 */
import { beforeEach, expect, test } from 'vitest';
import { knownRegistrations } from './knownRegistrations';

const isIn = (gameId: string): boolean | undefined => knownRegistrations.getState().get(gameId);

beforeEach(() => knownRegistrations.forget());

test('an answer changes nothing that was heard after its question', () => {
  const first = knownRegistrations.ask();
  const second = knownRegistrations.ask();
  knownRegistrations.remember([{ gameId: 'a', isUserRegistered: true }]);
  second([{ gameId: 'a' }, { gameId: 'b', isUserRegistered: true }]);
  // Asked at moment 1: b is known from moment 2 and a from 3, so only c is taken, and without a
  // flag it counts as false.
  first([{ gameId: 'a' }, { gameId: 'b' }, { gameId: 'c' }]);
  expect([isIn('a'), isIn('b'), isIn('c')]).toEqual([true, true, false]);

  knownRegistrations.ask()([{ gameId: 'a' }]);
  expect(isIn('a')).toBe(false);
});

test('an answer for the player before says nothing of the one who has come', () => {
  const late = knownRegistrations.ask();
  knownRegistrations.forget();
  late([{ gameId: 'a', isUserRegistered: true }]);
  expect(isIn('a')).toBeUndefined();
});
