/*
 * Drives the tournament desk through a whole test client: messages come in at a fake socket, and
 * the tests read the rooms, the notices and what was sent back. The first part moves the player
 * between tables, also over outages and to tables that he watches. The second follows offers of
 * chips from the offer through the purchase to its answer, its chips or its end. The last covers
 * tournament names, elimination, the end of a tournament and its rankings. Tables are told through
 * `seat` and `tell`, and time passes only when a test advances the client's timers.
 */
import { QueryClient } from '@tanstack/react-query';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSection } from '../../core/model/AppSection';
import { createTableFrame, createTestHandler, type TestHandler } from '../../core/testing/createTestHandler';
import type { TournamentRecord } from '../../protocol/tournament';
import { createTournamentDesk } from '../createTournamentDesk';

let client: TestHandler;
const receive = (event: string, data: unknown, type = 'tournament'): void =>
  client.environment.socket.receive(type, event, data);
const lastNotice = (): string | undefined => client.notices.at(-1)?.message;
const room = (roomId = 'r1') => client.handler.getRoomState(roomId);

/** The server brings the player to a table of the tournament "g". */
function seat(roomId: string, players: object[] = [], seq = 1): void {
  const roomState = {
    name: roomId,
    type: 'texas',
    isTournamentTable: true,
    tournamentGameId: 'g',
    tournamentId: 't',
    players,
  };
  // Both names of the tournament stand in the frame and in its state. A second `seat` at the same
  // table needs a higher `seq` than the first if it is to be newer.
  const frame = createTableFrame(roomId, {
    tournamentGameId: 'g',
    tournamentId: 't',
    roomState,
    seq,
    stateVersion: seq,
  });
  receive('joinInClient', frame, 'room');
}

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  client = createTestHandler({ createTournaments: (context) => createTournamentDesk(context, new QueryClient()) });
  client.signIn();
  const listed = {
    gameId: 'g',
    name: 'Sunday',
    isPasswordProtected: false,
    playerList: [{ userId: 'u1' }],
    registeredPlayers: [],
    registeredPlayerCount: 3,
  };
  // The lobby knows "g" as "Sunday", with "u1" in its list and a count of 3. Later tests read the
  // name in notices and see the count fall.
  client.model.setState({
    lobbyTournament: { tournaments: [listed as unknown as TournamentRecord], chatMessages: [] },
  });
});

it('a move to another table takes the old one’s place and its window in one step', () => {
  seat('r1');
  const counts = new Set<number>();
  // Notes the number of tables at every change of the state. If the old table went before the new
  // one came, or after it, a 0 or a 2 would be in the set.
  client.model.subscribe(() => counts.add(client.model.getState().joinedRooms.length));
  client.environment.timers.advance(3000);
  seat('r2');
  expect(client.model.getState().joinedRooms.map(({ roomId }) => roomId)).toEqual(['r2']);
  expect([...counts]).toEqual([1]);
  client.environment.timers.advance(300);
  // The notice reaches the new table a little after the move itself, so the test first lets 300 ms
  // pass.
  expect(room('r2')?.pendingNotification?.message).toBe('Notifications:tournament.movedToNewTable');
  expect(client.environment.socket.events).not.toContain('room/leave');
});

it.each([
  ['takes the place of the old table, also in the middle of his turn', 'r1', 'r2'],
  ['leaves the main window to another table that waits for him', 'r9', 'r9'],
])('a move %s', (_name, shownBefore, shownAfter) => {
  seat('r1');
  client.windows.clear();
  // The second table is a copy without the tournament's names, so the move can't replace it. At
  // both it is his turn, and so r9 waits for him as well.
  client.model.setState(({ joinedRooms }) => {
    const own = { ...joinedRooms[0]!, activePlayerId: 'u1' };
    return {
      joinedRooms: [own, { ...own, roomId: 'r9', isTournamentTable: false, tournamentGameId: '', tournamentId: '' }],
    };
  });
  // The part after the colon names the table that the main window shows.
  client.handler.setSection(`poker_single_room_view:${shownBefore}`);
  client.environment.timers.advance(3000);
  seat('r2');
  expect(client.model.getState().joinedRooms.map(({ roomId }) => roomId)).toEqual(['r9', 'r2']);
  expect(client.model.getState().user.singleViewRoomId).toBe(shownAfter);
});

// Who sits out, or has 0 chips, isn't torn away from the table that he looks at. Only the player
// with chips who is playing is taken to r2. In all three cases r1 is replaced.
it.each([
  ['stays where he is', 'sits out', 'c1', { balance: 9, isTournamentSitOut: true }],
  ['stays where he is', 'can buy back in', 'c1', { balance: 0 }],
  ['is taken along', 'plays on', 'r2', { balance: 9 }],
])('on a telephone who looks at another table %s when he is moved and %s', (_result, _name, shown, condition) => {
  // The layout is given when the client is made, so the one from `beforeEach` is replaced and has
  // to sign in again.
  client = createTestHandler({
    createTournaments: (context) => createTournamentDesk(context, new QueryClient()),
    isMobileLayout: true,
  });
  client.signIn();
  const player = { userId: 'u1', username: 'north', seatIndex: 0, ...condition };
  seat('r1', [player]);
  receive('joinSuccessful', createTableFrame('c1', { state: { name: 'Oak', type: 'texas', players: [] } }), 'room');
  client.handler.switchToRoomInMainView('c1');
  client.environment.timers.advance(3000);
  seat('r2', [player]);
  expect(client.handler.getJoinedRoomIds()).toEqual(['c1', 'r2']);
  expect(client.model.getState().user.singleViewRoomId).toBe(shown);
});

