/*
 * Checks the lobby's calculations without drawing anything: standings and prizes, the choice of a
 * room to join, the merging of records, and the texts and colours. The cases share one record
 * builder and one fixed moment, so their results do not depend on the clock. Expected texts are
 * the English ones, read through the same look-up that the functions receive.
 */
import { describe, expect, it } from 'vitest';
import { readEnglishTexts } from '../../i18n/testing/readEnglishTexts';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { TournamentRecord } from '../../protocol/tournament';
import { formatPlaceRanges } from '../table/ticketPlaces';
import { getCurrentBlindLevel } from './describeLobby';
import { lobbyStartStatusColor, registrationWindowText, shortTableName } from './lobbyTexts';
import { resolveGameRoomLobbyTournament } from './resolveLobbyTournament';
import { listStandings } from './standings';
import { resolveTournamentJoinRoom } from './tournamentJoinRoom';

/**
 * Noon UTC. The times in the cases below are to be read against it: the builder's default start at
 * 14:00 is two hours ahead.
 */
const now = Date.parse('2026-03-10T12:00:00Z');

/**
 * The given fields are spread last and so replace the defaults. The cast lets a case leave out
 * fields of the record that it does not use.
 */
function tournament(fields: Partial<TournamentRecord> = {}): TournamentRecord {
  return {
    gameId: 'g1',
    name: 'Night Vault',
    status: 'registration',
    type: 'texas',
    startTime: '2026-03-10T14:00:00Z',
    buyIn: 10,
    entryFee: 1,
    prizePool: 120,
    maxPlayers: 100,
    registeredPlayerCount: 30,
    playerList: [],
    registeredPlayers: [],
    rankings: [],
    activeRooms: [],
    ...fields,
  } as TournamentRecord;
}

describe('the standings', () => {
  const players = [
    { userId: 'a', username: 'ANN', balance: 1000 },
    { userId: 'b', username: 'Bob', balance: 9000 },
    { userId: 'j', username: 'Joanna', balance: 5000 },
  ];
  // Two brackets by number of players. The default count of 30 falls into the second, where the
  // first place takes 50 percent and the second 30.
  const payoutStructure = [
    { minPlayers: 2, maxPlayers: 19, payouts: [{ position: 1, percentage: 100 }] },
    {
      minPlayers: 20,
      maxPlayers: 50,
      payouts: [
        { position: 1, percentage: 50 },
        { position: 2, percentage: 30 },
      ],
    },
  ];

  // The bracket follows the 30 registered players, not the three ranked ones, who would fall into
  // the first bracket. The guarantee of 500 exceeds the pool of 120, so the prizes are 50 percent
  // of 500 = 250 and 30 percent = 150. The third place has no payout and gets 0.
  it('number the players by their chips and give each place its share of the larger pool', () => {
    const standings = listStandings(tournament({ rankings: players, payoutStructure, guaranteedPrizePool: 500 }));
    expect(standings.map(({ place, player, prize }) => [place, player.username, prize])).toEqual([
      [1, 'Bob', 250],
      [2, 'Joanna', 150],
      [3, 'ANN', 0],
    ]);
  });

  // The rankings come in reverse, and the given positions put them in order. Yan has no prize of
  // his own, so his is worked out as 50 percent of 120 = 60. Xi keeps the given 40, although 30
  // percent would be 36.
  it('keep the places and prizes that the server has given', () => {
    const rankings = [
      { userId: 'x', username: 'Xi', balance: 0, position: 2, prize: 40 },
      { userId: 'y', username: 'Yan', balance: 0, position: 1 },
    ];
    const standings = listStandings(tournament({ rankings, payoutStructure }));
    expect(standings.map(({ place, prize }) => [place, prize])).toEqual([
      [1, 60],
      [2, 40],
    ]);
  });
});

describe("the player's own table", () => {
  const room = (roomId: string, fields: Partial<IJoinedRoomState> = {}): IJoinedRoomState =>
    ({ roomId, tournamentGameId: 'g1', playerSeatIndex: 3, players: [], ...fields }) as unknown as IJoinedRoomState;

  // Each row holds a title, the joined rooms and the expected room. The query prefers r2, which is
  // joined in the first row alone. In the second row r1 is out, which leaves r3; in the others no
  // joined room qualifies, and the viewer's room is the answer.
  it.each([
    ['the one in view', [room('r1'), room('r2')], 'r2'],
    ['none where the player is out', [room('r1', { tournamentEliminated: true }), room('r3')], 'r3'],
    ['none that is closed', [room('r1', { isTableClosed: true })], 'server'],
    ['none where the player only watches', [room('r1', { playerSeatIndex: null })], 'server'],
    ['none of another tournament', [room('r1', { tournamentGameId: 'g2' })], 'server'],
  ])('is %s', (_, joinedRooms, expected) => {
    // The spaces around the ids are deliberate: ' g1 ' has to match the room's 'g1', and ' server
    // ' has to come back trimmed.
    const query = {
      joinedRooms,
      tournamentGameId: ' g1 ',
      userId: 'u1',
      preferredRoomId: 'r2',
      viewerRoomId: ' server ',
    };
    expect(resolveTournamentJoinRoom(query)).toBe(expected);
  });
});

