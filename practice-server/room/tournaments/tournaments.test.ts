/*
 * Plays tournaments through the same messages and requests that a client sends. Guests speak over
 * their links, while the client's own fetch functions reach the evening's GraphQL endpoint through
 * a stubbed fetch. Time passes when a test advances the evening's clock, so hands, offers and
 * breaks are stepped through and not waited for. Before each test the evening is made anew, with
 * Ann as the asker and 1,000 dollars in her wallet. A page loaded anew is played by closing her
 * link and putting a new guest into the same variable.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { submitTournamentUnlock } from '../../../src/tournaments/access/server/accessRequests';
import { normalizeScheduleItem } from '../../../src/tournaments/record/normalizeTournaments';
import { fetchTournamentScheduleRange } from '../../../src/tournaments/schedule/scheduleRange';
import {
  fetchTournamentLobbyDetails,
  fetchTournamentLobbyLiveRows,
} from '../../../src/tournaments/schedule/scheduleRequests';
import { answerQuery } from '../../gateway/graphqlEndpoint';
import { toIsoTime } from '../../ground/clock';
import { Evening, type Guest } from '../../testing/Evening';
import { furnishBrowser } from '../../testing/furnishBrowser';
import { planTournament } from '../../testing/tournamentTerms';
import { describeExtraInformation } from '../../tournaments/extraInformation';
import { planLevels } from '../../tournaments/structures';
import type { Tournament } from '../../tournaments/Tournament';
import { describeForSchedule } from './scheduleItem';

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;

let evening: Evening;
let start: number;
/**
 * The stubbed fetch reads this at the time of the request, so putting another guest here also
 * changes the account that the client's requests are answered for.
 */
let asker: Guest;
/**
 * Runs before each answer, so that a test can change the room while the client is still fetching
 * pages.
 */
let onRequest: () => void;

/** The client's own requests, answered by this evening's server. */
beforeEach(() => {
  evening = new Evening();
  // A minute ahead of the clock, so that a tournament planned for it can be announced and joined
  // before it starts.
  start = evening.clock.now() + MINUTE_MS;
  asker = evening.invite('Ann');
  onRequest = () => {};
  furnishBrowser();
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    const { query, variables } = JSON.parse(body) as { query: string; variables: Record<string, unknown> };
    onRequest();
    const answer = await answerQuery(query, variables, { room: evening.room, userId: asker.userId, origin: '' });
    return new Response(JSON.stringify(answer));
  });
});
afterEach(() => vi.unstubAllGlobals());