it('a move leaves a table alone that the player only watches', () => {
  seat('r1');
  // He has a seat and 9 chips at r2, while r1 has no players and is only watched. Both belong to
  // the same tournament, so the seat alone decides that r3 replaces r2.
  const own = {
    ...room('r1')!,
    roomId: 'r2',
    players: [{ userId: 'u1', username: 'north', seatIndex: 0, balance: 9 }],
  };
  client.model.setState(({ joinedRooms }) => ({ joinedRooms: [...joinedRooms, own] }));
  client.environment.timers.advance(3000);
  seat('r3');
  expect(client.model.getState().joinedRooms.map(({ roomId }) => roomId)).toEqual(['r1', 'r3']);
});

const me = { userId: 'u1', username: 'north', seatIndex: 0, balance: 9 };
const listTables = (): string[] => client.model.getState().joinedRooms.map(({ roomId }) => roomId);

function tell(event: string, roomId: string, seq: number, players: object[]): void {
  const state = { name: roomId, type: 'texas', isTournamentTable: true, tournamentGameId: 'g', players };
  // An invitation carries the table in `roomState`, other room messages in `state`.
  const field = event === 'joinInClient' ? 'roomState' : 'state';
  receive(event, createTableFrame(roomId, { seq, stateVersion: seq, [field]: state }), 'room');
}

function reconnect(): void {
  client.environment.socket.drop();
  client.environment.timers.advance(5000);
  client.signIn();
}

it('a tournament’s table that was not given back before the next outage is asked for after the next sign-in', () => {
  seat('r1', [me]);
  reconnect();
  client.environment.socket.drop();
  client.environment.timers.advance(2000);
  // The link is open again, but nobody has signed in. Even 10 s later no table may be asked for;
  // the sign-in then asks for it just once.
  client.environment.socket.open();
  client.environment.timers.advance(10_000);
  expect(client.environment.socket.events).not.toContain('room/join');
  client.signIn();
  expect(client.environment.socket.events.filter((event) => event === 'room/join')).toHaveLength(1);
});

it('who is moved away and back over two outages keeps his seat', () => {
  // The numbers 9 and 10 for r1 are higher than its first 1, so its return is newer than what was
  // known of it before he was moved away.
  const outages = [() => tell('joinInClient', 'r2', 1, [me]), () => tell('joinInClient', 'r1', 9, [me])];
  seat('r1', [me]);
  for (const move of [...outages, () => tell('joinSuccessful', 'r1', 10, [me])]) {
    reconnect();
    move();
  }
  expect(listTables()).toEqual(['r1']);
  expect(client.environment.socket.events).not.toContain('room/leave');
});

// Only one of the four cases sends a leave: the old table answers after the move and shows him
// without a seat, so the server has let him in to watch. If it answers first, the move simply
// replaces it.
it.each([
  ['before', 'as it was', [me], false],
  ['before', 'without him', [], false],
  ['after', 'as it was', [me], false],
  ['after', 'without him', [], true],
])('a move during an outage: the old table, which answers %s it %s, stays away', (order, _, players, isLeft) => {
  seat('r1', [me]);
  reconnect();
  const answer = (): void => tell('joinSuccessful', 'r1', 5, players);
  if (order === 'before') answer();
  seat('r2', [me], 2);
  if (order === 'after') answer();
  expect(listTables()).toEqual(['r2']);
  // Where he is a spectator now.
  expect(client.environment.socket.events.includes('room/leave')).toBe(isLeft);
});

it.each([false, true])(
  'a move during an outage takes him along, also as the answer for his old table: %s',
  (isAnswer) => {
    seat('r1', [me]);
    reconnect();
    // The id of the request for the old table. In one of the cases the message about the new table
    // comes back under it, and must still lead to r2 instead of r1.
    const { data } = client.environment.socket.messages.findLast(({ event }) => event === 'join')!;
    const { requestId } = data as { requestId: string };
    // The new table's id stands only in its state.
    const { state: _, ...ids } = createTableFrame('r2');
    const roomState = { ...ids, tournamentGameId: 'g', players: [me] };
    receive('joinInClient', { ...(isAnswer && { requestId }), roomState }, 'room');
    expect(listTables()).toEqual(['r2']);
  },
);

/** He plays at r1, and has opened r2. */
function watch(): void {
  seat('r1', [me]);
  tell('joinSuccessful', 'r2', 1, []);
  // He looks at r1 again after r2 has opened, so that a later change to r2 is the work of the
  // move.
  client.handler.switchToRoomInMainView('r1');
}

