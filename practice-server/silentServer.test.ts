/*
 * Loses, delays or cuts off messages between a page's client and a practice server, and checks
 * that the client finds its way back. The tests set faults by message name or break the link, act
 * through the client's handler, and let time go by with `pass`. Results are read from the client's
 * model and from the server's room. A fault has to be set after any sign-in it isn't meant to hit,
 * and a reload puts a new object into the shared `page`.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { Fault } from './links/FaultScript';
import { emptyTable, Evening } from './testing/Evening';
import { ShakyPage } from './testing/ShakyPage';

const STEP_MS = 50;
/** For one answer that doesn't come, and a little more. */
const PATIENCE_MS = 16_000;

let evening: Evening;
let page: ShakyPage;

beforeEach(() => {
  for (const level of ['error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  evening = new Evening({ tables: [emptyTable] });
  evening.keepBotsAway();
  page = new ShakyPage(evening);
});
afterEach(() => vi.restoreAllMocks());

const pass = (durationMs: number): Promise<void> => page.pass(durationMs);

/**
 * Goes through `page` at each call, so after a reload it reads the new page and not the one that
 * is gone.
 */
const getState = () => page.client.model.getState();

/** Whether the page shows a player, who is the server's as well. */
function isSignedIn(): boolean {
  const { connected, user } = getState();
  return connected && user.authenticated && evening.room.countPlayers() === 1;
}

async function signIn(): Promise<void> {
  await pass(STEP_MS);
  page.client.handler.login('Ann', 'secret');
  await pass(1000);
}

const plan = (event: string, fault: Fault = 'lose') => evening.room.faults.planned.push({ event, fault });

describe('a sign-in that nobody answers', () => {
  // With 'login' the question is lost, with 'loginSuccess' the answer. In the second case the
  // server has already let Ann in, and her next login has to succeed all the same.
  test.each(['login', 'loginSuccess'])('gives the form back, and the next one succeeds (%s)', async (event) => {
    plan(event);
    await signIn();
    await pass(PATIENCE_MS);
    expect(getState().user).toMatchObject({
      hasCredentialError: true,
      signInRefusal: { textKey: 'Login:refusals.serverFault' },
    });
    await signIn();
    expect(isSignedIn()).toBe(true);
  });

  test.each<[string, string, () => void]>([
    ['a lost link', 'loginWithToken', () => page.cutLink()],
    ['a lost link', 'loginSuccess', () => page.cutLink()],
    ['a reload', 'loginWithToken', () => void (page = page.reload())],
    ['a reload', 'loginSuccess', () => void (page = page.reload())],
  ])('is repeated by itself after %s, and he has his seat again (%s)', async (_, event, interrupt) => {
    await signIn();
    page.client.handler.joinRoom('t1');
    await pass(1000);
    page.client.handler.requestSitOnRoom('t1', 2, 100);
    await pass(1000);

    // Planned only now: the first sign-in has a 'loginSuccess' of its own that would meet the
    // fault.
    plan(event);
    interrupt();
    await pass(2000 + PATIENCE_MS);
    expect(isSignedIn()).toBe(true);
    // An array matches only at the same length, so a second seat for the same player would fail
    // here too.
    expect(page.client.handler.getRoomState('t1')?.players).toMatchObject([{ userId: getState().user.id }]);
  });

  test('is repeated with the operator’s token, too', async () => {
    await signIn();
    const token = evening.room.signIns.createProductToken('Ann');
    page = page.reload();
    page.client.environment.pageAddress = `https://play.example/?token=${token}`;
    plan('loginWithVlmToken');
    await pass(PATIENCE_MS);
    expect(isSignedIn()).toBe(true);
    // The token has to be gone from the address once it has been used.
    expect(page.client.environment.pageAddress).toBe('https://play.example/');
  });

  test.each<[string, () => void]>([
    ['a lost link', () => page.cutLink()],
    ['a reload', () => void (page = page.reload())],
  ])('leaves it to the player when nobody ever answers it after %s', async (_, interrupt) => {
    await signIn();
    // A rule instead of a planned fault, because it must hit each repetition and not just one.
    evening.room.faults.decide = ({ event }) => (event === 'loginWithToken' ? 'lose' : undefined);
    interrupt();
    // 2,000 + 2 × 16,000 ms: time for more than one attempt to go unanswered.
    await pass(2000 + 2 * PATIENCE_MS);
    expect(getState().user.hasCredentialError).toBe(true);
    // The form sends 'login', which the rule above lets through.
    await signIn();
    expect(isSignedIn()).toBe(true);
  });

  test.each<[string, string, number]>([
    ['the question comes when the next one has been answered', 'loginWithToken', 1],
    ['the answer comes when the next one has', 'loginSuccess', 1],
    ['every answer takes that long', 'loginSuccess', 2],
  ])('does no harm when %s', async (_, event, times) => {
    await signIn();
    // 18 seconds, two more than the patience, so the late message arrives after its attempt was
    // given up.
    evening.room.faults.lateMs = PATIENCE_MS + 2000;
    for (let time = 0; time < times; time += 1) plan(event, 'late');
    page = page.reload();
    await pass(3 * PATIENCE_MS);
    expect(isSignedIn()).toBe(true);
    expect(getState()).toMatchObject({ loginConflict: null, user: { hasFocedLogoutMaxClients: false } });
    expect(page.client.environment.sockets).toHaveLength(2);
  });

  test.each(['confirmLoginTakeover', 'loginSuccess'])(
    'leads back to the form when he has taken his account over (%s)',
    async (event) => {
      // Holds Ann's account first, so that the page's own sign-in ends in a conflict.
      const other = evening.connect();
      other.say('authentication/login', { username: 'Ann', password: 'secret' });
      await signIn();
      plan(event);
      page.client.handler.confirmLoginTakeover(getState().loginConflict!.conflictId);
      await pass(PATIENCE_MS);
      expect(getState().loginConflict).toBeNull();
      expect(page.client.notices.map(({ message }) => message)).toEqual([
        'Login request expired. Please log in again.',
      ]);
      // With the other link gone, the next sign-in meets no conflict.
      other.link.closed();
      await signIn();
      expect(isSignedIn()).toBe(true);
    },
  );
});

test('who answers his turn over a dead link has the same turn again', async () => {
  await signIn();
  const { handler } = page.client;
  handler.joinRoom('t1');
  await pass(1000);
  handler.requestSitOnRoom('t1', 0, 100);
  evening.seat('Bob', 1);
  const { id } = getState().user;
  const getTurn = () => handler.getRoomState('t1')?.availableActions;
  while (!getTurn()) await pass(STEP_MS);
  const { actionRequestId } = getTurn()!;

  page.silenceLink();
  handler.sendAction('t1', 'call', 1, id);
  await pass(12_000);
  // The same id shows that this is the old turn offered again, not a new one.
  expect(getTurn()).toMatchObject({ actionRequestId });
  handler.sendAction('t1', 'call', 1, id);
  await pass(1000);
  expect(getTurn()).toBeNull();
});

test.each(['join', 'joinSuccessful'])('a lobby whose welcome is lost is joined again (%s)', async (event) => {
  plan(event);
  await signIn();
  // This flag serves as the sign that the lobby has been joined: off while the welcome is lost, on
  // after the repetition.
  expect(getState().cashQuickJoinDiscoveryAvailable).toBe(false);
  await pass(PATIENCE_MS);
  expect(getState().cashQuickJoinDiscoveryAvailable).toBe(true);
});
