/*
 * Tries tournament history in three ways. The first tests play a tournament in an `Evening`, whose
 * clock moves only when told to, and read it back through the same GraphQL queries a client would
 * send. The next give `findTournaments` five hand-made records and compare the ids it returns, in
 * order. The last has a past invented from a fixed seed and checks that its dates and prizes add
 * up.
 */
import { describe, expect, test } from 'vitest';
import { FakeTimers } from '../../src/core/testing/FakeTimers';
import { MemoryStorage } from '../accounts/AccountFile';
import { answerQuery } from '../gateway/graphqlEndpoint';
import { toDollars } from '../ground/money';
import { seededRandom } from '../poker/random';
import { Evening } from '../testing/Evening';
import { planTournament } from '../testing/tournamentTerms';
import { eveningProgramme } from '../tournaments/programme';
import { findTournaments, type TournamentQuery } from './findTournaments';
import { inventTournaments } from './inventTournaments';
import type { TournamentRecord } from './TournamentRecord';

const MINUTE_MS = 60_000;
const PASSWORD = 'copper kettle';

/**
 * The alias `answer` lets one helper serve any query, whatever its name. The asker is the `userId`
 * of the context, and an error in the reply fails the test here, before the missing data could
 * confuse a later check.
 */
async function ask(evening: Evening, userId: string, fields: string): Promise<unknown> {
  const { data, errors } = await answerQuery(`{ answer: ${fields} }`, {}, { room: evening.room, userId, origin: '' });
  expect(errors).toBeUndefined();
  return data!.answer;
}

const LIST = `userTournamentHistory(userId: "") { items {
  tournamentGameId status prizePool totalPlayers isPasswordProtected hasPasswordAccess user { username position prize }
} }`;
const LEADERBOARD = 'tournamentLeaderboard(tournamentGameId: "g1") { position userId username prize }';

