/*
 * Checks what players can read about past hands, in two ways. The first group plays real hands at
 * a table with stacked cards and reads them back over GraphQL, as one user or another. The second
 * group calls findHands directly on four handmade records to check filters, sorting and paging.
 * Evening and guests are shared by the first group's helpers and are built anew before each test,
 * so no hand leaks into the next one.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import type { StackedCards } from '../poker/deal';
import { answerQuery } from '../gateway/graphqlEndpoint';
import { Evening, type Guest } from '../testing/Evening';
import { findHands, type HandQuery } from './findHands';
import type { HandRecord } from './HandRecord';

/** Seat 0 has the best hand, then 1, then 2. */
const cards: StackedCards = {
  holeCards: { 0: ['AS', 'AH'], 1: ['KS', 'KH'], 2: ['QS', 'QH'] },
  board: ['2C', '3D', '7H', '8S', '10C'],
};

/**
 * The part of the answer that the tests ask for. Cards that the reader may not see come as null.
 */
interface Details {
  players: { username: string; holeCards: string[] | null }[];
  winners: { username: string; amount: number; handRankName: string | null }[];
  turnHistory: { roundName: string; username: string; action: string; amount: number | null }[];
}

let evening: Evening;
let guests: Guest[];

/**
 * The alias "answer" lets the result be read under one name, whichever query is asked. The user
 * given here is the one of the session, apart from a userId inside the fields. A null answer
 * passes through, which the test with the stranger relies on.
 */
async function ask(userId: string, fields: string): Promise<Record<string, unknown>> {
  const { data, errors } = await answerQuery(`{ answer: ${fields} }`, {}, { room: evening.room, userId, origin: '' });
  expect(errors).toBeUndefined();
  return data!.answer as Record<string, unknown>;
}

/** Three players with $200 each. The button is at seat 0, the blinds are $1 and $2. */
function play(actions: string): void {
  // "0 raise 6" makes the guest at seat 0 raise to 6; "1 fold" has no third word, so its amount is
  // 0. The steps must be in the order in which the table expects the players.
  for (const step of actions.split(', ')) {
    const [seat, action, amount] = step.split(' ');
    guests[Number(seat)]!.act(action!, Number(amount ?? 0));
    evening.clock.advance(700);
  }
}

// The cards have to be in the script before startHand deals. The index in the list of names is the
// seat, so Ann has the aces, Bob the kings and Cem the queens.
beforeEach(() => {
  evening = new Evening();
  evening.table.script.cards.push(cards);
  guests = ['Ann', 'Bob', 'Cem'].map((name, seat) => evening.seat(name, seat));
  evening.startHand();
});

