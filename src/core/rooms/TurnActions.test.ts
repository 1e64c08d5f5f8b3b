/*
 * Feeds a test client the messages a server would send and checks what the player is offered and
 * what the client sends back. Each test begins at table r1, version 20, with the viewer to act.
 * Taking the sent commands also empties their list, so a later look shows just what came after.
 * Most turn tests pair a snapshot, which says whose turn it is, with a playerTurn request, which
 * carries the actions, and vary the order and version in which the two arrive.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { QuickJoinParticipation } from '../model/cashState';
import { playerTurn, snapshot } from './testing/tableFrames';
import { TestClient, VIEWER_ID } from './testing/TestClient';

/**
 * The part of a snapshot's state that says who is to act. Passing another id in a later snapshot
 * is how these tests end a turn.
 */
const turnOf = (activePlayerId: string): Record<string, unknown> => ({
  activePlayerId,
  roundName: 'preFlop',
  stateName: 'preFlop',
  currentTurnStartTime: 'now',
});

let client: TestClient;

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  client = new TestClient();
  client.receive('joinSuccessful', snapshot());
  client.receive('stateUpdate', snapshot({ stateVersion: 20, seq: 20 }, turnOf(VIEWER_ID)));
  // Drops whatever joining sent, so that the tests can compare the whole list of commands with
  // their own.
  client.takeSent();
});

// Gives console.error its real implementation back after each test.
afterEach(() => vi.restoreAllMocks());