describe('what is known of a tournament', () => {
  // The empty start and the zeros mean "not known" here, and must not displace real values from
  // another source.
  const details = tournament({ status: 'running', startTime: '', buyIn: 0, maxPlayers: 0, prizePool: 0 });

  // The status comes from the details, the buy-in of 10 and the size of 100 from the listed
  // record. The table's 1250 replaces the pool of 120, but its 9 seats do not replace the known
  // size.
  it('keeps its terms when only the details are fresh, and takes the pool from the table', () => {
    const room = { prizePool: 1250, maxPlayers: 9, currency: '', currencyType: 'tournament_chips' };
    const known = resolveGameRoomLobbyTournament(tournament(), details, null, room);
    expect(known).toMatchObject({ status: 'running', buyIn: 10, maxPlayers: 100, prizePool: 1250 });
  });

  // With nothing listed and no initial record, the details become the base. Their empty start is
  // then filled from the table.
  it('takes the start from the table when nobody else knows it', () => {
    const tournamentExtraInformation = { tournamentStartTime: '2026-03-10T11:00:00Z' };
    const room = { tournamentExtraInformation, maxPlayers: 9, currency: '', currencyType: 'tournament_chips' };
    expect(resolveGameRoomLobbyTournament(null, details, null, room)?.startTime).toBe('2026-03-10T11:00:00Z');
  });
});

// Registration opens 60 minutes before the start. A start at 14:00 opens it at 13:00, an hour from
// now; one at 12:30 has had it open since 11:30, with 30 minutes left. A start at 11:50 plus 15
// late minutes runs until 12:05. A start that is no date reads as closed.
it('tells how long registration is open', () => {
  const read = readEnglishTexts('Tournament');
  const text = (start: string, fields = {}): string =>
    registrationWindowText(tournament({ startTime: start, registrationDurationMinutes: 60, ...fields }), read, now);
  expect(text('2026-03-10T14:00:00Z')).toBe('Opens in 1h 0m');
  expect(text('2026-03-10T12:30:00Z')).toBe('Open (30m 0s)');
  expect(text('2026-03-10T11:50:00Z', { lateRegistrationMinutes: 15, isLateRegistrationActive: true })).toBe(
    'Late Reg 5m 0s',
  );
  expect(text('soon')).toBe('Closed');
});

// 12:59 is 59 minutes ahead and gets the colour of the last hour; the default start, two hours
// ahead, gets the earlier one.
it('colours the last hour before the start', () => {
  expect(lobbyStartStatusColor(tournament({ startTime: '2026-03-10T12:59:00Z' }), now)).toBe('#1CDC56');
  expect(lobbyStartStatusColor(tournament(), now)).toBe('#FFC100');
});

// The live level 3 wins when complete. A missing big blind or a level of 0 makes the whole live
// entry unusable, and the record's own level 2 is taken instead.
it('prefers the blinds of this moment, when they are whole and the tournament has begun', () => {
  const currentBlindLevel = { level: 2, smallBlind: 20, bigBlind: 40 };
  const blindLevel = { currentLevel: 3, currentSmallBlind: 30, currentBigBlind: 60 };
  const level = (live: object): number | undefined =>
    getCurrentBlindLevel(tournament({ currentBlindLevel, tournamentExtraInformation: { blindLevel: live } }))?.level;
  expect(level(blindLevel)).toBe(3);
  expect(level({ ...blindLevel, currentBigBlind: null })).toBe(2);
  expect(level({ ...blindLevel, currentLevel: 0 })).toBe(2);
});

it('shortens the names of numbered tables only', () => {
  expect(shortTableName('Evening Deep Stack Table 12')).toBe('Table 12');
  expect(shortTableName('Final')).toBe('Final');
});

// Neighbouring places are joined into a range, the others are separated by commas. 11, 13 and 111
// take "th" although they end in 1 or 3, while 21 takes "st". In the last row three entries are
// named and the fourth is merely counted.
it.each([
  [[1], '1st place'],
  [[1, 2, 3], '1st–3rd places'],
  [[2, 5], '2nd, 5th places'],
  [[11, 13, 21, 111], '11th, 13th, 21st +1 more'],
])('names the places %j', (places, text) => {
  expect(formatPlaceRanges(places, readEnglishTexts('Tournament'))).toBe(text);
});
