/*
 * Drives the whole client against a fake socket, timers, storage and windows, and checks how a
 * session begins, outlives a lost link and ends. Most tests sign in, open tables through a pair of
 * request and answer, feed in server messages, and then compare the model state with the events
 * sent on the current socket. Time passes only when the fake timers are advanced, whereas promise
 * callbacks need a real turn of the event loop. Both matter for signing out, which waits for a
 * promise and has a time limit.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { createTableFrame, createTestHandler, type TestHandler } from '../testing/createTestHandler';
import { createInertCash } from './inertCash';
import { createInertDebugCardAccess } from './debugCardAccess';

// Forced logouts and similar paths log through console.error on purpose, so the spy keeps the test
// output readable. It is set anew each time because the restore after each test removes it.
beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

/** Lets the steps run that wait for a promise. */
const settle = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));

/**
 * Plays both halves of a join, the player's request and the server's answer with a table frame, so
 * that the room stands in joinedRooms afterwards.
 */
function joinTable({ handler, environment }: TestHandler, roomId: string): void {
  handler.joinRoom(roomId);
  environment.socket.receive('room', 'joinSuccessful', createTableFrame(roomId));
}

/** The link breaks, and the next one is open. */
function reconnect({ environment }: TestHandler): void {
  environment.socket.drop();
  // Two seconds are enough for the client to try again. From here on environment.socket is the new
  // socket, on which nobody has signed in yet, while the state still holds the former user.
  environment.timers.advance(2000);
  environment.socket.open();
}

describe('signing in', () => {
  it('opens the home lobby and subscribes in order', () => {
    const test = createTestHandler();
    const socket = test.signIn({ balance: '1234.5', level: 7 });
    // The balance came as the text '1234.5' and must be stored as a number. The section is the
    // home lobby because no account was shown before this sign-in.
    expect(test.model.getState().user).toMatchObject({
      id: 'u1',
      authenticated: true,
      balance: 1234.5,
      section: 'lobby_home',
      level: 7,
    });
    expect(test.model.getState().connected).toBe(true);
    // The whole list is compared, so an additional message or another order fails too. With no
    // table open, nothing is sent between the lobby and the user count.
    expect(socket.events).toEqual(['app/clientCapabilities', 'lobby/join', 'app/getUserConnectedCount']);
  });

  it('keeps the session token out of the state', () => {
    const test = createTestHandler();
    test.signIn({ sessionToken: 'S1' });
    // Searching the serialised state finds the token at whatever depth it might have been stored.
    expect(JSON.stringify(test.model.getState())).not.toContain('S1');
    expect(test.environment.localStorage.getItem('sessionToken')).toBe('S1');
  });

  it('takes a welcome that says no more than who he is', () => {
    const test = createTestHandler();
    test.signIn({ authenticated: undefined, id: 7 });
    // Without an id the second welcome counts as a renewal of account '7'. Name and balance must
    // then stay as the first sign-in left them, and authenticated is true because the success
    // itself says so.
    test.signIn({ authenticated: undefined, id: undefined, username: null, balance: undefined });
    expect(test.model.getState().user).toMatchObject({
      id: '7',
      authenticated: true,
      username: 'north',
      balance: 1000,
    });
  });

  it('survives a user record full of nonsense', () => {
    const test = createTestHandler();
    // An object whose toString is null makes String() throw, so this name tests more than a wrong
    // type. Each unusable value must end as the initial one: an empty name, a balance of 0, no
    // tickets and a volume of 0.7.
    test.signIn({ username: { toString: null }, balance: 'none', tickets: [null], pokerUserSettings: 5 });
    const { user } = test.model.getState();
    expect(user).toMatchObject({ username: '', balance: 0, tickets: [] });
    expect(user.pokerUserSettings.clientVolume).toBe(0.7);
  });

  it('shows a refusal on the login screen, and takes the next attempt on the same link', () => {
    const { handler, model, connection, environment } = createTestHandler();
    connection.setupWebSocket();
    environment.socket.open();
    handler.login('north', 'wrong');
    environment.socket.receive('authentication', 'loginFailed', { reason: 'invalidCredentials' });
    // The refusal resets the state at once and sets the error flag 100 ms later, so without this
    // step the flag would still be unset.
    environment.timers.advance(100);
    expect(model.getState().user).toMatchObject({ section: 'login', hasCredentialError: true });

    handler.login('north', 'right');
    // This failure only says that a sign-in is already running. It must not end the attempt, and
    // the 100 ms after it would bring the error back if it were taken for a refusal.
    environment.socket.receive('authentication', 'loginFailed', { code: 'authentication-in-progress' });
    environment.timers.advance(100);
    expect(model.getState().user.hasCredentialError).toBe(false);
    environment.socket.receive('authentication', 'loginSuccess', { authenticated: true, id: 'u1' });
    expect(model.getState().user.authenticated).toBe(true);
    environment.timers.advance(10_000);
    // The refusal has stopped the heartbeat, so a ping as the last frame shows that the second
    // sign-in has started it again.
    expect(environment.socket.frames.at(-1)).toBe('ping');
  });

  it('leaves quick join open when the server says it again', () => {
    const test = createTestHandler();
    const socket = test.signIn();
    socket.receive('lobby', 'joinSuccessful', { type: 'normal', lobbyData: { rooms: [] } });
    expect(test.model.getState().cashQuickJoinDiscoveryAvailable).toBe(true);
    // The same account on the same link is a renewal, which must not take back what the lobby's
    // answer has opened.
    socket.receive('authentication', 'loginSuccess', { authenticated: true, id: 'u1' });
    expect(test.model.getState().cashQuickJoinDiscoveryAvailable).toBe(true);
  });

  it('is not asked for again while signed in', () => {
    const test = createTestHandler();
    const socket = test.signIn();
    // The login returns before it touches anything, because the user is authenticated and
    // connected. Otherwise it would reset the state and u1 would be gone.
    test.handler.login('south', 'secret');
    expect(test.model.getState().user.id).toBe('u1');
    expect(socket.events).not.toContain('authentication/login');
  });
});