describe('the schedule', () => {
  const range = (from: number, to: number) => ({
    startTimeFrom: toIsoTime(from),
    startTimeTo: toIsoTime(to),
    gameType: 'TEXAS',
  });
  // The filter is laid over a range of one day from the start. The names keep the order in which
  // they came, so the tests check order as well as content.
  const readNames = async (filter: object): Promise<string[]> => {
    const items = await fetchTournamentScheduleRange({ ...range(start, start + DAY_MS), ...filter });
    return items.map((item) => normalizeScheduleItem(item)!.name);
  };

  test('comes whole and in order, page by page and window by window, while more tournaments are announced', async () => {
    const { tournaments } = evening.room;
    const announce = (gameId: string, startsAt: number) => tournaments.announce(planTournament(startsAt, { gameId }));
    // Many start at the same time, so that pages end among them.
    for (let index = 0; index < 450; index += 1) announce(`g${index}`, start + Math.floor(index / 225) * 100 * DAY_MS);
    // Every request first announces one more tournament at the earliest start time. If pages were
    // counted by offset, such newcomers could push others along and make them come twice.
    let requests = 0;
    onRequest = () => void announce(`a-new-one-${(requests += 1)}`, start);
    const items = await fetchTournamentScheduleRange(range(start, start + 371 * DAY_MS));

    const records = items.map((item) => normalizeScheduleItem(item)!);
    expect(requests).toBe(8);
    // Only the 450 planned ones are counted exactly. One announced on the way may have its place
    // before the cursor and so stay unseen.
    expect(records.filter(({ gameId }) => gameId.startsWith('g'))).toHaveLength(450);
    // Both ends of a range count, so a tournament on the edge between two pages or windows is the
    // one that might come twice.
    expect(new Set(records.map(({ gameId }) => gameId)).size).toBe(records.length);
    const times = records.map(({ startTime }) => startTime);
    expect(times).toEqual(times.toSorted());
  });

  // "All in" is expected nowhere, since each query asks for TEXAS and its game is another.
  // "Tomorrow" opens its registration only at the start, so it is still SCHEDULED while the others
  // are at REGISTRATION.
  test.each([
    [{}, ['Night Vault', 'Path', 'Summit', 'Tomorrow']],
    [{ statusIn: ['REGISTRATION', 'SCHEDULED'] }, ['Night Vault', 'Path', 'Summit', 'Tomorrow']],
    [{ statusIn: ['REGISTRATION'] }, ['Night Vault', 'Path', 'Summit']],
    [{ statusIn: ['RUNNING'] }, []],
    [{ nameContains: 'vAULT' }, ['Night Vault']],
    [{ isSatellite: true }, ['Path']],
    [{ isEvent: true }, ['Summit']],
    [{ registrationEntryModeIn: ['TICKET_ONLY', 'CASH_OR_TICKET'] }, ['Summit']],
  ])('is filtered by %j', async (filter, names) => {
    const ticket = { name: 'A ticket', templateId: 'summit', tournamentName: 'Summit', value: 5_000, validMs: DAY_MS };
    const plans = [
      { gameId: 'g1' },
      { gameId: 'g2', name: 'Path', ticketPrizes: { places: 1, ticket } },
      { gameId: 'g3', name: 'Summit', isEvent: true, entryMode: 'ticket_only' },
      { gameId: 'g4', name: 'Tomorrow', registrationOpensAt: start },
      { gameId: 'g5', name: 'All in', game: 'aof' },
    ] as const;
    // The entry mode comes before the plan's own fields, so that Summit's ticket_only replaces it.
    // That leaves Summit as the one match for the two ticket modes.
    for (const plan of plans)
      evening.room.tournaments.announce(planTournament(start, { entryMode: 'cash_only', ...plan }));
    expect(await readNames(filter)).toEqual(names);
  });

  test('has the order of the lobby’s own list, so that nothing moves when it comes', async () => {
    // Announced out of order and with the same start time, so the order has to come from the
    // server and not from the calls. The names repeat the ids to make it visible.
    for (const gameId of ['g2', 'g3', 'g1'])
      evening.room.tournaments.announce(planTournament(start, { gameId, name: gameId }));
    asker.say('lobby/join', { type: 'normal' });
    const { upcomingTournaments } = asker.last('lobby/lobbyUpdate');
    expect(upcomingTournaments!.map(({ name }) => name)).toEqual(await readNames({}));
  });
});

// The two descriptions are made by different functions and could drift apart. Both have to say 20
// dollars, although the terms carry a guarantee of 12,000.
test('a satellite names the same money in the schedule and at its tables', () => {
  const ticket = { name: 'A ticket', templateId: 'summit', tournamentName: 'Summit', value: 5_000, validMs: DAY_MS };
  const terms = planTournament(start, { gameId: 'g1', guarantee: 12_000, ticketPrizes: { places: 2, ticket } });
  const tournament = evening.room.tournaments.announce(terms);
  const money = { prizePool: 20, guaranteedPrizePool: 20 };
  expect(describeForSchedule(tournament, true)).toMatchObject(money);
  expect(describeExtraInformation(tournament, start)).toMatchObject(money);
});