describe('a played tournament', () => {
  test('stands in its players’ history as it ended, and asks for its password after a restart', async () => {
    // Both evenings get this one storage. That makes the second a restart of the first: what was
    // saved is there again, while what lived in memory is gone.
    const storage = new MemoryStorage();
    const cellar = eveningProgramme.find(({ templateId }) => templateId === 'cellar-club')!;
    // With no bots of the programme's own, the field is exactly the guest and the three admitted
    // below, so the 4 players and the pool of 40 can be written out.
    const series = [{ ...cellar, bots: { least: 0, most: 0 } }];
    const evening = new Evening({ storage, tournaments: series });
    const guest = evening.invite('Ann');
    const { tournaments, unlockDesk } = evening.room;
    const startsAt = evening.clock.now() + MINUTE_MS;
    const terms = planTournament(startsAt, { templateId: 'cellar-club', password: PASSWORD });
    const tournament = tournaments.announce(terms);
    const requestId = '11111111-1111-4111-8111-111111111111';
    // A protected tournament has to be unlocked before the guest registers, and `register` returns
    // null when it has nothing to object to.
    unlockDesk.unlock(guest.userId, { gameId: 'g1', password: PASSWORD, requestId });
    expect(tournaments.register(guest.userId, 'g1')).toBeNull();
    // Taken after the buy-in has left the wallet, so that the difference at the end is the prize
    // alone.
    const paid = guest.wallet;
    for (let bots = 0; bots < 3; bots += 1) tournaments.admitBot(tournament);
    evening.clock.advance(MINUTE_MS);
    tournaments.start(tournament);
    const read = (asked = evening) => ask(asked, guest.userId, LIST);
    // While it runs there is no position yet and the prize is 0; the leaderboard stays empty too.
    expect(await read()).toMatchObject({ items: [{ status: 'RUNNING', user: { position: null, prize: 0 } }] });
    expect(await ask(evening, guest.userId, LEADERBOARD)).toEqual([]);

    while (tournament.phase === 'running') evening.clock.advance(MINUTE_MS);
    // The standings are kept in cents and the answers come in dollars. Their order counts as well,
    // since `toEqual` compares the lists entry by entry.
    const places = tournament.standings.map(({ entrant: { person }, position, prize }) => {
      const { userId, username } = person;
      return { position, userId, username, prize: toDollars(prize!.amount) };
    });
    const own = places.find(({ userId }) => userId === guest.userId)!;
    const { position, prize } = own;
    const item = { tournamentGameId: 'g1', status: 'COMPLETED', isPasswordProtected: true };
    const open = {
      ...item,
      hasPasswordAccess: true,
      prizePool: 40,
      totalPlayers: 4,
      user: { username: 'Ann', position, prize },
    };
    expect(guest.wallet - paid).toBeCloseTo(prize);
    expect(await read()).toEqual({ items: [open] });
    expect(await ask(evening, guest.userId, LEADERBOARD)).toEqual(places);
    // Bob neither played nor gave the password, and he gets an empty list instead of an error.
    expect(await ask(evening, evening.invite('Bob').userId, LEADERBOARD)).toEqual([]);

    // The new clock starts where the old one stopped, so the finished tournament doesn't end up in
    // the future.
    const next = new Evening({ storage, tournaments: series, clock: new FakeTimers(evening.clock.now()) });
    // Status and name-plate facts stay readable without the password; pool, player count and the
    // guest's own result turn null, even though he played in it.
    const locked = { ...item, hasPasswordAccess: false, prizePool: null, totalPlayers: null, user: null };
    expect(await read(next)).toEqual({ items: [locked] });
    expect(await ask(next, guest.userId, LEADERBOARD)).toEqual([]);
    const isOpen = () => ask(next, guest.userId, 'tournamentAccessStatus(gameId: "g1") { hasAccess }');
    expect(await isOpen()).toEqual({ hasAccess: false });
    next.room.unlockDesk.unlock(guest.userId, { gameId: 'g1', password: PASSWORD, requestId });
    expect(await isOpen()).toEqual({ hasAccess: true });
    // The very objects expected before the restart are expected again, so the password brings back
    // everything and nothing has been lost in storage.
    expect(await read(next)).toEqual({ items: [open] });
    expect(await ask(next, guest.userId, LEADERBOARD)).toEqual(places);
  });

  test('is in the history as cancelled when too few came', async () => {
    const evening = new Evening();
    const guest = evening.invite('Ann');
    const { tournaments } = evening.room;
    const tournament = tournaments.announce(planTournament(evening.clock.now() + MINUTE_MS));
    tournaments.register(guest.userId, 'g1');
    // One registered player is too few to play, so starting cancels the tournament. The guest
    // still finds it in his history, without a position or prize.
    tournaments.start(tournament);
    expect(await ask(evening, guest.userId, LIST)).toMatchObject({
      items: [{ status: 'CANCELLED', user: { position: null, prize: 0 } }],
    });
  });
});