describe('a move to a table that the player watches', () => {
  it.each<[string, () => void]>([
    ['the invitation comes first', () => seat('r2', [me], 2)],
    [
      'the table’s own state does',
      () => {
        // The state already seats him at r2 before the invitation comes, so the invitation then
        // finds nothing left to replace.
        tell('stateUpdate', 'r2', 2, [me]);
        seat('r2', [me], 3);
      },
    ],
    [
      'the old table shows it first',
      () => {
        tell('stateUpdate', 'r1', 2, []);
        seat('r2', [me], 2);
      },
    ],
    [
      'the link broke, and both are renewed',
      () => {
        reconnect();
        tell('joinSuccessful', 'r1', 5, []);
        tell('joinSuccessful', 'r2', 5, [me]);
      },
    ],
    [
      'the new one is renewed first',
      () => {
        // For a moment he has no renewed answer from r1. When it comes it shows him without a
        // seat, and the table is left instead of being opened again.
        reconnect();
        tell('joinSuccessful', 'r2', 5, [me]);
        tell('joinSuccessful', 'r1', 5, []);
        expect(client.environment.socket.events).toContain('room/leave');
      },
    ],
  ])('takes his old one away, and him along: %s', (_, move) => {
    watch();
    // Made before the move, to see below that an offer follows him to the new table.
    receive('rebuyOffer', { tournamentId: 'g', chips: 5000, price: 10, secondsToExpire: 60 });
    move();
    expect(listTables()).toEqual(['r2']);
    expect(client.model.getState().user).toMatchObject({ singleViewRoomId: 'r2', section: 'poker_single_room_view' });
    expect(room('r2')?.sitOptions?.rebuyOffer).toMatchObject({ chips: 5000 });
    client.environment.timers.advance(300);
    expect(room('r2')?.pendingNotification?.message).toBe('Notifications:tournament.movedToNewTable');
  });

  it('leaves him the old one when he goes back to look at it', () => {
    seat('r1', [me]);
    client.environment.timers.advance(3000);
    seat('r2', [me]);
    // He asks for the old table himself, so it is no longer a leftover of the move. The next state
    // of r2, which shows him seated there, mustn't take it away.
    client.handler.joinRoom('r1');
    tell('joinSuccessful', 'r1', 9, []);
    tell('stateUpdate', 'r2', 2, [me]);
    expect(listTables()).toEqual(['r2', 'r1']);
  });

  it('leaves him that table when he is moved elsewhere, though his own shows him no longer', () => {
    watch();
    client.environment.timers.advance(3000);
    seat('r3', [me]);
    // His own table shows him no longer, so he has a seat at neither. The next move must still
    // replace r3, to which he was brought, and not r2, which he opened himself.
    tell('stateUpdate', 'r3', 2, []);
    seat('r4', [me]);
    expect(listTables()).toEqual(['r2', 'r4']);
  });

  it('says nothing of the tables of another player’s seat', () => {
    watch();
    // Somebody else takes a seat at the table that he watches. Only his own id makes it a move.
    tell('stateUpdate', 'r2', 2, [{ ...me, userId: 'u2' }]);
    expect(listTables()).toEqual(['r1', 'r2']);
  });
});

// The server's message is shown as it is unless a key comes with it. The braces after the key are
// the values for the text, here none.
it.each([
  [{ message: 'Full' }, 'Full'],
  [
    { message: 'Full', messageKey: 'tournamentRefusals.tournamentFull' },
    'Notifications:tournamentRefusals.tournamentFull {}',
  ],
])('tells a refusal in the client’s own words, if the server names them: %o', (refusal, notice) => {
  receive('error', { gameId: 'g', ...refusal });
  expect(lastNotice()).toBe(notice);
});

describe('at two tables of a tournament', () => {
  const broke = { ...me, balance: 0 };
  const offers = {
    rebuy: { tournamentId: 'g', chips: 5000, price: 10, secondsToExpire: 60 },
    addon: { tournamentId: 'g', chips: 3000, price: 10, endsAt: '2100-01-01' },
  };
  // Gives each table that shows an offer, and whether its dialog is open, so a test can see both
  // where an offer stands and that it stands nowhere else.
  const listOffers = (): [string, boolean][] =>
    client.model
      .getState()
      .joinedRooms.filter(({ sitOptions }) => sitOptions?.rebuyOffer ?? sitOptions?.addonOffer)
      .map(({ roomId, showSitOptionsModal }) => [roomId, showSitOptionsModal]);

  beforeEach(watch);

  it.each([
    ['rebuy', 'who has no chips', [broke]],
    ['rebuy', 'whom the server has taken off the table', []],
    ['addon', 'who has chips', [me]],
  ] as const)('the %s is offered and sold to the player %s at his own, whichever he looks at', (kind, _, players) => {
    // With a window of its own, r1 is told of the refusal too. That shows which table the answer
    // was meant for, though he looks at r2.
    client.windows.add('r1');
    tell('stateUpdate', 'r1', 2, [...players]);
    client.handler.switchToRoomInMainView('r2');
    receive(`${kind}Offer`, offers[kind]);
    expect(listOffers()).toEqual([['r1', true]]);
    receive(`${kind}Result`, { tournamentId: 'g', result: 'failed', code: 'INSUFFICIENT_FUNDS' });
    expect(room('r1')?.pendingNotification?.type).toBe('SYSTEM_ERROR');
    expect(room('r2')?.pendingNotification).toBeFalsy();
  });

  it('an offer outlives the tables at which it was shown, and stays closed if he has closed it', () => {
    receive('rebuyOffer', offers.rebuy);
    // He closes the dialog at r1. When that table goes, the offer passes to r2 still closed, and
    // it is also closed when r1 is opened anew after a time without any table.
    client.handler.updateRoomState({ roomId: 'r1', state: { showSitOptionsModal: false } });
    client.handler.removeLeftRoom('r1');
    expect(listOffers()).toEqual([['r2', false]]);
    client.handler.removeLeftRoom('r2');
    client.handler.handleJoinNewRoom('r1');
    tell('joinSuccessful', 'r1', 3, [broke]);
    expect(listOffers()).toEqual([['r1', false]]);
    // The 60 s run from the offer and not from the table that shows it last.
    client.environment.timers.advance(60_000);
    expect(listOffers()).toEqual([]);
  });

  it('an offer ends with the account to which it was made', () => {
    receive('rebuyOffer', offers.rebuy);
    // The other player opens the same table, and must not be offered what was meant for "u1".
    client.signIn({ id: 'u2' });
    tell('joinSuccessful', 'r1', 3, []);
    expect(listOffers()).toEqual([]);
  });

  it('an add-on that was paid is told of, though he has closed both', () => {
    receive('addonOffer', offers.addon);
    client.handler.sendTournamentAddonAccept('g');
    for (const roomId of ['r1', 'r2']) client.handler.removeLeftRoom(roomId);
    // No table is left to show the answer, so it is told in the main window. The second, equal
    // answer adds no notice.
    for (let times = 0; times < 2; times += 1) receive('addonResult', { tournamentId: 'g', result: 'success' });
    expect(client.notices).toHaveLength(1);
  });
});

