/*
 * Drives a ServerConnection through a fake environment whose sockets, timers, network, storage and
 * page address the tests control. Results are read from the sockets opened, the messages on the
 * current one and the callbacks in connection.on. Time moves only when a test advances or freezes
 * the timers, so waits can be checked exactly. Each test gets a fresh environment and connection;
 * one that needs a stored token from the start creates the connection again after filling the
 * storage. Where a confirmed session is needed, the test plays the server's loginSuccess itself.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { TestEnvironment } from '../testing/testEnvironment';
import { ServerConnection } from './ServerConnection';

const SOCKET_URL = 'wss://poker.example/socket?region=eu';

let environment: TestEnvironment;
let connection: ServerConnection;

beforeEach(() => {
  // ReconnectingSocket logs failed links through console.error, and many tests provoke such
  // failures on purpose. The spies are taken away after each test.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  environment = new TestEnvironment();
  connection = new ServerConnection(SOCKET_URL, environment);
});
afterEach(() => vi.restoreAllMocks());

function open(): void {
  connection.setupWebSocket();
  environment.socket.open();
}

/** In a browser that keeps this token. */
function openPage(storedToken: string): void {
  // The token must be stored before the connection is created. One that turns up later counts as
  // another page's, as the test of a page without a player shows.
  environment.localStorage.setItem('sessionToken', storedToken);
  createPage();
}

function createPage(): void {
  connection = new ServerConnection(SOCKET_URL, environment);
}

/**
 * The given fields are spread last, so a caller can add to the default reply, such as a
 * sessionToken, or override it.
 */
function signIn(data: Record<string, unknown> = {}): void {
  open();
  environment.socket.receive('authentication', 'loginSuccess', { authenticated: true, id: 'u1', ...data });
}

/** How long the client waits before each of its next attempts, when every one is refused. */
function measureWaits(count: number): number[] {
  // A wait must already be running on entry, or the loop below does not end. Steps of 100 ms round
  // each result up to the next hundred. Each refusal starts the next wait, so one is still running
  // on return.
  const waits: number[] = [];
  for (let attempt = 0; attempt < count; attempt += 1) {
    const sockets = environment.sockets.length;
    const start = environment.timers.now();
    while (environment.sockets.length === sockets) environment.timers.advance(100);
    waits.push(environment.timers.now() - start);
    environment.socket.refuse();
  }
  return waits;
}

