/*
 * Checks the parser with one valid flop payload, first as it stands and then with single parts
 * changed. Names may come from the fallback, but any wrong part must turn the whole result into
 * null.
 */
import { describe, expect, it } from 'vitest';
import { parseAllInEquityUpdate } from './allInEquity';

/**
 * Win and equity get the same share and ties none, so two players at the default 50 make up the
 * whole.
 */
const equity = (playerId: string, percentage = 50): object => ({
  playerId,
  winPercentage: percentage,
  tiePercentage: 0,
  equityPercentage: percentage,
});
const pot = {
  potId: 'main',
  kind: 'main',
  amount: 40,
  eligiblePlayerIds: ['u1', 'u2'],
  playerEquities: [equity('u1'), equity('u2')],
};
/**
 * Two hands of two cards and three on the board leave 45 cards, and 45 × 44 / 2 gives the 990 ways
 * to deal two more.
 */
const flop = {
  street: 'flop',
  communityCardsCount: 3,
  cardsToCome: 2,
  method: 'exactEnumeration',
  sampleCount: 990,
  totalPossibleRunouts: 990,
  isApproximate: false,
  pots: [pot],
};

describe('parseAllInEquityUpdate', () => {
  it('takes names from the fallback where the payload has none', () => {
    expect(parseAllInEquityUpdate(flop)).toEqual(flop);
    // The payload's own h2 wins over h1, while the room and sequence are filled in.
    expect(parseAllInEquityUpdate({ ...flop, handId: 'h2' }, { handId: 'h1', roomId: 'r1', sequence: 4 })).toEqual({
      ...flop,
      handId: 'h2',
      roomId: 'r1',
      sequence: 4,
    });
  });

  it.each([
    ['another kind', { kind: 'handEnded' }],
    ['a blank id, even with a fallback', { handId: ' ' }],
    ['a sequence below 0', { sequence: -1 }],
    ['a board that is not the street’s', { communityCardsCount: 4 }],
    ['cards to come that are not the street’s', { cardsToCome: 1 }],
    ['a method nobody knows', { method: 'guess' }],
    ['no pots', { pots: [] }],
    ['a pot twice', { pots: [pot, pot] }],
    ['a side pot with a leading zero', { pots: [{ ...pot, potId: 'side-01', kind: 'side' }] }],
    ['a main pot that calls itself a side pot', { pots: [{ ...pot, kind: 'side' }] }],
    ['an eligible player without equity', { pots: [{ ...pot, playerEquities: [equity('u1')] }] }],
    ['equity of a stranger', { pots: [{ ...pot, playerEquities: [equity('u1'), equity('u3')] }] }],
    ['more than everything', { pots: [{ ...pot, playerEquities: [equity('u1', 100.5), equity('u2')] }] }],
  ])('refuses %s', (_case, change) => {
    // Only one part differs from a valid payload each time, so the null is due to that part. The
    // h1 given here must not rescue the blank id.
    expect(parseAllInEquityUpdate({ ...flop, ...change }, { handId: 'h1' })).toBeNull();
  });
});
