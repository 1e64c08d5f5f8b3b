/*
 * Checks how a joined table takes in what the server sends: which snapshots it accepts, what they
 * keep or reset, when gameplay events reach the bus, and when the client asks for a fresh state.
 * Before each test a new client joins r1 with the default snapshot, has it drawn and forgets what
 * it sent. That snapshot stands at version 7 and number 12 and covers gameplay events up to 10,
 * and the numbers in the tests are chosen around these. Later tests renew the link, after which
 * counting starts over and old frames must not undo what is shown.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { GameplayEvent } from '../../protocol/gameplay';
import { gameplayEventBus } from './gameplayEventBus';
import { isUserSeated } from './presence';
import { gameplayEvent, playerTurn, snapshot } from './testing/tableFrames';
import { TestClient, VIEWER_ID } from './testing/TestClient';

let client: TestClient;
let published: GameplayEvent[];
let stopListening: () => void;

const sequences = (): number[] => published.map((event) => event.sequence);
/**
 * Taking the requests removes them, so each call counts those since the call before. An expected 0
 * after a 1 means that nothing further was asked.
 */
const stateRequests = (): number => client.takeSent('requestState').length;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  client = new TestClient();
  published = [];
  // The callback reads the variable and not one fixed array. A listener left over from an earlier
  // test would therefore enter each event a second time, which is why afterEach ends it.
  stopListening = gameplayEventBus.subscribe((event) => published.push(event));
  client.receive('joinSuccessful', snapshot());
  // Events wait for their snapshot to be drawn. With this done, a test that attaches no view sees
  // them published at once.
  await client.draw();
  client.takeSent();
});

afterEach(() => {
  stopListening();
  vi.restoreAllMocks();
});

