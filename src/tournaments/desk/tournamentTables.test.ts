/*
 * Runs the tournament desk inside a test handler and checks what a player's tables show as a
 * tournament ends, eliminates him or gives way to another. Messages go in through a fake socket,
 * mostly as table frames with a version number, and assertions read the joined rooms back from the
 * handler. Results depend on the order of messages, so each test starts with a join and then plays
 * its sequence. The handler is shared by the helpers and rebuilt before each test.
 */
import { QueryClient } from '@tanstack/react-query';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { createTableFrame, createTestHandler, type TestHandler } from '../../core/testing/createTestHandler';
import { createTournamentDesk } from '../createTournamentDesk';

let client: TestHandler;
const me = { userId: 'u1', username: 'north', seatIndex: 0, balance: 9 };
const broke = { ...me, balance: 0 };
const first = { tournamentGameId: 'g', tournamentId: 't' };
const second = { tournamentGameId: 'g2', tournamentId: 't2' };

const room = (roomId = 'r1') => client.handler.getRoomState(roomId);
const listTables = (): string[] => client.handler.getJoinedRoomIds();
const receive = (event: string, data: object): void => client.environment.socket.receive('room', event, data);

/** What the server says of a tournament's table. */
function tell(event: string, version: number, state: object = {}, frame: object = {}): void {
  const table = { name: 'Oak', type: 'texas', isTournamentTable: true, players: [me], ...state };
  // One number serves as both state version and sequence. The frame argument is spread last, so a
  // case can replace the room id or add hand ids.
  const numbers = { stateVersion: version, seq: version };
  receive(event, createTableFrame('r1', { ...numbers, state: table, roomState: table, ...frame }));
}

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  client = createTestHandler({ createTournaments: (context) => createTournamentDesk(context, new QueryClient()) });
  client.signIn();
});

describe('the elimination of a player', () => {
  // Either field counts as being out, so an expected false needs both of them cleared.
  const isOut = (): boolean => Boolean(room()?.tournamentEliminated || room()?.tournamentEliminationTime);
  // The status carries no room id, so the table has to be found by its tournament ids.
  const status = { ...first, eliminated: true, eliminationTime: '2026-01-01T00:00:00Z', position: 7 };
  const said = {
    word: () => receive('tournamentEliminationStatus', status),
    'no chips': (version: number) => tell('stateUpdate', version, { players: [broke] }),
    'no player': (version: number) => tell('stateUpdate', version, { players: [] }),
    chips: (version: number) => tell('stateUpdate', version, { players: [me] }),
    'next hand': (version: number) => tell('stateUpdate', version, { players: [me] }, { handId: 'h2' }),
  };

  // Chips after the word hide the elimination but don't cancel it: once they are gone again in the
  // same hand, it is back. Only chips seen in a new hand cancel it for good.
  it.each<[boolean, (keyof typeof said)[]]>([
    [true, ['no chips', 'word']],
    [true, ['word', 'no chips']],
    [true, ['word', 'no player']],
    [false, ['no chips', 'word', 'chips']],
    [false, ['word', 'no chips', 'chips']],
    [false, ['no chips', 'chips', 'word']],
    [false, ['no chips', 'chips', 'word', 'chips']],
    [false, ['word', 'chips']],
    // The table may show the hand in which he loses them for a while. Who plays the next one has bought back in.
    [true, ['word', 'chips', 'no chips']],
    [false, ['word', 'chips', 'next hand', 'no chips']],
  ])('holds %s after %s', (isHeld, order) => {
    tell('joinInClient', 1, first);
    // The join used version 1, so the steps count up from 2. The word takes no version: in "word,
    // chips" the chips arrive as 3 and 2 stays unused.
    for (const [index, name] of order.entries()) said[name](index + 2);
    expect(isOut()).toBe(isHeld);
    expect(room()?.pendingNotification?.type === 'TOURNAMENT_ELIMINATED').toBe(isHeld);
  });
});

it.each([
  ['of a player without chips', broke, true],
  ['but not of one who has bought back in since', me, false],
])('a ranking tells the elimination %s', (_name, player, isOut) => {
  tell('joinInClient', 1, { ...first, players: [player] });
  const rankings = [{ userId: 'u1', username: 'north', position: 7, eliminationTime: '2026-01-01' }];
  const tournament = { gameId: 'g', tournamentName: 'Sunday', status: 'RUNNING', rankings };
  const update = { type: 'tournament_rankings', tournaments: [tournament] };
  client.environment.socket.receive('lobby', 'lobbyUpdate', update);
  expect(Boolean(room()?.tournamentEliminated)).toBe(isOut);
});