describe('a registration', () => {
  const register = { gameId: 'g1', requestId: 'r1' };

  // The repeated message carries the same requestId, as when a client sends again for want of an
  // answer. It hears success a second time, but the wallet falls once, from 1,000 to 989.
  test('is done and paid once, and a request that comes again hears the same again', async () => {
    evening.room.tournaments.announce(planTournament(start));
    asker.say('tournament/addPlayer', register);
    asker.say('tournament/addPlayer', register);
    const done = { gameId: 'g1', success: true };
    expect(asker.all('tournament/addPlayerResult')).toMatchObject([done, done]);
    expect(asker.wallet).toBe(989);
    // An id that isn't found is left out of the answer and doesn't fail the whole request:
    // toMatchObject also compares the length of a list, so exactly one item may come.
    expect(await fetchTournamentLobbyLiveRows({ gameIdsIn: ['g1', 'gone'] })).toMatchObject({
      items: [{ gameId: 'g1', registeredPlayerCount: 1, isViewerRegistered: true }],
    });

    // Cancelling twice is answered twice as well, but the 11 dollars come back once. A second
    // refund would show as 1,011.
    asker.say('tournament/removePlayer', { gameId: 'g1' });
    asker.say('tournament/removePlayer', { gameId: 'g1' });
    expect(asker.all('tournament/removePlayerSuccess')).toHaveLength(2);
    expect(asker.wallet).toBe(1_000);
  });

  // Each case changes either the request or the terms, so that one single reason for a refusal
  // remains. A buy-in of 200,000 is 2,000 dollars, twice what the wallet holds.
  test.each([
    ['for a tournament that is gone', { gameId: 'g9' }, {}, 'TOURNAMENT_NOT_FOUND'],
    ['that nobody can pay', {}, { buyIn: 200_000 }, 'INSUFFICIENT_FUNDS'],
    ['without a ticket where one is needed', {}, { entryMode: 'ticket_only' as const }, 'TICKET_REQUIRED'],
    ['before it is open', {}, { registrationOpensAt: Infinity }, 'REGISTRATION_CLOSED'],
    ['where nobody fits in', {}, { maxPlayers: 0 }, 'TOURNAMENT_FULL'],
  ])('%s is refused with a reason', (_, request, terms, code) => {
    evening.room.tournaments.announce(planTournament(start, terms));
    asker.say('tournament/addPlayer', { ...register, ...request });
    expect(asker.last('tournament/addPlayerResult')).toMatchObject({
      success: false,
      code,
      message: expect.any(String),
    });
    // A refusal must not cost anything, whatever its reason.
    expect(asker.wallet).toBe(1_000);
  });

  test('takes a ticket, which is gone then and comes back with the cancellation', () => {
    const { book, tournaments } = evening.room;
    const ticket = { id: 'k1', name: 'A ticket', templateId: 'night-vault', tournamentName: 'Night Vault' };
    // The ticket is written straight into the account, whose other fields are kept by the spread.
    // It expires at the start, a minute from now, so it is still good when it is used.
    book.save({ ...book.get(asker.userId), tickets: [{ ...ticket, createdAt: 0, expiresAt: start }] });
    const tournament = tournaments.announce(planTournament(start));
    asker.say('tournament/registerWithTicket', { ...register, ticketId: 'k1' });
    expect(asker.last('tournament/registerWithTicketResult')).toMatchObject({ success: true });
    expect(asker.last('player/ticketsUpdate')).toEqual({ tickets: [] });

    // A cancellation gives back what was paid with: here the same ticket, k1, still unexpired. The
    // player is also taken off the list and told the reason.
    tournaments.cancel(tournament);
    expect(asker.last('player/ticketsUpdate')).toMatchObject({
      tickets: [{ _id: 'k1', allowedTournaments: [{ templateId: 'night-vault' }], expired: false }],
    });
    expect(asker.last('tournament/playerUnregistered')).toEqual({ tournamentGameId: 'g1', userId: asker.userId });
    expect(asker.last('app/serverMessage')).toMatchObject({
      message: expect.stringContaining('Night Vault was cancelled'),
    });
  });

  test('that came to nothing while the player was away is told of once, when the player is back', () => {
    const tournament = evening.room.tournaments.announce(planTournament(start));
    asker.say('tournament/addPlayer', register);
    // The link goes before the cancellation, so neither the refund nor the news can reach the
    // player at once.
    asker.link.closed();
    evening.room.tournaments.cancel(tournament);
    // Two visits of the same account, one after the other. The first finds the money back and
    // hears the news; the second finds the same money and hears nothing, so the news must have
    // been ticked off after the first.
    const visits = [1, 2].map(() => {
      const guest = evening.invite('Ann');
      evening.clock.advance(1_000);
      guest.link.closed();
      return [guest.wallet, guest.all('tournament/playerUnregistered').length];
    });
    expect(visits).toEqual([
      [1_000, 1],
      [1_000, 0],
    ]);
  });
});