describe('reconnecting', () => {
  it('waits longer and longer while the server cannot be reached', () => {
    connection.setupWebSocket();
    environment.socket.refuse();
    // A refusal raises the exponent twice. The first waits 2000 × 2^0 = 2000, the second 2000 ×
    // 2^2 = 8000, and the third would wait 2000 × 2^4 = 32,000, which is cut to 30,000. Any jitter
    // from random() would show in these figures.
    expect(measureWaits(4)).toEqual([2000, 8000, 30_000, 30_000]);
  });

  it('tells that a link has ended before it tells of the next one', () => {
    const told: string[] = [];
    connection.on.connected = () => told.push('connected');
    connection.on.disconnected = () => told.push('disconnected');
    open();
    environment.socket.fail();
    environment.goOnline();
    environment.socket.open();
    // goOnline() has opened the next link without a wait. This second leaves room for a late close
    // from the failed socket, which must not be told as another disconnect.
    environment.timers.advance(1000);
    expect(told).toEqual(['connected', 'disconnected', 'connected']);
  });

  it('starts gently after an open link has dropped', () => {
    open();
    environment.socket.drop();
    // A drop raises the exponent once and a refusal twice, so it runs 0, 1, 3, 5: 2000, 4000,
    // 16,000, and 64,000 cut to 30,000.
    expect(measureWaits(4)).toEqual([2000, 4000, 16_000, 30_000]);
  });

  it('says once per outage that it is reconnecting', () => {
    const reconnecting = vi.fn();
    connection.on.reconnecting = reconnecting;
    open();
    environment.socket.drop();
    measureWaits(2);
    expect(reconnecting).toHaveBeenCalledTimes(1);

    // The wait now running is 16 seconds, so the new socket has been connecting for 14 when it is
    // opened, just inside the 15 it is allowed. Its opening ends the outage, and the next drop is
    // announced again.
    environment.timers.advance(30_000);
    environment.socket.open();
    environment.socket.drop();
    expect(reconnecting).toHaveBeenCalledTimes(2);
  });

  it('rests while the browser is offline, and connects at once when it is back', () => {
    const reconnecting = vi.fn();
    connection.on.reconnecting = reconnecting;
    open();
    environment.goOffline();
    // Going offline closes the link and announces the outage but sets no timer, so two minutes
    // bring no attempt. The network's return opens the socket without any advance of time.
    environment.timers.advance(120_000);
    expect(environment.sockets).toHaveLength(1);
    expect(reconnecting).toHaveBeenCalledOnce();

    environment.goOnline();
    expect(environment.sockets).toHaveLength(2);
  });

  it('tries again when nobody answers', () => {
    connection.setupWebSocket();
    // An unanswered socket is closed after 15,000 ms and the first wait adds 2000. The second
    // advance shows that the same limit leaves a socket alone once it is open.
    environment.timers.advance(17_000);
    expect(environment.sockets).toHaveLength(2);
    environment.socket.open();
    environment.timers.advance(17_000);
    expect(environment.sockets).toHaveLength(2);
  });

  it('tries again when the address cannot even be opened', () => {
    // Only the first call throws. No socket exists then, so the retry has to come from the error
    // path alone, and the one socket counted below is that retry.
    vi.spyOn(environment, 'openSocket').mockImplementationOnce(() => {
      throw new Error('blocked');
    });
    connection.setupWebSocket();
    environment.timers.advance(2000);
    expect(environment.sockets).toHaveLength(1);
  });

  it('ignores what a replaced socket still says', () => {
    open();
    const old = environment.socket;
    connection.closeConnection();
    open();
    const message = vi.fn();
    connection.on.message = message;
    // Callbacks of a socket that is no longer the current one are ignored. Otherwise this drop
    // would mark the new link as closed and schedule a third socket.
    old.receive('app', 'message', 'late');
    old.drop();
    expect(message).not.toHaveBeenCalled();
    expect(environment.socket.readyState).toBe(1);
    expect(environment.sockets).toHaveLength(2);
  });

  it('waits with a quick sign-in until the client is complete', () => {
    connection.logIn('north', 'secret');
    // The network's return normally opens a link at once, but not before setupWebSocket() has
    // started the connection. The sign-in is kept and goes out on the first link.
    environment.goOffline();
    environment.goOnline();
    expect(environment.sockets).toHaveLength(0);
    open();
    expect(environment.socket.events).toEqual(['authentication/login']);
  });

  it('stays away after a sign-out until the next sign-in', () => {
    signIn();
    connection.logOut('u1');
    environment.timers.advance(120_000);
    expect(environment.sockets).toHaveLength(1);

    // The sign-in opens a new link by itself, without another setupWebSocket(), and is sent as
    // soon as that link is open.
    connection.logIn('north', 'secret');
    environment.socket.open();
    expect(environment.socket.events).toEqual(['authentication/login']);
  });

  it('does nothing any more once disposed of', () => {
    open();
    connection.dispose();
    connection.logIn('north', 'secret');
    environment.goOnline();
    environment.timers.advance(120_000);
    expect(environment.sockets).toHaveLength(1);
  });
});

