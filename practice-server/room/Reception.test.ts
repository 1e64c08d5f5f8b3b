/*
 * Plays sign-ins from the client's side: guests of an `Evening` send frames, and the tests look at
 * the frames they are told and at whether their link was cut. Covered are passwords and their
 * refusals, the brake on guessing, tokens, and the conflict when one account signs in twice. Time
 * passes only when a test advances the evening's clock, so waits of hours take no real time.
 */
import { readFileSync } from 'node:fs';
import { describe, expect, test } from 'vitest';
import { MemoryStorage } from '../accounts/AccountFile';
import { Evening, type Guest } from '../testing/Evening';

/**
 * The path is relative, so the tests have to run from the root of the project. The texts are
 * needed to check that the client's wording agrees with the server's.
 */
const loginTexts = JSON.parse(readFileSync('public/locales/en/Login.json', 'utf8')) as {
  refusals: Record<string, string>;
};
/**
 * Any test that signs in as Ann with this password relies on `invite` and `seat` having made the
 * account with the same one.
 */
const ann = { username: 'Ann', password: 'secret' };

/**
 * Names in the order in which they arrived, so a comparison with a whole list also proves that
 * nothing else was sent.
 */
const getNames = (guest: Guest): string[] => guest.told.map((frame) => frame.name);

test('a new name gets an account, a known one needs its password', () => {
  const evening = new Evening();
  const guest = evening.connect();
  guest.say('authentication/login', ann);
  expect(guest.last('authentication/loginSuccess')).toMatchObject({
    authenticated: true,
    username: 'Ann',
    balance: 1000,
  });
  // Without this the second sign-in would run into a conflict with the first session and get no
  // success of its own.
  guest.link.closed();

  const other = evening.connect();
  other.say('authentication/login', { username: ' ann', password: 'wrong' });
  expect(other.last('authentication/loginFailed')).toMatchObject({ code: 'INVALID_CREDENTIALS', authenticated: false });
  // Spaces around the name and the case of its letters make no difference: ` ann ` leads to the
  // account of `Ann`. Otherwise a new account would have been made, with another id.
  other.say('authentication/login', { username: ' ann ', password: 'secret' });
  expect(other.userId).toBe(guest.userId);
});

test.each([
  ['no name', { username: '  ', password: 'secret' }, 'A name has'],
  ['a name without end', { username: 'A'.repeat(25), password: 'secret' }, 'A name has'],
  ['a name that nobody sees', { username: '\u3164', password: 'secret' }, '1 to 24 characters'],
  ['a short password', { username: 'Ann', password: 'abc' }, 'at least 4 characters'],
])('%s is refused, and the player told why', (_, credentials, reason) => {
  // Each row gets a fresh evening, so the refusals don't add up to too many attempts. The 25
  // letters are one more than allowed, and U+3164 is a blank character that `trim` does not
  // remove.
  const guest = new Evening().connect();
  guest.say('authentication/login', credentials);
  // What a client sends behind its sign-in needs no refusal of its own.
  guest.say('lobby/join', { type: 'normal' });
  // Just one frame: the join sent behind the failed sign-in is dropped in silence.
  expect(getNames(guest)).toEqual(['authentication/loginFailed']);
  const { message, messageKey } = guest.last('authentication/loginFailed');
  expect(message).toContain(reason);
  // The key's prefix is cut off to find the text in the locale file. The same words must stand in
  // both texts, so changing only one of them breaks this test.
  expect(loginTexts.refusals[String(messageKey).replace('refusals.', '')]).toContain(reason);
});

test('who guesses a password is stopped for a while, but not its owner elsewhere', () => {
  const evening = new Evening();
  // Makes the account and leaves again, so that later sign-ins meet the password check and no
  // conflict.
  evening.invite('Ann').link.closed();
  const guesser = evening.connect();
  // Twelve wrong passwords are more than the brake lets through, so even the right one is turned
  // away right after them.
  for (let attempt = 0; attempt < 12; attempt += 1)
    guesser.say('authentication/login', { ...ann, password: `${attempt}` });
  guesser.say('authentication/login', ann);
  expect(guesser.last('authentication/loginFailed')).toMatchObject({ reason: 'too_many_attempts' });

  // The brake goes by address as well as by name: from another address the owner gets in while the
  // guesser is still held off.
  const owner = evening.connect(true, '192.168.1.5');
  owner.say('authentication/login', ann);
  expect(owner.last('authentication/loginSuccess').username).toBe('Ann');
  owner.link.closed();
  // One minute is enough after this first burst; the next test shows that the wait grows for those
  // who keep on.
  evening.clock.advance(60_000);
  guesser.say('authentication/login', ann);
  expect(guesser.last('authentication/loginSuccess').username).toBe('Ann');
});