describe('a protected tournament', () => {
  const password = 'copper kettle';
  const unlock = (attempt: string) => submitTournamentUnlock({ gameId: 'g1', password: attempt });

  // Runs after the outer beforeEach, so the evening is already there. The tournament is started
  // and played for a while, because one without tables would have nothing to give away.
  beforeEach(() => {
    const { tournaments } = evening.room;
    const tournament = tournaments.announce(planTournament(start, { password }));
    for (let bots = 0; bots < 3; bots += 1) tournaments.admitBot(tournament);
    evening.clock.advance(MINUTE_MS);
    tournaments.start(tournament);
    evening.clock.advance(20_000);
  });

  test('tells nothing of its players and tables to who lacks the password, and all of it with the password', async () => {
    const { entrants, tables } = evening.room.tournaments.find('g1')!;
    const { roomId } = tables[0]!.table.settings;
    // The room's id counts as a secret as well, since it is what a guest needs in order to ask for
    // the table.
    const secrets = [roomId, password, ...entrants.map(({ person }) => person.username)];
    // Collects what a guest can learn by asking: three kinds of lobby, the state of the room and
    // two GraphQL requests. It runs once before and once after the unlock, and counts only
    // messages told since its own beginning.
    const lookAround = async (): Promise<string> => {
      const before = asker.told.length;
      for (const type of ['normal', 'tournament_rooms', 'tournament_rankings']) asker.say('lobby/join', { type });
      asker.say('room/requestState', { roomId });
      const answers = [
        await fetchTournamentLobbyDetails({ gameId: 'g1' }),
        await fetchTournamentLobbyLiveRows({ gameIdsIn: ['g1'] }),
      ];
      const told = asker.told.slice(before).filter(({ name }) => name !== 'app/serverMessage');
      return JSON.stringify([told, answers]);
    };
    const seen = await lookAround();
    // Each secret is looked for with its JSON quotes, so a username is found as a whole value and
    // not as part of a longer text.
    expect(secrets.filter((secret) => seen.includes(JSON.stringify(secret)))).toEqual([]);
    // A zero may appear, since it says nothing about play; a number that begins with 1 to 9 may
    // not.
    expect(seen).not.toMatch(/"(?:balance|playersRemaining|handCount)":[1-9]/);

    // Knowing the room's id isn't enough to sit down or watch. The refusal repeats the requestId,
    // so that the client can tell which of its requests was meant.
    asker.say('room/join', { roomId, requestId: 'j1' });
    expect(asker.last('tournament/accessRequired')).toMatchObject({
      gameId: 'g1',
      requestId: 'j1',
      code: 'PASSWORD_REQUIRED',
    });
    await unlock(password);
    asker.say('room/join', { roomId, requestId: 'j2' });
    expect(asker.last('room/joinSuccessful')).toMatchObject({ roomId, requestId: 'j2', tournamentGameId: 'g1' });
    const seenThen = await lookAround();
    // With access everything is visible except the password itself, which isn't sent back even to
    // those who know it.
    expect(secrets.filter((secret) => !seenThen.includes(JSON.stringify(secret)))).toEqual([password]);
  });

  // After five wrong attempts even the right password has to wait a minute, otherwise guessing
  // could simply go on. Once access is granted, a wrong password no longer matters, since the
  // attempt is answered with ALREADY_GRANTED.
  test('opens with the right password, for this account only, and stops who tries too often', async () => {
    for (let attempt = 0; attempt < 5; attempt += 1) {
      expect(await unlock('wrong')).toMatchObject({ code: 'INVALID_PASSWORD', hasAccess: false });
    }
    expect(await unlock(password)).toMatchObject({ code: 'RATE_LIMITED', retryAfterMs: MINUTE_MS });
    evening.clock.advance(MINUTE_MS);
    expect(await unlock(password)).toMatchObject({ code: 'ACCESS_GRANTED', hasAccess: true });
    expect(await unlock('wrong')).toMatchObject({ code: 'ALREADY_GRANTED' });
    // Bob is another account on the same evening, so he neither inherits Ann's access nor has to
    // wait for her failed attempts.
    asker = evening.invite('Bob');
    expect(await unlock('wrong')).toMatchObject({ code: 'INVALID_PASSWORD' });
  });
});

