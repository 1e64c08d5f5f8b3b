/*
 * Checks what a change of section does to the user's state, to the lobby subscriptions and to open
 * password prompts. The tests drive the handler's setSection and look at the model, at the
 * messages sent over the fake socket or at a spy in the tournament module.
 */
import { describe, expect, it, vi } from 'vitest';
import { createTestHandler } from '../testing/createTestHandler';
import { createInertTournaments } from './inertTournaments';

describe('setSection', () => {
  it('keeps a single view only while it is shown', () => {
    const { handler, model } = createTestHandler();
    const views = () => {
      const { section, singleViewRoomId, singleViewCasinoGameId } = model.getState().user;
      return [section, singleViewRoomId, singleViewCasinoGameId];
    };
    handler.setSection('casino_game_view:c1');
    handler.setSection('poker_single_room_view:r1:more');
    // A request that names its view changes only that view's id, so c1 survives here. The bare
    // section that follows keeps r1 and clears c1.
    expect(views()).toEqual(['poker_single_room_view', 'r1', 'c1']);
    handler.setSection('poker_single_room_view');
    expect(views()).toEqual(['poker_single_room_view', 'r1', null]);
    // A colon with nothing after it still names the view, and so empties the room id.
    handler.setSection('poker_single_room_view:');
    expect(views()).toEqual(['poker_single_room_view', null, null]);
    handler.setSection('poker_single_room_view:r1');
    handler.setSection('lobby_poker_aof');
    expect(views()).toEqual(['lobby_poker_aof', null, null]);
  });

  it.each([
    { section: 'lobby_tournament_rooms', lobbies: ['normal', 'tournament_rooms'] },
    { section: 'lobby_tournament_rankings', lobbies: ['normal', 'tournament_rankings'] },
    { section: 'lobby_tournament', lobbies: ['normal'] },
    { section: 'casino', lobbies: ['normal'] },
    { section: 'login', lobbies: ['normal'] },
  ])('listens to the lobby of $section', ({ section, lobbies }) => {
    const { handler, signIn } = createTestHandler();
    const socket = signIn();
    // Signing in has already asked for the normal lobby, and this confirms it. Sections that need
    // the same lobby therefore add no second join to the list.
    socket.receive('lobby', 'joinSuccessful', { type: 'normal', lobbyData: { rooms: [] } });
    handler.setSection(section);
    const joins = socket.messages.filter(({ type, event }) => type === 'lobby' && event === 'join');
    expect(joins.map(({ data }) => (data as { type: string }).type)).toEqual(lobbies);
  });

  it('joins no lobby while signed out', () => {
    const { handler, connection, environment } = createTestHandler();
    // The link is open but nobody is signed in, so an empty list of events shows that the sign-in
    // is what counts.
    connection.setupWebSocket();
    environment.socket.open();
    handler.setSection('lobby_home');
    expect(environment.socket.events).toEqual([]);
  });

  it('closes the password prompts of the screen that the player leaves', () => {
    const invalidate = vi.fn();
    const { handler } = createTestHandler({
      createTournaments: (context) => ({
        ...createInertTournaments(context),
        invalidateTournamentAccessUiIntents: invalidate,
      }),
    });
    const countAfter = (section: string): number => {
      handler.setSection(section);
      return invalidate.mock.calls.length;
    };
    // The count rises when the section or the named room changes. Repeating a section or naming
    // the open view without a room leaves it alone, while going from r1 to r2 raises it from 2 to
    // 3.
    expect(countAfter('lobby_tournament')).toBe(1);
    expect(countAfter('lobby_tournament')).toBe(1);
    expect(countAfter('poker_single_room_view:r1')).toBe(2);
    expect(countAfter('poker_single_room_view')).toBe(2);
    expect(countAfter('poker_single_room_view:r2')).toBe(3);
  });
});