describe('offers of chips', () => {
  beforeEach(() => {
    seat('r1');
    client.handler.setSingleViewRoomId('r1');
    client.handler.setSection(AppSection.POKER_SINGLE_ROOM_VIEW);
  });

  it('are told to a player who looks elsewhere while he can buy back into the tournament', () => {
    const offer = { tournamentId: 'g', chips: 5000, price: 10, secondsToExpire: 20 };
    const notice = 'You can re-enter the tournament';
    // A table outside the tournament, opened in a window of its own. It is told of the offer,
    // while the main window, which shows the tournament's table, isn't.
    const roomState = { name: 'Oak', type: 'texas', players: [{ userId: 'u1', seatIndex: 0, balance: 100 }] };
    receive('joinInClient', createTableFrame('c1', { roomState }), 'room');
    client.windows.add('c1');
    client.handler.switchToRoomInMainView('r1');
    receive('rebuyOffer', offer);
    expect(lastNotice()).toBeUndefined();
    expect(room('c1')?.pendingNotification?.message).toBe(notice);

    client.handler.setSection(AppSection.LOBBY_HOME);
    receive('rebuyOffer', offer);
    expect(lastNotice()).toBe(notice);
  });

  it('open the dialog of the tournament’s table, and go with a failed rebuy', () => {
    // Chips that come as text become a number. The -5 s count as 0, so the offer ends now and not
    // in the past, and it is shown all the same.
    receive('rebuyOffer', { tournamentId: 'g', chips: '5000', price: 10, secondsToExpire: -5 });
    const now = client.environment.serverClock.nowAsText();
    expect(room()?.sitOptions?.rebuyOffer).toMatchObject({ chips: 5000, price: 10, expiresAt: now });
    expect(room()?.showSitOptionsModal).toBe(true);

    client.handler.sendTournamentRebuyAccept('g');
    // No code comes with this error. Its message is recognised in spite of the capitals and the
    // double space. The offer goes with it, unlike after a `rebuyResult` with the code
    // `INSUFFICIENT_FUNDS`, which leaves it standing.
    receive('error', { gameId: 'g', message: 'INSUFFICIENT  funds for rebuy' });
    expect(lastNotice()).toBe('Notifications:rebuy.notEnoughBalance');
    expect(room()).toMatchObject({ showSitOptionsModal: false, sitOptions: { rebuyOffer: undefined } });
  });

  // Chips granted are a yes even without a result. "constructor" is a name that every plain object
  // inherits, so looking up a text by code mustn't find it there. An empty answer to an add-on
  // counts as a no and keeps the offer, whereas one to a rebuy goes on waiting.
  it.each([
    [{ result: 'failed', code: 'TX_ERROR' }, 'Notifications:addon.transactionError', true],
    [{ result: 'failed', code: 'constructor' }, 'Notifications:addon.purchaseFailed', true],
    [{ result: 'success', chipsGranted: 3000 }, 'Notifications:addon.purchased {"chips":"3,000"}', false],
    [{ success: true, chipsGranted: 3000 }, 'Notifications:addon.purchased {"chips":"3,000"}', false],
    [{ chipsGranted: 3000 }, 'Notifications:addon.purchased {"chips":"3,000"}', false],
    [{ code: 'ON_BREAK_ONLY' }, 'Notifications:addon.purchaseFailed', true],
    [{ reason: 'Not now' }, 'Notifications:addon.purchaseFailed', true],
    [{ message: 'Not now' }, 'Notifications:addon.purchaseFailed', true],
    [{}, 'Notifications:addon.purchaseFailed', true],
  ])('end with one text, at the table too when it has its own window: %o', (result, notice, isKept) => {
    client.windows.add('r1');
    receive('addonOffer', { tournamentId: 't', chips: 1, price: 1, maxPerPlayer: 1 });
    client.handler.sendTournamentAddonAccept('t');
    receive('addonResult', { tournamentId: 't', ...result });
    expect(lastNotice()).toBe(notice);
    expect(room()?.pendingNotification?.message).toBe(notice);
    expect(Boolean(room()?.sitOptions?.addonOffer)).toBe(isKept);
    expect(room()?.showSitOptionsModal).toBe(isKept);
  });

  it.each([
    ['rebuy', { gameId: 'g', success: true }],
    ['addon', { tournamentId: 'g', result: 'success', chipsGranted: 5000 }],
  ] as const)(
    'stay until the server has answered, and are paid once however often they are accepted: %s',
    (kind, result) => {
      const accept = (): void =>
        kind === 'rebuy'
          ? client.handler.sendTournamentRebuyAccept('g')
          : client.handler.sendTournamentAddonAccept('g');
      const listIds = (): unknown[] =>
        client.environment.socket.messages
          .filter(({ event }) => event === `${kind}Accept`)
          .map(({ data }) => (data as { requestId: string }).requestId);
      const offer = (): void =>
        receive(`${kind}Offer`, {
          tournamentId: 'g',
          chips: 5000,
          price: 10,
          ...(kind === 'rebuy' ? { secondsToExpire: 60 } : { endsAt: '2100-01-01' }),
        });

      // Accepting twice sends two messages under one id, so the server can see that they are one
      // purchase. The dialog stays open, since nothing has been answered yet.
      offer();
      accept();
      accept();
      const [requestId] = listIds();
      expect(listIds()).toEqual([requestId, requestId]);
      expect(room()?.showSitOptionsModal).toBe(true);

      client.environment.socket.drop();
      client.signIn();
      accept();
      // The socket's list starts anew with the link: the two earlier messages are gone, and the
      // repeat after the outage still has the old id.
      expect(listIds()).toEqual([requestId]);
      offer();
      accept();
      expect(listIds()).toEqual([requestId, requestId]);
      // Another rebuy is another purchase, though nobody knows what became of the first. An add-on may be the same one.
      client.environment.timers.advance(10_000);
      offer();
      accept();
      expect(listIds()[2] === requestId).toBe(kind === 'addon');
      receive(`${kind}Result`, { ...result, requestId: listIds()[2] });
      expect(room()?.showSitOptionsModal).toBe(false);
      offer();
      accept();
      // Once a purchase has been answered with a yes, the next has an id that neither of the
      // earlier ones had.
      expect([requestId, listIds()[2]]).not.toContain(listIds()[3]);
    },
  );

  const offerRebuy = (): void =>
    receive('rebuyOffer', { tournamentId: 'g', chips: 5000, price: 10, secondsToExpire: 30 });
  const acceptRebuy = (): string => {
    client.handler.sendTournamentRebuyAccept('g');
    const { data } = client.environment.socket.messages.findLast(({ event }) => event === 'rebuyAccept')!;
    return (data as { requestId: string }).requestId;
  };

  // The request id is enough even beside a game id that fits nothing. An answer without any name
  // is taken for the one purchase that is under way.
  it.each<[string, (requestId: string) => object]>([
    ['its game id', () => ({ tournamentGameId: 'g' })],
    ['its second id', () => ({ tournamentId: 't' })],
    ['the request', (requestId) => ({ requestId })],
    ['the request, and an id that nobody knows', (requestId) => ({ gameId: 'x', requestId })],
    ['nothing', () => ({})],
  ])('end with an answer that names %s', (_, name) => {
    offerRebuy();
    receive('rebuyResult', { ...name(acceptRebuy()), success: true });
    expect(room()).toMatchObject({ showSitOptionsModal: false, sitOptions: { rebuyOffer: undefined } });
  });

  // All of these come while the rebuy waits for its answer, and none of them is that answer. If
  // one ended it, accepting again would get a new id and could be paid a second time.
  it.each<[string, () => void]>([
    ['leads the player to his table again', () => seat('r1', [], 2)],
    ['lets him back in', () => receive('rejoinSuccessful', { tournamentGameId: 'g' }, 'room')],
    ['speaks of another request', () => receive('openTableResult', { gameId: 'g' })],
    ['complains of something else', () => receive('error', { gameId: 'g', message: 'Chat is closed' })],
    ['tells the same offer again', offerRebuy],
  ])('are bought once, though the server %s before it answers', (_, happen) => {
    offerRebuy();
    const requestId = acceptRebuy();
    happen();
    expect(acceptRebuy()).toBe(requestId);
  });

  it('end when the player has the chips, though the answer was lost', () => {
    const player = { userId: 'u1', username: 'north', seatIndex: 0 };
    const tellChips = (balance: number, seq: number): void =>
      receive(
        'stateUpdate',
        createTableFrame('r1', { seq, stateVersion: seq, state: { players: [{ ...player, balance }] } }),
        'room',
      );
    tellChips(0, 2);
    offerRebuy();
    acceptRebuy();
    // A newer state with the same 0 chips mustn't close the dialog: it is the gain that counts,
    // not the message.
    tellChips(0, 3);
    expect(room()?.showSitOptionsModal).toBe(true);
    // He gains 4980, which is 20 short of the 5000 that he bought, and it still counts as the
    // purchase.
    tellChips(4980, 4);
    expect(room()).toMatchObject({ showSitOptionsModal: false, sitOptions: { rebuyOffer: undefined } });
    // Past the 30 s of the offer and the wait after it. As the chips have settled the purchase, no
    // notice says that it wasn't confirmed.
    client.environment.timers.advance(35_000);
    expect(client.notices).toEqual([]);
  });

  it('stay with a player who wins a pot after the purchase was refused', () => {
    const tellChips = (balance: number, seq: number): void => tell('stateUpdate', 'r1', seq, [{ ...me, balance }]);
    tellChips(1000, 2);
    receive('addonOffer', { tournamentId: 'g', chips: 3000, price: 10, endsAt: '2100-01-01' });
    client.handler.sendTournamentAddonAccept('g');
    receive('addonResult', { tournamentId: 'g', result: 'failed', code: 'INSUFFICIENT_FUNDS' });
    // The purchase was refused, so the 400 more are a pot that he has won. They must not end the
    // offer, which he can still accept.
    tellChips(1400, 3);
    expect(room()).toMatchObject({ showSitOptionsModal: true, sitOptions: { addonOffer: { chips: 3000 } } });
  });

  // A code with a known text gives that text. Otherwise the server's own words are shown, and a
  // code alone without a text gives the general error.
  it.each([
    [{ result: 'failed', code: 'INSUFFICIENT_FUNDS' }, 'Notifications:rebuy.notEnoughBalance'],
    [{ code: 'INSUFFICIENT_FUNDS' }, 'Notifications:rebuy.notEnoughBalance'],
    [{ result: 'rejected', message: 'Too late' }, 'Too late'],
    [{ accepted: false, code: 'CLOSED', message: 'Too late' }, 'Too late'],
    [{ reason: 'LIMIT_REACHED' }, 'Notifications:tournamentRefusals.limitReached'],
    [{ code: 'ON_BREAK_ONLY' }, 'Notifications:tournament.error'],
    [{ reason: 'Not now' }, 'Not now'],
    [{ message: 'Not now' }, 'Not now'],
    [{ success: false, code: 'BUSY', message: 'Try again' }, 'Try again'],
    [{ accepted: false, reason: 'OFFER_EXPIRED' }, 'Notifications:tournamentRefusals.offerExpired'],
  ])('stay with the reason when the purchase has failed, and can be accepted anew: %o', (refusal, notice) => {
    offerRebuy();
    const requestId = acceptRebuy();
    // First the server only says that it is at it.
    receive('rebuyResult', { requestId, terminal: false });
    // An answer marked `terminal: false` settles nothing, so accepting again still repeats the
    // same request.
    expect(acceptRebuy()).toBe(requestId);
    receive('rebuyResult', { requestId, ...refusal });
    expect(client.notices.map(({ message }) => message)).toEqual([notice]);
    expect(room()).toMatchObject({ showSitOptionsModal: true, sitOptions: { rebuyOffer: { chips: 5000 } } });
    // The refusal has ended the first request. Under its old id the server could take a new try
    // for the one that it has already turned down.
    expect(acceptRebuy()).not.toBe(requestId);
  });

  it.each(['rebuy', 'addon'] as const)('are bought when only a code says so: %s', (kind) => {
    // One offer serves both kinds: a rebuy ends after `secondsToExpire`, an add-on at `endsAt`.
    receive(`${kind}Offer`, { tournamentId: 'g', chips: 5000, price: 10, secondsToExpire: 30, endsAt: '2100-01-01' });
    if (kind === 'rebuy') client.handler.sendTournamentRebuyAccept('g');
    else client.handler.sendTournamentAddonAccept('g');
    receive(`${kind}Result`, { tournamentId: 'g', code: 'OK' });
    expect(client.notices.filter(({ options }) => options?.variant === 'error')).toEqual([]);
    expect(room()?.showSitOptionsModal).toBe(false);
  });

  // The code BUSY alone leaves the purchase open. The same code with `success: false` is a
  // refusal, as the list above shows.
  it.each([{}, { code: 'BUSY' }, { result: 'pending' }])(
    'wait for the chips after an answer that is neither yes nor no, and are paid once: %o',
    (answer) => {
      const tellChips = (balance: number, seq: number): void => tell('stateUpdate', 'r1', seq, [{ ...me, balance }]);
      tellChips(0, 2);
      offerRebuy();
      const requestId = acceptRebuy();
      receive('rebuyResult', { requestId, ...answer });
      expect(room()?.sitOptions?.rebuyOffer).toBeDefined();
      expect(acceptRebuy()).toBe(requestId);
      // From 0 to 5000 is what he bought, and this settles the purchase in place of the unclear
      // answer.
      tellChips(5000, 3);
      expect(room()?.sitOptions?.rebuyOffer).toBeUndefined();
      client.environment.timers.advance(35_000);
      expect(client.notices).toEqual([]);
    },
  );

  // The table was seated under both names, so an offer that uses any one of the three fields finds
  // it. The add-on's end is given here in milliseconds instead of as a date.
  it.each([{ gameId: 'g' }, { tournamentGameId: 'g' }, { tournamentId: 't' }])('name the tournament by %o', (names) => {
    receive('rebuyOffer', { ...names, chips: 5000, price: 10, secondsToExpire: 30 });
    receive('addonOffer', { ...names, chips: 1, price: 1, endsAt: client.environment.serverClock.now() + 60_000 });
    expect(room()?.sitOptions).toMatchObject({ rebuyOffer: { chips: 5000 }, addonOffer: { chips: 1 } });
  });

  it.each([true, false])('are told when they end with a yes under way, unless the answer comes late: %s', (isLate) => {
    offerRebuy();
    const requestId = acceptRebuy();
    // After its 30 s the offer is gone, but the purchase still waits for an answer. A yes within
    // the next 5 s keeps him from being told that nothing was confirmed.
    client.environment.timers.advance(30_000);
    expect(room()?.sitOptions?.rebuyOffer).toBeUndefined();
    if (isLate) receive('rebuyResult', { requestId, success: true });
    client.environment.timers.advance(5_000);
    const notice = 'Notifications:tournament.purchaseNotConfirmed';
    expect(client.notices.some(({ message }) => message === notice)).toBe(!isLate);
  });

  it.each<[string, string[], (() => void)?]>([
    ['with a no', ['tournament/rebuyDecline']],
    ['without one after a yes', [], () => client.handler.sendTournamentRebuyAccept('g')],
    ['without one that would be sent after an outage', [], () => client.environment.socket.drop()],
  ])('stand behind their closed dialog until their time is up, and end %s', (_, answers, prepare) => {
    receive('rebuyOffer', { tournamentId: 'g', chips: 5000, price: 10, secondsToExpire: 20 });
    receive('addonOffer', {
      tournamentId: 'g',
      endsAt: client.environment.serverClock.now() + 60_000,
      chips: 1,
      price: 1,
    });
    client.handler.updateRoomState({ roomId: 'r1', state: { showSitOptionsModal: false } });
    prepare?.();
    // An offer ends one second early, so that the answer still reaches the server: that of 20 s
    // ends after 19. It stands at 18.9 s and is gone at 19.1 s, while the add-on of 60 s remains.
    client.environment.timers.advance(18_900);
    expect(room()?.sitOptions?.rebuyOffer).toBeDefined();

    client.environment.timers.advance(200);
    expect(room()).toMatchObject({ showSitOptionsModal: false, sitOptions: { rebuyOffer: undefined } });
    expect(room()?.sitOptions?.addonOffer).toBeDefined();
    // A no that was held back during the outage would go out with this sign-in. By then the offer
    // is over, so none may be sent.
    client.signIn();
    expect(client.environment.socket.events.filter((event) => event.endsWith('Decline'))).toEqual(answers);
  });

  it.each([
    ['addonResult', { tournamentId: 'g', result: 'success', chipsGranted: 3000 }],
    ['addonResult', { tournamentId: 'g', result: 'failed', code: 'TX_ERROR' }],
    ['error', { gameId: 'g', message: 'Insufficient funds for rebuy' }],
  ])('tell once what came of a purchase that was answered twice: %s %o', (event, answer) => {
    const kind = event === 'error' ? 'rebuy' : 'addon';
    // Nothing was offered before, so the answer is matched by its request id alone, and the second
    // one under that id must stay silent.
    if (kind === 'rebuy') client.handler.sendTournamentRebuyAccept('g');
    else client.handler.sendTournamentAddonAccept('g');
    const { data } = client.environment.socket.messages.findLast((message) => message.event === `${kind}Accept`)!;
    const { requestId } = data as { requestId: string };
    for (let times = 0; times < 2; times += 1) receive(event, { ...answer, requestId });
    expect(client.notices).toHaveLength(1);
  });

  it('tell once what came of a purchase that was accepted twice, by a server that names no requests', () => {
    receive('addonOffer', { tournamentId: 'g', chips: 3000, price: 10, maxPerPlayer: 1 });
    // Drops whatever the offer itself has told, so that only the answers are counted below.
    client.notices.length = 0;
    for (let times = 0; times < 2; times += 1) client.handler.sendTournamentAddonAccept('g');
    for (let times = 0; times < 2; times += 1) {
      // Two messages went out and two answers come back, none with an id. Both are taken for the
      // one purchase, and he reads of it once.
      receive('addonResult', { tournamentId: 'g', result: 'success', chipsGranted: 3000 });
    }
    expect(client.notices).toHaveLength(1);
  });

  it('go with the player to his next table', () => {
    receive('rebuyOffer', { tournamentId: 'g', chips: 5000, price: 10, secondsToExpire: 60 });
    client.environment.timers.advance(3000);
    seat('r2');
    expect(room('r2')).toMatchObject({ showSitOptionsModal: true, sitOptions: { rebuyOffer: { chips: 5000 } } });
  });
});