/** The first hand of two players. */
function playForAllChips({ tables }: Tournament, winner: Guest, loser: Guest): void {
  const { table } = tables[0]!;
  const seatOf = ({ userId }: Guest): number => table.findPlayer(userId)!.seat;
  // The winner makes a full house, kings over aces; the loser has only the three kings of the
  // board. The cards have to be laid out before the clock moves on, because the hand is dealt
  // while it does.
  table.script.cards.push({
    holeCards: { [seatOf(winner)]: ['AS', 'AH'], [seatOf(loser)]: ['2C', '7D'] },
    board: ['KS', 'KD', 'KH', 'QS', 'JD'],
  });
  evening.clock.advance(10_000);
  // Whoever has already been asked for a turn goes first, so that each all-in comes when that
  // player is to act.
  for (const guest of winner.all('room/playerTurn').length > 0 ? [winner, loser] : [loser, winner]) {
    guest.act('all-in');
    evening.clock.advance(1_000);
  }
}

test('a rebuy is offered again to a page that was loaded anew, and sold once', () => {
  const { tournaments } = evening.room;
  const rebuy = { price: 1_000, chips: 800, mostPerPlayer: 1, lastLevel: 1, offerMs: 20_000 };
  const tournament = tournaments.announce(planTournament(start, { rebuy, levels: planLevels(120) }));
  const bob = evening.invite('Bob');
  for (const guest of [asker, bob]) guest.say('tournament/addPlayer', { gameId: 'g1', requestId: 'r1' });
  tournaments.start(tournament);
  playForAllChips(tournament, bob, asker);
  evening.clock.advance(15_000);
  expect(asker.last('tournament/rebuyOffer')).toMatchObject({ tournamentId: 'g1', chips: 800, price: 10 });

  // The new guest begins with no messages, so an offer found there was sent again after the
  // reload.
  asker.link.closed();
  asker = evening.invite('Ann');
  evening.clock.advance(500);
  const { secondsToExpire } = asker.last('tournament/rebuyOffer');
  // The offer lasts 20 seconds from when it was first made. Loading the page anew must not start
  // it afresh.
  expect(secondsToExpire).toBeLessThan(20);
  const accept = { gameId: 'g1', requestId: 'r2' };
  // The same requestId is answered twice but sold once. A new requestId is a new purchase, and by
  // then the offer is used up.
  asker.say('tournament/rebuyAccept', accept);
  asker.say('tournament/rebuyAccept', accept);
  expect(asker.all('tournament/rebuyResult')).toMatchObject([{ success: true }, { success: true }]);
  asker.say('tournament/rebuyAccept', { ...accept, requestId: 'r3' });
  expect(asker.last('tournament/error')).toMatchObject({ gameId: 'g1', code: 'OFFER_EXPIRED' });
  // 1,000 less 11 for the entry and 10 for a single rebuy.
  expect(asker.wallet).toBe(979);
});

test('who buys back in after his table was broken up plays on at the next one', () => {
  const { tournaments } = evening.room;
  // The offer runs for five minutes, so that it is still open when the table has been broken up.
  const rebuy = { price: 1_000, chips: 800, mostPerPlayer: 1, lastLevel: 1, offerMs: 5 * MINUTE_MS };
  const terms = { rebuy, seatsPerTable: 4, levels: planLevels(600) };
  const tournament = tournaments.announce(planTournament(start, terms));
  const guests = [asker, ...['Bob', 'Cem', 'Dee', 'Eva'].map((name) => evening.invite(name))];
  for (const guest of guests) guest.say('tournament/addPlayer', { gameId: 'g1', requestId: 'r1' });
  tournaments.start(tournament);

  // Five players at four seats a table make one table of three and one of two. The hand is played
  // at the larger one.
  const { table } = tournament.tables.find((entry) => entry.table.players.length === 3)!;
  const seated = table.players.map(({ userId }) => guests.find((guest) => guest.userId === userId)!);
  const [, buyer, loser] = seated as [Guest, Guest, Guest];
  // The first player wins with aces. The other two hold equal hands below that, so both lose all
  // their chips in the same hand.
  const hands = [
    ['AS', 'AH'],
    ['2C', '7D'],
    ['2D', '7C'],
  ] as const;
  const holeCards = Object.fromEntries(table.players.map(({ seat }, index) => [seat, hands[index]!]));
  table.script.cards.push({ holeCards, board: ['KS', 'KD', 'KH', 'QS', 'JD'] });
  const isDecided = (): boolean => loser.all('tournament/rebuyOffer').length > 0;
  // Whoever is to act goes all-in, second by second. Between turns there is no player to find and
  // the second just passes. The limit of 60 keeps a hand that gets stuck from looping for ever.
  for (let seconds = 0; seconds < 60 && !isDecided(); seconds += 1) {
    evening.clock.advance(1_000);
    const player = table.hand?.turns.turn?.player;
    seated.find((guest) => guest.userId === player?.userId)?.act('all-in');
  }
  // With the loser out, four are left including the buyer, who now fit at one table.
  loser.say('tournament/rebuyDecline', { gameId: 'g1' });
  while (tournament.tables.length > 1) evening.clock.advance(1_000);
  // The buyer is moved along although he has no chips yet. His page has to be sent to the other
  // table, with a seat that agrees in both places where it is named.
  const { newRoomId, roomId, roomState, tableAssignment } = buyer.last('room/joinInClient');
  expect(roomId).not.toBe(table.settings.roomId);
  expect([newRoomId, tableAssignment]).toMatchObject([roomId, { seatIndex: roomState.playerSeatIndex }]);

  buyer.say('tournament/rebuyAccept', { gameId: 'g1', requestId: 'r2' });
  const countTurns = (): number => buyer.all('room/playerTurn').length;
  const turnsBefore = countTurns();
  // New turns show that he is really dealt in again; an accepted rebuy alone wouldn't prove it.
  evening.clock.advance(2 * MINUTE_MS);
  expect(countTurns()).toBeGreaterThan(turnsBefore);
});

