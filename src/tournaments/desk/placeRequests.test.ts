/*
 * Checks what becomes of a player's request for a place in a tournament, or for giving it back,
 * when the link breaks before it is settled. `register` sends the request, `reconnect` loses the
 * link, and the lists' answer, steered by `isViewerRegistered`, then says whether he is in. From
 * that a notice ending in "Lost" follows, or none, which `listLosses` reads. The last group checks
 * by request id when a new entry is a new purchase. Client, lists and known registrations are set
 * up anew for each test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { createTableFrame } from '../../core/testing/createTestHandler';
import type { TournamentRecord } from '../../protocol/tournament';
import type { JsonRecord } from '../../protocol/values';
import { knownRegistrations } from '../registration/knownRegistrations';
import { AccessClient } from '../testing/AccessClient';

let client: AccessClient;
/** What the server says when it is asked whether he is in the tournament "g". */
let isViewerRegistered: boolean;

const listed = { gameId: 'g', playerList: [], registeredPlayers: [], isPasswordProtected: false };

function listTournament(flags: object = {}): void {
  const tournaments = [{ ...listed, ...flags } as unknown as TournamentRecord];
  client.page.model.setState({ lobbyTournament: { tournaments, chatMessages: [] } });
}

/** The server answers the lists' question, and the test's client all others. */
function answerLists(): void {
  // Kept before the stub is set, or the stub would call itself without end. `beforeEach` makes the
  // client first, so this is the `fetch` in force after that.
  const answerOthers = fetch;
  vi.stubGlobal('fetch', async (address: string, request: RequestInit) => {
    if (!String(request.body).includes('tournamentLobbyLiveRows')) return answerOthers(address, request);
    // The answer comes a turn later, as over a network. A request that was aborted in the meantime
    // fails instead of answering.
    await new Promise((resolve) => setTimeout(resolve));
    request.signal!.throwIfAborted();
    return Response.json({ data: { tournamentLobbyLiveRows: { items: [{ gameId: 'g', isViewerRegistered }] } } });
  });
}

function reconnect(): void {
  client.page.environment.socket.drop();
  client.page.signIn();
}

/** The request id under which he asks for his place. */
function register(): unknown {
  client.handler.signUpForTournament('g');
  return client.sent('addPlayer').at(-1)?.requestId;
}

/**
 * Messages are the keys of texts, so the ending picks out `registrationLost` and
 * `unregistrationLost` and leaves other notices aside.
 */
const listLosses = (): string[] =>
  client.page.notices.map(({ message }) => message).filter((message) => message.endsWith('Lost'));

beforeEach(() => {
  // This store belongs to the module and outlives a test, so what one test has noted would
  // otherwise answer for the next.
  knownRegistrations.forget();
  isViewerRegistered = false;
  client = new AccessClient();
  answerLists();
  listTournament();
});

afterEach(() => {
  client.queryClient.clear();
  vi.unstubAllGlobals();
});

describe('who looks at no list, while another tournament is locked, hears', () => {
  // The two ways in which a list marks a tournament as locked. Both are put on another tournament
  // than "g", whose own question must still be asked.
  const locked: JsonRecord[] = [{ isPasswordProtected: true, hasPasswordAccess: false }, { accessRequired: true }];

  const reconnectToLockedList = async (flags: JsonRecord): Promise<void> => {
    reconnect();
    const upcomingTournaments = [{ gameId: 'locked', ...flags }];
    client.receive('lobbyUpdate', { type: 'home', rooms: [], upcomingTournaments }, 'lobby');
    await client.settle();
  };

  it.each(locked)('that his registration was lost: %o', async (flags) => {
    register();
    await reconnectToLockedList(flags);
    expect(listLosses()).toEqual(['Notifications:tournament.registrationLost']);
  });

  it.each(locked)('that he is still in where he wanted to leave: %o', async (flags) => {
    // He asked to leave, but the server still has him in after the outage, so it is the
    // unregistration that was lost.
    isViewerRegistered = true;
    client.handler.unsignFromTournament('g');
    await reconnectToLockedList(flags);
    expect(listLosses()).toEqual(['Notifications:tournament.unregistrationLost']);
  });
});