describe('the names of a tournament', () => {
  const both = { tournamentGameId: 'g', tournamentId: 't' };
  const answerBy = (event: string, roomId: string, names: object): void => {
    // The same state is put under `state` and `roomState`, so the helper serves every kind of room
    // message.
    const state = { name: roomId, type: 'texas', isTournamentTable: true, players: [me], ...names };
    receive(event, createTableFrame(roomId, { seq: 2, stateVersion: 2, state, roomState: state }), 'room');
  };

  it.each<[string, () => void]>([
    ['an update calls them null', () => answerBy('stateUpdate', 'r1', { tournamentGameId: null, tournamentId: null })],
    [
      'a status knows only the second one',
      () => receive('tournamentEliminationStatus', { roomId: 'r1', tournamentId: 't', eliminated: false }, 'room'),
    ],
  ])('stay with its table when %s', (_, happen) => {
    seat('r1');
    happen();
    expect(room()).toMatchObject(both);
  });

  it('are known at a table that the player has opened by one of them, and the server by the other', () => {
    // The player opens the table by "g" and the server answers with "t" alone. Together they give
    // the table both names.
    client.handler.joinRoom('r1', null, null, 'g');
    answerBy('joinSuccessful', 'r1', { tournamentId: 't' });
    expect(room()).toMatchObject(both);
  });

  it.each([{ tournamentGameId: 'g' }, { tournamentId: 't' }])('tell a move also by %o alone', (names) => {
    seat('r1');
    client.environment.timers.advance(3000);
    // Only one name comes with the new table. It is enough to find the old one, from which the
    // other name is then taken over.
    answerBy('joinInClient', 'r2', names);
    expect(listTables()).toEqual(['r2']);
    expect(room('r2')).toMatchObject(both);
  });
});