describe('the heartbeat', () => {
  const pings = (): number => environment.socket.frames.filter((frame) => frame === 'ping').length;

  it('closes a link on which the server has gone silent', () => {
    open();
    environment.timers.advance(30_000);
    expect(environment.socket.readyState).toBe(1);
    environment.timers.advance(10_000);
    expect(environment.socket.readyState).toBe(3);
  });

  it('notices a dead link as soon when the clock has been set back', () => {
    open();
    // An hour is taken off ownClockStart, yet the 40 seconds that close a silent link in the test
    // above must still be enough.
    environment.ownClockStart -= 3_600_000;
    environment.timers.advance(40_000);
    expect(environment.socket.readyState).toBe(3);
  });

  it('keeps a link that opens after a long outage', () => {
    open();
    environment.timers.advance(25_000);
    environment.socket.drop();
    environment.timers.advance(2000);
    environment.socket.refuse();
    // After the refusal a socket comes at 4 s, is given up at 19 s, and the next follows 16 s
    // later, at 35 s. That one has been connecting for 5 s when it opens. Silence must count from
    // its opening, not from the first link.
    environment.timers.advance(40_000);
    environment.socket.open();
    environment.timers.advance(25_000);
    expect(environment.socket.readyState).toBe(1);
  });

  it('keeps the link of a hidden tab, whose timers run once a minute', () => {
    open();
    for (let minute = 0; minute < 5; minute += 1) {
      environment.timers.freeze(60_000);
      environment.socket.receiveFrame('pong');
    }
    expect(environment.socket.readyState).toBe(1);

    // No pong comes between these two, so two silent minutes close the link, where a pong after
    // each minute kept it.
    environment.timers.freeze(60_000);
    environment.timers.freeze(60_000);
    expect(environment.socket.readyState).toBe(3);
  });

  it('beats again when a sign-in succeeds after a refused one on the same socket', () => {
    open();
    environment.socket.receive('authentication', 'loginFailed', { reason: 'invalidCredentials' });
    connection.clearHeartbeat();
    environment.timers.advance(20_000);
    expect(pings()).toBe(0);

    environment.socket.receive('authentication', 'loginSuccess', { authenticated: true, id: 'u1' });
    // Success starts the stopped heartbeat again on the same socket. Its first ping is due after a
    // full ten seconds, so there is exactly one.
    environment.timers.advance(10_000);
    expect(pings()).toBe(1);
  });

  it('serves the upkeep of money only on a confirmed session', () => {
    const maintenance = vi.fn();
    connection.on.maintenance = maintenance;
    open();
    environment.timers.advance(10_000);
    expect(maintenance).not.toHaveBeenCalled();
    environment.socket.receive('authentication', 'loginSuccess', { authenticated: true, id: 'u1' });
    // The same ten seconds that brought no maintenance before the sign-in bring one call after it.
    environment.timers.advance(10_000);
    expect(maintenance).toHaveBeenCalledTimes(1);
  });
});

describe('a press at a table', () => {
  const press = (): void => {
    const turn = { roomId: 'r1', gameId: 'g1', handId: 'h1', turnId: 't1', actionRequestId: 'a1', userId: 'u1' };
    connection.send('room', 'playerTurnResponse', { ...turn, action: 'call', amount: 2 });
  };

  it('shows within seconds that the link is dead, and leaves the next one alone', () => {
    open();
    environment.timers.advance(1000);
    press();
    environment.timers.advance(4000);
    press();
    // The first press was at 1000 ms and the clock now reaches 7900. The link dies at 8000, seven
    // seconds after that press, so the second press at 5000 does not extend the limit.
    environment.timers.advance(2900);
    expect(environment.socket.readyState).toBe(1);
    environment.timers.advance(100);
    expect(environment.socket.readyState).toBe(3);

    environment.timers.advance(2000);
    environment.socket.open();
    // The second press would have run out at 12 s, during the life of the new link opened at 10 s.
    // It must not close that one.
    environment.timers.advance(25_000);
    expect(environment.sockets).toHaveLength(2);
    expect(environment.socket.readyState).toBe(1);
  });

  it.each<[string, () => void]>([
    [
      'has a long way, and has stood still for five seconds',
      () => {
        // 6600 ms is still inside the seven seconds that a press allows, so this late pong saves
        // the link.
        environment.timers.advance(6600);
        environment.socket.receiveFrame('pong');
      },
    ],
    [
      'answers no "ping"',
      () => {
        environment.timers.advance(1000);
        // A frame of another kind also proves that the link lives; it need not be a pong.
        environment.socket.receive('room', 'stateUpdate', {});
      },
    ],
    [
      'has slept with the page right after the press',
      () => {
        // The clock leaps far beyond the limit while the page cannot receive anything. That must
        // not condemn the link before its frames are heard.
        environment.timers.freeze(60_000);
        environment.socket.receiveFrame('pong');
        environment.socket.receiveFrame('pong');
        environment.socket.receiveFrame('pong');
      },
    ],
  ])('keeps a link that %s', (_, speak) => {
    open();
    press();
    speak();
    environment.timers.advance(9000);
    expect(environment.sockets).toHaveLength(1);
    expect(environment.socket.readyState).toBe(1);
  });
});

