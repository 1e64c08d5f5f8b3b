/*
 * Follows tournaments from raw server data to merged records. One valid schedule item is the
 * basis, and the cases change single fields of it or lay live rows and details over its normalized
 * form. The last test covers the countries of ranked players by itself.
 */
import { describe, expect, it } from 'vitest';
import { mergeDetailsIntoSchedule, mergeLiveRowsIntoSchedule } from './mergeTournaments';
import {
  detailsTournament,
  normalizeLiveRow,
  normalizeLobbyDetails,
  normalizeScheduleItem,
} from './normalizeTournaments';
import { enrichRankingCountries } from './rankingCountries';

/**
 * Every field a schedule item needs is here, so a case that expects null fails because of its own
 * change. The template id is there for the cases in which gameId merely repeats it.
 */
const item = {
  id: 'g1',
  gameId: 'g1',
  tournamentId: 't1',
  tournamentTemplateId: 'template',
  name: 'Sunday',
  gameType: 'TEXAS',
  status: 'RUNNING',
  startTime: '2026-01-01T20:00:00Z',
  buyIn: 10,
  maxPlayers: 90,
};
/**
 * Shared by the merge tests, which spread it or pass it on but do not change it.
 */
const row = normalizeScheduleItem(item)!;

describe('an item of the schedule', () => {
  // A null on the right means that the item is refused. Where gameId equals the template id, the
  // id is used instead, and if that is the template as well, no game can be named. Amounts sent as
  // text become numbers, and numeric ids become text.
  it.each([
    [{ status: 'SCHEDULED' }, { status: 'registration' }],
    [{ status: ' Running ' }, { status: 'running' }],
    [{ status: 'finished' }, null],
    [{ gameType: 'OMAHA' }, { type: 'omaha' }],
    [{ gameType: 'holdem' }, null],
    [{ gameId: 'template', id: 'other' }, { gameId: 'other' }],
    [{ gameId: 'template', id: 'template' }, null],
    [{ name: '' }, null],
    [
      { buyIn: '10.50', prizePool: '900' },
      { buyIn: 10.5, prizePool: 900 },
    ],
    [{ buyIn: undefined }, { buyIn: null }],
    [
      { gameId: 41, tournamentId: 7 },
      { gameId: '41', tournamentId: '7' },
    ],
  ])('with %o reads %o', (changes, expected) => {
    const record = normalizeScheduleItem({ ...item, ...changes });
    if (expected) expect(record).toMatchObject(expected);
    else expect(record).toBeNull();
  });
});

describe('live rows and details', () => {
  it('replace the counters of their own tournament alone, and empty them at its end', () => {
    const rooms = [
      { roomId: 'r1', tableName: 'One', playerCount: 6, maximumPlayers: 6, isFinalTournamentTable: false },
    ];
    const live = normalizeLiveRow({
      gameId: 'g1',
      status: 'completed',
      activePlayerCount: 12,
      isViewerRegistered: true,
    });
    // The row for g2 has no partner in the schedule and must not add a tournament.
    const [merged, ...others] = mergeLiveRowsIntoSchedule(
      [{ ...row, activeRooms: rooms }],
      [live, normalizeLiveRow({ gameId: 'g2' })],
    );
    expect(others).toEqual([]);
    // The 12 active players turn into 0 because the status is completed, while the rooms stay, as
    // live rows do not touch them.
    expect(merged).toMatchObject({
      status: 'completed',
      activePlayerCount: 0,
      isUserRegistered: true,
      buyIn: 10,
      activeRooms: rooms,
    });
  });

  it('keep the money and limits of the schedule', () => {
    // These details give no buy-in, limit or start, so the values expected below can only come
    // from the schedule. The room id also loses its surrounding spaces.
    const details = detailsTournament(
      normalizeLobbyDetails({
        tournament: { gameId: 'g1', name: 'Sunday', status: 'RUNNING' },
        live: { viewerRoomId: ' r1 ', playersRemaining: 4 },
        rankings: [{ userId: 'u1', username: 'north' }],
      }),
    )!;
    expect(mergeDetailsIntoSchedule([row], [details])[0]).toMatchObject({
      tournamentId: 't1',
      buyIn: 10,
      maxPlayers: 90,
      startTime: item.startTime,
      viewerRoomId: 'r1',
      playersRemaining: 4,
      rankings: [{ userId: 'u1', eliminationTime: null }],
    });
  });

  it('leave out what cannot be read', () => {
    // None of these can be read as a ticket prize or a room. The expected arrays have one element
    // each, so a leftover would fail the test.
    const nonsense = [null, true, {}];
    const answer = normalizeLobbyDetails({
      tournament: { gameId: 'g1' },
      rankings: [null, { userId: 'u1', username: 7, balance: 'x', prize: '5' }],
      playerList: [null, { userId: 'u1' }],
      ticketPrizes: [...nonsense, { position: 1, ticketName: 'Gold' }],
      activeRooms: [...nonsense, { roomId: 'r1' }],
    });
    // Within a row that is kept, bad fields fall back one by one: the name 7 to an empty text, the
    // balance "x" to 0, while the prize "5" is read as 5.
    expect(detailsTournament(answer)).toMatchObject({
      rankings: [{ userId: 'u1', username: '', balance: 0, prize: 5 }],
      playerList: [{ userId: 'u1' }],
      ticketPrizes: [{ position: 1, ticketName: 'Gold' }],
      activeRooms: [{ roomId: 'r1' }],
    });
  });

  it('tell nothing of a tournament that is locked to the player', () => {
    const answer = normalizeLobbyDetails({
      tournament: { gameId: 'g1', name: 'Secret', isPasswordProtected: true, hasPasswordAccess: false },
      live: { viewerRoomId: 'r1' },
      rankings: [{ userId: 'u1', username: 'north', balance: 5 }],
      ticketPrizes: [{ position: 1, ticketName: 'Gold' }],
    });
    // Searches the whole answer as text, so a name, prize or room left in any part of it is
    // noticed, not just in the tournament.
    expect(JSON.stringify(answer)).not.toMatch(/north|Gold|r1/);
    expect(detailsTournament(answer)).toMatchObject({ rankings: [], viewerRoomId: null });
  });
});

it('a ranked player’s country comes from the results first, and never from a name that two share', () => {
  // The two twins carry no id, which leaves the name as the only link, and FR against IT makes
  // that useless. For u1 the AT of the results replaces the DE of the player list.
  const players = [
    { userId: 'u1', country: 'DE' },
    { username: 'twin', country: 'FR' },
    { username: 'twin', country: 'IT' },
  ];
  const rankings = [{ userId: 'u1', username: 'a' }, { username: 'twin' }];
  const results = [{ userId: 'u1', countryCode: 'AT' }];
  expect(enrichRankingCountries(rankings, players, results).map((row) => row.countryCode)).toEqual(['AT', undefined]);
});