describe('a turn', () => {
  it('is answered once, with its own ids', () => {
    // A request addressed to u2 must not open any actions for the viewer, although the table says
    // that it is his turn.
    client.receive('playerTurn', playerTurn({ playerId: 'u2' }));
    expect(client.room().availableActions).toBeNull();

    client.receive('playerTurn', playerTurn({ stateVersion: 20 }));
    client.handler.sendAction('r1', 'call', 20, VIEWER_ID);
    expect(client.takeSent()).toEqual([
      {
        type: 'room',
        event: 'playerTurnResponse',
        data: {
          roomId: 'r1',
          gameId: 'g1',
          handId: 'h1',
          turnId: 't1',
          actionRequestId: 'a1',
          action: 'call',
          amount: 20,
          userId: VIEWER_ID,
        },
        roomID: 'r1',
      },
    ]);

    // The turn passes to u2 in version 21, so the repeated request of version 20 is behind the
    // table and opens nothing. The second call then finds no offered action, and the client asks
    // for the state instead of answering twice.
    client.receive('stateUpdate', snapshot({ stateVersion: 21, seq: 21 }, turnOf('u2')));
    client.receive('playerTurn', playerTurn({ stateVersion: 20 }));
    client.handler.sendAction('r1', 'call', 20, VIEWER_ID);
    expect(client.takeSent().map(({ event }) => event)).toEqual(['requestState']);
  });

  // The request overtakes the snapshot that makes the viewer active. It may carry the version of
  // that coming snapshot (22), the version the table still shows (21) or none at all, and has to
  // survive in all three cases.
  it.each([22, 21, null])('holds when its request comes just before its snapshot, with version %s', (stateVersion) => {
    client.receive('stateUpdate', snapshot({ stateVersion: 21, seq: 21 }, turnOf('u2')));
    client.receive('playerTurn', playerTurn({ stateVersion }));
    // Until this snapshot the table names u2 as active. Applying it must not wipe the request that
    // is already there.
    client.receive('stateUpdate', snapshot({ stateVersion: 22, seq: 22 }, turnOf(VIEWER_ID)));
    expect(client.room()).toMatchObject({ turnId: 't1', availableActions: { turnId: 't1' } });
    // The two actions are expected in the viewer's own entry among the players as well as on the
    // room.
    expect(client.room().players[0]!.availableActions).toHaveLength(2);
    client.receive('stateUpdate', snapshot({ stateVersion: 23, seq: 23 }, turnOf('u2')));
    expect(client.room().availableActions).toBeNull();
  });

  it('outlives snapshots in which it goes on, and offers its actions beforehand', () => {
    client.receive('playerTurn', playerTurn());
    client.receive('stateUpdate', snapshot({ stateVersion: 21, seq: 21 }, turnOf(VIEWER_ID)));
    expect(client.room()).toMatchObject({ turnId: 't1', availableActions: { turnId: 't1' } });
    expect(client.room().players[0]!.potentialActions).toHaveLength(2);
    expect(client.room().availableActions!.actions[0]!.timer).toBe(10_000);
  });

  describe('at a table to which the server leads the player', () => {
    // Builds a joinInClient message out of an ordinary snapshot: its state moves to roomState and
    // is marked as a tournament table. One number serves as both sequence and version, so lead(21)
    // is newer than lead(20). The given state is spread last and wins over the snapshot's own
    // fields.
    const lead = (seq: number, state: object = turnOf(VIEWER_ID)): void => {
      const { state: known, ...frame } = snapshot({ seq, stateVersion: seq });
      client.receive('joinInClient', {
        ...frame,
        roomState: { ...(known as object), isTournamentTable: true, ...state },
      });
    };
    // Tries a real fold rather than looking at the room's fields. The list is emptied first, so a
    // response found afterwards can only come from this fold; a refused action sends none.
    const isAnswerable = (): boolean => {
      client.takeSent();
      client.handler.sendAction('r1', 'fold', 0, VIEWER_ID);
      return client.takeSent('playerTurnResponse').length > 0;
    };

    // The turn is open at sequence 20. The same sequence again and a newer one that still names
    // the viewer must both keep it. Sequence 19 names u2, but it is older than what the table
    // shows and must not end the turn.
    it.each([
      ['again', 20, turnOf(VIEWER_ID)],
      ['with news', 21, turnOf(VIEWER_ID)],
      ['by a message that was held up', 19, turnOf('u2')],
    ])('stays when he is led there %s', (_, seq, state) => {
      lead(20);
      client.receive('playerTurn', playerTurn({ stateVersion: 20 }));
      lead(seq, state);
      expect(isAnswerable()).toBe(true);
      // A newer table that names u2 does end it, which shows that the cases above don't hold
      // merely because this message is ignored.
      lead(22, turnOf('u2'));
      expect(client.room().availableActions).toBeNull();
    });

    const { turnId, actionRequestId, availableActions: actions } = playerTurn();
    // A table state that brings the request along: the ids and the list of actions sit together
    // under availableActions, so no separate playerTurn message is needed.
    const ownTurn = { ...turnOf(VIEWER_ID), availableActions: { turnId, actionRequestId, actions } };

    it('can be answered when it comes with the table', () => {
      lead(21, ownTurn);
      expect(isAnswerable()).toBe(true);
    });

    // After an outage two messages bring the table, first joinInClient and then joinSuccessful.
    // Just one of them carries the request, and each row puts it in the other place, so neither
    // message may erase what the other brought.
    it.each([
      ['the server leads him there', [ownTurn, turnOf(VIEWER_ID)]],
      ['it answers his request', [turnOf(VIEWER_ID), ownTurn]],
    ])('can be answered after an outage when it comes only as %s', (_, [led, answered]) => {
      client.reconnect();
      lead(21, led);
      // The sequence goes on to 22 while the version stays 21: the same state of the table, told
      // once more.
      client.receive('joinSuccessful', snapshot({ seq: 22, stateVersion: 21 }, answered));
      expect(isAnswerable()).toBe(true);
    });

    it('can be answered when it comes just before the table', async () => {
      // Without the joined room there is no record to which the request could be added. It has to
      // be kept until lead(21) brings the table.
      client.handler.removeJoinedRoom('r1');
      client.receive('playerTurn', playerTurn());
      lead(21);
      await client.draw();
      expect(isAnswerable()).toBe(true);
    });
  });

  // The last column counts the state requests that follow. Unreadable content or another hand
  // means that the client may have missed something, so it asks once. A request older than the
  // last one is merely late and is dropped without asking.
  it.each([
    ['text for a version', { stateVersion: '20' }, 1],
    ['no actions', { availableActions: null }, 1],
    ['another hand', { handId: 'h2' }, 1],
    ['an older version than the last one', { turnId: 't0', stateVersion: 19 }, 0],
  ])('with %s is not offered', (_case, fields, requests) => {
    // Opens a turn first, so that there is something which a refused request could wrongly
    // replace.
    client.receive('playerTurn', playerTurn({ turnId: 'last', stateVersion: 20 }));
    client.receive('playerTurn', playerTurn(fields));
    expect(client.room().turnId).toBe('last');
    expect(client.takeSent('requestState')).toHaveLength(requests);
  });

  it('belongs to a seat that the player really holds', () => {
    // The viewer is listed at the table, but his seat is still pending, and that is enough to
    // withhold the actions.
    const players = [{ userId: VIEWER_ID, seatIndex: 0, seatPending: true }];
    client.receive('stateUpdate', snapshot({ stateVersion: 21, seq: 21 }, { players }));
    client.receive('playerTurn', playerTurn());
    expect(client.room().availableActions).toBeNull();
  });

  it.each([
    ['goes on in the seat that the table shows already', 'paid', true],
    ['ends with the former seat', 'former', false],
  ])('%s, when a quick join is heard of late', (_, cashParticipationId, isOpen) => {
    // One object that the client reads through the getter below. Changing it later changes what
    // the client finds, without any message.
    const participation = { requestId: 'q1', roomId: 'r1', cashParticipationId: 'former' };
    const getQuickJoinParticipation = (): QuickJoinParticipation => participation as QuickJoinParticipation;
    // This test needs its own cash dependency, so it hides the shared client behind a local one.
    const client = new TestClient({ cash: { getQuickJoinParticipation } });
    const player = { userId: 'u1', username: 'north', seatIndex: 0, balance: 1000, cashParticipationId };
    client.receive('joinSuccessful', snapshot({}, { activePlayerId: 'u1', players: [player] }));
    client.handler.updateRoomState({ roomId: 'r1', state: { cashQuickJoinRequestId: 'q1' } });
    client.receive('playerTurn', playerTurn());
    // The participation moves from "former" to "paid" before the room hears of request q2. Once it
    // does, a seat already shown as "paid" matches and its turn stays open, while a seat shown as
    // "former" belongs to the old participation and loses its actions.
    Object.assign(participation, { requestId: 'q2', cashParticipationId: 'paid' });
    client.handler.updateRoomState({ roomId: 'r1', state: { cashQuickJoinRequestId: 'q2' } });
    expect(client.room().availableActions !== null).toBe(isOpen);
  });
});