describe('a page that has slept', () => {
  const confirmed = vi.fn();

  beforeEach(() => {
    confirmed.mockClear();
    connection.on.confirmed = confirmed;
    open();
  });

  it.each<[string, () => void]>([
    ['the browser had stopped it', () => environment.timers.freeze(6000)],
    [
      'the computer slept, and its timers with it',
      () => {
        // ownClockStart jumps six seconds while the timers advance by one. That gap reveals the
        // sleep, since no timer came late.
        environment.ownClockStart += 6000;
        environment.timers.advance(1000);
      },
    ],
  ])('asks at once whether its link lives: %s', (_, sleep) => {
    sleep();
    expect(environment.socket.frames).toContain('ping');
    // The doubt is told once, straight after waking, and the pong then turns it into a single
    // true. The link itself is kept.
    expect(confirmed.mock.calls).toEqual([[false]]);
    environment.socket.receiveFrame('pong');
    environment.timers.advance(10_000);
    expect(confirmed.mock.calls).toEqual([[false], [true]]);
    expect(environment.sockets).toHaveLength(1);
  });

  it('opens another link at once when the answer doesn’t come, whatever else was on its way', () => {
    // These ten seconds send an ordinary ping that stays unanswered. Its late pong must not pass
    // for the answer to the question asked on waking.
    environment.timers.advance(10_000);
    environment.timers.freeze(6000);
    environment.socket.receive('app', 'message', 'late');
    // To the ping of before the sleep.
    environment.socket.receiveFrame('pong');
    // Neither late frame counts as the answer, so the link is given up and replaced within four
    // seconds, and true is never told.
    environment.timers.advance(4000);
    expect(environment.sockets).toHaveLength(2);
    expect(confirmed.mock.calls).toEqual([[false]]);
  });

  it('doesn’t wait for a link that was lost before', () => {
    environment.socket.drop();
    // Three refusals after the drop leave a wait of 30 seconds running. Waking after six must cut
    // it short and open one more socket.
    measureWaits(3);
    const { length } = environment.sockets;
    environment.timers.freeze(6000);
    expect(environment.sockets).toHaveLength(length + 1);
  });
});

