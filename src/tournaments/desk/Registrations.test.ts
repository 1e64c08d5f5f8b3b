/*
 * Plays the server against a complete tournament desk: the tests press what the player presses,
 * feed in messages over a simulated socket, and look at the requests sent, the notices shown and
 * the registrations known. The request id is the measure of a purchase: the same id again is the
 * same purchase, a new id a further one. Dropping the socket and signing in again stands for a
 * renewed link, over which open requests live on. The known registrations are shared by the whole
 * module, so each test starts by forgetting them.
 */
import { QueryClient } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createTestHandler, type TestHandler } from '../../core/testing/createTestHandler';
import type { TournamentRecord } from '../../protocol/tournament';
import { createTournamentDesk } from '../createTournamentDesk';
import { knownRegistrations } from '../registration/knownRegistrations';
import { AccessClient } from '../testing/AccessClient';

let client: TestHandler;
const receive = (event: string, data: unknown): void => client.environment.socket.receive('tournament', event, data);
/**
 * True and false are the server's word; undefined means that it is open whether he is in.
 */
const isIn = (): boolean | undefined => knownRegistrations.getState().get('g');

/** The request ids under which the present link has asked for a place. */
const listIds = (): unknown[] =>
  client.environment.socket.messages
    .filter(({ event }) => event === 'addPlayer' || event === 'registerWithTicket')
    .map(({ data }) => (data as { requestId: string }).requestId);

/**
 * Gives back the id of the latest request, which is an old one if the purchase is still open.
 */
function register(): unknown {
  client.handler.signUpForTournament('g');
  return listIds().at(-1);
}

// One test replaces the global fetch, which would otherwise stay replaced for those after it.
afterEach(() => vi.unstubAllGlobals());

beforeEach(() => {
  knownRegistrations.forget();
  // A new QueryClient for each test keeps answers and running queries from passing between them.
  client = createTestHandler({ createTournaments: (context) => createTournamentDesk(context, new QueryClient()) });
  client.signIn();
  listTournament();
});

function listTournament(): void {
  // The two ids belong to one tournament, so a message that names only 't' is about 'g' as well.
  const listed = { gameId: 'g', tournamentId: 't', isPasswordProtected: false, playerList: [], registeredPlayers: [] };
  client.model.setState({
    lobbyTournament: { tournaments: [listed as unknown as TournamentRecord], chatMessages: [] },
  });
}

it('a place is one purchase until the server has answered, however often and in whichever way it is asked for', () => {
  const first = register();
  // BUSY is no final answer: the place stays open and keeps its id for the ticket and for the next
  // press.
  receive('addPlayerResult', { requestId: first, code: 'BUSY' });
  client.handler.registerForTournamentWithTicket('g', 'k1');
  expect(register()).toBe(first);
  expect(new Set(listIds()).size).toBe(1);

  // The open place belongs to the account and not to the link, so the id is still the same after
  // signing in again.
  client.environment.socket.drop();
  client.signIn();
  expect(register()).toBe(first);

  // The answer may come on a later link than the question.
  client.environment.socket.drop();
  client.signIn();
  receive('addPlayerResult', { requestId: first, success: false, code: 'INSUFFICIENT_FUNDS' });
  // The refusal has closed the purchase, and asking again begins another one.
  expect(register()).not.toBe(first);
});

// The refusals name the tournament by its other id, not at all, or under another field; each has
// to find its way to the open request.
it.each([
  ['addPlayerResult', { tournamentId: 't', success: false }],
  ['addPlayerResult', { success: false }],
  ['error', { tournamentGameId: 'g', message: 'Closed' }],
])('a refusal lets the player ask anew, though it names no request: %s %o', (event, refusal) => {
  const first = register();
  receive(event, refusal);
  expect(register()).not.toBe(first);
});

it('a refusal lets him ask anew also when the server has first said that it takes a while, and names no request', () => {
  const first = register();
  // The interim answer must not use up the request, or the refusal after it would find nothing to
  // close.
  receive('addPlayerResult', { code: 'BUSY' });
  receive('addPlayerResult', { code: 'TOURNAMENT_FULL' });
  expect(register()).not.toBe(first);
});