describe('the end', () => {
  beforeEach(() => seat('r1'));

  it('is celebrated at the last table', () => {
    // The empty entry is dropped, a balance of null becomes 0, and the prize given as text becomes
    // the number 50.
    const rankingData = [null, { username: 'east', position: 1, balance: null, prize: '50' }];
    receive('tournamentEnded', { roomId: 'r1', winnerInformation: { username: 'east' }, rankingData });
    expect(room()?.tournamentEndedInfo?.rankingData).toMatchObject([{ username: 'east', balance: 0, prize: 50 }]);
    expect(room()).toMatchObject({
      showTournamentWinModal: true,
      tournamentCloseAt: client.environment.serverClock.now() + 20_000,
    });
    expect(lastNotice()).toContain('"winnerName":"east","seconds":20');
    // He may look at something else by then.
    client.environment.timers.advance(20_000);
    expect(room()).toBeDefined();
    // The table is to close after 20 s. At that moment it is still there, and one second later it
    // has gone.
    client.environment.timers.advance(1000);
    expect(room()).toBeUndefined();
  });

  it('without a result leaves the closed table until more is said', () => {
    const closed = { name: 'r1', type: 'texas', isTournamentTable: true, tournamentGameId: 'g', isTableClosed: true };
    const players = [{ userId: 'u1', username: 'north', seatIndex: 0, balance: 9 }];
    const frame = createTableFrame('r1', { seq: 2, stateVersion: 2, state: { ...closed, players } });
    receive('stateUpdate', frame, 'room');
    // The table says that it is closed, but nobody has told a result or a move. It stays as it is
    // until `seat` brings him to another, which takes its place.
    client.environment.timers.advance(30_000);
    expect(room()?.isTableClosed).toBe(true);
    seat('r2', players);
    expect(client.handler.getJoinedRoomIds()).toEqual(['r2']);
  });

  it('that is told once more leaves the table that shows the winner', () => {
    receive('tournamentEnded', { roomId: 'r1', winnerInformation: { username: 'east' } });
    // Named by the tournament alone, this looks like an end told from elsewhere, which would close
    // his tables. The one that shows the winner is spared.
    receive('tournamentEnded', { tournamentGameId: 'g' });
    expect(room()?.showTournamentWinModal).toBe(true);
  });

  it('elsewhere closes the player’s tables of this tournament alone', () => {
    // The end of a tournament in which he has no table must leave his own table open.
    receive('tournamentEnded', { tournamentGameId: 'other', name: 'Other' });
    expect(room()).toBeDefined();
    receive('tournamentEnded', { tournamentGameId: 'g', name: 'Sunday', position: 4 });
    expect(room()).toBeUndefined();
    expect(lastNotice()).toContain('"position":4');
  });

  it('elsewhere says the player’s place until he closes it, if he has not read it at his table', () => {
    receive('tournamentEliminationStatus', { tournamentGameId: 'g', eliminated: true, position: 7 }, 'room');
    receive('tournamentEnded', { tournamentGameId: 'g', name: 'Sunday', position: 7 });
    // The notice stays until he closes it, because the table where his place was shown goes with
    // the end of the tournament.
    expect(client.notices.at(-1)?.options).toMatchObject({ persist: true });
  });

  it('of the player’s own game is told once', () => {
    const status = { tournamentGameId: 'g', eliminated: true, position: 7 };
    // The elimination of another player says nothing about him and leaves his table as it is.
    receive('tournamentEliminationStatus', { ...status, userId: 'u2' }, 'room');
    expect(room()?.tournamentEliminated).toBeFalsy();
    receive('tournamentEliminationStatus', { ...status, userId: 'u1' }, 'room');
    const first = room()?.pendingNotification;
    expect(first?.message).toContain('"name":"Sunday"');
    client.environment.timers.advance(1000);
    receive('tournamentEliminationStatus', { ...status, userId: 'u1' }, 'room');
    // The same object, not only the same text: a status told a second time puts no new notice at
    // the table.
    expect(room()?.pendingNotification).toBe(first);
  });

  // He is back if he has a seat where he had none, or 9 chips where he had 0. Either can be seen
  // from an invitation or from a plain update.
  it.each([
    ['joinInClient', 'takes a new seat', []],
    ['stateUpdate', 'takes a new seat', []],
    ['joinInClient', 'has chips again', [{ ...me, balance: 0 }]],
    ['stateUpdate', 'has chips again', [{ ...me, balance: 0 }]],
  ])('is forgotten at all his tables when a %s shows that the player %s', (event, _, players) => {
    tell('joinSuccessful', 'r2', 1, []);
    tell('stateUpdate', 'r1', 2, players);
    receive('tournamentEliminationStatus', { tournamentGameId: 'g', eliminated: true, position: 7 }, 'room');
    // Shows the same players as before the elimination. A newer state alone doesn't bring him
    // back; something in his seat or chips has to change.
    tell('stateUpdate', 'r1', 3, players);
    expect(room()?.tournamentEliminated).toBe(true);
    tell(event, 'r1', 4, [me]);
    // Only r1 was told of his return, yet r2 belongs to the same tournament and has to forget the
    // elimination too.
    for (const roomId of ['r1', 'r2']) {
      expect(room(roomId)).toMatchObject({ tournamentEliminated: false, tournamentPosition: null });
      expect(room(roomId)?.pendingNotification?.type).not.toBe('TOURNAMENT_ELIMINATED');
    }
  });
});