describe('messages while the link is down', () => {
  it('are sent in order once it is back, behind the sign-in', () => {
    // This handler runs as the link opens and must come before the queue is emptied, since the
    // sign-in has to be the first message.
    connection.on.connected = () => connection.logIn('', '', 'P1');
    connection.standFromRoom('r1');
    connection.requestRoomState('r1');
    open();
    expect(environment.socket.events).toEqual(['authentication/loginWithVlmToken', 'room/stand', 'room/requestState']);
  });

  it('never include one that moves money', () => {
    connection.sitOnRoom('r1', 2, 500);
    connection.send('room', 'quickJoinStatus', {});
    connection.send('room', 'topUpAlways', { roomId: 'r1', requestId: 'tp-1' }, 'r1');
    open();
    connection.sitOnRoom('r1', 2, 500);
    expect(connection.sendPoolBalanceUpdate('r1', 500, 'request')).toBe(false);
    // The empty list covers both cases: what was sent without a link was not queued, and what was
    // sent on an open link without a session was held back.
    expect(environment.socket.events).toEqual([]);

    environment.socket.receive('authentication', 'loginSuccess', { authenticated: true, id: 'u1' });
    connection.sitOnRoom('r1', 2, 500);
    expect(environment.socket.find('room/sit')?.data).toEqual({ roomId: 'r1', seatIndex: 2, buyInAmount: 500 });
  });

  it('are the newest 200', () => {
    // This makes 201 messages, r0 to r200. The oldest is dropped for the newest, so the queue
    // begins with r1.
    for (let table = 0; table <= 200; table += 1) connection.standFromRoom(`r${table}`);
    open();
    expect(environment.socket.messages).toHaveLength(200);
    expect(environment.socket.messages[0]?.data).toEqual({ roomId: 'r1' });
  });

  it('leave out the lobby, which is joined anew', () => {
    open();
    environment.socket.drop();
    connection.send('lobby', 'join', { type: 'normal' });
    connection.send('lobby', 'chatMessage', 'hello');
    environment.timers.advance(2000);
    environment.socket.refuse();
    // The wait after the refusal is 4 seconds, so the third socket has been connecting for 6 when
    // it opens. The chat message has outlived the failed attempt, while the raw join was never
    // queued.
    environment.timers.advance(10_000);
    environment.socket.open();
    expect(environment.socket.events).toEqual(['lobby/chatMessage']);
  });
});

describe('signing in', () => {
  // S0 is stored in each row, which shows the order of preference: a product token beats name and
  // password, and these beat the stored token.
  it.each([
    { given: ['north', 'secret', 'P1'], stored: 'S0', event: 'loginWithVlmToken', data: { token: 'P1' } },
    { given: ['', ''], stored: 'S0', event: 'loginWithToken', data: { token: 'S0' } },
    { given: ['north', 'secret'], stored: 'S0', event: 'login', data: { username: 'north', password: 'secret' } },
  ] as const)('sends $event', ({ given, stored, event, data }) => {
    openPage(stored);
    open();
    connection.logIn(...(given as unknown as [string, string, string?]));
    expect(environment.socket.messages).toEqual([{ type: 'authentication', event, data }]);
  });

  it('sends nothing without a password, and nothing while another sign-in runs', () => {
    openPage('S0');
    open();
    connection.logIn('north', '');
    expect(environment.socket.events).toEqual([]);
    connection.logIn('north', 'secret');
    // The first sign-in has no answer yet, so this repetition is not sent.
    connection.logIn('north', 'secret');
    expect(environment.socket.events).toEqual(['authentication/login']);
  });

  it('keeps the new session and tidies the address', () => {
    environment.pageAddress = 'https://play.example/table?token=P1&x=1#f';
    environment.sessionStorage.setItem('vlmPoker.suppressAutoLogin', '1');
    // Success stores the new token, lifts the block on automatic sign-in and announces the
    // client's capabilities. Only the token parameter leaves the address; x=1 and the fragment
    // stay.
    signIn({ sessionToken: 'S1' });
    expect(environment.localStorage.getItem('sessionToken')).toBe('S1');
    expect(environment.sessionStorage.getItem('vlmPoker.suppressAutoLogin')).toBeNull();
    expect(environment.pageAddress).toBe('https://play.example/table?x=1#f');
    expect(environment.socket.find('app/clientCapabilities')?.data).toEqual({
      protocolVersion: 2,
      clientType: 'human',
      stateProfile: 'human-ui',
      gameplayEvents: true,
    });
  });

  // A loginFailed is not always a refusal. A sign-in in progress, found even with spaces around
  // its code, keeps the token but permits no money yet. Being already authenticated counts as
  // success only with authenticated set to true; the reason alone costs the token.
  it.each([
    { reply: { code: ' authentication-in-progress ' }, keepsToken: true, mayMoveMoney: false },
    { reply: { authenticated: true, reason: 'already authenticated' }, keepsToken: true, mayMoveMoney: true },
    { reply: { reason: 'already authenticated' }, keepsToken: false, mayMoveMoney: false },
    { reply: { reason: 'invalidCredentials' }, keepsToken: false, mayMoveMoney: false },
  ])('takes $reply for what it is', ({ reply, keepsToken, mayMoveMoney }) => {
    openPage('S0');
    open();
    connection.logIn('', '');
    environment.socket.receive('authentication', 'loginFailed', reply);
    expect(environment.localStorage.getItem('sessionToken')).toBe(keepsToken ? 'S0' : null);
    expect(connection.canSendPoolFunding()).toBe(mayMoveMoney);
  });

  it('does not try a refused product token again on the next link', () => {
    environment.pageAddress = 'https://play.example/?token=P1';
    connection.on.connected = () => connection.signInAutomatically();
    open();
    // It is this answer that spends the product token. The address still held it when the page
    // began, yet the next link sends nothing.
    environment.socket.receive('authentication', 'loginFailed', { reason: 'invalidToken' });
    environment.socket.drop();
    environment.timers.advance(2000);
    environment.socket.open();
    expect(environment.socket.events).toEqual([]);
  });

  it('tries a product token again when the link broke before the answer', () => {
    environment.pageAddress = 'https://play.example/?token=P1';
    connection.on.connected = () => connection.signInAutomatically();
    open();
    // No answer came, so sending alone has not spent the token and the next link sends it again.
    environment.socket.drop();
    environment.timers.advance(2000);
    environment.socket.open();
    expect(environment.socket.events).toEqual(['authentication/loginWithVlmToken']);
  });
});

