/*
 * Checks which purchase of chips a word from the server belongs to when answers are lost, come
 * late or carry no id. `buy` makes an offer, accepts it and gives the request id that went out;
 * `tellChips` and `answer` then play the two ways in which a purchase is settled, by its chips or
 * by a result. The tests compare request ids to tell one purchase from another, and ask
 * `isOffered` whether the offer still stands at the table "r1". All share one signed-in client and
 * a running `version`, both renewed before each test.
 */
import { QueryClient } from '@tanstack/react-query';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { createTableFrame, createTestHandler, type TestHandler } from '../../core/testing/createTestHandler';
import type { JsonRecord } from '../../protocol/values';
import { createTournamentDesk } from '../createTournamentDesk';

type Item = 'rebuy' | 'addon';
const items: Item[] = ['rebuy', 'addon'];

let client: TestHandler;
let version: number;

const receive = (event: string, data: object, type = 'tournament'): void =>
  client.environment.socket.receive(type, event, data);

/** What his table in the tournament "g" says that he has. */
function tellChips(balance: number, event = 'stateUpdate', said = {}): void {
  // Each frame carries a higher seq and stateVersion than the one before, also after a reconnect,
  // so none can pass for old news.
  version += 1;
  const players = [{ userId: 'u1', username: 'north', seatIndex: 0, balance }];
  // `said` is spread last, so a test can add to the state or replace parts of it, as the one with
  // two tournament names does.
  const state = { name: 'Oak', type: 'texas', isTournamentTable: true, tournamentGameId: 'g', players, ...said };
  receive(event, createTableFrame('r1', { seq: version, stateVersion: version, state, roomState: state }), 'room');
}

function reconnect(): void {
  client.environment.socket.drop();
  client.signIn();
  // He comes back with no chips, so 2000 told afterwards is a gain that was first seen over the
  // new link.
  tellChips(0, 'joinSuccessful');
}

/**
 * A rebuy lasts 30 s. The tests that wait 2 s or 12 s stay within it, and the one that waits 31 s
 * outlives it.
 */
const offer = (item: Item): void =>
  receive(`${item}Offer`, {
    tournamentId: 'g',
    chips: 2000,
    price: 10,
    ...(item === 'rebuy' ? { secondsToExpire: 30 } : { endsAt: '2100-01-01', maxPerPlayer: 9 }),
  });

const isOffered = (item: Item): boolean =>
  Boolean(client.handler.getRoomState('r1')?.sitOptions?.[item === 'rebuy' ? 'rebuyOffer' : 'addonOffer']);

/** Gives the id under which he buys it. */
function buy(item: Item): unknown {
  offer(item);
  if (item === 'rebuy') client.handler.sendTournamentRebuyAccept('g');
  else client.handler.sendTournamentAddonAccept('g');
  // Earlier purchases of the same test may have left their own accept messages, so the last one is
  // taken. If none was sent, the destructuring throws and the test fails here.
  const { data } = client.environment.socket.messages.findLast(({ event }) => event === `${item}Accept`)!;
  return (data as JsonRecord).requestId;
}

const answer = (item: Item, outcome: object): void => receive(`${item}Result`, { tournamentId: 'g', ...outcome });

/** They have come without a word, and a quick hand later he has lost them. */
function winAndLoseChips(item: Item): void {
  // From 0 to 2000 is just what was bought, so the purchase counts as settled without an answer.
  // He is back at 0 afterwards, and the next purchase starts from the same balance.
  tellChips(2000);
  expect(isOffered(item)).toBe(false);
  client.environment.timers.advance(2000);
  tellChips(0);
}

beforeEach(() => {
  version = 0;
  client = createTestHandler({ createTournaments: (context) => createTournamentDesk(context, new QueryClient()) });
  client.signIn();
  tellChips(0, 'joinInClient');
});

afterEach(() => vi.restoreAllMocks());

it('an add-on ends its offer also when he has just asked for a place in the tournament that he plays', () => {
  client.handler.signUpForTournament('g');
  tellChips(1);
  buy('addon');
  // This error belongs to the sign-up, not to the add-on. Both name only "g", so the yes that
  // follows must still find the add-on.
  receive('error', { gameId: 'g', code: 'ALREADY_REGISTERED' });
  answer('addon', { result: 'success' });
  expect(isOffered('addon')).toBe(false);
});

