import { expect, it } from 'vitest';
import { isHandUnchanged, isSameHand } from './sameHand';

const hand = { gameId: 'g1', handId: 'h1' };
const noHand = { gameId: 'g1', handId: '' };

it.each([
  ['the same hand', hand, { ...hand }, true, true],
  ['the next hand', hand, { ...hand, handId: 'h2' }, false, false],
  ['a hand of another game', hand, { ...hand, gameId: 'g2' }, false, false],
  ['a table that still shows no hand', noHand, { ...noHand }, false, true],
])('%s', (_, one, other, isSame, isUnchanged) => {
  expect([isSameHand(one, other), isHandUnchanged(one, other)]).toEqual([isSame, isUnchanged]);
});