describe('a lost link', () => {
  it('brings lobby and tables back, then asks after the money', () => {
    const cashSteps: string[] = [];
    const test = createTestHandler({
      createCash: ({ connection, lifetimes }) => {
        // Losing the link ends the link lifetime, which makes the moment of suspension visible in
        // cashSteps.
        lifetimes.link.atEnd(() => cashSteps.push('suspend'));
        return {
          ...createInertCash(),
          beginCashSession: (accountId) => cashSteps.push(`begin ${accountId}`),
          // Sending a message here gives the resumption a place among the socket events, so its
          // order after the tables can be checked.
          resumeCashSession: () => connection.send('room', 'cashRecoveryStatus', { queryId: 'q1' }),
        };
      },
    });
    test.signIn();
    joinTable(test, 'r1');
    joinTable(test, 'r2');
    test.handler.setSection('lobby_tournament_rooms');
    // Drops the step that the first sign-in recorded, so that only those of the lost link and the
    // return are compared.
    cashSteps.length = 0;

    test.environment.socket.drop();
    expect(test.model.getState()).toMatchObject({ connected: false, cashQuickJoinDiscoveryAvailable: false });
    // A lost link clears the connected flag but not the tables, since they are the list that the
    // next sign-in rejoins.
    expect(test.model.getState().joinedRooms).toHaveLength(2);
    test.environment.timers.advance(2000);
    const socket = test.signIn();
    expect(test.environment.sockets).toHaveLength(2);
    // Lobby first, then r1 and r2, then the money, and the user count last, as the success handler
    // sends it after everything else.
    expect(socket.events).toEqual([
      'app/clientCapabilities',
      'lobby/join',
      'room/join',
      'room/join',
      'room/cashRecoveryStatus',
      'app/getUserConnectedCount',
    ]);
    expect(socket.find('lobby/join')?.data).toEqual({ type: 'tournament_rooms' });
    expect(socket.find('room/join')?.data).toEqual({
      roomId: 'r1',
      protocolVersion: 2,
      clientType: 'human',
      stateProfile: 'human-ui',
      gameplayEvents: true,
    });
    expect(test.model.getState().user.section).toBe('lobby_tournament_rooms');
    expect(cashSteps).toEqual(['suspend', 'begin u1']);
  });

  it('lets the player sign in by hand when no stored session is left', () => {
    const test = createTestHandler();
    test.signIn();
    reconnect(test);
    // The state still says authenticated, but the link counts as lost and no renewal is running,
    // so the login must go through.
    test.handler.login('north', 'secret');
    expect(test.environment.socket.events).toEqual(['authentication/login']);
  });

  it('is not disturbed by an impatient player while the session is being renewed', () => {
    const test = createTestHandler();
    // Makes the client renew the session by itself as soon as a link is open, which is what the
    // manual login below runs into.
    test.connection.on.connected = () => test.connection.signInAutomatically();
    test.signIn();
    joinTable(test, 'r1');
    reconnect(test);
    test.handler.login('north', 'secret');
    // The manual login is ignored while the renewal is under way. Had it gone on, it would have
    // reset the state and lost table r1.
    expect(test.environment.socket.events).toEqual(['authentication/loginWithToken']);
    expect(test.model.getState().joinedRooms).toHaveLength(1);
  });

  it('shows nothing of the former player when the session has become somebody else’s', () => {
    const test = createTestHandler();
    test.signIn();
    joinTable(test, 'r1');
    test.handler.setSection('poker_single_room_view:r1');
    reconnect(test);
    // The id differs from u1, so the user is built from the initial state and the tables are
    // emptied before the rejoining step, which then finds none to ask for.
    test.environment.socket.receive('authentication', 'loginSuccess', { authenticated: true, id: 'u9' });

    const { joinedRooms, casinoSessions, user } = test.model.getState();
    expect(joinedRooms).toEqual([]);
    expect(casinoSessions).toEqual([]);
    expect(user).toMatchObject({ id: 'u9', username: '', balance: 0, section: 'lobby_home', singleViewRoomId: null });
    expect(test.environment.socket.events).not.toContain('room/join');
  });

  it('shows the next player his own seat at a table that the former one had open', () => {
    const cash = { isCashAdmissionUnresolved: () => true, hasSnapshotViewerSeat: () => true };
    const test = createTestHandler({ createCash: () => ({ ...createInertCash(), ...cash }) });
    const socket = test.signIn();
    joinTable(test, 'r1');
    socket.receive('authentication', 'loginSuccess', { authenticated: true, id: 'u2' });
    expect(test.model.getState().joinedRooms).toEqual([]);

    // The account changed without a lost link. If r1 counted as left by u2, this update would be
    // dropped and his table would stay closed.
    socket.receive('room', 'stateUpdate', createTableFrame('r1'));
    expect(test.model.getState().joinedRooms).toHaveLength(1);
  });

  it('brings a tournament table back only when the lobby says that it is open to the player', () => {
    const test = createTestHandler();
    test.signIn();
    const tournament = { isTournamentTable: true, hasPasswordAccess: undefined };
    for (const [roomId, gameId] of [
      ['r1', 't1'],
      ['r2', 't2'],
    ] as const) {
      joinTable(test, roomId);
      // Turns the joined room into a tournament table directly in the state, with password access
      // left undecided, so that only the lobby's word can settle it.
      test.model.setState(({ joinedRooms }) => ({
        joinedRooms: joinedRooms.map((room) =>
          room.roomId === roomId ? { ...room, ...tournament, tournamentGameId: gameId } : room,
        ),
      }));
    }
    test.environment.socket.receive('lobby', 'lobbyUpdate', {
      type: 'home',
      rooms: [],
      upcomingTournaments: [
        { gameId: 't1', isPasswordProtected: false },
        { gameId: 't2', isPasswordProtected: true },
      ],
    });
    reconnect(test);
    test.environment.socket.receive('authentication', 'loginSuccess', { authenticated: true, id: 'u1' });

    const joins = test.environment.socket.messages.filter(({ event, type }) => type === 'room' && event === 'join');
    // Tournament t1 is open and t2 is password protected, so of the two tables only r1 is asked
    // for again, with a request id in the form of a UUID.
    expect(joins.map(({ data }) => data)).toEqual([
      expect.objectContaining({ roomId: 'r1', requestId: expect.stringMatching(/^[0-9a-f-]{36}$/) }),
    ]);
  });
});