test('who goes on guessing waits longer each time, and who knows the password starts afresh', () => {
  const evening = new Evening();
  evening.invite('Ann').link.closed();
  const guesser = evening.connect();
  // Tries twelve passwords a minute and counts only those that were really compared. Attempts
  // stopped by the brake have another reason and don't count.
  const guessFor = (hours: number): number => {
    let guesses = 0;
    for (let minute = 0; minute < hours * 60; minute += 1) {
      // Emptied each minute, or the failures of earlier minutes would be counted again.
      guesser.told = [];
      for (let attempt = 0; attempt < 12; attempt += 1)
        guesser.say('authentication/login', { ...ann, password: 'guess' });
      guesses += guesser
        .all('authentication/loginFailed')
        .filter(({ reason }) => reason === 'invalid_credentials').length;
      evening.clock.advance(60_000);
    }
    return guesses;
  };
  // 17 hours of twelve tries a minute make 12240 attempts, of which fewer than 250 may reach the
  // password check.
  expect(guessFor(17)).toBeLessThan(250);

  evening.clock.advance(3_600_000);
  guesser.say('authentication/login', ann);
  // Signing out keeps the link open but lets it sign in again; a session still signed in would be
  // answered with `ALREADY_AUTHENTICATED`, which has no reason to count.
  guesser.say('authentication/logout', { userId: guesser.userId });
  // 0.1 hours are 6 minutes, so 30 compared guesses are 5 a minute: the long waits from before are
  // forgotten after the right password.
  expect(guessFor(0.1)).toBe(30);
});

test('a session outlives the server, and ends when the player signs out', () => {
  const storage = new MemoryStorage();
  const guest = new Evening({ storage }).invite('Ann');
  const { sessionToken: token } = guest.last('authentication/loginSuccess');
  // The token itself must not appear in what is stored, so reading the storage is not enough to
  // sign in as somebody.
  expect(storage.read()).not.toContain(token);

  // A second evening on the same storage stands for the server started anew: the accounts are
  // there, but no session is connected.
  const evening = new Evening({ storage });
  const back = evening.connect();
  back.say('authentication/loginWithToken', { token });
  expect(back.userId).toBe(guest.userId);
  back.say('authentication/logout', { userId: back.userId });
  // A new link with the old token shows that signing out ended the token itself and not just the
  // connection.
  const late = evening.connect();
  late.say('authentication/loginWithToken', { token });
  expect(late.last('authentication/loginFailed')).toMatchObject({ reason: 'invalid_token' });
});

test('a token from the operator’s site signs in once', () => {
  const evening = new Evening();
  evening.invite('Ann').link.closed();
  const token = evening.room.signIns.createProductToken('Ann');
  const [first, second] = [evening.connect(), evening.connect()];
  first.say('authentication/loginWithVlmToken', { token });
  expect(first.last('authentication/loginSuccess').username).toBe('Ann');
  second.say('authentication/loginWithVlmToken', { token });
  // The first guest is still connected, yet the second gets a failure and no conflict: the token
  // is checked, and found used up, before anyone looks for another session.
  expect(getNames(second)).toEqual(['authentication/loginFailed']);
});

describe('a player who is signed in elsewhere', () => {
  // Leaves Ann seated at one client and waiting at a second one, with a join held back behind the
  // sign-in. The default evening is made anew for each call, so the tests share nothing.
  function collide(evening = new Evening()) {
    const first = evening.seat('Ann', 0);
    const second = evening.connect();
    second.say('authentication/login', ann);
    second.say('room/join', { roomId: 't1' });
    return { evening, first, second, conflictId: second.last('authentication/loginConflict').conflictId };
  }

  test('may end the other session, and then gets what was asked for behind the sign-in', () => {
    const { evening, first, second, conflictId } = collide();
    // The join has no answer yet, neither a success nor a refusal, because it waits for the
    // decision.
    expect(getNames(second)).toEqual(['authentication/loginConflict']);
    second.say('authentication/confirmLoginTakeover', { conflictId });
    expect(first.last('authentication/forceLogout')).toBeDefined();
    expect(first.isCutOff).toBe(true);
    expect(getNames(second)).toContain('room/joinSuccessful');
    expect(evening.table.findPlayer(second.userId)).toMatchObject({ isDisconnected: false });

    // The old client's frame comes too late: it must not take the seat away from the session that
    // took over.
    first.say('room/leave', { roomId: 't1' });
    expect(evening.table.players).toHaveLength(1);
  });

  test('can’t fill the server with what waits for the answer', () => {
    const { evening, first, second } = collide();
    const text = 'x'.repeat(1_900);
    // 60 frames of 1900 characters are 114000 in all. That is too much to hold back, and only the
    // link that sent them is cut.
    for (let frame = 0; frame < 60; frame += 1) second.say('lobby/chatMessage', text);
    expect([first.isCutOff, second.isCutOff]).toEqual([false, true]);
    const stranger = evening.connect();
    // Here a single huge frame is enough, before any sign-in has begun.
    stranger.say('authentication/login', { ...ann, password: 'x'.repeat(1_000_000) });
    expect(stranger.isCutOff).toBe(true);
  });

  test('may leave it alone', () => {
    const { first, second, conflictId } = collide();
    second.say('authentication/cancelLoginTakeover', { conflictId });
    expect(getNames(second)).toEqual(['authentication/loginConflict', 'authentication/loginTakeoverCancelled']);
    expect(first.isCutOff).toBe(false);
  });

  test('has a minute to decide', () => {
    const { evening, first, second } = collide();
    // Exactly the minute that the reception allows, so the timer fires on this step and not after
    // it.
    evening.clock.advance(60_000);
    expect(second.last('authentication/loginFailed')).toMatchObject({ reason: 'login_conflict_expired' });
    expect(first.isCutOff).toBe(false);
  });

  test('is not asked when the other link is dead', () => {
    const evening = new Evening();
    // This link doesn't answer when it is probed, so its session is ended and the second client
    // gets straight in.
    const first = evening.connect(false);
    first.say('authentication/login', ann);
    const second = evening.connect();
    second.say('authentication/login', ann);
    expect(getNames(second)).toEqual(['authentication/loginSuccess']);
  });
});