describe('an automatic action', () => {
  const round = { roomId: 'r1', gameId: 'g1', handId: 'h1', roundName: 'preFlop' };

  it('shows at once and follows the server', () => {
    client.handler.requestSetAutoAction('r1', 'fold', 20);
    // The 20 passed above is missing here on purpose: a limit goes out with a call, not with a
    // fold.
    expect(client.takeSent()[0]!.data).toEqual({ ...round, intent: 'fold' });
    expect(client.room().autoActionIntent).toBe('fold');

    // This update speaks of the flop while the table is still before it, so the fold stays. The
    // rejection below names the right round and clears it.
    client.receive('autoActionUpdated', { ...round, roundName: 'flop', intent: 'callAny' });
    expect(client.room().autoActionIntent).toBe('fold');
    client.receive('autoActionRejected', round);
    expect(client.room().autoActionIntent).toBeNull();
  });

  it('ends with its round', () => {
    client.handler.requestSetAutoAction('r1', 'call', 20);
    expect(client.takeSent()[0]!.data).toEqual({ ...round, intent: 'call', maxCallAmount: 20 });
    // Nothing but the name of the round changes here, and that alone has to clear both the intent
    // and the round it was meant for.
    client.receive('stateUpdate', snapshot({ stateVersion: 21, seq: 21 }, { roundName: 'flop' }));
    expect(client.room()).toMatchObject({ autoActionIntent: null, autoActionRoundName: null });
  });

  it('leaves the player free in the turn that it answers, unless the server asks him after all', () => {
    client.receive('stateUpdate', snapshot({ stateVersion: 21, seq: 21 }, turnOf('u2')));
    client.handler.requestSetAutoAction('r1', 'call', 20);
    client.receive('stateUpdate', snapshot({ stateVersion: 22, seq: 22 }, turnOf(VIEWER_ID)));
    // It is the viewer's turn, but the chosen call will answer it, so he isn't counted as
    // deciding.
    expect(client.handler.isPlayerDeciding()).toBe(false);
    client.receive('autoActionCancelled', round);
    expect(client.handler.isPlayerDeciding()).toBe(false);
    // Cancelling alone didn't make him decide; the server's request does.
    client.receive('playerTurn', playerTurn());
    expect(client.handler.isPlayerDeciding()).toBe(true);
  });

  // Three different gaps: a call without its limit, a table that was never joined and an intent
  // outside the known ones. Each leads to one request for the state and to no command.
  it('is not sent without what it needs', () => {
    client.handler.requestSetAutoAction('r1', 'call');
    client.handler.requestCancelAutoAction('r2');
    client.receive('autoActionUpdated', { ...round, intent: 'raise' });
    expect(client.takeSent().map(({ event }) => event)).toEqual(['requestState', 'requestState', 'requestState']);
  });
});

describe('cards to show', () => {
  it('are chosen once', () => {
    client.receive('showCardsOption', { roomId: 'r1', canShow: true, cards: ['AS', 'KD'] });
    expect(client.room().showCardsOptions).toMatchObject({ canShow: true, cards: ['AS', 'KD'] });
    client.handler.requestShowCardsOption('r1', ['AS']);
    expect(client.takeSent()).toEqual([
      { type: 'room', event: 'playerShowCards', data: { roomId: 'r1', cards: ['AS'] } },
    ]);
    // The options disappear with the choice itself, before any reply from the server, so the same
    // cards can't be chosen again.
    expect(client.room().showCardsOptions).toBeUndefined();
  });
});
