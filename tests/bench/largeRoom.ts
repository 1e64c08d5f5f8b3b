/*
 * Times the client's core on oversized input without a browser: lobby updates, the frames of one
 * table, and a long ranking. Each measure prepares its input first, takes `readWorkedMs` right
 * before and after the call in question, and gives the difference to a `BlindChess`, which makes a
 * `Measure` of the figures and the limit. The generated lists are shared between the measures, so
 * they have to stay as they were built. All the work is synchronous and done one after the other.
 */
import { QueryClient } from '@tanstack/react-query';
import { RecordedTable } from '../../src/core/rooms/testing/RecordedTable';
import type { FakeSocket } from '../../src/core/testing/FakeSocket';
import { createTestHandler } from '../../src/core/testing/createTestHandler';
import type { TournamentRecord } from '../../src/protocol/tournament';
import type { JsonRecord } from '../../src/protocol/values';
import { createTournamentDesk } from '../../src/tournaments/createTournamentDesk';
import { listStandings } from '../../src/tournaments/lobby/standings';
import { tournamentScheduleQueryKey } from '../../src/tournaments/schedule/scheduleKeys';
import { BlindChess, readWorkedMs } from './chess';
import type { Measure } from './Measure';

const TABLES = 4000;
const TOURNAMENTS = 2000;
/**
 * Has to stay within TOURNAMENTS: `slice` would quietly return fewer, while the measure's name
 * would still give this number.
 */
const PROTECTED_TOURNAMENTS = 1000;
const PLAYERS = 8000;
const PRIZES = 1200;
/** So many that the first ones, which run before the code is warm, don't count. */
const ROUNDS = 40;
const MOVES_BETWEEN_ROUNDS = 100;
const HANDS = 60;

/** A room much larger than ours, for the client without a page. */
export function measureLargeRoom(): Promise<Measure[]> {
  const rooms = listOf(TABLES, describeTable);
  const upcomingTournaments = listOf(TOURNAMENTS, describeTournament);
  const locked = { isPasswordProtected: true, hasPasswordAccess: false };
  // The spread makes new objects, so `home` keeps the open ones and the update differs from it in
  // just these two fields.
  const lockedTournaments = upcomingTournaments
    .slice(0, PROTECTED_TOURNAMENTS)
    .map((tournament) => ({ ...tournament, ...locked }));
  const home = { type: 'home', rooms, upcomingTournaments };
  const beside = `beside ${TOURNAMENTS} tournaments`;
  // The measures run while this array is built, before there is a promise. An error is therefore
  // thrown at once instead of rejecting, which a caller's `try` around `await` catches as well.
  return Promise.resolve([
    measureUpdate(`${TABLES} tables ${beside}: an update`, 3000, home, { type: 'normal', rooms }),
    measureUpdate(`${TOURNAMENTS} tournaments at home`, 5000, {}, { type: 'home', upcomingTournaments }),
    measureUpdate(`${PROTECTED_TOURNAMENTS} of them turn out to be protected`, 7000, home, {
      type: 'home',
      upcomingTournaments: lockedTournaments,
    }),
    measureHands(`A table ${beside}: a frame`, 5, home),
    measurePlaces(),
  ]);
}

function measureUpdate(name: string, limit: number, known: JsonRecord, news: JsonRecord): Measure {
  // Written once and outside the timed part, so that making the text doesn't count.
  const frame = JSON.stringify({ type: 'lobby', event: 'lobbyUpdate', data: news });
  const chess = new BlindChess(MOVES_BETWEEN_ROUNDS);
  for (let round = 0; round < ROUNDS; round += 1) {
    // A new client for each round: one that had taken the update before would no longer be going
    // from `known` to the news.
    const socket = enterRoom(known);
    const workedBefore = readWorkedMs();
    socket.receiveFrame(frame);
    chess.follow(readWorkedMs() - workedBefore);
  }
  return chess.measure(name, limit);
}