describe('a list of tournaments', () => {
  // Amounts here are in cents, while the queries below ask in dollars: a `buyIn` of 1_000 is $10.
  // The records under test differ from this one only in the fields they name.
  const ordinary: TournamentRecord = {
    id: '',
    templateId: 'oak',
    name: 'Oak Cup',
    game: 'texas',
    status: 'COMPLETED',
    startedAt: 0,
    endedAt: 0,
    buyIn: 1_000,
    entryFee: 100,
    guarantee: 0,
    prizePool: 6_000,
    players: 6,
    maxPlayers: 12,
    hands: 60,
    lateRegistrationMs: 0,
    isSatellite: false,
    hasRebuys: false,
    hasAddOns: false,
    isProtected: false,
    result: { position: 4, prize: 0, eliminatedAt: 0, rebuys: 0, addOns: 0 },
    places: [],
  };
  const won = { ...ordinary.result!, position: 1, prize: 3_000 };
  // Listed from oldest to newest, so the ids in alphabetical order are also in order of start.
  const records: readonly TournamentRecord[] = [
    {
      ...ordinary,
      id: 'a',
      startedAt: 1_000,
      result: won,
      hasRebuys: true,
      hasAddOns: true,
      lateRegistrationMs: 3 * MINUTE_MS,
    },
    { ...ordinary, id: 'b', startedAt: 2_000, name: 'Elm Path', isSatellite: true, guarantee: 11_000, players: 12 },
    {
      ...ordinary,
      id: 'c',
      startedAt: 3_000,
      status: 'CANCELLED',
      result: { ...won, position: null, prize: 0 },
      buyIn: 50_000,
    },
    { ...ordinary, id: 'd', startedAt: 4_000, isProtected: true, result: null, maxPlayers: 60 },
    {
      ...ordinary,
      id: 'e',
      startedAt: 5_000,
      status: 'RUNNING',
      result: { ...won, position: null, prize: 0 },
      entryFee: 0,
    },
  ];

  // Without a sort the newest comes first. Equal values fall back on the start time in the asked
  // direction: by name ascending, b leads and a, c, d, e follow. A missing position or prize goes
  // last both ways, as c, d and e do by position. Limits include their own value: a guarantee of
  // 11_000 cents passes a minimum and a maximum of 110. The cancelled c and the running e have a
  // prize of 0 but don't count as UNCASHED.
  test.each<[TournamentQuery, string]>([
    [{}, 'edcba'],
    [{ sortBy: 'startTime', sortDirection: 'ASC' }, 'abcde'],
    [{ sortBy: 'name', sortDirection: 'ASC' }, 'bacde'],
    [{ sortBy: 'status', sortDirection: 'ASC' }, 'cabde'],
    [{ sortBy: 'position', sortDirection: 'ASC' }, 'abcde'],
    [{ sortBy: 'position', sortDirection: 'DESC' }, 'baedc'],
    [{ sortBy: 'buyIn', sortDirection: 'DESC' }, 'cedba'],
    [{ sortBy: 'prize', sortDirection: 'DESC' }, 'aecbd'],
    [{ statusIn: ['COMPLETED'] }, 'dba'],
    [{ statusIn: ['CANCELLED', 'RUNNING'] }, 'ec'],
    [{ nameContains: 'path' }, 'b'],
    // Nobody learns from a filter how a locked one has ended.
    [{ result: 'CASHED' }, 'a'],
    [{ result: 'UNCASHED' }, 'b'],
    [{ result: 'CANCELLED' }, 'c'],
    [{ startTimeFrom: 2_000, startTimeTo: 3_000 }, 'cb'],
    [{ minBuyIn: 500 }, 'c'],
    [{ maxEntryFee: 0.5 }, 'e'],
    [{ minGuaranteedPrizePool: 110, maxGuaranteedPrizePool: 110 }, 'b'],
    [{ minLateRegistrationMinutes: 3 }, 'a'],
    [{ minRegisteredPlayers: 7 }, 'b'],
    [{ minMaxPlayers: 13 }, 'd'],
    [{ isSatellite: true }, 'b'],
    [{ rebuyEnabled: true, addonEnabled: true }, 'a'],
    [{ rebuyEnabled: false }, 'edcb'],
    [{ gameType: 'AOF' }, ''],
    [{ currencyType: 'CRYPTO' }, ''],
  ])('%j gives %s', (query, expected) => {
    // Joined into one string, the ids show at once which records passed and in what order.
    expect(
      findTournaments(records, query)
        .items.map(({ id }) => id)
        .join(''),
    ).toBe(expected);
  });

  test('can be invented: all kinds of the programme, each at a time of its own', () => {
    const now = Date.UTC(2026, 4, 20);
    const past = inventTournaments(200, eveningProgramme, seededRandom('past'), now);
    // As many different templates as the programme has means that none was left out among the 200.
    expect(new Set(past.map(({ templateId }) => templateId)).size).toBe(eveningProgramme.length);
    expect(past.every(({ endedAt }) => endedAt! < now)).toBe(true);
    for (const { places, prizePool, result, status } of past) {
      const paidOut = places.reduce((sum, [, , prize]) => sum + prize, 0);
      // Positions count from 1 and `places` from 0, hence the minus one. Only completed
      // tournaments are checked, as a cancelled one has no position to look up.
      if (status === 'COMPLETED')
        expect([paidOut, places[result!.position! - 1]![2]]).toEqual([prizePool, result!.prize]);
    }
  });
});
