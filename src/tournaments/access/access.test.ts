/*
 * Drives the client through `AccessClient`, whose `status`, `unlock`, `isSilent` and
 * `isServerDown` decide what the server answers. A test makes a wish with `open` or feeds in a
 * message with `client.receive`, lets the work settle, and then looks at the prompt, the messages
 * sent, the notices and the data still held. A new client is made before each test, so nothing
 * known about 'g1' carries over. Two clocks are in use: the environment's timers, advanced by
 * hand, and vitest's fake timers for what runs on the global ones.
 */
import { QueryObserver } from '@tanstack/react-query';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { TournamentAccessRequest } from '../../core/controller/tournamentAccess';
import type { AppState } from '../../core/model/AppState';
import { createTableFrame } from '../../core/testing/createTestHandler';
import type { TournamentRankingsRecord } from '../../protocol/tournamentRankings';
import { AccessClient, PASSWORD } from '../testing/AccessClient';

/**
 * The full key of one schedule list. The query client matches keys by their beginning, so a
 * shorter key that starts the same way reaches this one, too.
 */
const scheduleKey = ['tournamentSchedule', 'lobby', {}];

let client: AccessClient;
beforeEach(() => {
  client = new AccessClient();
});
afterEach(() => {
  // A question that has failed would be asked again in the next test.
  client.queryClient.clear();
  // Undone here and not only in the tests, so that a failed expectation doesn't leave the next
  // test with fake timers.
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** A click on a tournament of which the lists say this. */
async function open(request: Partial<TournamentAccessRequest> = {}) {
  const show = vi.fn();
  const cancel = vi.fn();
  const tournamentName = 'Night Vault';
  // The request is spread last, so a test can replace the kind, the game or the name. Without
  // flags the wish says nothing about a password, and the server has to be asked.
  client.handler.guardTournamentIntent({ kind: 'details', gameId: 'g1', tournamentName, ...request }, show, cancel);
  await client.settle();
  return { show, cancel };
}

/** The player sits at table r1 of the tournament, and the lists know what goes on there. */
function takeSeat(): void {
  const frame = createTableFrame('r1');
  const roomState = { ...(frame.state as object), tournamentGameId: 'g1', isTournamentTable: true };
  client.receive('joinInClient', { ...frame, roomState }, 'room');
  // Makes sure that the table was let in. Otherwise a later check that it is gone would pass
  // without any reason.
  expect(client.handler.getRoomState('r1')).toBeDefined();
}

/**
 * Differs from `takeSeat` in the empty list of players: the user only watches. The frame comes as
 * 'joinSuccessful' with `state`, where a seat comes as 'joinInClient' with `roomState`.
 */
function watchTable(roomId = 'r1', tournamentGameId = 'g1'): void {
  const frame = createTableFrame(roomId);
  const state = { ...(frame.state as object), players: [], tournamentGameId, isTournamentTable: true };
  client.receive('joinSuccessful', { ...frame, state }, 'room');
  expect(client.handler.getRoomState(roomId)).toBeDefined();
}

/**
 * Puts the name 'Mallory' into four places: the schedule, the history, the lobby's tournament and
 * the rankings. One search for the name then shows whether all of them were cleared. 'Open House'
 * belongs to 'g2' and has to survive.
 */
function fillLists(): void {
  const tournament = { gameId: 'g1', name: 'Night Vault', playerList: [{ userId: 'u9', username: 'Mallory' }] };
  client.queryClient.setQueryData(scheduleKey, [{ pages: [tournament, { gameId: 'g2', name: 'Open House' }] }]);
  client.queryClient.setQueryData(['history', 'mtt', { tournamentGameId: 'g1' }], { winner: 'Mallory' });
  const lobbyTournament = { tournaments: [tournament], chatMessages: [] } as unknown as AppState['lobbyTournament'];
  const ranked = { ...tournament, rankings: ['Mallory'] } as unknown as TournamentRankingsRecord;
  client.page.model.setState({
    lobbyTournament,
    lobbyTournamentRankings: { type: 'tournamentRankings', tournaments: [ranked] },
  });
}

describe('a tournament that needs a password', () => {
  it('opens when the player has found the right one, which is kept nowhere', async () => {
    const { show } = await open();
    expect(client.prompt).toMatchObject({ gameId: 'g1', tournamentName: 'Night Vault', errorMessage: null });

    // The prompt goes through a wrong password, a rate limit and the right password in turn, so
    // each state also shows that the former one has been replaced.
    client.unlock = { code: 'INVALID_PASSWORD' };
    await client.givePassword('wrong');
    expect(client.prompt).toMatchObject({ errorMessage: 'Incorrect password. Please try again.', isSubmitting: false });

    client.unlock = { code: 'RATE_LIMITED', retryAfterMs: 5000 };
    await client.givePassword('wrong');
    // The server names a duration, the prompt a point in time: 5000 ms after the clock's present
    // reading.
    const now = client.page.environment.timers.now();
    expect(client.prompt).toMatchObject({ errorMessage: null, rateLimitUntil: now + 5000 });

    client.unlock = { code: 'ACCESS_GRANTED' };
    // Checked just before the right password, so that neither of the two failed attempts can have
    // let the wish through.
    expect(show).not.toHaveBeenCalled();
    await client.givePassword();
    expect(show).toHaveBeenCalledOnce();
    expect(client.prompt).toBeNull();
    expect(client.sent('requestLobbyUpdate')).not.toHaveLength(0);
    expect(client.access.getKnownAccess('g1')).toBe(true);

    // The failed attempts sent 'wrong', so exactly one request may contain the real password. The
    // line after this looks for it in whatever the client still holds.
    expect(client.requests.filter((request) => JSON.stringify(request).includes(PASSWORD))).toHaveLength(1);
    expect(client.readEverything()).not.toContain(PASSWORD);
  });

  it('opens at once when there is nothing to ask', async () => {
    // A tournament known to have no password counts as open, so `show` runs without a single
    // request.
    const { show } = await open({ isPasswordProtected: false });
    expect(show).toHaveBeenCalledOnce();
    expect(client.requests).toHaveLength(0);
  });

  it('never sends the password over an open line', async () => {
    // Takes the place of the client from `beforeEach`, with an endpoint on plain http. The attempt
    // has to fail before a request is made, which is why the requests are searched for the
    // password.
    client = new AccessClient({ graphqlUrl: 'http://poker.example/graphql' });
    await open();
    await client.givePassword();
    expect(client.prompt).toMatchObject({ terminalFailure: true, errorMessage: expect.stringContaining('secure') });
    expect(JSON.stringify(client.requests)).not.toContain(PASSWORD);
  });

  it('asks once for several wishes, and another tournament waits its turn', async () => {
    const first = await open();
    const other = await open({ gameId: 'g2', tournamentName: 'Owl' });
    // The second wish for 'g1' comes after the one for 'g2'. One password must still serve both
    // wishes for 'g1', and only then is it the turn of 'g2'.
    const second = await open({ kind: 'openTable' });
    await client.givePassword();
    expect(first.show).toHaveBeenCalledOnce();
    expect(second.show).toHaveBeenCalledOnce();
    expect(other.show).not.toHaveBeenCalled();
    expect(client.prompt?.gameId).toBe('g2');
    // Cancels the prompt that is active now, which is the one for 'g2'.
    client.access.cancelPrompt();
    expect(other.cancel).toHaveBeenCalledOnce();
    expect(client.prompt).toBeNull();
  });

  // The rows make the wish stale in three ways: by the screen, by the link and by the player. The
  // prompt must go and `cancel` must run in each case.
  it.each([
    ['leaves the screen', () => client.handler.setSection('lobby_tournament_rooms')],
    ['loses the link', () => client.handler.setConnected(false)],
    ['signs out', () => client.handler.clearTournamentAccessRuntime()],
  ])('is asked for no longer when the player %s', async (_, leave) => {
    const { cancel, show } = await open();
    leave();
    expect(client.prompt).toBeNull();
    expect(cancel).toHaveBeenCalledOnce();
    // With no active prompt `submitPassword` returns at once, so a password typed too late can't
    // revive the wish.
    await client.givePassword();
    expect(show).not.toHaveBeenCalled();
  });
});

it('the password for a place is asked for where the player last wanted it, and pays for one', async () => {
  // The window is set before the click, because the wish takes from it the place where the
  // password is asked for.
  const register = async (windowId: string | null): Promise<void> => {
    client.playersWindowId = windowId;
    client.handler.signUpForTournament('g1');
    await client.settle();
  };
  await register('lobby');
  const first = client.prompt;
  await register('lobby');
  // `toBe` asks for the very same object: a second click in the same window must not start the
  // prompt anew.
  expect(client.prompt).toBe(first);
  // Null stands for the main window, so the prompt moves there from the lobby's window.
  await register(null);
  expect(client.prompt).toMatchObject({ gameId: 'g1', windowId: null });
  await client.givePassword();
  // Three clicks, one message: the earlier wishes are replaced and not queued, or the player would
  // be signed up more than once.
  expect(client.sent('addPlayer')).toHaveLength(1);
  expect(client.prompt).toBeNull();
});

describe('a server that is silent', () => {
  /** He has typed the right password, and nothing comes. */
  async function waitForUnlock() {
    // Asked while the server still answers, since the prompt appears only after the check. The
    // silence begins with the password.
    const wish = await open();
    client.isSilent = true;
    // Not awaited: the promise can't settle while the server is silent, and the test would hang.
    void client.access.submitPassword(PASSWORD);
    await client.settle();
    expect(client.prompt).toMatchObject({ isSubmitting: true });
    return wish;
  }

  it("lets the player go, who gains access by a late answer but isn't taken back", async () => {
    const { cancel, show } = await waitForUnlock();
    client.access.cancelPrompt();
    expect(client.prompt).toBeNull();
    expect(cancel).toHaveBeenCalledOnce();
    await client.release();
    expect(client.access.getKnownAccess('g1')).toBe(true);
    expect(show).not.toHaveBeenCalled();
  });

  it('opens the tournament by a late answer to who has come back to it', async () => {
    const { show: former } = await waitForUnlock();
    client.access.cancelPrompt();
    // The server speaks again before the second wish, so that its check is answered while the
    // answer to the password is still held back. `release` then delivers that one.
    client.isSilent = false;
    const { show } = await open();
    expect(client.prompt).toMatchObject({ isSubmitting: false });
    await client.release();
    expect(former).not.toHaveBeenCalled();
    expect(show).toHaveBeenCalledOnce();
    expect(client.prompt).toBeNull();
  });

  it('tells nothing to the next player by a late answer', async () => {
    const { show } = await waitForUnlock();
    client.handler.clearTournamentAccessRuntime();
    await client.release();
    expect(show).not.toHaveBeenCalled();
    // Undefined and not false: the next player starts with no knowledge at all, not even with a
    // refusal.
    expect(client.access.getKnownAccess('g1')).toBeUndefined();
  });

  it("keeps nobody out whose password it has taken, when only its lists don't come", async () => {
    const { show } = await open();
    // A list that never arrives. The observer is needed because invalidating refetches only
    // queries that are being observed, and without one there would be nothing to wait for.
    const queryFn = () => new Promise<never>(() => {});
    const stopList = new QueryObserver(client.queryClient, { queryKey: scheduleKey, queryFn }).subscribe(() => {});
    void client.givePassword();
    await client.settle();
    // The password is accepted by now, but the wish still waits for the lists.
    expect(show).not.toHaveBeenCalled();
    client.page.environment.timers.advance(3000);
    await client.settle();
    expect(show).toHaveBeenCalledOnce();
    stopList();
  });

  it('is asked anew with the next click, and the player knows that he waits', async () => {
    vi.useFakeTimers();
    client.handler.updateUserSettings({ notificationFrequency: 0 });
    const closed: unknown[] = [];
    client.handler.setCloseSnackbar((key) => closed.push(key));
    client.isSilent = true;
    const cancel = vi.fn();
    client.handler.guardTournamentIntent({ kind: 'details', gameId: 'g1', tournamentName: 'Owl' }, vi.fn(), cancel);
    // 1000 ms is past the 800 ms after which a waiting player is told, so the notice must be
    // there. It names the tournament from the wish.
    client.page.environment.timers.advance(1000);
    const [waiting] = client.page.notices;
    expect(waiting).toMatchObject({ message: expect.stringContaining('Owl'), options: { variant: 'info' } });
    // The request's own patience runs on the global clock, so here vitest's timers move and not
    // those of the environment.
    await vi.advanceTimersByTimeAsync(30_000);
    expect(cancel).toHaveBeenCalledOnce();
    // The key of the waiting notice is the request id, by which it is closed again. The failure
    // then comes as a second notice of its own.
    expect(closed).toEqual([waiting!.options!.key]);
    expect(client.page.notices[1]).toMatchObject({ message: expect.stringContaining('Could not connect') });
    vi.useRealTimers();

    // The old answer comes in after its wish has been given up. The next click must still get a
    // question and a prompt of its own.
    await client.release();
    await open();
    expect(client.prompt).not.toBeNull();
  });
});

describe('a request that the server refuses', () => {
  // A complete refusal that a password could cure. `changes` comes last, so a test can spoil or
  // remove a single field.
  const refuse = (requestId: unknown, changes = {}): void =>
    client.receive('accessRequired', {
      gameId: 'g1',
      requestId,
      code: 'PASSWORD_REQUIRED',
      terminal: false,
      challenge: true,
      canRetryAfterUnlock: true,
      ...changes,
    });
  // Calling the tournament unprotected makes it count as open, so the request goes out at once and
  // the refusal comes unexpected. The request id is returned for the answers to name.
  const register = (cancel = vi.fn()): string | null =>
    client.handler.sendWithTournamentAccess(
      { kind: 'register', gameId: 'g1', isPasswordProtected: false },
      (requestId) => client.page.connection.send('tournament', 'addPlayer', { gameId: 'g1', requestId }),
      cancel,
    );

  it('goes out once more after the password, and its first answer is not shown', async () => {
    const requestId = register();
    refuse(requestId);
    // The same refusal twice must still lead to one prompt and one retry, which the count of
    // 'addPlayer' messages shows below.
    refuse(requestId);
    expect(client.prompt).not.toBeNull();
    await client.givePassword();
    const ids = client.sent('addPlayer').map((data) => data.requestId);
    // The negated matcher asks that the retry's id doesn't contain the first one, so that answers
    // to the two can be told apart.
    expect(ids).toEqual([requestId, expect.not.stringMatching(String(requestId))]);

    const failure = { gameId: 'g1', success: false, code: 'PASSWORD_REQUIRED' };
    const answerTo = (id: unknown) =>
      client.handler.handleTournamentAccessProtocolResult('addPlayerResult', { ...failure, requestId: id });
    // The first failure is hidden because the retry's answer will follow it. The second is the
    // last word, so the player has to see it.
    expect(answerTo(requestId)).toMatchObject({ terminal: true, suppressUserFeedback: true });
    expect(answerTo(ids[1])).toMatchObject({ terminal: true, suppressUserFeedback: false });

    // A wish is repeated once. When the retry is refused as well, no new prompt may open, or the
    // player could go round in circles.
    refuse(ids[1]);
    expect(client.prompt).toBeNull();
  });

  it('may name only the request', async () => {
    // The refusal has no game, so the request id alone has to lead to 'g1'.
    refuse(register(), { gameId: undefined });
    await client.settle();
    expect(client.prompt).toMatchObject({ gameId: 'g1' });
  });

  // Each row spoils one field of a message that is otherwise good. 'constructor' is a name that
  // plain objects inherit, so a bare lookup in a table of codes would find something and take it
  // for a known code.
  it.each([
    ['another tournament', { gameId: 'g7' }],
    ['no known request', { requestId: 'x' }],
    ['an unknown code', { code: 'constructor' }],
    ['half a message', { terminal: undefined }],
  ])('is not believed when it names %s', async (_, changes) => {
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    refuse(register(), changes);
    await client.settle();
    expect(client.prompt).toBeNull();
  });

  it('opens the question with the next click when the server has only told that there is a password', async () => {
    const listed = { isPasswordProtected: true, hasPasswordAccess: true };
    client.access.observeTournament({ gameId: 'g1', ...listed });
    const failure = { gameId: 'g1', requestId: register(), success: false, code: 'PASSWORD_REQUIRED' };
    // This is the ordinary result of the request and not an 'accessRequired' message, so it opens
    // no prompt by itself. It must be remembered all the same.
    client.receive('addPlayerResult', failure);
    await client.settle();
    expect(client.prompt).toBeNull();
    // The lists still claim access, just as before. The prompt shows that the server's refusal
    // outweighs them at the next click.
    await open(listed);
    expect(client.prompt).toMatchObject({ gameId: 'g1' });
  });

  // Only success proves that the player was let in. `terminal` says merely that the request is
  // over, and a refusal with an unrelated code says nothing about the password.
  it.each([
    [{ success: true }, false],
    [{ code: 'AGE_NOT_PROVEN' }, true],
    [{ terminal: true }, true],
  ])('lets a denied tournament be seen only when the answer is a yes: %o', (answer, isDenied) => {
    // Sets the denial directly, so the result depends on the answer to the rebuy alone.
    client.handler.setTournamentAccessAuthority('g1', false);
    const requestId = client.handler.sendWithTournamentAccess({ kind: 'rebuy', gameId: 'g1' }, () => {});
    client.receive('rebuyResult', { gameId: 'g1', requestId, ...answer });
    const frame = { roomId: 'r1', tournamentGameId: 'g1' };
    expect(client.handler.isProtectedTournamentRoomFrameDenied(frame)).toBe(isDenied);
  });

  it('is given up when no answer comes, unless the server has asked for patience', () => {
    const { timers } = client.page.environment;
    const cancel = vi.fn();
    const patient = vi.fn();
    register(cancel);
    const requestId = register(patient);
    // BUSY names the second request only, so the first one has still had no answer.
    client.receive('addPlayerResult', { gameId: 'g1', requestId, code: 'BUSY' });
    // 300 seconds pass in steps of one, with an unrelated message after each. The link is
    // therefore heard from all the time, and only the requests go unanswered.
    for (let second = 0; second < 300; second += 1) {
      timers.advance(1000);
      client.receive('userConnectedCount', { count: 1 }, 'app');
    }
    expect(cancel).toHaveBeenCalledOnce();
    expect(patient).not.toHaveBeenCalled();
  });

  it("tells why a tournament that is gone can't be opened", async () => {
    refuse(register(), { code: 'TOURNAMENT_NOT_FOUND', terminal: true });
    await client.settle();
    // The wish brought no tournament name, so the message begins with the text key for the default
    // name. The list has one entry, so the player is told once.
    expect(client.page.notices.map(({ message }) => message)).toEqual([
      'Notifications:tournament.defaultName: This tournament is no longer available.',
    ]);
    expect(client.prompt).toBeNull();
  });
});

describe('what the client knows of a tournament', () => {
  it('is gone from everywhere once the player is refused', async () => {
    fillLists();
    // Shows that the name is there to begin with, so that its absence after the refusal means
    // something.
    expect(client.readEverything()).toContain('Mallory');
    await open();
    expect(client.readEverything()).not.toContain('Mallory');
    expect(client.readEverything()).toContain('Open House');
  });

  describe('when a list denies many at once', () => {
    // The ids run from 'g0' to 'g29', so 'g1' and 'g2' are among those denied and 'elsewhere' is
    // not.
    const ids = Array.from({ length: 30 }, (_, index) => `g${index}`);
    const receiveList = (flags: object): void => {
      const locked = { isPasswordProtected: true, hasPasswordAccess: false, ...flags };
      const upcomingTournaments = ids.map((gameId) => ({ gameId, ...locked }));
      client.receive('lobbyUpdate', { type: 'home', rooms: [], upcomingTournaments }, 'lobby');
    };

    // A denial may come by the two password flags alone or with `accessRequired` as well. Both
    // have to be cleared in one go.
    it.each([{}, { accessRequired: true }])('is gone in one go with that of all others, %o', (flags) => {
      const known = ids.map((gameId) => ({ gameId, playerList: [{ userId: 'u9', username: 'Mallory' }] }));
      client.queryClient.setQueryData(scheduleKey, known);
      // The spy is set after the test's own write, so only the client's writes count. One is
      // expected for all 30 tournaments, since a write for each would go over the same list 30
      // times.
      const replace = vi.spyOn(client.queryClient, 'setQueryData');
      receiveList(flags);
      expect(client.readEverything()).not.toContain('Mallory');
      expect(replace).toHaveBeenCalledOnce();
    });

    it('is gone with each table that the player has watched, and he hears of each', () => {
      watchTable('r1', 'g1');
      watchTable('r2', 'g2');
      watchTable('r3', 'elsewhere');
      receiveList({});
      // 'r3' belongs to a tournament that the list doesn't mention, so it is the only table left.
      expect(client.handler.getJoinedRoomIds()).toEqual(['r3']);
      expect(client.page.notices.map(({ options }) => options?.key)).toEqual(['accessEnded:g1', 'accessEnded:g2']);
      // The frame has only a room id, so the client must still know to which denied tournament the
      // closed table belonged.
      expect(client.handler.isProtectedTournamentRoomFrameDenied({ roomId: 'r2' })).toBe(true);
    });
  });

  it('leaves a seated player his table while access is only being checked', async () => {
    takeSeat();
    fillLists();
    // The question raised by the next line can't be answered, so access stays in doubt for the
    // rest of the test.
    client.isServerDown = true;
    client.access.observeTournament({ gameId: 'g1', accessRequired: true });
    // Doubt is enough to hide the lists' data but not to take a seat away: access reads as false
    // while the table and its frames are still let through.
    expect(client.access.getKnownAccess('g1')).toBe(false);
    expect(client.readEverything()).not.toContain('Mallory');
    expect(client.handler.getRoomState('r1')).toBeDefined();
    expect(client.handler.isProtectedTournamentRoomFrameDenied({ roomId: 'r1' })).toBe(false);

    const backToTable = vi.fn();
    client.handler.sendWithTournamentAccess({ kind: 'reconnectRoom', gameId: 'g1', roomId: 'r1' }, backToTable);
    // Checked without `settle`, so the way back to the table has to open within the call itself.
    expect(backToTable).toHaveBeenCalledOnce();
  });

  it('can’t be asked about, and costs nobody his table, nor the chips that he is offered there', async () => {
    watchTable();
    client.isServerDown = true;
    client.receive('rebuyOffer', { tournamentId: 'g1', chips: 5000, price: 10, secondsToExpire: 60 });
    client.handler.sendTournamentRebuyAccept('g1');
    // The rebuy goes out although the server can't be asked about access: waiting for that answer
    // could cost the player his offer.
    expect(client.sent('rebuyAccept')).toHaveLength(1);
    client.access.observeTournament({ gameId: 'g1', accessRequired: true });
    await client.settle();
    // A newer frame for the same table. Its name must arrive, which shows that frames aren't
    // blocked, and the offer received before must outlast the update.
    const frame = createTableFrame('r1', { seq: 2 });
    client.receive('stateUpdate', { ...frame, state: { tournamentGameId: 'g1', name: 'Elm' } }, 'room');
    expect(client.handler.getRoomState('r1')).toMatchObject({ name: 'Elm', sitOptions: { rebuyOffer: {} } });
  });

  it('takes the table when the server has refused the player', async () => {
    takeSeat();
    // No request id: this refusal comes from a login and answers no wish. It therefore leads to a
    // check of access and not straight to a prompt.
    client.receive('accessRequired', {
      gameId: 'g1',
      source: 'loginReconnect',
      code: 'PASSWORD_REQUIRED',
      terminal: false,
    });
    // The refusal alone doesn't close the table. It goes only once the check has confirmed the
    // refusal, which is after `settle`.
    expect(client.handler.getRoomState('r1')).toBeDefined();
    await client.settle();
    expect(client.handler.getRoomState('r1')).toBeUndefined();
    expect(client.handler.isProtectedTournamentRoomFrameDenied({ roomId: 'r1' })).toBe(true);
    // The table is closed on this side only. A 'leave' would tell the server that the player gives
    // up his seat.
    expect(client.sent('leave')).toHaveLength(0);
    const [notice] = client.page.notices.slice(-1);
    // He was seated, so the text differs from that for a watched table, and without a hide
    // duration the notice stays until it is closed.
    expect(notice).toMatchObject({
      message: expect.stringContaining('accessEndedWhileSeated'),
      options: { autoHideDuration: null },
    });
    expect(client.page.focused).toEqual(['page']);

    const close = vi.fn();
    client.handler.setCloseSnackbar(close);
    await open();
    await client.givePassword();
    // Once access is back the notice is outdated and is closed by its key, and the table that was
    // taken is joined again.
    expect(close).toHaveBeenCalledWith(notice!.options!.key);
    expect(client.sent('join').at(-1)).toMatchObject({ roomId: 'r1' });
  });

  it("tells him at another table, too, from which it doesn't take him while he has to act there", async () => {
    watchTable();
    const frame = createTableFrame('r2');
    client.page.windows.add('r2');
    // 'u1' has to act at 'r2', so the news about 'r1' must reach him there without pulling him
    // away.
    client.receive('joinSuccessful', { ...frame, state: { ...(frame.state as object), activePlayerId: 'u1' } }, 'room');
    await open();
    // The space after the word keeps 'accessEndedWhileSeated' from matching: he only watched the
    // table that he loses.
    const message = expect.stringMatching(/accessEnded /) as string;
    expect(client.handler.getRoomState('r2')?.pendingNotification).toMatchObject({ message });
    expect(client.page.notices.at(-1)).toMatchObject({ message });
    // Nothing is brought to the front, unlike for a lost seat, where the page gets the focus.
    expect(client.page.focused).toEqual([]);
  });

  // Whoever looks at the closed table is taken to the tournament lobby, and whoever is elsewhere
  // stays there. The single view must let go of the room in both cases.
  it.each([
    ['poker_single_room_view', 'lobby_tournament'],
    ['lobby_home', 'lobby_home'],
  ] as const)('takes a watched table, and the main view from %s to %s', async (from, to) => {
    watchTable();
    client.page.model.setState(({ user }) => ({ user: { ...user, section: from, singleViewRoomId: 'r1' } }));
    await open();
    expect(client.handler.getRoomState('r1')).toBeUndefined();
    expect(client.page.model.getState().user).toMatchObject({ section: to, singleViewRoomId: null });
  });

  it('asks for a watched table after a lost link, though nobody can say whether it is open', async () => {
    vi.useFakeTimers();
    watchTable();
    client.isServerDown = true;
    client.page.environment.socket.drop();
    client.page.environment.timers.advance(5000);
    client.page.signIn();
    // Nothing is sent at once after the sign-in: a watched table waits for the check first.
    expect(client.sent('join').filter(({ roomId }) => roomId === 'r1')).toEqual([]);
    // Gives the check time to fail on the global clock. A reconnect then goes ahead in spite of
    // the failure, because the server itself decides who may join.
    await vi.advanceTimersByTimeAsync(5000);
    expect(client.sent('join').filter(({ roomId }) => roomId === 'r1')).toHaveLength(1);
    expect(client.handler.getRoomState('r1')).toBeDefined();
    // A reconnect starts no waiting notice, and its failure isn't reported when the join went out.
    expect(client.page.notices).toEqual([]);
  });

  it('brings a seated player back when the server has only thought that he needs the password', async () => {
    takeSeat();
    // From here on the server would say yes if it were asked, although the refusal below says
    // otherwise.
    client.status = { ...client.status, hasAccess: true };
    client.page.environment.socket.drop();
    client.page.environment.timers.advance(5000);
    client.page.signIn();
    const [first] = client
      .sent('join')
      .filter((data) => data.roomId === 'r1')
      .slice(-1);
    const challenge = { code: 'PASSWORD_REQUIRED', terminal: true, challenge: true, canRetryAfterUnlock: true };
    // The message would allow a prompt and a retry, but it answers a reconnect. That leads to a
    // check, and the yes brings a new join.
    client.receive('accessRequired', { gameId: 'g1', requestId: first!.requestId, ...challenge });
    await client.settle();
    client.page.environment.timers.advance(2000);
    const [last] = client
      .sent('join')
      .filter((data) => data.roomId === 'r1')
      .slice(-1);
    // The later join must carry an id of its own, or the refusal of the first could be taken for
    // an answer to it.
    expect(last!.requestId).not.toBe(first!.requestId);
    expect(client.prompt).toBeNull();
  });

  it('is open in the lists, too, once a player is back in the seat that he had lost', async () => {
    takeSeat();
    fillLists();
    client.receive('accessRequired', {
      gameId: 'g1',
      source: 'loginReconnect',
      code: 'PASSWORD_REQUIRED',
      terminal: false,
    });
    await client.settle();
    // The refusal has been confirmed by now, so the denial is firm and the list below contradicts
    // it.
    expect(client.handler.getTournamentAccessForStorage('g1')).toBe(false);
    // He has given the password in another browser.
    client.status = { ...client.status, hasAccess: true };
    const listed = { gameId: 'g1', isPasswordProtected: true, hasPasswordAccess: true, accessRequired: false };
    // The list's yes isn't enough: it raises the question again, and the server's answer then
    // brings both the seat and the lists back.
    client.access.observeTournament(listed);
    await client.settle();
    expect(client.sent('join')).toContainEqual(expect.objectContaining({ roomId: 'r1' }));
    expect(client.handler.getTournamentAccessForStorage('g1')).toBe(true);
  });

  it('is open to a player whom the server seats, though it has refused him before', async () => {
    await open();
    client.access.cancelPrompt();
    client.status = { ...client.status, hasAccess: true };
    const { state, ...frame } = createTableFrame('r1');
    const roomState = { ...(state as object), tournamentGameId: 'g1', isTournamentTable: true };
    client.receive('joinInClient', { ...frame, roomState }, 'room');
    // The denial still holds when the seat arrives, so the frame isn't taken in. It does raise a
    // question, and the yes leads to a join of the same table.
    expect(client.handler.getRoomState('r1')).toBeUndefined();
    await client.settle();
    expect(client.sent('join')).toContainEqual(expect.objectContaining({ roomId: 'r1' }));
    expect(client.prompt).toBeNull();
  });

  it('stays at a watched table when a list that is older than the password calls it locked', async () => {
    await open();
    await client.givePassword();
    watchTable();
    // The list denies access by all three flags, yet the tournament has just been opened. The wish
    // goes through, and the watched table stays without a notice.
    const { show } = await open({ isPasswordProtected: true, hasPasswordAccess: false, accessRequired: true });
    expect(show).toHaveBeenCalledOnce();
    expect(client.handler.getRoomState('r1')).toBeDefined();
    expect(client.page.notices).toEqual([]);
  });

  it('is asked about again when a list calls it open and the last question has failed', async () => {
    // Without a delay between retries the failing question is over within `settle`, so the list
    // below finds no question under way.
    client.queryClient.setDefaultOptions({ queries: { retryDelay: 0 } });
    client.status = { ...client.status, hasAccess: true };
    client.isServerDown = true;
    client.access.observeTournament({ gameId: 'g1', accessRequired: true });
    await client.settle();
    client.isServerDown = false;
    const tournament = { gameId: 'g1', isPasswordProtected: true, hasPasswordAccess: true };
    // The list is a reason to ask again and not the answer itself. With the server back, the new
    // question gets its yes.
    client.receive('lobbyUpdate', { type: 'home', rooms: [], upcomingTournaments: [tournament] }, 'lobby');
    await client.settle();
    expect(client.access.getKnownAccess('g1')).toBe(true);
  });

  describe('after a lost link', () => {
    function loseLink(): void {
      client.page.environment.socket.drop();
      client.page.environment.timers.advance(5000);
      client.page.signIn();
    }
    const listed = { gameId: 'g1', name: 'Night Vault', isPasswordProtected: true, hasPasswordAccess: true };

    // In one row a list calls the tournament open before the click, in the other only the click's
    // own flags do. The refusal from before the lost link must outweigh both.
    it.each([
      ['a list', () => client.access.observeTournament(listed)],
      ['only what the player clicks on', () => {}],
    ])('stays denied, though %s calls it open, until the server has said so', async (_, observe) => {
      await open();
      loseLink();
      observe();
      const { show } = await open({ isPasswordProtected: true, hasPasswordAccess: true });
      expect(show).not.toHaveBeenCalled();
      expect(client.prompt).toMatchObject({ gameId: 'g1' });
    });

    it('is shown again when only a question about it was open', async () => {
      const receiveLobby = (): void => {
        const tournament = { ...listed, playerList: [{ userId: 'u9', username: 'Mallory' }] };
        client.receive('lobbyUpdate', { type: 'home', rooms: [], upcomingTournaments: [tournament] }, 'lobby');
      };
      client.status = { ...client.status, hasAccess: true };
      // Silent before the question is raised, so the link is lost while it is still open and no
      // refusal was ever given.
      client.isSilent = true;
      client.access.observeTournament({ gameId: 'g1', accessRequired: true });
      loseLink();
      await client.release();
      receiveLobby();
      // The first list after the reconnect is still filtered, as the denial holds until the new
      // question is answered. The same list is shown after `settle`.
      expect(client.readEverything()).not.toContain('Mallory');
      await client.settle();
      receiveLobby();
      expect(client.readEverything()).toContain('Mallory');
    });
  });

  it('is asked of the server when a list contradicts it', async () => {
    client.access.observeTournament({ gameId: 'g1', isPasswordProtected: true, hasPasswordAccess: true });
    // Nothing was known before, so there is no contradiction and the list is believed without a
    // question.
    expect(client.requests).toHaveLength(0);
    client.status = { ...client.status, hasAccess: true };
    client.access.observeTournament({ gameId: 'g1', isPasswordProtected: true, hasPasswordAccess: false });
    // Until the server has answered, the doubt counts as a no. Its yes then replaces the list's
    // word.
    expect(client.access.getKnownAccess('g1')).toBe(false);
    await client.settle();
    expect(client.access.getKnownAccess('g1')).toBe(true);

    // The same list once more: it may be from before the server's answer, or from after it.
    client.access.observeTournament({ gameId: 'g1', isPasswordProtected: true, hasPasswordAccess: false });
    expect(client.access.getKnownAccess('g1')).toBe(true);
    await client.settle();
    expect(client.access.getKnownAccess('g1')).toBe(true);
    client.status = { ...client.status, hasAccess: false };
    client.access.observeTournament({ gameId: 'g1', isPasswordProtected: true, hasPasswordAccess: false });
    await client.settle();
    expect(client.access.getKnownAccess('g1')).toBe(false);
    // One question for each of the three lists that called it locked, and none for the first.
    expect(client.requests).toHaveLength(3);
  });
});
