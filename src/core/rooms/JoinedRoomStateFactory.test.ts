/*
 * Checks how the record of a joined table is put together, from a join reply or from one flat
 * server message. Plain objects go in and no client runs. The join cases set the reply's state
 * against the description already known; the request cases show what is derived when fields are
 * missing.
 */
import { describe, expect, it } from 'vitest';
import { JoinedRoomStateFactory } from './JoinedRoomStateFactory';

const { createFromRoomJoin, createFromServerRequest } = JoinedRoomStateFactory;
const table = { roomId: '42', gameId: 'g1' };

describe('a record from a join reply', () => {
  const join = { ...table, type: 'texas' };

  it('prefers the snapshot, then what is known, then a default', () => {
    // The small blind stands in both sources and comes out as 25; maxPlayers stands in neither and
    // becomes 9. The null beats { a: 1 } because the factory asks whether the key is present, not
    // whether it holds a value.
    const record = createFromRoomJoin({
      ...join,
      roomState: { name: 'Oak', smallBlind: 10, bigBlind: 20, minBuyIn: 400, tournamentExtraInformation: { a: 1 } },
      serverState: { smallBlind: 25, lastAppliedGameplaySequence: 7, prizePool: 350, tournamentExtraInformation: null },
    });
    expect(record).toMatchObject({
      name: 'Oak',
      smallBlind: 25,
      bigBlind: 20,
      minBuyIn: 400,
      maxPlayers: 9,
      players: [],
      currencyType: 'fiat',
      lastGameplayEventSequence: 7,
      prizePool: 350,
      tournamentExtraInformation: null,
      joinSource: 'lobby',
    });
  });

  // Text isn't converted: '12' gives 0, not 12.
  it.each([[-5], ['12'], [undefined]])('has no main pot for %j', (mainPot) => {
    expect(createFromRoomJoin({ ...join, serverState: { mainPot: mainPot as number } }).mainPot).toBe(0);
  });
});

describe('a record from a server request', () => {
  // In the first case gameType falls back to type, so both say "tournament" and the table flag
  // decides for texas. Without the flag, as in the third, "tournament" stays.
  it.each([
    ['a tournament table names no game', { type: 'tournament', isTournamentTable: true }, 'texas', 'texas'],
    ['the game stands in the other field', { type: 'tournament', gameType: 'aof' }, 'aof', 'aof'],
    ['nothing says more', { type: 'tournament' }, 'tournament', 'tournament'],
    ['only the game kind is given', { gameType: 'aof' }, 'aof', 'aof'],
    ['nothing is given', {}, 'texas', 'texas'],
  ])('kind of game: %s', (_case, fields, type, gameType) => {
    expect(createFromServerRequest({ ...table, ...fields })).toMatchObject({ type, gameType });
  });

  it('knows a tournament table by its tournament, unless told otherwise', () => {
    const tournament = { ...table, tournamentId: 't1' };
    expect(createFromServerRequest(tournament)).toMatchObject({
      name: 'Table 42',
      isTournamentTable: true,
      currencyType: 'tournament_chips',
    });
    // The fallback uses ??, so an explicit false outlasts the tournament id.
    expect(createFromServerRequest({ ...tournament, isTournamentTable: false }).isTournamentTable).toBe(false);
  });

  it('needs a table and a game', () => {
    expect(() => createFromServerRequest({ gameId: 'g1' })).toThrow('createFromServerRequest: roomId is required');
    expect(() => createFromServerRequest({ roomId: '42' })).toThrow('createFromServerRequest: gameId is required');
  });
});