function measureHands(name: string, limit: number, known: JsonRecord): Measure {
  // One client for all hands, unlike in `measureUpdate`, so that what it gathers from earlier
  // hands is there in the later ones.
  const socket = enterRoom(known);
  const table = new RecordedTable(1);
  socket.receive('room', 'joinSuccessful', table.snapshot());
  const chess = new BlindChess();
  for (let hand = 0; hand < HANDS; hand += 1) {
    for (const { data, event } of table.playHand()) {
      const frame = JSON.stringify({ type: 'room', event, data });
      const workedBefore = readWorkedMs();
      socket.receiveFrame(frame);
      chess.follow(readWorkedMs() - workedBefore);
    }
  }
  return chess.measure(name, limit);
}

function measurePlaces(): Measure {
  // Balances rise with the index, from 0 to 7999, so the list comes with the poorest first. One
  // payout entry covers all 8000 players. The cast keeps the compiler from comparing these fields
  // with `TournamentRecord`, so a change there has to be carried over by hand.
  const tournament = {
    ...describeTournament(0),
    registeredPlayerCount: PLAYERS,
    rankings: listOf(PLAYERS, (index) => ({ userId: `u${index}`, username: `Player ${index}`, balance: index })),
    payoutStructure: [
      {
        minPlayers: 2,
        maxPlayers: PLAYERS,
        payouts: listOf(PRIZES, (index) => ({ position: index + 1, percentage: 0.05 })),
      },
    ],
  } as unknown as TournamentRecord;
  const chess = new BlindChess(MOVES_BETWEEN_ROUNDS);
  for (let round = 0; round < ROUNDS; round += 1) {
    const workedBefore = readWorkedMs();
    listStandings(tournament);
    chess.follow(readWorkedMs() - workedBefore);
  }
  return chess.measure(`The places of ${PLAYERS} players, with ${PRIZES} prizes`, 200);
}

/** A client that knows what is listed from the lobby's feed, and the tournaments from the schedule, too. */
function enterRoom(known: JsonRecord): FakeSocket {
  const queryClient = new QueryClient();
  // Filled before the sign-in, so that the schedule is there from the start. Without
  // `upcomingTournaments`, as when `known` is empty, it is an empty list, and each tournament of
  // the update is new.
  queryClient.setQueryData(tournamentScheduleQueryKey, known.upcomingTournaments ?? []);
  const { signIn } = createTestHandler({ createTournaments: (context) => createTournamentDesk(context, queryClient) });
  const socket = signIn();
  socket.receive('lobby', 'lobbyUpdate', known);
  return socket;
}

function describeTable(index: number) {
  return {
    roomId: `r${index}`,
    name: `Table ${index}`,
    type: 'texas',
    currency: 'USD',
    currencyType: 'fiat',
    smallBlind: 1,
    bigBlind: 2,
    minBuyIn: 40,
    maxBuyIn: 200,
    maxPlayers: 9,
    playerSatCount: 1,
    isActive: true,
    players: [{ userId: 'u2', username: 'east', seatIndex: 1 }],
  };
}

/**
 * Tournament 5 gets the rooms `t5-1` and `t5-2`, which never clash with the `r5` of a plain table.
 */
function describeTournament(index: number) {
  return {
    gameId: `g${index}`,
    tournamentId: `t${index}`,
    name: `Tournament ${index}`,
    gameType: 'texas',
    status: 'registration',
    startTime: '2030-01-01T12:00:00Z',
    buyIn: 10,
    entryFee: 1,
    prizePool: 1000,
    maxPlayers: 100,
    activeRooms: [{ roomId: `t${index}-1` }, { roomId: `t${index}-2` }],
  };
}

/**
 * Calls `describe` with 0 up to `length - 1`, in order.
 */
function listOf<Entry>(length: number, describe: (index: number) => Entry): Entry[] {
  return Array.from({ length }, (_, index) => describe(index));
}