describe('snapshots', () => {
  // To be taken, a snapshot needs a higher number than 12 and a version no lower than 7. Without a
  // number its version serves as one, so 13 passes both.
  it.each([
    ['the same version with a higher number', 7, 13, true],
    ['a higher version with the same number', 8, 12, false],
    ['a lower version with a higher number', 6, 99, false],
    ['a version that stands for its number too', 13, undefined, true],
  ])('%s: %s/%s', (_case, stateVersion, seq, isTaken) => {
    client.receive('stateUpdate', snapshot({ stateVersion, seq, name: 'Elm' }));
    expect(client.room().name).toBe(isTaken ? 'Elm' : '');
    // A snapshot that is merely old is dropped without a question, since nothing is missing.
    expect(stateRequests()).toBe(0);
  });

  // The last column counts the requests that follow. A frame that names no table leaves nothing to
  // ask about, so it gives 0.
  it.each([
    ['no hand', snapshot({ seq: 13, handId: undefined }), 1],
    ['a version that is text', snapshot({ seq: 13, stateVersion: '8' }), 1],
    ['players that are no list', snapshot({ seq: 13 }, { players: 'none' }), 1],
    ['no state', { ...snapshot({ seq: 13 }), state: null }, 1],
    ['no table', snapshot({ seq: 13, roomId: undefined }), 0],
    ['nothing', null, 0],
  ])('with %s is refused and asked for anew', (_case, frame, requests) => {
    const before = client.room();
    client.receive('stateUpdate', frame);
    // The very same object, not just an equal one: a refused frame must not be applied in part.
    expect(client.room()).toBe(before);
    expect(stateRequests()).toBe(requests);
  });

  it('keep what they leave out, but only within a hand', () => {
    const pots = { sidePots: [{ amount: 5 }], communityCards: ['2C', '3C', '4C'], dealerId: 'u2' };
    client.receive('stateUpdate', snapshot({ seq: 13 }, pots));
    // Set on the client and not by a snapshot, to show that such a value outlives the next
    // snapshot of the hand as well.
    client.handler.updateRoomState({ roomId: 'r1', state: { gameStartingIn: 3 } });
    client.receive('stateUpdate', snapshot({ seq: 14 }));
    expect(client.room()).toMatchObject({ ...pots, gameStartingIn: 3 });

    const { presentationEpoch } = client.room();
    // The new hand names only its dealer. Pots, board cards and countdown must fall back to empty
    // instead of being carried over from h1, and the table's presentation starts again.
    client.receive('stateUpdate', snapshot({ seq: 15, handId: 'h2' }, { dealerId: 'u1' }));
    expect(client.room()).toMatchObject({
      sidePots: [],
      communityCards: [],
      dealerId: 'u1',
      gameStartingIn: null,
      presentationEpoch: presentationEpoch + 1,
      forcedBetPresentationEpoch: presentationEpoch + 1,
    });
  });

  it('of a new hand leave out what there is none of, for players and their table', () => {
    // These lists and the marks below hold for one hand. If a new hand's snapshot is silent about
    // them, that means empty or false.
    const listed = { playersWaitingForBB: ['u1'], willSitOutNextBbPlayers: ['u1'], topUpAllHandsPlayers: ['u1'] };
    const marked = { isPausedForTableOperation: true, isTournamentStarting: true, addonEnabled: true };
    // The terms belong to the table and not to the hand, so silence keeps them even when h2
    // begins.
    const terms = { smallBlind: 1, turnTime: 15, seatingMode: 'manual', tournamentExtraInformation: { level: 2 } };
    client.receive('stateUpdate', snapshot({ seq: 13 }, { ...listed, ...marked, ...terms, playerSeatIndex: 0 }));
    client.receive('stateUpdate', snapshot({ seq: 14 }));
    expect(client.room()).toMatchObject({ ...listed, ...marked, ...terms, playerSeatIndex: 0 });

    client.receive('stateUpdate', snapshot({ seq: 15, handId: 'h2' }));
    expect(client.room()).toMatchObject({
      playersWaitingForBB: [],
      willSitOutNextBbPlayers: [],
      topUpAllHandsPlayers: [],
      isPausedForTableOperation: false,
      isTournamentStarting: false,
      addonEnabled: false,
      playerSeatIndex: null,
      ...terms,
    });
  });

  it('say by the players alone that one of them has stood up', () => {
    client.receive('stateUpdate', snapshot({ seq: 13 }, { playerSeatIndex: 0 }));
    expect(isUserSeated(client.room(), VIEWER_ID)).toBe(true);
    // This snapshot leaves playerSeatIndex out, so the 0 from before is kept within the hand.
    // isUserSeated must go by the list of players, where u1 is missing, and not by that index.
    client.receive('stateUpdate', snapshot({ seq: 14 }, { players: [{ userId: 'u2', seatIndex: 1 }] }));
    expect(isUserSeated(client.room(), VIEWER_ID)).toBe(false);
  });

  it('of cash all-in-or-fold tables need whole pots', () => {
    const pots = { type: 'aof', pot: 10, mainPot: 10, sidePots: [] };
    // Switches the table to the stricter kind. It states no pots at all, and that is accepted.
    client.receive('stateUpdate', snapshot({ seq: 13 }, { type: 'aof' }));
    client.receive('stateUpdate', snapshot({ seq: 14 }, { ...pots, mainPot: -1 }));
    client.receive('stateUpdate', snapshot({ seq: 15 }, { ...pots, sidePots: [{}] }));
    // One request for the negative main pot and one for the side pot without an amount; the first
    // snapshot caused none.
    expect(stateRequests()).toBe(2);
    client.receive('stateUpdate', snapshot({ seq: 16 }, pots));
    expect(client.room().pot).toBe(10);
  });

  it('of cash all-in-or-fold tables need not say that nothing lies there', () => {
    client.receive('stateUpdate', snapshot({ seq: 13 }, { type: 'aof' }));
    client.receive('stateUpdate', snapshot({ seq: 14 }, { pot: 10, mainPot: 10 }));
    expect(client.room().pot).toBe(10);
    // A new hand with no pots stated and null for the side pots counts as an empty table: 10
    // becomes 0, and nothing is asked for.
    client.receive('stateUpdate', snapshot({ seq: 15, handId: 'h2' }, { sidePots: null }));
    expect(client.room()).toMatchObject({ handId: 'h2', pot: 0, sidePots: [] });
    expect(stateRequests()).toBe(0);
  });
});