it('a player who has left the list is gone from it, and counted once', () => {
  receive('playerUnregistered', { tournamentGameId: 'g', userId: 'u1' });
  // He has already gone from the list, so the repeat takes nothing off: the count goes from 3 to 2
  // and stays there.
  receive('playerUnregistered', { tournamentGameId: 'g', userId: 'u1' });
  expect(client.model.getState().lobbyTournament.tournaments[0]).toMatchObject({
    playerList: [],
    registeredPlayerCount: 2,
  });
});

it('rankings change the state only when they show something new, and tell the tables who is out', () => {
  seat('r1');
  const rankings = [{ userId: 'u1', username: 'north', balance: 10, position: null }];
  const unknown = { playersRegistered: null, tableStructureHistory: null };
  const tournament = { gameId: 'g', tournamentName: 'Sunday', status: 'RUNNING', rankings, ...unknown };
  const feed = (record: object): void =>
    client.environment.socket.receive('lobby', 'lobbyUpdate', { type: 'tournament_rankings', tournaments: [record] });
  feed(tournament);
  const first = client.model.getState().lobbyTournamentRankings;
  // A missing count of hands is filled in as 0, while a number that came as null is left out of
  // the record.
  expect(first.tournaments).toMatchObject([{ handCount: 0, rankings }]);
  expect(first.tournaments[0]).not.toHaveProperty('playersRegistered');
  // A copy with the same content, under the other field for the game's id. The state must remain
  // the very same object, or everything that listens to it would be woken for nothing.
  feed(structuredClone({ ...tournament, gameId: null, tournamentGameId: 'g' }));
  expect(client.model.getState().lobbyTournamentRankings).toBe(first);
  // The row now has a place and a time of elimination, and from these his open table learns that
  // he is out.
  feed({ ...tournament, rankings: [{ ...rankings[0], position: 4, eliminationTime: '2026-01-01' }] });
  expect(room()).toMatchObject({ tournamentEliminated: true, tournamentPosition: 4 });
});

it('an event of a tournament’s course that lacks its lists and names can still be drawn', () => {
  const events = [
    null,
    { type: 'tournament_start', tables: [{ tableNumber: 1 }] },
    { type: 'player_elimination', position: 3 },
  ];
  const tournament = { gameId: 'g', tournamentName: 'Sunday', status: 'RUNNING', tableStructureHistory: { events } };
  client.environment.socket.receive('lobby', 'lobbyUpdate', { type: 'tournament_rankings', tournaments: [tournament] });
  const [shown] = client.model.getState().lobbyTournamentRankings.tournaments;
  // The null entry is dropped, so three events become two. Missing lists are empty and the missing
  // name is an empty text, while the other fields stay as they came.
  expect(shown!.tableStructureHistory!.events).toEqual([
    { type: 'tournament_start', tables: [{ tableNumber: 1, players: [] }] },
    { type: 'player_elimination', position: 3, username: '', eliminatedBy: [] },
  ]);
});