describe('a played hand', () => {
  // The hand is looked up by the id that the table still holds after the last action. The request
  // names an empty user, since the session decides who reads.
  const readDetails = async (reader: number): Promise<Details> => {
    const { gameId } = evening.table.hand!.ids;
    const fields =
      'players { username holeCards } winners { username amount handRankName } turnHistory { roundName username action amount }';
    return (await ask(
      guests[reader]!.userId,
      `userCashHandDetails(userId: "", gameId: "${gameId}") { ${fields} }`,
    )) as never;
  };
  /** "Ann AS AH, Bob ?" */
  const readCards = async (reader: number): Promise<string> => {
    // Hidden cards become "?". The order is that of the answer: Bob and Cem first, Ann on the
    // button last.
    const { players } = await readDetails(reader);
    return players.map(({ holeCards, username }) => `${username} ${holeCards?.join(' ') ?? '?'}`).join(', ');
  };
  // Three streets with three checks each, from the first seat after the button round to the
  // button. It fits only when nobody has folded and the betting before the flop is over.
  const checkDown = '1 check, 2 check, 0 check, 1 check, 2 check, 0 check, 1 check, 2 check, 0 check';

  // Each row has a title, the actions, the reader's seat and what he sees. In the fourth, Bob
  // shows first, Cem's queens are beaten and stay hidden, and Ann sees her own aces. In the fifth,
  // Cem has folded but sees both other hands, because the all-ins turn them up.
  test.each([
    [
      'folded cards',
      '0 raise 6, 1 fold, 2 call, 2 check, 0 check, 2 check, 0 check, 2 check, 0 check',
      0,
      'Bob ?, Cem QS QH, Ann AS AH',
    ],
    ['one’s own folded cards', '0 raise 6, 1 fold, 2 fold', 1, 'Bob KS KH, Cem ?, Ann ?'],
    ['a winner who need not show', '0 raise 6, 1 fold, 2 fold', 2, 'Bob ?, Cem QS QH, Ann ?'],
    ['a beaten hand that stays face down', `0 call, 1 call, 2 check, ${checkDown}`, 0, 'Bob KS KH, Cem ?, Ann AS AH'],
    ['an all-in', '0 all-in, 1 all-in, 2 fold', 2, 'Bob KS KH, Cem QS QH, Ann AS AH'],
  ])('shows its player the cards that he has seen: %s', async (_, actions, reader, expected) => {
    play(actions);
    expect(await readCards(reader)).toBe(expected);
  });

  test('also shows what somebody has shown of his own accord', async () => {
    // Ann wins without a showdown and then shows one ace of her two, so Bob reads just that card
    // and not the whole hand.
    play('0 raise 6, 1 fold, 2 fold');
    guests[0]!.say('room/playerShowCards', { roomId: 't1', cards: ['AS'] });
    expect(await readCards(1)).toBe('Bob KS KH, Cem ?, Ann AS');
  });

  // Ann's raise to 6 leaves her 194. Bob has posted 1, so his all-in adds 199, and Ann's adds the
  // 194. With the 2 that Cem leaves behind, the prize is 200 + 200 + 2 = 402.
  test('can be read as a story, up to where the chips went', async () => {
    play('0 raise 6, 1 all-in, 2 fold, 0 all-in');
    const { turnHistory, winners } = await readDetails(2);
    // The values are joined in the order in which readDetails asks for the fields. An amount of
    // null becomes an empty text, and trim takes off the space that it leaves.
    expect(turnHistory.map((step) => Object.values(step).join(' ').trim())).toEqual([
      'preFlop Bob small_blind 1',
      'preFlop Cem big_blind 2',
      'preFlop Ann raise 6',
      'preFlop Bob all_in 199',
      'preFlop Cem fold',
      'preFlop Ann all_in 194',
      'showdown Bob show',
      'showdown Ann show',
      'prize Ann prize 402',
    ]);
    expect(winners).toEqual([{ username: 'Ann', amount: 402, handRankName: 'One Pair' }]);
  });

  // Dee asks with her own session but names Ann's id. The details are then null and the list is
  // empty, and neither is an error.
  test('is nobody’s business who wasn’t in it, whatever user the request names', async () => {
    play('0 fold, 1 fold');
    const { gameId } = evening.table.hand!.ids;
    const stranger = evening.invite('Dee');
    const { userId } = guests[0]!;
    expect(
      await ask(stranger.userId, `userCashHandDetails(userId: "${userId}", gameId: "${gameId}") { gameId }`),
    ).toBeNull();
    expect(await ask(stranger.userId, `userCashHandHistory(userId: "${userId}") { items { gameId } }`)).toEqual({
      items: [],
    });
  });
});

