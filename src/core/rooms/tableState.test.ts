import { describe, expect, it } from 'vitest';
import { readTableState } from './tableState';

const player = { userId: 'u1', username: 'North', seatIndex: 2, balance: 100, cards: ['AS', null] };
const readPlayer = (fields: object): unknown => readTableState({ players: [{ ...player, ...fields }] }).players![0];

describe('a table’s state', () => {
  it('passes on what is right, and what nobody here knows', () => {
    const state = { name: 'Oak', pot: null, players: [player], winners: [{ userId: 'u1', cards: null }], newField: {} };
    expect(readTableState(state)).toEqual(state);
  });

  it.each([
    { name: 5 },
    { smallBlind: '10' },
    { roundName: {} },
    { communityCards: 'AS' },
    { players: 'all' },
    { pendingBalanceUpdates: [null] },
  ])('is silent where the server says %j', (state) => {
    expect(readTableState(state)).toEqual({});
  });

  it.each([{ cards: [5] }, { balance: {} }, { potentialActions: [null] }, { availableActions: [{ type: null }] }])(
    'leaves %j out of a player',
    (fields) => {
      const [name] = Object.keys(fields);
      expect(readPlayer(fields)).not.toHaveProperty(name!);
    },
  );

  it('loses the players that are none, and takes null for an empty list', () => {
    expect(readTableState({ players: [player, null, {}], winners: null })).toEqual({ players: [player], winners: [] });
  });

  it('gives every player a name, if only an empty one', () => {
    expect(readPlayer({ username: undefined })).toMatchObject({ username: '' });
  });
});