describe('hole cards', () => {
  // Undefined and null differ here: undefined says nothing about the cards, null says that they
  // are hidden.
  const withCards = (cards?: unknown): object => ({ players: [{ userId: VIEWER_ID, seatIndex: 0, cards }] });

  // The player holds AS and KD from the first snapshot. Silence keeps them and null takes them
  // away. In the last case he sits at seat 3 instead of 0, and cards known for the old seat must
  // not move with him.
  it.each([
    ['silent about them', withCards(), ['AS', 'KD']],
    ['hiding them', withCards(null), null],
    ['of another seat', { players: [{ userId: VIEWER_ID, seatIndex: 3 }] }, undefined],
  ])('after a snapshot %s', (_case, state, cards) => {
    client.receive('stateUpdate', snapshot({ seq: 13 }, state as Record<string, unknown>));
    expect(client.room().players[0]!.cards).toEqual(cards);
  });

  it('outlive a reply to a join that hides them', () => {
    // The same null in a stateUpdate would clear the cards; in the reply to a join it must not.
    client.receive('joinSuccessful', snapshot({ seq: 13 }, withCards(null) as Record<string, unknown>));
    expect(client.room().players[0]!.cards).toEqual(['AS', 'KD']);
  });
});

describe('gameplay events', () => {
  it('go out once and in order, and a gap is asked about', () => {
    client.receive('gameplayEvent', gameplayEvent(11));
    // A number that has been published is dropped even under a new id, and the next line shows the
    // reverse: a new number under an id already seen.
    client.receive('gameplayEvent', gameplayEvent(11, { eventId: 'other' }));
    client.receive('gameplayEvent', gameplayEvent(12, { eventId: 'e11' }));
    expect(stateRequests()).toBe(0);
    // The 12 above was dropped as a repeat, so 13 leaves a gap after 11. It is published all the
    // same, with one request for a fresh state. The real 12 then comes too late, as it would break
    // the order.
    client.receive('gameplayEvent', gameplayEvent(13));
    client.receive('gameplayEvent', gameplayEvent(12));
    expect(sequences()).toEqual([11, 13]);
    expect(stateRequests()).toBe(1);
  });

  it('of a hand without a snapshot belong nowhere', () => {
    // The table still shows h1. Without a snapshot of h2 the event is neither published nor taken
    // for a gap.
    client.receive('gameplayEvent', gameplayEvent(11, { handId: 'h2' }));
    expect(published).toEqual([]);
    expect(stateRequests()).toBe(0);
  });

  it('follow their hand’s first snapshot whole and in order, once the views have drawn it', async () => {
    const shownHands: string[] = [];
    const stop = gameplayEventBus.subscribe((event) => {
      // Reads a variable declared further down. That works because no event is published before
      // its declaration has run.
      shownHands.push(drawnHand);
      expect(client.room().handId).toBe(event.handId);
    });
    let drawnHand = 'h1';
    // While a view is attached, what waits for the drawing is held until runCallbacks, so the test
    // decides when h2 counts as drawn.
    const endView = client.model.attachView();
    const hand = { gameId: 'g1', handId: 'h2' };
    client.receive('stateUpdate', snapshot({ ...hand, stateVersion: 8, seq: 13 }));
    for (let sequence = 11; sequence <= 20; sequence += 1) {
      client.receive('gameplayEvent', gameplayEvent(sequence, hand));
    }
    // A turn is not held back like the events: it must be on the table before h2 is drawn.
    client.receive('playerTurn', playerTurn(hand));
    expect(client.room().availableActions).toMatchObject({ turnId: 't1', handId: 'h2' });
    expect(published).toEqual([]);

    drawnHand = 'h2';
    client.model.runCallbacks();
    expect(sequences()).toEqual([11, 12, 13, 14, 15, 16, 17, 18, 19, 20]);
    // The set shrinks to one entry only if each event found h2 already drawn.
    expect(new Set(shownHands)).toEqual(new Set(['h2']));
    expect(stateRequests()).toBe(0);
    stop();
    endView();
  });

  it('wait for the newest of several snapshots', () => {
    const endView = client.model.attachView();
    client.receive('stateUpdate', snapshot({ seq: 13 }));
    client.receive('gameplayEvent', gameplayEvent(11));
    // Replaces a snapshot that hasn't been drawn while event 11 waits for it. The event must be
    // neither lost nor published twice.
    client.receive('stateUpdate', snapshot({ seq: 14 }));
    client.receive('gameplayEvent', gameplayEvent(12));
    client.model.runCallbacks();
    expect(sequences()).toEqual([11, 12]);
    endView();
  });

  it('are given up when too many wait, for a fresh snapshot', async () => {
    const endView = client.model.attachView();
    client.receive('stateUpdate', snapshot({ seq: 13 }));
    // From 11 to 43 these are 33 events, more than may wait. The whole queue is dropped and a
    // single request takes its place, so not even the first ones are published.
    for (let sequence = 11; sequence <= 43; sequence += 1) client.receive('gameplayEvent', gameplayEvent(sequence));
    endView();
    await client.draw();
    expect(published).toEqual([]);
    expect(stateRequests()).toBe(1);
  });
});