describe.each(items)('the next %s', (item) => {
  it.each<[string, () => void]>([
    ['his chips had come, though no answer', () => winAndLoseChips(item)],
    [
      'they had come over the next link',
      () => {
        reconnect();
        winAndLoseChips(item);
      },
    ],
    [
      'its yes had come over the next link, and named only the tournament',
      () => {
        reconnect();
        answer(item, { result: 'success' });
        expect(isOffered(item)).toBe(false);
      },
    ],
  ])('is another purchase than the last one, of which %s', (_, end) => {
    // `buy` makes a new offer each time. The same id again would let the server take the second
    // purchase for a repeat of the first.
    const first = buy(item);
    end();
    expect(buy(item)).not.toBe(first);
  });

  it.each([
    ['late yes', true],
    ['late yes without an id', false],
  ])('stays on offer after a %s to the last one', (_, isNamed) => {
    const requestId = buy(item);
    winAndLoseChips(item);
    offer(item);
    // Spreading `false` adds nothing, so the unnamed yes carries only the tournament. The new
    // offer hasn't been accepted yet, and the yes can only mean the old purchase.
    answer(item, { ...(isNamed && { requestId }), result: 'success' });
    expect(isOffered(item)).toBe(true);
  });

  it('waits for its own answer, though a yes to the last one comes first', () => {
    const first = buy(item);
    winAndLoseChips(item);
    client.environment.timers.advance(10_000);
    const second = buy(item);
    answer(item, { requestId: first, result: 'success' });
    expect(isOffered(item)).toBe(true);
    answer(item, { requestId: second, result: 'success' });
    expect(isOffered(item)).toBe(false);
  });

  it('takes a no without an id for its own when the last one’s chips have come', () => {
    buy(item);
    winAndLoseChips(item);
    const refused = buy(item);
    answer(item, { result: 'failed', code: 'INSUFFICIENT_FUNDS' });
    // The first purchase was settled by its chips, which leaves the second as the only one that
    // the no can mean. A new id shows that it has ended.
    expect(buy(item)).not.toBe(refused);
  });

  it('is over when its chips come, though a no to the last one came before', () => {
    const first = buy(item);
    winAndLoseChips(item);
    client.environment.timers.advance(10_000);
    buy(item);
    answer(item, { requestId: first, result: 'failed', code: 'TX_ERROR' });
    // The no named the first purchase, so the second still waits, and the rise from 0 to 2000
    // settles it.
    tellChips(2000);
    expect(isOffered(item)).toBe(false);
  });
});

it('of two offers that name their tournament differently, the last one stands once the table has told both names', () => {
  const reportError = vi.spyOn(console, 'error').mockImplementation(() => {});
  receive('rebuyOffer', { tournamentId: 't', chips: 1000, price: 5, secondsToExpire: 10 });
  offer('rebuy');
  // Until now the table was known only as "g". This state joins "t" to it, so both offers turn out
  // to be for one tournament and the later one, of 2000 chips, wins over that of 1000.
  tellChips(0, 'stateUpdate', { tournamentId: 't' });
  expect(client.handler.getRoomState('r1')?.sitOptions?.rebuyOffer).toMatchObject({ chips: 2000 });
  expect(reportError).not.toHaveBeenCalled();
});

it('the next rebuy stays on offer when the server says late that there was no money for the last one', () => {
  const requestId = buy('rebuy');
  client.environment.timers.advance(31_000);
  offer('rebuy');
  receive('error', { gameId: 'g', requestId, message: 'Insufficient funds for rebuy' });
  expect(isOffered('rebuy')).toBe(true);
});

describe('chips that he has not bought leave on offer what he has asked for:', () => {
  it.each(items)('a small pot or a large one the %s', (item) => {
    tellChips(1000);
    buy(item);
    // He gains 40 and then 3960. Neither is taken for the 2000 that he has asked for.
    for (const chips of [1040, 5000]) {
      tellChips(chips);
      expect(isOffered(item)).toBe(true);
    }
  });

  it('those of a rebuy or an add-on both, until an answer says which have come', () => {
    items.forEach(buy);
    tellChips(2000);
    // Both purchases are of 2000 chips, so the gain fits either. The yes to the add-on explains
    // it, and the rebuy goes on waiting.
    expect(items.map(isOffered)).toEqual([true, true]);
    answer('addon', { result: 'success' });
    expect(items.map(isOffered)).toEqual([true, false]);
  });

  it('those of a rebuy the add-on', () => {
    buy('addon');
    // The argument is worked out first, so the rebuy is under way before its yes comes. The 2000
    // chips told next are then the rebuy's, and don't end the add-on.
    answer('rebuy', { requestId: buy('rebuy'), result: 'success' });
    tellChips(2000);
    expect(isOffered('rebuy')).toBe(false);
    expect(isOffered('addon')).toBe(true);
  });
});