describe('who signs in by himself', () => {
  const start = (): void => {
    connection.on.connected = () => connection.signInAutomatically();
    open();
  };
  // Each link that opens resets the backoff, so 2000 ms is enough every time.
  const reconnect = (): void => {
    environment.socket.drop();
    environment.timers.advance(2000);
    environment.socket.open();
  };
  // Reads the current socket only, so after a reconnect the tokens sent on earlier links do not
  // appear.
  const listTokens = (): unknown[] => environment.socket.messages.map(({ data }) => (data as { token: string }).token);

  it.each<[string, () => void]>([
    ['another page has signed in as somebody else', () => environment.localStorage.setItem('sessionToken', 'S9')],
    ['another page has emptied the storage', () => environment.localStorage.removeItem('sessionToken')],
  ])('is the page’s own player when %s, also after a reload', (_, meddle) => {
    openPage('S0');
    start();
    environment.socket.receive('authentication', 'loginSuccess', { authenticated: true, sessionToken: 'S1' });
    meddle();
    reconnect();
    expect(listTokens()).toEqual(['S1']);

    // The reloaded page gets a new connection and still finds S1, although the shared storage
    // holds S9 or nothing. The page's own player must therefore be kept apart from localStorage.
    environment.isReload = true;
    createPage();
    start();
    expect(listTokens()).toEqual(['S1']);
  });

  it('is the browser’s last player in a page that is opened anew', () => {
    // Browsers copy sessionStorage into a duplicated tab, so a token found there is not proof of a
    // reload. Without isReload the shared S9 wins.
    environment.sessionStorage.setItem('sessionToken', 'S1');
    openPage('S9');
    start();
    expect(listTokens()).toEqual(['S9']);
  });

  it('is nobody in a page without a player, whoever has signed in at another one', () => {
    start();
    // The token arrives after the page began without a player, so the reconnect must not adopt it.
    environment.localStorage.setItem('sessionToken', 'S9');
    reconnect();
    expect(listTokens()).toEqual([]);
  });
});