it('who may not leave reads why each time, also when he has asked for his place twice', () => {
  register();
  // Both presses share one id, so this one answer settles them together.
  receive('addPlayerResult', { requestId: register(), success: true });
  for (const message of ['Started', 'Under way']) {
    client.handler.unsignFromTournament('g');
    receive('error', { gameId: 'g', message });
    expect(client.notices.at(-1)?.message).toBe(message);
  }
});

it('who has left again, or has come in place of another player, pays for a place of his own', () => {
  const first = register();
  client.environment.socket.drop();
  client.signIn();
  // Leaving replaces the open place by one without a request id, so the next purchase has none to
  // take over.
  client.handler.unsignFromTournament('g');
  const second = register();
  expect(second).not.toBe(first);

  // The open places are cleared with the account; the next player must not inherit an id.
  client.handler.logout();
  client.signIn({ id: 'u2' });
  expect([first, second]).not.toContain(register());
});

it('who has given his place back, and wants it again, pays once, whatever he hears of other tournaments', () => {
  receive('addPlayerResult', { requestId: register(), success: true });
  client.handler.unsignFromTournament('g');
  receive('removePlayerSuccess', { gameId: 'g' });
  const requestId = register();
  // News of any tournament makes the desk compare all open places. The one for 'g' is neither
  // fulfilled nor interrupted, and has to survive that with its id.
  knownRegistrations.remember([{ gameId: 'h', isUserRegistered: true }]);
  expect(register()).toBe(requestId);
});

it('a server that numbers its tickets gets their numbers back', () => {
  client.signIn({ tickets: [{ _id: 5, ticketName: 'Sunday' }] });
  client.handler.registerForTournamentWithTicket('g', client.model.getState().user.tickets[0]!._id);
  // The number 5 goes out as a number, not as the text '5'.
  expect(client.environment.socket.find('tournament/registerWithTicket')?.data).toMatchObject({ ticketId: 5 });
});

it('a lost link leaves open whether the player is in, unless the server has said that he is', () => {
  knownRegistrations.remember([
    { gameId: 'g', isUserRegistered: false },
    { gameId: 'h', isUserRegistered: true },
  ]);
  register();
  client.environment.socket.drop();
  // Only 'g' had a request under way when the link went, so only what was known of 'g' is dropped.
  expect([...knownRegistrations.getState()]).toEqual([['h', true]]);
});

it.each([
  [false, 'Notifications:tournament.registrationLost'],
  [true, undefined],
])('who has lost the link before the answer hears if he is not in: %s', (isUserRegistered, notice) => {
  // He has asked for no notices; the loss is told all the same, as it is marked important.
  client.handler.updateUserSettings({ notificationFrequency: 0 });
  register();
  // That he isn't in yet is no loss while the link stands over which the answer may come.
  knownRegistrations.remember([{ gameId: 'g', isUserRegistered: false }]);
  client.environment.socket.drop();
  client.signIn();
  // After the new link nobody has said yet whether he is in, so there is nothing to tell.
  expect(client.notices).toEqual([]);
  knownRegistrations.remember([{ gameId: 'g', isUserRegistered }]);
  expect(client.notices.at(-1)?.message).toBe(notice);
});

it('who looks at no list of tournaments hears of a lost registration, too', async () => {
  const access = new AccessClient();
  client = access.page;
  const rows = { items: [{ gameId: 'g', isViewerRegistered: false }] };
  vi.stubGlobal('fetch', async () => Response.json({ data: { tournamentLobbyLiveRows: rows } }));
  // The page is a new one, so the tournament listed before the test has to be listed again.
  listTournament();
  register();
  client.environment.socket.drop();
  client.signIn();
  await access.settle();
  // The whole list is compared, so that a second notice of the same loss would show.
  expect(client.notices.map(({ message }) => message)).toEqual(['Notifications:tournament.registrationLost']);
});