describe('repair', () => {
  const equity = {
    street: 'preFlop',
    communityCardsCount: 0,
    cardsToCome: 5,
    method: 'exactEnumeration',
    sampleCount: 1,
    totalPossibleRunouts: 1,
    isApproximate: false,
    pots: [
      {
        potId: 'main',
        kind: 'main',
        amount: 1,
        eligiblePlayerIds: ['u1'],
        playerEquities: [{ playerId: 'u1', winPercentage: 100, tiePercentage: 0, equityPercentage: 100 }],
      },
    ],
  };

  it('restores equity and showdown after a gap', () => {
    // Event 12 right after 10 is a gap, so the client asks for the state. That open question makes
    // the next snapshot a repair.
    client.receive('gameplayEvent', gameplayEvent(12));
    const before = client.room();
    // Says that events up to 14 are contained. Event 15 then follows without a gap, so the one
    // request counted at the end is the one for event 12.
    const answer = { seq: 13, lastAppliedGameplaySequence: 14 };
    client.receive('stateUpdate', snapshot(answer, { showdownEquity: equity }));
    expect(client.room()).toMatchObject({
      showdownEquity: { handId: 'h1', pots: equity.pots },
      showdownEquityHydrationRevision: before.showdownEquityHydrationRevision + 1,
      showdownPresentationHydrationRevision: before.showdownPresentationHydrationRevision + 1,
      boardRepairRevision: 1,
    });
    // The answer contained the events up to 14.
    client.receive('gameplayEvent', gameplayEvent(15));
    expect(stateRequests()).toBe(1);
  });

  it('leaves equity alone where nobody asked, and after newer events', () => {
    // No question is open, so this is an ordinary snapshot: its equity is passed over and no
    // repair is counted.
    client.receive('stateUpdate', snapshot({ seq: 13 }, { showdownEquity: equity }));
    expect(client.room()).toMatchObject({ showdownEquity: null, boardRepairRevision: 0 });
    client.handler.requestRoomState('r1');
    // Overtakes the answer. The snapshot below covers events up to 10 only, so its equity is older
    // than what the table has shown and is left out, while the board still counts as repaired.
    client.receive('gameplayEvent', gameplayEvent(11));
    client.receive('stateUpdate', snapshot({ seq: 14 }, { showdownEquity: equity }));
    expect(client.room()).toMatchObject({ showdownEquity: null, boardRepairRevision: 1 });
  });

  it('slows down when the server keeps answering with what can’t be used', () => {
    const useless = snapshot({ seq: 13, handId: undefined });
    for (let answer = 0; answer < 10; answer += 1) client.receive('stateUpdate', useless);
    // Three questions go out at once. The other useless answers lead to one delayed question, due
    // after 1000 ms, and the next useless answer doubles that wait to 2000 ms.
    expect(stateRequests()).toBe(3);
    client.environment.timers.advance(999);
    expect(stateRequests()).toBe(0);
    client.environment.timers.advance(1);
    expect(stateRequests()).toBe(1);
    client.receive('stateUpdate', useless);
    client.environment.timers.advance(1999);
    expect(stateRequests()).toBe(0);

    // A usable snapshot cancels the pending question, so 5000 ms pass in silence. It also ends the
    // slowdown: the next useless frame is asked about at once.
    client.receive('stateUpdate', snapshot({ seq: 13 }));
    client.environment.timers.advance(5000);
    expect(stateRequests()).toBe(0);
    client.receive('stateUpdate', useless);
    expect(stateRequests()).toBe(1);
  });
});

