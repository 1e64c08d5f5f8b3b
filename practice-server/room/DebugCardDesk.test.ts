/*
 * Checks that the right to see all cards opens them to one session and to nobody else, that it
 * ends when it is given up or the session ends, and that name, password and a limit on guesses
 * guard it. The right is switched through the GraphQL endpoint, while its effect is read from the
 * messages that each guest was told. For each kind of table a new evening seats Ann and the
 * engineer, adds an onlooker and deals a hand, and the cards in the messages are compared with
 * those in the deal. The last test needs no hand and looks only at the answers.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { answerQuery } from '../gateway/graphqlEndpoint';
import { FULL_DECK, type Card } from '../poker/cards';
import { allInOrFoldTable } from '../tables/TableSettings';
import { emptyTable, Evening, type Guest } from '../testing/Evening';

const PASSWORD = 'open sesame';
const on = { eligible: true, enabled: true };
const off = { eligible: true, enabled: false };

/** What the server answers, or the code of its refusal. */
async function ask({ room }: Evening, { userId }: Guest, operation: string): Promise<unknown> {
  // The operations come with their outer brace still open: '{ answer: debugCardAccessStatus'
  // becomes complete with the fields and the brace added here. The alias 'answer' lets one line
  // below read the result of all three.
  const query = `${operation} { eligible enabled } }`;
  const { data, errors } = await answerQuery(query, {}, { room, userId, origin: '' });
  return errors ? errors[0]!.extensions.code : { ...(data!.answer as object) };
}

const askStatus = (evening: Evening, guest: Guest): Promise<unknown> =>
  ask(evening, guest, '{ answer: debugCardAccessStatus');
const disable = (evening: Evening, guest: Guest): Promise<unknown> =>
  ask(evening, guest, 'mutation { answer: disableDebugCardAccess');
const enable = (evening: Evening, guest: Guest, password = PASSWORD): Promise<unknown> =>
  ask(evening, guest, `mutation { answer: enableDebugCardAccess(password: "${password}")`);

/**
 * Puts cards into the order of the deck, the order in which findCards returns them, so that
 * toEqual does not depend on how they were dealt.
 */
const inOrder = (cards: readonly Card[]): Card[] => FULL_DECK.filter((card) => cards.includes(card));

/** Every card that was named in any message since then. */
function findCards({ told }: Guest, since = 0): Card[] {
  // The quotes make sure that a card counts only as a whole string, not as two letters within a
  // longer word.
  const text = JSON.stringify(told.slice(since));
  return FULL_DECK.filter((card) => text.includes(`"${card}"`));
}

describe.each([
  ['hold’em', emptyTable],
  ['all-in-or-fold', allInOrFoldTable({ roomId: 't1', name: 'Ash', bots: { least: 0, most: 0 } }, 1_000)],
])('at %s', (_, table) => {
  let evening: Evening;
  let ann: Guest;
  let engineer: Guest;
  let onlooker: Guest;

  beforeEach(() => {
    evening = new Evening({ tables: [table], debugPassword: PASSWORD });
    evening.keepBotsAway();
    [ann, engineer] = [evening.seat('Ann', 0), evening.seat('Engineer', 1)];
    onlooker = evening.invite('Dee');
    // Last, when both players have sat down, so that both are dealt in while the onlooker has no
    // cards.
    evening.startHand();
  });

  // Read from the deal itself, not from what anybody was told, so it can serve as the measure for
  // the messages.
  const getHand = (seat: number): Card[] => [...evening.table.hand!.setup.deal.holeCards.get(seat)!];

  /** Whoever is asked folds: nobody has to show cards, and no board comes. */
  function foldHand(): void {
    while (!evening.table.hand!.outcome) {
      // Between turns nobody is asked. Then nobody acts, and only the clock moves the hand on.
      const asked = evening.table.hand!.turns.turn?.player.userId;
      [ann, engineer].find(({ userId }) => userId === asked)?.act('fold');
      evening.clock.advance(1_000);
    }
  }

  test('all cards lie open at once for who has the right, and for nobody else', async () => {
    // Before the right is given, the engineer knows his own two cards and no others.
    expect(findCards(engineer)).toEqual(inOrder(getHand(1)));
    expect(await enable(evening, engineer)).toEqual(on);
    expect(engineer.last('room/stateUpdate').state).toMatchObject({
      players: [{ cards: getHand(0) }, { cards: getHand(1) }],
      debugCommunityCards: evening.table.hand!.setup.deal.board,
      debugHandRankings: [{ userId: ann.userId }, { userId: engineer.userId }],
    });
    // Draws further messages out of the server while the right is in force, so that there is
    // something in which a foreign card could show up.
    for (const guest of [ann, onlooker]) {
      guest.say('room/sitOutNextHand', { roomId: 't1', requestId: 'tp-1' });
      guest.say('room/requestState', { roomId: 't1' });
    }
    foldHand();
    expect(findCards(ann)).toEqual(inOrder(getHand(0)));
    expect(findCards(onlooker)).toEqual([]);
    // Not even the names of the extra fields may reach the others.
    expect(JSON.stringify([ann.told, onlooker.told])).not.toContain('debug');
  });

  test('hidden cards stay hidden from the moment in which the right ends', async () => {
    await enable(evening, engineer);
    // Marks where the messages after this moment begin: the cards shown while the right was in
    // force must not count.
    const { length } = engineer.told;
    expect(await disable(evening, engineer)).toEqual(off);
    engineer.say('room/sitOutNextHand', { roomId: 't1', requestId: 'tp-1' });
    engineer.say('room/requestState', { roomId: 't1' });
    foldHand();
    expect(findCards(engineer, length)).toEqual(inOrder(getHand(1)));
  });

  test('the right ends with the session, also for who signs in next on the same link', async () => {
    await enable(evening, engineer);
    const { length } = engineer.told;
    engineer.say('authentication/logout', { userId: engineer.userId });
    engineer.say('authentication/login', { username: 'Eve', password: 'secret' });
    engineer.say('room/join', { roomId: 't1' });
    // Without a seat the new player has no cards of his own, so every card found after the mark
    // would be one too many.
    expect(engineer.last('room/joinSuccessful').state.playerSeatIndex).toBeNull();
    expect(findCards(engineer, length)).toEqual([]);
    // A new session under the developer's name may ask for the right but does not have it yet.
    expect(await askStatus(evening, evening.invite('engineer'))).toEqual(off);
  });
});

test('only the developer gets the right, for the password, and can’t try many', async () => {
  const evening = new Evening({ debugPassword: PASSWORD });
  const [ann, engineer] = [evening.invite('Ann'), evening.invite('engineer')];
  expect(await askStatus(evening, ann)).toEqual({ eligible: false, enabled: false });
  // The right password under the wrong name gets the same code as a wrong password.
  expect(await enable(evening, ann)).toBe('DEBUG_CARD_ACCESS_DENIED');
  for (let attempt = 0; attempt < 10; attempt += 1) {
    expect(await enable(evening, engineer, `guess ${attempt}`)).toBe('DEBUG_CARD_ACCESS_DENIED');
  }
  // The eleventh try has the right password and still fails, because the brake is asked before the
  // password is compared. Ann's try did not count, as she is turned away before the brake.
  expect(await enable(evening, engineer)).toBe('RATE_LIMITED');
  expect(await askStatus(evening, engineer)).toEqual(off);
  evening.clock.advance(60_000);
  expect(await enable(evening, engineer)).toEqual(on);
});