it.each([
  [true, 'Notifications:tournament.unregistrationLost'],
  [false, undefined],
])('who has lost the link while he was leaving hears if he is still in: %s', (isUserRegistered, notice) => {
  knownRegistrations.remember([{ gameId: 'g', isUserRegistered: true }]);
  client.handler.unsignFromTournament('g');
  // News of another tournament comes while the exit is still under way, and must not be taken for
  // its failure.
  knownRegistrations.remember([{ gameId: 'other', isUserRegistered: true }]);
  client.environment.socket.drop();
  client.signIn();
  expect(isIn()).toBeUndefined();
  // Still in after an interrupted exit is a loss that he reads; being out is what he wanted, and
  // passes in silence.
  knownRegistrations.remember([{ gameId: 'g', isUserRegistered }]);
  expect(client.notices.at(-1)?.message).toBe(notice);
});

// The columns are the event, the answer, the notice he reads and what is then known. A refusal
// leaves it undefined and not false. The code 'constructor' is a property name that plain objects
// inherit, and must still lead to the general text.
it.each<[string, object, string | undefined, true | undefined]>([
  ['addPlayerResult', { success: true }, undefined, true],
  ['addPlayerResult', { accepted: true, code: 'ANYTHING' }, undefined, true],
  ['addPlayerResult', { code: 'OK' }, undefined, true],
  ['registerWithTicketResult', { reason: 'REGISTERED' }, undefined, true],
  ['addPlayerSuccess', {}, undefined, true],
  // Only the lists know.
  ['addPlayerResult', {}, undefined, undefined],
  ['registerWithTicketResult', { code: 'PENDING' }, undefined, undefined],
  ['addPlayerResult', { success: false, message: 'Too late' }, 'Too late', undefined],
  ['addPlayerResult', { success: false, reason: 'Too late' }, 'Too late', undefined],
  [
    'addPlayerResult',
    { success: false, code: 'TOURNAMENT_FULL' },
    'Notifications:tournamentRefusals.tournamentFull',
    undefined,
  ],
  [
    'addPlayerResult',
    { reason: 'REGISTRATION_CLOSED' },
    'Notifications:tournamentRefusals.registrationClosed',
    undefined,
  ],
  ['addPlayerResult', { success: false, code: 'constructor' }, 'Tournament registration failed.', undefined],
])('the player is in when the answer says so, and reads any reason: %s %o', (event, answer, reason, isRegistered) => {
  // Asked for with a ticket throughout, though several answers bear the event of the other way:
  // the request id connects them.
  client.handler.registerForTournamentWithTicket('g', 'k1');
  receive(event, { requestId: listIds().at(-1), ...answer });
  expect(client.notices.at(-1)?.message).toBe(reason);
  expect(isIn()).toBe(isRegistered);
});

it.each([
  ['signUpForTournament', 'addPlayerResult'],
  ['unsignFromTournament', 'error'],
  ['sendTournamentRebuyAccept', 'rebuyResult'],
  ['sendTournamentAddonAccept', 'addonResult'],
] as const)('who wants to see no notices still reads that nothing comes of his press: %s, %s', (press, event) => {
  client.handler.updateUserSettings({ notificationFrequency: 0 });
  client.handler[press]('g');
  receive(event, { gameId: 'g', success: false, message: 'Not now' });
  // Exactly one: the answer to a press of his own is shown in spite of the setting, and not twice.
  expect(client.notices).toHaveLength(1);
});

it.each([
  ['addPlayerResult', { message: 'See you on Sunday' }, 'See you on Sunday'],
  ['registerWithTicketResult', { reason: 'Not in your country' }, 'Not in your country'],
  ['addPlayerResult', { code: 'SEAT_KEPT' }, 'SEAT_KEPT'],
])(
  'what the server says in words of its own is read as it stands, and the lists decide: %s %o',
  (event, answer, words) => {
    client.handler.updateUserSettings({ notificationFrequency: 0 });
    const first = register();
    // Emptied so that the lobby update found below can only have been asked for after the answer.
    client.environment.socket.frames.length = 0;
    receive(event, { requestId: first, ...answer });
    expect(client.notices).toEqual([{ message: words, options: { variant: 'info' } }]);
    expect(client.environment.socket.find('lobby/requestLobbyUpdate')).toBeDefined();
    expect(isIn()).toBeUndefined();
    // Should it have been a refusal, he asks anew.
    expect(register()).not.toBe(first);
  },
);