describe('a new connection', () => {
  it('starts the counters anew and shows the table from the beginning', async () => {
    client.receive('playerTurn', playerTurn());
    const { presentationEpoch } = client.room();
    client.reconnect();
    expect(client.takeSent('join')).toHaveLength(1);
    // Version 1 and number 1 lie below the 7 and 12 of the old link. They are taken because a new
    // link begins its own count.
    client.receive('stateUpdate', snapshot({ stateVersion: 1, seq: 1 }));
    expect(client.room()).toMatchObject({
      stateVersion: 1,
      availableActions: null,
      presentationEpoch: presentationEpoch + 1,
      forcedBetPresentationEpoch: null,
    });
    await client.draw();
    // The second snapshot on the same link must not start the presentation over again, so the
    // epoch stays at one more than before.
    client.receive('stateUpdate', snapshot({ stateVersion: 1, seq: 2 }));
    expect(client.room().presentationEpoch).toBe(presentationEpoch + 1);
    // The turn was dropped, not answered: the server may open it again.
    client.receive('playerTurn', playerTurn());
    expect(client.room().turnId).toBe('t1');
  });

  it('leaves a turn that has come over it, also when its first snapshot comes again before it is drawn', () => {
    client.reconnect();
    // Keeps the first snapshot undrawn, so its repeat arrives while the table is still waiting to
    // be shown.
    const endView = client.model.attachView();
    const back = snapshot({ stateVersion: 1, seq: 1 }, { activePlayerId: 'u1' });
    client.receive('joinSuccessful', back);
    client.receive('playerTurn', playerTurn({ stateVersion: 1 }));
    // Number 1 has been taken already. Treating the repeat as another first snapshot would wipe
    // out the turn that came in between.
    client.receive('joinSuccessful', back);
    expect(client.room().turnId).toBe('t1');
    endView();
  });
});

describe('a snapshot from before what the table shows', () => {
  const tournament = { tournamentGameId: 't1' };

  // Each kind of message that can bring a snapshot must obey the same order, at cash and at
  // tournament tables.
  it.each([
    ['stateUpdate', {}],
    ['joinSuccessful', {}],
    ['joinSuccessful', tournament],
    ['joinInClient', {}],
    ['joinInClient', tournament],
  ])('changes nothing in a %s %j', (message, marks) => {
    client.reconnect();
    const now = { stateVersion: 21, seq: 41, ...marks };
    client.receive('stateUpdate', snapshot(now, { activePlayerId: VIEWER_ID, ...marks }));
    client.receive('playerTurn', playerTurn({ stateVersion: 21 }));
    const shown = client.room();
    expect(shown.turnId).toBe('t1');
    // One step behind in version and number, 20 and 40 against 21 and 41. If it were taken, the
    // turn would pass to u2.
    const late = snapshot({ stateVersion: 20, seq: 40, ...marks }, { activePlayerId: 'u2', ...marks });
    // The state is given under two names, so that one frame serves for all the messages in the
    // list.
    client.receive(message, { ...late, roomState: late.state });
    expect(client.room()).toBe(shown);
  });

  it('still says whose request has led the player to his seat', () => {
    const observeQuickJoinRosterRecovery = vi.fn();
    client = new TestClient({ cash: { observeQuickJoinRosterRecovery } });
    client.receive('joinSuccessful', snapshot({ stateVersion: 8 }));
    // The default version 7 is older than the 8 on the table, and the list of players is empty.
    // The table must ignore both, yet the request id q1 still has to be passed on.
    const late = snapshot({ requestId: 'q1' }, { players: [] });
    client.receive('joinSuccessful', late);
    // Passed on is the state that the table shows, with its players, and not the empty list of the
    // late frame.
    const seat = { roomId: 'r1', state: client.room() };
    expect(observeQuickJoinRosterRecovery).toHaveBeenLastCalledWith(expect.objectContaining(seat), 'q1', late);
  });
});

describe('a table that may have gone on unseen', () => {
  it('is confirmed when the server answers a page that has slept', () => {
    // The page stands still for 6000 ms with its link intact, so a pong is enough to confirm the
    // table, without a new snapshot.
    client.environment.timers.freeze(6000);
    expect(client.room().isUnconfirmed).toBe(true);
    client.environment.socket.receiveFrame('pong');
    expect(client.room().isUnconfirmed).toBe(false);
  });

  // After a lost link either kind of snapshot confirms the table, whether it answers the join or
  // comes as an update.
  it.each(['joinSuccessful', 'stateUpdate'])('is confirmed after a lost link by a %s', (answer) => {
    client.reconnect();
    expect(client.room().isUnconfirmed).toBe(true);
    client.receive(answer, snapshot({ seq: 20 }));
    expect(client.room().isUnconfirmed).toBe(false);
  });
});