describe('frames from the server', () => {
  it('survive nonsense and a receiver that fails', () => {
    const message = vi.fn().mockImplementationOnce(() => {
      throw new Error('broken');
    });
    connection.on.message = message;
    open();
    // These are broken JSON, valid JSON that is no message, and a binary frame. With none of them
    // delivered, the hello below is the call that throws, and its error must not escape.
    for (const frame of ['', '{', 'null', '[]', new ArrayBuffer(2)]) environment.socket.receiveFrame(frame);
    environment.socket.receive('app', 'message', 'hello');
    expect(message).toHaveBeenLastCalledWith('app', 'message', 'hello');
  });
});

describe('the lobby subscription', () => {
  const message = vi.fn();
  const receivedEvents = (): unknown[] => message.mock.calls.map(([, event]) => event);

  beforeEach(() => {
    signIn();
    message.mockClear();
    // Attached after the sign-in, so that the list of events holds lobby traffic alone.
    connection.on.message = message;
  });

  it('swallows replies to joins that nobody waits for', () => {
    environment.socket.receive('lobby', 'joinSuccessful', { type: 'normal', lobbyData: { rooms: [] } });
    // isLobbyKind() does not know home, yet its join reply is swallowed too. Its lobbyUpdate
    // further down is passed on.
    environment.socket.receive('lobby', 'joinSuccessful', { type: 'home', lobbyData: { rooms: [] } });
    environment.socket.receive('lobby', 'joinFailed', { type: 'normal', reason: 'full' });
    environment.socket.receive('lobby', 'error', { messageKey: 'lobby.notAvailable', params: { type: 'normal' } });
    expect(receivedEvents()).toEqual([]);
    environment.socket.receive('lobby', 'lobbyUpdate', { type: 'home', rooms: [] });
    expect(receivedEvents()).toEqual(['lobbyUpdate']);
  });

  it('moves on to the lobby that was asked for in the meantime, with its options', () => {
    connection.joinLobby('normal');
    connection.joinLobby('tournament_rooms', { limit: 5 });
    expect(environment.socket.messages.filter(({ type }) => type === 'lobby')).toHaveLength(1);

    // The empty rooms list must count as a list that has arrived. Otherwise the join to normal
    // would stay pending and the waiting tournament_rooms could not be sent.
    environment.socket.receive('lobby', 'joinSuccessful', { type: 'normal', lobbyData: { rooms: [] } });
    expect(environment.socket.messages.at(-1)).toEqual({
      type: 'lobby',
      event: 'join',
      data: { limit: 5, type: 'tournament_rooms' },
    });
  });

  it('leaves a lobby whose join was answered after the player had gone', () => {
    connection.joinLobby('tournament_rooms');
    // Nothing can be left while the join is pending, so this only withdraws the wish. The leave is
    // sent once the answer makes the lobby active.
    connection.leaveLobby('tournament_rooms');
    environment.socket.receive('lobby', 'joinSuccessful', { type: 'tournament_rooms', lobbyData: { rooms: [] } });
    expect(environment.socket.messages.at(-1)).toMatchObject({ event: 'leave', data: { type: 'tournament_rooms' } });
  });

  it('asks for an update where a repeated join was rejected', () => {
    connection.joinLobby('normal');
    environment.socket.receive('lobby', 'joinSuccessful', { type: 'normal', lobbyData: { rooms: [] } });
    // Nothing is pending here, so join_rejected confirms the membership. The client stays in and
    // asks for fresh rooms instead of joining again.
    environment.socket.receive('lobby', 'joinFailed', { type: 'normal', reason: 'join_rejected' });
    expect(environment.socket.find('lobby/requestLobbyUpdate')?.data).toEqual({ type: 'normal' });
    expect(connection.isLobbySubscriptionReady('normal')).toBe(true);
  });
});

it('names the money journal after the server, without its query', () => {
  // Connections that differ only in the query, such as the region, thus share one scope.
  expect(connection.getCashRecoveryScope()).toBe('wss://poker.example/socket');
});