test('an add-on is offered in its break, sold as often as it may be, and refused after it', () => {
  const { tournaments } = evening.room;
  const addOn = { price: 500, chips: 600, mostPerPlayer: 1, afterLevel: 1, durationMs: MINUTE_MS };
  const tournament = tournaments.announce(planTournament(start, { addOn }));
  for (const guest of [asker, evening.invite('Bob')])
    guest.say('tournament/addPlayer', { gameId: 'g1', requestId: 'r1' });
  tournaments.start(tournament);
  // Stops at the first offer or, if none comes, at level 2, so that a missing offer fails the test
  // and doesn't hang it.
  while (asker.all('tournament/addonOffer').length === 0 && tournament.levelNumber < 2) evening.clock.advance(1_000);
  const { endsAt } = asker.last('tournament/addonOffer');
  expect(asker.last('tournament/addonOffer')).toMatchObject({
    tournamentId: 'g1',
    chips: 600,
    price: 5,
    maxPerPlayer: 1,
  });

  const buy = (requestId: string): void => asker.say('tournament/addonAccept', { gameId: 'g1', requestId });
  // The second a1 is a repeat and hears the same success again. a2 is a new request and exceeds
  // the one add-on a player may buy.
  for (const requestId of ['a1', 'a1', 'a2']) buy(requestId);
  // Goes exactly to the end of the offer, so a3 shows that the closing moment itself is already
  // too late.
  evening.clock.advance(Date.parse(endsAt) - evening.clock.now());
  buy('a3');
  const bought = { result: 'success', chipsGranted: 600 };
  const refusals = [{ code: 'ADDON_MAX_REACHED' }, { code: 'ADDON_WINDOW_CLOSED' }];
  expect(asker.all('tournament/addonResult')).toMatchObject([bought, bought, ...refusals]);
  // 1,000 less 11 for the entry and 5 for one add-on, though four requests were sent.
  expect(asker.wallet).toBe(984);
});

