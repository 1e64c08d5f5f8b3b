/*
 * Checks how lobby messages become the state that screens read: the cash and tournament tables,
 * the tournaments of the home lobby, and the two chats. Some tests call the handler's operations
 * directly, others send frames through the test socket, and nearly all end in a look at the
 * model's state. The section the player is in matters, since it decides which tables are listed,
 * which chat a message joins and what a fresh request asks for.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import type { LobbyRoom } from '../../protocol/lobby';
import { createTestHandler, type TestHandler } from '../testing/createTestHandler';

let test: TestHandler;
beforeEach(() => {
  test = createTestHandler();
  test.signIn();
});

const update = (payload: Record<string, unknown>): void => test.handler.updateLobbyState(payload);
const rooms = (): LobbyRoom[] => test.model.getState().lobby.rooms;
/**
 * The later spread wins, so `fields` can override any default, even with values of the wrong type.
 */
const table = (roomId: string, fields: Record<string, unknown> = {}): Record<string, unknown> => ({
  roomId,
  name: 'Oak',
  playerSatCount: 2,
  isActive: true,
  ...fields,
});
const pool = { seatingMode: 'pool', quickJoinGroupId: 'p1' };

describe('the list of tables', () => {
  // Every row also sends the two tables in reverse order, so order alone counts for nothing. A new
  // name or blind leaves the list as it is, while a count of seated players going from 2 to 3
  // replaces it.
  it.each([
    { change: { name: 'Elm', smallBlind: 5 }, isReplaced: false },
    { change: { playerSatCount: 3 }, isReplaced: true },
    { change: { isActive: false }, isReplaced: true },
    { change: { ...pool, tableNumber: 4 }, isReplaced: true },
  ])('is replaced only when it would look different: $change', ({ change, isReplaced }) => {
    update({ type: 'normal', rooms: [table('r1'), table('r2')] });
    const before = test.model.getState();
    update({ type: 'normal', rooms: [table('r2', change), table('r1')] });
    expect(rooms() !== before.lobby.rooms).toBe(isReplaced);
    if (!isReplaced) expect(test.model.getState()).toBe(before);
  });

  it('takes tables that the server numbers', () => {
    update({ type: 'normal', rooms: [{ ...table('r1'), roomId: 12 }] });
    expect(rooms()[0]?.roomId).toBe('12');
  });

  it('gives every player a name, if only an empty one', () => {
    // One name is missing and the other is no text; both become an empty string.
    update({ type: 'normal', rooms: [table('r1', { players: [{ userId: 'u2' }, { userId: 'u3', username: {} }] })] });
    expect(rooms()[0]!.players.map(({ username }) => username)).toEqual(['', '']);
  });

  it('follows another count of tables, down to none', () => {
    update({ type: 'normal', rooms: [table('r1'), table('r2')] });
    update({ type: 'normal', rooms: [table('r1')] });
    expect(rooms()).toHaveLength(1);
    update({ type: 'normal', rooms: [] });
    expect(rooms()).toEqual([]);
  });

  it('stays apart from the tables of tournaments', () => {
    update({ type: 'normal', rooms: [table('r1')] });
    // No type is given; the flag on the table marks it as a tournament's, and outside that section
    // it leaves the list untouched.
    update({ rooms: [table('t1', { isTournamentTable: true })] });
    expect(rooms()[0]?.roomId).toBe('r1');

    test.handler.setSection('lobby_tournament_rooms');
    update({ rooms: [table('t1', { isTournamentTable: true })] });
    // The list on show stays with the tournament, yet the cash update isn't lost: `r2` still
    // yields its one quick-join pool.
    update({ type: 'normal', rooms: [table('r1'), table('r2', pool)] });
    expect(rooms()[0]?.roomId).toBe('t1');
    expect(test.model.getState().cashQuickJoinPools).toHaveLength(1);
  });

  it('never holds what a screen could fall over', () => {
    for (const payload of [null, 'rooms', {}, { rooms: 'none' }]) test.handler.updateLobbyState(payload);
    // The entries without an id are dropped; the one that has it is kept, with its unusable fields
    // set to defaults.
    update({ type: 'normal', rooms: [null, { name: 'no id' }, { roomId: 'r1', name: {}, players: 'none' }] });
    expect(rooms()).toEqual([expect.objectContaining({ roomId: 'r1', name: '', smallBlind: 0, players: [] })]);
  });
});

