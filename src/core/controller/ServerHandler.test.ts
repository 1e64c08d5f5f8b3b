import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { createTableFrame, createTestHandler, type TestHandler } from '../testing/createTestHandler';
import type { ControllerContext } from './ControllerContext';
import { createInertTournaments } from './inertTournaments';
import { ServerHandler } from './ServerHandler';

/**
 * Installed once for all the tests and emptied between them, so that each sees only its own log
 * entries while the console stays quiet.
 */
const error = vi.spyOn(console, 'error').mockImplementation(() => {});
beforeEach(() => error.mockClear());
afterEach(() => vi.clearAllMocks());

/** A router over operations that only write down their names. */
function record(answers: Record<string, unknown> = {}) {
  const called: string[] = [];
  // The proxy answers for any operation name, so the recorder needs no list of operations. A name
  // is noted when the function is called, not when it is fetched.
  const operations = new Proxy(
    {},
    {
      get: (_target, name: string) => () => {
        called.push(name);
        // The default answer is a settled protocol result without suppressed feedback, so the
        // ordinary handling still follows it. A test overrides single answers by name.
        return name in answers ? answers[name] : { terminal: true };
      },
    },
  );
  // Only the parts of the context that the routed handlers touch are filled in, which is why a
  // cast is needed.
  const names = { requests: { isRepeated: () => false } };
  const context = { names, operations, texts: { t: String }, alert: () => {} } as unknown as ControllerContext;
  const { handleMessage } = new ServerHandler(context);
  return { called, handleMessage };
}

/**
 * Both answers must be false for a refusal for lack of money to go on to the ordinary table
 * handling. The default record would be truthy.
 */
const noQuickJoin = { handleQuickJoinSitFailure: false, isQuickJoinRoom: false };
/**
 * Here the access dialog has already told the player, so the router must add no message or
 * refresh.
 */
const accessDialog = { handleTournamentAccessProtocolResult: { terminal: true, suppressUserFeedback: true } };
const access = 'handleTournamentAccessProtocolResult';
const refresh = ['requestLobbyUpdate', 'refreshTournamentSchedule'];

describe('the router', () => {
  // Each row gives type, event, data and the expected calls in order. An empty list means that
  // nothing may be called: the tournament lobby is skipped, and "toString" must not find an
  // inherited method. Rows with a capital letter, such as RebuyResult, show that a different
  // spelling can still reach its handler.
  it.each([
    ['authentication', 'loginConflict', {}, ['handleLoginConflict']],
    ['authentication', 'loginFailed', { reason: 'login_conflict_expired' }, ['handleLoginConflictExpired']],
    ['authentication', 'loginFailed', { code: 'AUTHENTICATION_IN_PROGRESS' }, []],
    ['app', 'serverMessage', 'hello', ['handleServerMessage']],
    ['player', 'avatarUpdate', {}, ['handleAvatarUpdate']],
    ['player', 'ticketsUpdate', null, ['updateUserTickets']],
    ['lobby', 'lobbyUpdate', {}, ['updateLobbyState']],
    ['lobby', 'joinSuccessful', { type: 'normal', lobbyData: {} }, ['updateLobbyState']],
    ['lobby', 'joinSuccessful', { type: 'tournament_rankings' }, ['updateLobbyState']],
    ['lobby', 'joinSuccessful', { type: 'tournament', lobbyData: { rooms: [] } }, []],
    ['room', 'joinSuccessful', {}, [access, 'handleRoomJoinSuccessful']],
    ['room', 'joinInClient', {}, [access, 'joinRoomFromServerRequest']],
    ['room', 'rejoinFailed', {}, [access, 'handleRejoinFailed']],
    ['room', 'sitFailedNoMoney', {}, ['handleQuickJoinSitFailure', 'handleSitOnRoomFailedNoMoney']],
    ['room', 'balanceUpdateResult', {}, ['handleCashReloadResult']],
    ['room', 'tableReactionSnapshot', {}, []],
    ['room', 'PlayerTurn', {}, []],
    ['room', 'toString', {}, []],
    ['tournament', 'RebuyResult', {}, [access, 'handleTournamentRebuyResult']],
    ['tournament', 'addonResult', {}, [access, 'handleTournamentAddonResult']],
    ['tournament', 'addPlayerResult', { success: true }, [access, ...refresh]],
    ['tournament', 'AddPlayerResult', { code: 'join_failed' }, [access, 'handleTournamentError']],
    ['tournament', 'tournamentEnded', {}, ['notifyTournamentEnded', ...refresh]],
    ['tournament', 'configUpdated', {}, ['requestLobbyUpdate']],
  ])('turns %s/%s %j into %j', (type, event, data, operations) => {
    const { called, handleMessage } = record(noQuickJoin);
    handleMessage(type, event, data);
    // Compares the whole list, so an extra call or a changed order fails as well as a missing one.
    expect(called).toEqual(operations);
  });

  it.each([
    ['room', 'rejoinFailed'],
    ['tournament', 'error'],
    ['tournament', 'addPlayerSuccess'],
    ['tournament', 'registerWithTicketResult'],
  ])('leaves %s/%s to the access dialog where that speaks for it', (type, event) => {
    const { called, handleMessage } = record(accessDialog);
    handleMessage(type, event, {});
    expect(called).toEqual([access]);
  });

  // The last column is the text expected in the log, or null for silence. Only gameResults may
  // arrive under an unknown type without an entry.
  it.each([
    ['', 'message', 'Invalid message received:'],
    ['app', undefined, 'Invalid message received:'],
    [{}, 'message', 'Invalid message received:'],
    ['foo', 'message', 'Unknown message type:'],
    ['foo', 'gameResults', null],
    ['app', 'gameResults', null],
  ])('drops %j/%s', (type, event, logged) => {
    const { called, handleMessage } = record();
    handleMessage(type, event, {});
    expect(called).toEqual([]);
    // Only the first argument is compared, because the details logged with it vary from row to
    // row.
    expect(error.mock.calls.map(([text]) => text as string)).toEqual(logged ? [logged] : []);
  });

  it("keeps the session's key out of the log, also when a sign-in is answered without its type", () => {
    // With no type the message is logged as invalid, together with its data. Both the outer key
    // and the one nested in user must be masked, while the id stays readable.
    record().handleMessage(undefined, 'loginSuccess', { id: 'u1', sessionToken: 'S1', user: { token: 'S1' } });
    const hidden = { id: 'u1', sessionToken: '(hidden)', user: { token: '(hidden)' } };
    expect(error).toHaveBeenCalledWith('Invalid message received:', { event: 'loginSuccess', data: hidden });
  });
});