describe('who registers at a protected tournament hears that he is not in when the link breaks while', () => {
  const lock = (): void => listTournament({ isPasswordProtected: true, hasPasswordAccess: false });

  async function givePasswordToSilentServer(): Promise<void> {
    await client.settle();
    expect(client.prompt).toMatchObject({ gameId: 'g' });
    client.isSilent = true;
    // Not awaited, since the server is silent and the check stays open. `isSubmitting` below shows
    // that the link breaks in the middle of it.
    void client.givePassword();
    await client.settle();
    expect(client.prompt).toMatchObject({ isSubmitting: true });
  }

  it.each<[string, () => Promise<void>]>([
    [
      'the server is asked whether he needs a password',
      async () => {
        lock();
        client.isSilent = true;
        register();
        await client.settle();
      },
    ],
    [
      'his password is checked',
      async () => {
        lock();
        register();
        await givePasswordToSilentServer();
      },
    ],
    [
      'the password is checked for which the server has asked him in answer',
      async () => {
        // Here the list shows no lock, so the request does go out, and only the server's reply to
        // it opens the question for the password.
        const requestId = register();
        const question = { code: 'PASSWORD_REQUIRED', terminal: false, challenge: true, canRetryAfterUnlock: true };
        client.receive('accessRequired', { gameId: 'g', requestId, ...question });
        await givePasswordToSilentServer();
      },
    ],
  ])('%s', async (_, begin) => {
    await begin();
    reconnect();
    await client.release();
    // Looked at after `release`, so that a check which ends late can't ask for the place after he
    // was told that he isn't in.
    expect(client.sent('addPlayer')).toEqual([]);
    expect(listLosses()).toEqual(['Notifications:tournament.registrationLost']);
  });
});

it('who has closed the question for the password wants no place any more, and hears of none', async () => {
  listTournament({ isPasswordProtected: true, hasPasswordAccess: false });
  register();
  await client.settle();
  // Closing the question withdraws the request, so the outage has nothing left to lose.
  client.access.cancelPrompt();
  reconnect();
  await client.settle();
  expect(listLosses()).toEqual([]);
});

describe('who has lost the link hears what he hasn’t got, though before', () => {
  // The table has no players: that it opened doesn't prove that he has a place in the tournament.
  const watchItsTable = (): void => {
    const state = { name: 'Oak', type: 'texas', isTournamentTable: true, tournamentGameId: 'g', players: [] };
    client.receive('joinSuccessful', createTableFrame('r1', { state }), 'room');
  };

  // None of these events answers the registration. If one of them settled it, he would never hear
  // that it was lost.
  it.each<[string, () => void]>([
    ['a table of the tournament had opened', watchItsTable],
    [
      'a table of the tournament could not be opened',
      () => client.receive('joinFailed', { tournamentGameId: 'g' }, 'room'),
    ],
    ['a rebuy was answered', () => client.receive('rebuyResult', { gameId: 'g', success: false })],
  ])('%s', async (_, happen) => {
    register();
    happen();
    reconnect();
    await client.settle();
    expect(listLosses()).toEqual(['Notifications:tournament.registrationLost']);
  });

  it('the server had confirmed the registration that he wanted to give back', async () => {
    const requestId = register();
    client.handler.unsignFromTournament('g');
    // This yes settles the registration by its id and must leave the later request to unregister
    // open.
    client.receive('addPlayerResult', { gameId: 'g', requestId, success: true });
    isViewerRegistered = true;
    reconnect();
    await client.settle();
    expect(listLosses()).toEqual(['Notifications:tournament.unregistrationLost']);
  });
});

it('who asks again for the place that he lost with the link no longer reads that he isn’t in', async () => {
  register();
  reconnect();
  await client.settle();
  const { message, options } = client.page.notices.at(-1)!;
  expect(message).toBe('Notifications:tournament.registrationLost');
  // Collects the keys of the notices that are closed, to compare them with the key under which the
  // loss was told.
  const closed: unknown[] = [];
  client.handler.setCloseSnackbar((key) => closed.push(key));
  register();
  expect(closed).toContain(options!.key);
});

describe('a second entry is another purchase than the first, whose answer was lost, once', () => {
  const noteWhetherIn = (isUserRegistered: boolean): void =>
    knownRegistrations.remember([{ gameId: 'g', isUserRegistered }]);

  // Each row shows in another way that the first entry succeeded, though its own answer never
  // came.
  it.each<[string, () => void]>([
    ['the lists say that he is in', () => noteWhetherIn(true)],
    [
      'they do over the next link',
      () => {
        reconnect();
        noteWhetherIn(true);
      },
    ],
    [
      'the server says so over the next link, and names only the tournament',
      () => {
        reconnect();
        client.receive('addPlayerResult', { gameId: 'g', success: true });
      },
    ],
    [
      'he is led to his table',
      () => {
        const players = [{ userId: 'u1', username: 'north', seatIndex: 0, balance: 1000 }];
        const roomState = { name: 'Oak', type: 'texas', isTournamentTable: true, tournamentGameId: 'g', players };
        client.receive('joinInClient', createTableFrame('r1', { roomState }), 'room');
      },
    ],
  ])('%s', async (_, comeIn) => {
    const first = register();
    comeIn();
    // He is out, and the lists no longer count him in, so asking again means a new entry and not a
    // repeat.
    client.receive('tournamentEliminationStatus', { tournamentGameId: 'g', eliminated: true, position: 7 }, 'room');
    noteWhetherIn(false);
    const second = register();
    // Without this check the test would also pass if no second request was sent, since undefined
    // differs from the first id too.
    expect(second).toBeDefined();
    expect(second).not.toBe(first);
  });
});