describe('a server may bring the tables', () => {
  const tables = [table('r1')];
  const normal = { type: 'normal' };

  // Each row lists the frames in the order they arrive, since the tables may come before, in or
  // after the welcome.
  it.each<[string, [event: string, data: object][]]>([
    ['with its welcome', [['joinSuccessful', { ...normal, lobbyData: { rooms: tables } }]]],
    ['with a welcome to the home', [['joinSuccessful', { type: 'home', lobbyData: { rooms: tables } }]]],
    ['beside tournaments', [['joinSuccessful', { ...normal, lobbyData: { rooms: tables, tournaments: [] } }]]],
    [
      'before it',
      [
        ['lobbyUpdate', { ...normal, rooms: tables }],
        ['joinSuccessful', normal],
      ],
    ],
    [
      'without a name, before it',
      [
        ['lobbyUpdate', { rooms: tables, tournaments: [] }],
        ['joinSuccessful', {}],
      ],
    ],
    [
      'after it, with the home',
      [
        ['joinSuccessful', normal],
        ['lobbyUpdate', { type: 'home', rooms: tables }],
      ],
    ],
  ])('%s', (_how, frames) => {
    for (const [event, data] of frames) test.environment.socket.receive('lobby', event, data);
    // None of these carries a list of rooms, whether it is missing or null, so the tables stay.
    // Only a real list replaces them, and an empty one, as tested above, clears them.
    const stays = [
      { ...normal, chatMessages: [] },
      { ...normal, rooms: null },
      { type: 'home', upcomingTournaments: [] },
    ];
    for (const update of [{}, ...stays]) test.environment.socket.receive('lobby', 'lobbyUpdate', update);
    expect(rooms().map(({ roomId }) => roomId)).toEqual(['r1']);
    expect(test.model.getState().cashQuickJoinDiscoveryAvailable).toBe(true);
  });
});

describe('the home lobby', () => {
  it('lists a tournament once, as registered', () => {
    update({
      type: 'home',
      rooms: [table('r1')],
      registeredTournaments: [{ gameId: 't1', rankings: [{ eliminationTime: '', chipsBeforeElimination: 'x' }] }],
      upcomingTournaments: [{ gameId: 't1' }, { gameId: 't2', activeRooms: 'none' }, { name: 'no id' }],
    });
    const { tournaments } = test.model.getState().lobbyTournament;
    // Arrays must match in length as well, so this also shows that `t1` is merged and the entry
    // without an id is gone.
    expect(tournaments).toMatchObject([
      {
        gameId: 't1',
        isUserRegistered: true,
        rankings: [{ eliminationTime: null, registrationTime: null, chipsBeforeElimination: null }],
      },
      { gameId: 't2', isUserRegistered: false, activeRooms: [] },
    ]);
    expect(rooms()).toHaveLength(1);
  });
});

describe('the chat', () => {
  it('has one place in the tournament lobby and one everywhere else', () => {
    const socket = test.environment.socket;
    test.handler.setSection('lobby_tournament');
    socket.receive('lobby', 'chatMessage', { message: 'good luck', user: 'east' });
    test.handler.setSection('lobby_home');
    // Of the two entries only the first has a text; the number 5 is dropped, as is the object in
    // the next message.
    socket.receive('lobby', 'chatHistory', { chatMessages: [{ message: 'hi', user: 'north' }, { message: 5 }] });
    socket.receive('lobby', 'chatMessage', { message: {}, user: 'east' });

    const { lobby, lobbyTournament } = test.model.getState();
    expect(lobbyTournament.chatMessages).toEqual([{ message: 'good luck', user: 'east' }]);
    expect(lobby.chatMessages).toEqual([{ message: 'hi', user: 'north' }]);
  });

  it('keeps the newest messages', () => {
    // Sends 201 messages, 0 to 200. The limit is 200, so the oldest, 0, falls out and the list
    // begins with 1.
    for (let count = 0; count <= 200; count += 1) test.handler.addChatMessage(`${count}`, 'east');
    const { chatMessages } = test.model.getState().lobby;
    expect([chatMessages.length, chatMessages[0]?.message]).toEqual([200, '1']);
  });
});

// An undefined `sent` matches when no such request is found in the socket.
it.each([
  { section: 'lobby_poker_aof', sent: { type: 'normal' } },
  { section: 'lobby_tournament_rooms', sent: { type: 'tournament_rooms' } },
  { section: 'lobby_tournament', sent: undefined },
  { section: 'casino', sent: undefined },
])('asks for a fresh lobby in $section', ({ section, sent }) => {
  test.handler.setSection(section);
  test.handler.requestLobbyUpdate();
  expect(test.environment.socket.find('lobby/requestLobbyUpdate')?.data).toEqual(sent);
});