test('an add-on that waits for an answer is offered again to who comes back, and can be asked for as long as it can be bought', () => {
  const { tournaments } = evening.room;
  const addOn = { price: 500, chips: 600, mostPerPlayer: 1, afterLevel: 1, durationMs: MINUTE_MS };
  const tournament = tournaments.announce(planTournament(start, { addOn }));
  for (const guest of [asker, evening.invite('Bob')])
    guest.say('tournament/addPlayer', { gameId: 'g1', requestId: 'r1' });
  tournaments.start(tournament);
  const { roomId } = tournament.tables[0]!.table.settings;
  // Cem watches without playing. The add-on has to be marked in the state for a player who can buy
  // it and not for everybody in the room.
  const watcher = evening.invite('Cem');
  watcher.say('room/join', { roomId });
  while (asker.all('tournament/addonOffer').length === 0) evening.clock.advance(1_000);
  const [offer] = asker.all('tournament/addonOffer');
  const readState = (guest: Guest) => {
    guest.say('room/requestState', { roomId });
    return guest.last('room/stateUpdate').state;
  };
  const comeBack = (): void => {
    asker.link.closed();
    asker = evening.invite('Ann');
    evening.clock.advance(1_000);
  };
  expect(asker.last('room/stateUpdate').state).toMatchObject({ addonEnabled: true, addonEndsAt: offer!.endsAt });
  expect(readState(watcher)).toMatchObject({ addonEnabled: false, addonEndsAt: null });

  comeBack();
  // The offer has to be equal in every field, its end included, so coming back gains no time.
  expect(asker.all('tournament/addonOffer')).toEqual([offer]);
  // Declining stops the offer from being sent unasked, but not the sale: the state stays enabled
  // and the offer can still be fetched. Only the purchase switches it off.
  asker.say('tournament/addonDecline', { gameId: 'g1' });
  comeBack();
  expect(asker.all('tournament/addonOffer')).toEqual([]);
  expect(readState(asker)).toMatchObject({ addonEnabled: true });
  asker.say('tournament/addonGetOffer', { gameId: 'g1' });
  expect(asker.all('tournament/addonOffer')).toEqual([offer]);
  asker.say('tournament/addonAccept', { gameId: 'g1', requestId: 'a1' });
  expect(asker.last('room/stateUpdate').state).toMatchObject({ addonEnabled: false });
  comeBack();
  expect(asker.all('tournament/addonOffer')).toEqual([]);
});

test('who buys back in during the add-on break is offered the add-on, too, and so is who has waited for him', () => {
  const { tournaments } = evening.room;
  const rebuy = { price: 1_000, chips: 800, mostPerPlayer: 1, lastLevel: 1, offerMs: 2 * MINUTE_MS };
  const addOn = { price: 500, chips: 600, mostPerPlayer: 1, afterLevel: 1, durationMs: 2 * MINUTE_MS };
  // Levels of one minute and a rebuy offer of two let the add-on break begin while Ann is still
  // deciding about her rebuy.
  const tournament = tournaments.announce(planTournament(start, { addOn, rebuy, levels: planLevels(60) }));
  const bob = evening.invite('Bob');
  for (const guest of [asker, bob]) guest.say('tournament/addPlayer', { gameId: 'g1', requestId: 'r1' });
  tournaments.start(tournament);
  playForAllChips(tournament, bob, asker);
  evening.clock.advance(MINUTE_MS);
  expect(tournament.currentBreak?.kind).toBe('addOnBreak');
  // Ann has no chips and Bob has nobody to play against, so neither is offered the add-on yet. Her
  // rebuy settles both cases at once.
  expect([asker, bob].map((guest) => guest.all('tournament/addonOffer').length)).toEqual([0, 0]);
  asker.say('tournament/rebuyAccept', { gameId: 'g1', requestId: 'r2' });
  expect([asker, bob].map((guest) => guest.all('tournament/addonOffer').length)).toEqual([1, 1]);
});

test('a player hears of the start, of the own elimination and of the end', async () => {
  const { tournaments } = evening.room;
  // With 1,000 chips each, a big blind of 800 soon forces everybody all-in. The one level lasts
  // for ever, so the blinds stay as they are.
  const tournament = tournaments.announce(
    planTournament(start, { levels: [{ smallBlind: 400, bigBlind: 800, ante: 0, durationMs: Infinity }] }),
  );
  asker.say('tournament/addPlayer', { gameId: 'g1', requestId: 'r1' });
  for (let bots = 0; bots < 3; bots += 1) tournaments.admitBot(tournament);
  // The rankings are joined before the start, so the finished table has to arrive as an update,
  // without being asked for again.
  asker.say('lobby/join', { type: 'tournament_rankings' });
  tournaments.start(tournament);
  expect(asker.last('tournament/tournamentStarted')).toMatchObject({ name: 'Night Vault' });
  const roomState = { smallBlind: 400, bigBlind: 800 };
  expect(asker.last('room/joinInClient')).toMatchObject({ tournamentGameId: 'g1', roomState });
  for (let minutes = 0; tournament.phase === 'running' && minutes < 60; minutes += 1) evening.clock.advance(MINUTE_MS);

  const { position } = asker.last('tournament/tournamentEnded');
  // The cards aren't scripted, so Ann may finish anywhere. The winner isn't eliminated and gets no
  // such notice.
  if (position !== 1) {
    expect(asker.last('room/tournamentEliminationStatus')).toMatchObject({
      position,
      eliminated: true,
      userId: asker.userId,
    });
  }
  evening.clock.advance(5_000);
  const { tournaments: rankings } = asker.last('lobby/lobbyUpdate');
  // The winner holds all the chips, four times 1,000. Every row has a position and not a rank,
  // because the tournament is over.
  expect(rankings).toMatchObject([
    {
      gameId: 'g1',
      status: 'COMPLETED',
      rankings: [
        { position: 1, eliminationTime: null, balance: 4_000 },
        { position: 2 },
        { position: 3 },
        { position: 4 },
      ],
      tableStructureHistory: { events: expect.arrayContaining([expect.objectContaining({ type: 'tournament_end' })]) },
    },
  ]);
});