describe('the end of a session', () => {
  it.each<[string, (test: TestHandler) => void]>([
    ['signs out', ({ handler }) => handler.logout()],
    ['is thrown out', ({ environment }) => environment.socket.receive('authentication', 'forceLogout', {})],
    [
      'signs in by hand after a lost link',
      (test) => {
        // The lost link alone leaves the account's lifetime running. It is the manual login after
        // it that must end it.
        reconnect(test);
        test.handler.login('south', 'secret');
      },
    ],
    [
      'gives way to somebody else',
      ({ environment }) =>
        environment.socket.receive('authentication', 'loginSuccess', { authenticated: true, id: 'u9' }),
    ],
  ])('leaves no money and no seat open in the name of who %s', async (_, end) => {
    const endCashSession = vi.fn();
    const test = createTestHandler({
      createCash: ({ lifetimes }) => {
        lifetimes.account.atEnd(endCashSession);
        return createInertCash();
      },
    });
    test.signIn();
    joinTable(test, 'r1');
    test.handler.setQuickJoinAssignment('r1', { requestId: 'q1', focus: true });
    test.windows.clear();
    // This join stays unanswered, so whatever window it has reserved must be given back when the
    // session ends. Clearing the windows first keeps r1 out of that check.
    test.handler.joinRoom('r2');
    end(test);
    // Signing out finishes in a promise callback, while the other three ends are done by now.
    // Waiting does them no harm.
    await settle();
    expect([...test.windows]).toEqual([]);
    expect(endCashSession).toHaveBeenCalledTimes(1);
    expect(test.handler.getQuickJoinAssignment('r1')).toBeUndefined();
    expect(test.model.getState().joinedRooms).toEqual([]);
  });

  it('waits for the debug cards to be switched off', async () => {
    // The promise runs its function at once, so finish is the real resolver by the time the test
    // calls it.
    let finish = (): void => {};
    const ended = new Promise<void>((resolve) => {
      finish = resolve;
    });
    const debugCards = { ...createInertDebugCardAccess(), endAuthenticatedSession: () => ended };
    const test = createTestHandler({ createDebugCardAccess: () => debugCards });
    const socket = test.signIn();
    test.handler.logout();
    // The second call must return while the first is still waiting, or two logout messages would
    // go out.
    test.handler.logout();
    await settle();
    // The fake clock has not moved, so the time limit cannot have released the logout. Only the
    // unfinished request holds it back.
    expect(socket.events).not.toContain('authentication/logout');

    finish();
    await settle();
    expect(socket.events.filter((event) => event === 'authentication/logout')).toHaveLength(1);
    expect(test.model.getState().user).toMatchObject({ id: '', section: 'login' });
    expect(test.environment.localStorage.getItem('sessionToken')).toBeNull();
  });

  it.each([
    { name: 'hangs', endAuthenticatedSession: () => new Promise<void>(() => {}) },
    { name: 'fails', endAuthenticatedSession: () => Promise.reject(new Error('down')) },
  ])('comes after at most 3 seconds when that request $name', async ({ endAuthenticatedSession }) => {
    const handlePageExit = vi.fn();
    const debugCards = { ...createInertDebugCardAccess(), endAuthenticatedSession, handlePageExit };
    const test = createTestHandler({ createDebugCardAccess: () => debugCards });
    const socket = test.signIn();
    test.handler.logout();
    // The clock moves before any promise callback can run, so even for the rejected request the
    // time limit comes first. That is why both cases expect the page exit call.
    test.environment.timers.advance(3000);
    await settle();
    expect(socket.events).toContain('authentication/logout');
    // The last chance to tell the server, which nobody waits for.
    expect(handlePageExit).toHaveBeenCalledTimes(1);
  });

  it.each(['tokenExpired', 'notAuthenticated'])(
    'brings the lists anew to who signs in on the same link: %s',
    (event) => {
      const test = createTestHandler();
      const socket = test.signIn();
      const listen = (): void =>
        socket.receive('lobby', 'joinSuccessful', { type: 'normal', lobbyData: { rooms: [] } });
      listen();
      socket.receive('authentication', event);
      test.handler.login('north', 'secret');
      socket.receive('authentication', 'loginSuccess', { authenticated: true, id: 'u1' });
      // One lobby join for each of the two sign-ins on this socket. The login has reset the state
      // in between, so the lists must be asked for again.
      expect(socket.events.filter((name) => name === 'lobby/join')).toHaveLength(2);
      listen();
      expect(test.model.getState().cashQuickJoinDiscoveryAvailable).toBe(true);
    },
  );

  it('is for good when the server throws the client out', () => {
    const test = createTestHandler();
    const socket = test.signIn();
    socket.receive('authentication', 'forceLogout', {});
    // A minute is far longer than the delay after which a lost link is tried again, and also
    // covers the 100 ms before the flag is set.
    test.environment.timers.advance(60_000);
    expect(test.model.getState().user).toMatchObject({ authenticated: false, hasFocedLogoutMaxClients: true });
    expect(test.environment.sockets).toHaveLength(1);
    expect(test.environment.localStorage.getItem('sessionToken')).toBeNull();
  });
});