describe('a list of hands', () => {
  // The template for the records below. Before and after are equal, so a copy that changes neither
  // is a push.
  const hand: HandRecord = {
    id: '',
    startedAt: 0,
    endedAt: 0,
    roomId: 't1',
    roomName: 'Oak',
    game: 'texas',
    smallBlind: 100,
    bigBlind: 200,
    ante: 0,
    board: '',
    pot: 0,
    seat: 0,
    cards: '',
    before: 1_000,
    after: 1_000,
    winners: [],
    story: '',
  };
  // Amounts are in cents. The hands net +1,050, -1,000, 0 and -100. The hands b and c start at the
  // same time, and a and c have equal pots, so the sorting tests also cover ties.
  const hands: readonly HandRecord[] = [
    { ...hand, id: 'a', startedAt: 1_000, after: 2_050, pot: 300 },
    { ...hand, id: 'b', startedAt: 2_000, after: 0, pot: 900, roomName: 'Willow', smallBlind: 5, bigBlind: 10 },
    { ...hand, id: 'c', startedAt: 2_000, pot: 300 },
    {
      ...hand,
      id: 'd',
      startedAt: 3_000,
      after: 900,
      game: 'aof',
      smallBlind: 0,
      bigBlind: 0,
      ante: 25,
      roomName: 'Spark',
    },
  ];
  // One letter per hand, so that a whole page can be compared as a short text.
  const find = (query: HandQuery): string =>
    findHands(hands, query)
      .items.map(({ id }) => id)
      .join('');

  // Ties follow the direction: b and c come as "bc" ascending and as "cb" descending. Limits are
  // in dollars and include their ends: a minimum of -1 lets in d, which lost exactly 100 cents,
  // and 10.5 at both ends finds a with its 1,050. The last row shows that null filters nothing.
  test.each<[HandQuery, string]>([
    [{}, 'dcba'],
    [{ sortDirection: 'ASC' }, 'abcd'],
    [{ sortBy: 'pot', sortDirection: 'DESC' }, 'bcad'],
    [{ sortBy: 'roomName', sortDirection: 'ASC' }, 'acdb'],
    [{ sortBy: 'gameType', sortDirection: 'ASC' }, 'dabc'],
    [{ sortBy: 'blindsBig', sortDirection: 'DESC' }, 'cabd'],
    [{ sortBy: 'netAmount', sortDirection: 'DESC' }, 'acdb'],
    [{ gameType: 'AOF' }, 'd'],
    [{ roomNameContains: 'wIL' }, 'b'],
    [{ result: 'WIN' }, 'a'],
    [{ result: 'LOSS' }, 'db'],
    [{ result: 'PUSH' }, 'c'],
    [{ minNetAmount: -1 }, 'dca'],
    [{ minNetAmount: 10.5, maxNetAmount: 10.5 }, 'a'],
    [{ startTimeFrom: 2_000, startTimeTo: 2_999 }, 'cb'],
    [{ startTimeFrom: '1970-01-01T00:00:03.000Z' }, 'd'],
    [{ minSmallBlind: 0.05, maxSmallBlind: 0.5 }, 'b'],
    [{ minBigBlind: 2 }, 'ca'],
    [{ minAnte: 0.25, maxAnte: 0.25 }, 'd'],
    [{ currency: 'usd', currencyType: 'FIAT', gameType: 'TEXAS' }, 'cba'],
    [{ currency: 'EUR' }, ''],
    [{ currencyType: 'CRYPTO' }, ''],
    [{ result: null, currency: null, startTimeFrom: null, minAnte: null, roomNameContains: null }, 'dcba'],
  ])('%j gives %s', (query, expected) => expect(find(query)).toBe(expected));

  test.each(['startedAt', 'pot', 'roomName', 'netAmount'])(
    'sorted by %s goes on where the last page ended, whatever was played meanwhile',
    (sortBy) => {
      // Pages of one hand put a cursor between all neighbours, including those that tie.
      for (const sortDirection of ['ASC', 'DESC']) {
        const found: string[] = [];
        let cursor: string | null = null;
        // A copy, because hands is shared with the other tests and this list grows.
        const playing = [...hands];
        do {
          const page = findHands(playing, { sortBy, sortDirection, limit: 1, cursor });
          found.push(...page.items.map(({ id }) => id));
          cursor = page.nextCursor;
          // A newcomer is added after each page. Its pot of 500 falls between those of 900 and
          // 300, and its room and net amount tie with older hands, so it lands before or after the
          // cursor depending on the order.
          playing.push({ ...hand, id: `new-${playing.length}`, startedAt: 9_000, pot: 500 });
        } while (cursor !== null);
        // Newcomers may turn up or not. What counts is that the four old hands come in the same
        // order as in one single page.
        const known = found.filter((id) => !id.startsWith('new')).join('');
        expect(known).toBe(find({ sortBy, sortDirection }));
        // A set drops duplicates, so equal sizes mean that no hand was given twice.
        expect(new Set(found).size).toBe(found.length);
      }
    },
  );

  // The name "constructor" is one that plain objects inherit, so a lookup in an ordinary object
  // would find something under it.
  test.each<HandQuery>([
    { cursor: 'x' },
    { limit: 0 },
    { limit: 1_000 },
    { sortBy: 'constructor' },
    { startTimeFrom: 'now' },
  ])('refuses %j', (query) => expect(() => find(query)).toThrow());
});