describe('at a joined table', () => {
  let test: TestHandler;
  const receive = (event: string, data: unknown): void => test.environment.socket.receive('room', event, data);
  const room = () => test.handler.getRoomState('r1');

  // Joins r1, confirms it and then opens it as a single view, so that leaving the table also has a
  // section to change.
  beforeEach(() => {
    test = createTestHandler();
    test.signIn();
    test.handler.joinRoom('r1');
    receive('joinSuccessful', createTableFrame('r1'));
    test.handler.setSection('poker_single_room_view:r1');
  });

  it('counts down to the next game, from the newest message', () => {
    receive('gameStarting', { roomId: 'r1', seconds: 2.1 });
    // Seconds are rounded up: 2.1 is shown as 3.
    expect(room()?.gameStartingIn).toBe(3);
    test.environment.timers.advance(2000);
    receive('gameStarting', { roomId: 'r1', seconds: 5 });
    // 4999 ms after the second message the first countdown would have run out long ago. That 5 is
    // still shown proves the newer message replaced it; one millisecond later the value is
    // cleared.
    test.environment.timers.advance(4999);
    expect(room()?.gameStartingIn).toBe(5);
    test.environment.timers.advance(1);
    expect(room()?.gameStartingIn).toBeNull();
  });

  it('leaves with the confirmation, not before', () => {
    // Standing up and a deferred leave both arrive as leaveSuccessful, yet the player is still at
    // the table. Only the plain confirmation removes the room and returns to a lobby.
    receive('leaveSuccessful', { roomId: 'r1', action: 'stand' });
    receive('leaveSuccessful', { roomId: 'r1', deferred: true });
    expect(room()?.pendingNotification?.message).toBe('You will leave the table after the current hand ends');
    receive('leaveSuccessful', { roomId: 'r1' });
    expect(room()).toBeUndefined();
    expect(test.model.getState().user).toMatchObject({ section: 'lobby_poker_aof', singleViewRoomId: null });
  });

  it('says why no seat was given', () => {
    receive('sitFailed', { roomId: 'r1', reason: 'noSeatsAvailable' });
    // "constructor" exists on every plain object, so it checks that an unknown reason gets the
    // general text and not an inherited member.
    receive('sitFailed', { roomId: 'r1', reason: 'constructor' });
    expect(test.alerts).toEqual(['Notifications:seat.noSeatsAvailable', 'Notifications:seat.failed']);
  });

  it('closes the window of a table that cannot be joined', () => {
    // r2 was never joined but has a window, which the failure has to close. The event is written
    // with a capital letter on purpose.
    test.windows.add('r2');
    receive('JoinFailed', { roomId: 'r2' });
    expect(test.windows.has('r2')).toBe(false);
  });
});

it("tells the player when the server's own seating goes wrong", () => {
  const test = createTestHandler({
    createTournaments: (context) => ({
      ...createInertTournaments(context),
      // This is called before the table is joined, so an error thrown here stops the join and has
      // to surface as a notice.
      handleTournamentAccessProtocolResult: () => {
        throw new Error('broken');
      },
    }),
  });
  test.signIn().receive('room', 'joinInClient', {});
  expect(test.notices[0]?.message).toBe('Failed to join tournament table. Please try refreshing the page.');
  expect(test.notices[0]?.options?.variant).toBe('error');
});