test('who loads the page anew while the winner is shown sees the result again, and later no table', () => {
  const { tournaments } = evening.room;
  const tournament = tournaments.announce(planTournament(start));
  const bob = evening.invite('Bob');
  for (const guest of [asker, bob]) guest.say('tournament/addPlayer', { gameId: 'g1', requestId: 'r1' });
  tournaments.start(tournament);
  playForAllChips(tournament, asker, bob);
  for (let seconds = 0; seconds < 30 && tournament.phase === 'running'; seconds += 1) evening.clock.advance(1_000);
  expect(asker.last('tournament/tournamentEnded')).toMatchObject({ position: 1, closeLastTableUponWinSeconds: 20 });

  // Logs in over a bare connection, as a page does when it is loaded anew, and then gives the
  // server a second to send what belongs on the screen.
  const reload = (): Guest => {
    asker.link.closed();
    asker = evening.connect();
    asker.say('authentication/login', { username: 'Ann', password: 'secret' });
    evening.clock.advance(1_000);
    return asker;
  };
  evening.clock.advance(5_000);
  const { roomId } = reload().last('room/joinInClient');
  // Of the 20 seconds, 5 passed before the reload and 1 within it, so 14 are left. The countdown
  // goes on and doesn't begin again.
  const again = { roomId, position: 1, winnerInformation: { username: 'Ann' }, closeLastTableUponWinSeconds: 14 };
  expect(asker.all('tournament/tournamentEnded')).toMatchObject([again]);
  // By now the winner's time is over, so another reload must not lead back to the closed table.
  evening.clock.advance(20_000);
  expect(reload().all('room/joinInClient')).toEqual([]);
});

test.each([
  ['is cut', true],
  ['is dead, though nobody has noticed', false],
])('who was knocked out while his link %s is told so when back', (_, isNoticed) => {
  // The first link is replaced by one opened with false. In one case it is closed after the
  // registration, so the server hears of it; in the other nothing is reported and the player just
  // falls silent.
  asker.link.closed();
  asker = evening.connect(false);
  asker.say('authentication/login', { username: 'Ann', password: 'secret' });
  const { tournaments } = evening.room;
  const levels = [{ smallBlind: 100, bigBlind: 200, ante: 0, durationMs: Infinity }];
  const tournament = tournaments.announce(planTournament(start, { levels }));
  asker.say('tournament/addPlayer', { gameId: 'g1', requestId: 'r1' });
  for (let bots = 0; bots < 5; bots += 1) tournaments.admitBot(tournament);
  tournaments.start(tournament);
  const entrant = tournament.findEntrant(asker.userId)!;
  if (isNoticed) asker.link.closed();
  // Ann doesn't act any more, so the blinds and the bots wear her down. The loop ends with her
  // elimination, or after half an hour at most.
  for (let seconds = 0; seconds < 1_800 && !entrant.elimination; seconds += 1) evening.clock.advance(1_000);
  // The others have to be still playing, so that she is told of her elimination and not of the
  // tournament's end.
  expect(tournament.phase).toBe('running');
  const back = evening.invite('Ann');
  evening.clock.advance(1_000);
  // Her place is one below those still in: with three players left she came fourth.
  const params = { name: 'Night Vault', position: tournament.playersLeft.length + 1 };
  const notice = { messageKey: 'tournament.eliminated', params, tournamentGameId: 'g1' };
  expect(back.last('app/serverMessage')).toMatchObject(notice);
});