describe('the next tournament’s table with the id of the last one’s', () => {
  const turn = {
    turnId: 't1',
    actionRequestId: 'a1',
    playerId: 'u1',
    availableActions: [{ type: 'fold' }],
  };
  const ids = { gameId: 'g9', handId: 'h9' };
  const sayThatFirstEnded = (): void =>
    client.environment.socket.receive('tournament', 'tournamentEnded', { roomId: 'r1', ...first });
  const endTournament = (): void => {
    sayThatFirstEnded();
    expect(room()?.showTournamentWinModal).toBe(true);
  };

  it.each(['joinInClient', 'joinSuccessful', 'stateUpdate'])(
    'takes its place by %s, and asks the player to act',
    (event) => {
      // The old table stands at version 500 and the new one starts at 1 in the same room.
      // Comparing versions alone would drop the new table as stale, so the change of tournament
      // has to count first.
      tell('joinInClient', 500, first);
      endTournament();
      tell(event, 1, { ...second, activePlayerId: 'u1' }, ids);
      receive('playerTurn', { roomId: 'r1', ...ids, ...turn });
      expect(listTables()).toEqual(['r1']);
      expect(room()).toMatchObject({ ...second, stateVersion: 1, availableActions: { turnId: 't1' } });
      expect(room()?.showTournamentWinModal).toBeFalsy();
    },
  );

  it('is not meant when the server says once more how the last one ended', () => {
    tell('joinInClient', 500, first);
    endTournament();
    tell('joinInClient', 1, second, ids);
    // The room id now belongs to the second tournament, so only the tournament ids show that these
    // messages concern the first.
    sayThatFirstEnded();
    receive('tournamentEliminationStatus', { roomId: 'r1', ...first, eliminated: true, position: 2 });
    expect(room()).toMatchObject(second);
    expect(room()?.showTournamentWinModal).toBeFalsy();
    expect(room()?.tournamentEliminated).toBeFalsy();
  });

  it.each(['stateUpdate', 'joinSuccessful'])(
    'doesn’t come by %s to who neither plays there nor has asked for it, and only reads how the last one ended',
    (event) => {
      tell('joinInClient', 5, first);
      endTournament();
      client.environment.socket.drop();
      client.signIn();
      // Version 6 follows 5, so the frame can't be refused as old. What rules it out is that only
      // u2 is seated and this session has sent no join.
      tell(event, 6, { ...second, players: [{ ...me, userId: 'u2' }] }, ids);
      client.environment.timers.advance(2000);
      expect(room()).toMatchObject({ ...first, players: [me], showTournamentWinModal: true });
    },
  );
});

describe('where games and tournaments are both counted from 1', () => {
  // The id "1" is the game id of one and the tournament id of the other, so looking up a single id
  // would match both tables.
  const one = { tournamentGameId: '1', tournamentId: '2' };
  const other = { tournamentGameId: '2', tournamentId: '1' };

  it('a player of two tournaments keeps his tables in both', () => {
    tell('joinInClient', 1, one);
    client.environment.timers.advance(3000);
    tell('joinInClient', 1, other, { roomId: 'r2' });
    expect(listTables()).toEqual(['r1', 'r2']);
  });

  it('only the tables of his tournament hear that he is out', () => {
    // Both tables show him without chips, so only the ids in the status can explain why r2 alone
    // marks him out.
    tell('joinInClient', 1, { ...one, players: [broke] });
    client.environment.timers.advance(3000);
    tell('joinInClient', 1, { ...other, players: [broke] }, { roomId: 'r2' });
    receive('tournamentEliminationStatus', { ...other, eliminated: true });
    expect([room('r1'), room('r2')].map((table) => Boolean(table?.tournamentEliminated))).toEqual([false, true]);
  });
});

// The table has no game id to compare with "g". That gap must not count as a mismatch while "t"
// agrees.
it('a table that has said only the second id of its tournament hears a status with both', () => {
  tell('joinInClient', 1, { tournamentId: 't', players: [] });
  receive('tournamentEliminationStatus', { ...first, eliminated: true });
  expect(room()?.tournamentEliminated).toBe(true);
});
