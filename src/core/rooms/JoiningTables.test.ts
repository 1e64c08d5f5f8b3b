/*
 * Runs a test client through joining, being seated by the server and leaving, and checks what it
 * sends, which tables it holds and what the main view shows. The cases act for the player through
 * `client.handler` and for the server through `client.receive`, then read the model, the windows
 * and the outgoing messages. Order matters: the same message can have another effect after a
 * reconnect, and `takeSent` empties the log, so a later look sees what was sent since.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { TournamentRecord } from '../../protocol/tournament';
import { AppSection } from '../model/AppSection';
import { snapshot } from './testing/tableFrames';
import { TestClient, VIEWER_ID, type TestClientOptions } from './testing/TestClient';

/**
 * Puts somebody else in place of the snapshot's own players, so the viewer holds no seat and can
 * leave without waiting for the server.
 */
const watching = { players: [{ userId: 'u2', seatIndex: 1 }] };

/**
 * Whatever the client sends while starting is thrown away here, so a case can compare the whole
 * list of messages with what its own steps caused.
 */
function start(options?: TestClientOptions): TestClient {
  const client = new TestClient(options);
  client.takeSent();
  return client;
}

/**
 * The two fields belong together: the lobby goes with null, the single table view with the id of
 * its table.
 */
function section(client: TestClient): unknown[] {
  const { user } = client.model.getState();
  return [user.section, user.singleViewRoomId];
}

afterEach(() => vi.restoreAllMocks());

describe('joining', () => {
  it('opens a window within the click, and leaves the main view alone', () => {
    const client = start();
    client.handler.joinRoom('r1', 3);
    // No record exists yet, so the second click sends another join, but it finds the window
    // already reserved and opens no second one. It names no seat, hence one requestSitOptions
    // between two joins.
    client.handler.joinRoom('r1');
    expect([...client.windows]).toEqual(['r1']);
    expect(client.takeSent().map(({ event }) => event)).toEqual(['join', 'requestSitOptions', 'join']);
    // The table takes the reserved window over as soon as it shows.
    client.model.subscribe(() => client.windows.clear());
    client.receive('joinSuccessful', snapshot());
    expect(client.room()).toMatchObject({ joinSource: 'lobby', playerSeatIndex: null });
    // By now the subscriber has emptied the windows. The main view must stay put all the same,
    // because the table still had its window when the answer came in.
    expect(section(client)[0]).toBe(AppSection.LOBBY_HOME);
  });

  it('shows the table in the main view when it got no window', () => {
    const client = start();
    client.handler.joinRoom('r1');
    // Here the window is gone before the answer arrives, as when it was blocked or closed, so the
    // main view is the place left for the table.
    client.windows.clear();
    client.receive('joinSuccessful', snapshot());
    expect(section(client)).toEqual([AppSection.POKER_SINGLE_ROOM_VIEW, 'r1']);
  });

  it('shows the table where the player wants it, also when the server has seated him there meanwhile', () => {
    const client = start();
    client.handler.joinRoom('r1');
    client.windows.clear();
    // The server's own message overtakes the answer to the click. It creates the record but
    // doesn't move the player; the answer that follows does.
    client.receive('joinInClient', { ...snapshot({ stateVersion: 8, seq: 13 }), roomState: snapshot().state });
    expect(section(client)[0]).toBe(AppSection.LOBBY_HOME);
    client.receive('joinSuccessful', snapshot());
    expect(section(client)).toEqual([AppSection.POKER_SINGLE_ROOM_VIEW, 'r1']);
    // The late answer brings the table forward without putting its own state over version 8.
    expect(client.room().stateVersion).toBe(8);
  });

  it('raises a table that is joined already', () => {
    const client = start();
    client.handler.joinRoom('r1');
    client.receive('joinSuccessful', snapshot());
    client.takeSent();
    // While the window can be focused, handleAlreadyInRoom stops there: seat 2 isn't asked for and
    // nothing is sent.
    client.handler.joinRoom('r1', 2);
    expect(client.focused).toEqual(['r1']);
    expect(client.takeSent()).toEqual([]);

    client.windows.clear();
    // Without a window the focus fails and the main view takes over. That path does ask for the
    // seat, and sends no join because the table has its record.
    client.handler.joinRoom('r1', 2);
    expect(section(client)).toEqual([AppSection.POKER_SINGLE_ROOM_VIEW, 'r1']);
    expect(client.takeSent().map(({ event }) => event)).toEqual(['requestSitOptions']);
  });

  it.each([false, true])(
    'brings the next tournament’s table, which has the id of the last one’s (mobile: %s)',
    (isMobileLayout) => {
      const client = start({ isMobileLayout });
      client.handler.joinRoom('r1');
      client.receive('joinSuccessful', snapshot({}, { isTournamentTable: true, tournamentGameId: 'g1' }));
      client.windows.clear();
      client.handler.setSection(AppSection.LOBBY_HOME);
      // With a password the join would have to wait for the player's entry; this tournament needs
      // none, so the join is expected at once.
      const open = { gameId: 'g2', isPasswordProtected: false } as TournamentRecord;
      client.model.setState({ lobbyTournament: { tournaments: [open], chatMessages: [] } });
      client.takeSent();

      // The record of g1 still stands under r1, so the id alone would pass for joined. Naming g2
      // makes isJoined answer no, and a join goes out instead of the old table being raised.
      client.handler.joinRoom('r1', null, null, 'g2');
      expect(client.takeSent().map(({ event }) => event)).toEqual(['join']);
      // It takes the place of the old one.
      expect([...client.windows]).toEqual([]);
      const next = { isTournamentTable: true, tournamentGameId: 'g2' };
      // The new tournament counts from 1 again. These numbers must not be measured against those
      // of the g1 table, or its stale record would stay.
      client.receive('joinSuccessful', snapshot({ stateVersion: 1, seq: 1 }, next));
      expect(client.room()).toMatchObject({ tournamentGameId: 'g2', stateVersion: 1 });
      expect(section(client)).toEqual([AppSection.POKER_SINGLE_ROOM_VIEW, 'r1']);
    },
  );

  it('uses the main view on a mobile device', () => {
    const client = start({ isMobileLayout: true });
    client.handler.joinRoom('r1');
    expect([...client.windows]).toEqual([]);
    client.receive('joinSuccessful', snapshot());
    expect(section(client)).toEqual([AppSection.POKER_SINGLE_ROOM_VIEW, 'r1']);
  });

  it('keeps a seat that nobody asked for out of sight until it is paid', () => {
    // The viewer's seat comes without a click and its admission is still open, so the record is
    // made and marked, but the player isn't taken to it.
    const client = start({ cash: { isCashAdmissionUnresolved: () => true } });
    client.receive('joinSuccessful', snapshot());
    expect(client.room().cashAdmissionUnresolved).toBe(true);
    expect(section(client)[0]).toBe(AppSection.LOBBY_HOME);
  });

  it('again, after a lost link, leaves the player where he has gone', () => {
    const client = start({ isMobileLayout: true });
    client.handler.joinRoom('r1');
    client.receive('joinSuccessful', snapshot());
    client.handler.setSection(AppSection.LOBBY_HOME);
    // The end of the link drops the requests of tables that are joined already. If r1 were still
    // counted as asked for, the next answer would pull the player out of the lobby.
    client.reconnect();
    client.receive('joinSuccessful', snapshot({ stateVersion: 9, seq: 9 }));
    expect(section(client)).toEqual([AppSection.LOBBY_HOME, null]);
  });

  it('again ends what the table was at when the link was lost', () => {
    const client = start();
    client.receive('joinSuccessful', snapshot({}, { isTournamentTable: true, isTournamentStarting: true }));
    client.reconnect();
    // This snapshot mentions neither field. What kind of table it is carries over from the former
    // record, while the passing start of the tournament falls back to false.
    client.receive('joinSuccessful', snapshot());
    expect(client.room()).toMatchObject({ isTournamentTable: true, isTournamentStarting: false });
  });

  it('again leaves open what the player is asked', () => {
    const client = start();
    client.receive('joinSuccessful', snapshot());
    client.receive('sitOptionsResponse', { roomId: 'r1', seatIndex: 2, buyInLimits: { min: 40, max: 200 } });
    // The factory fills each new record with closed dialogs, so the open question and its seat 2
    // survive only if they are carried over from the record being replaced.
    client.receive('joinSuccessful', snapshot({ stateVersion: 9, seq: 9 }));
    expect(client.room()).toMatchObject({ showSitOptionsModal: true, sitOptions: { seatIndex: 2 } });
  });

  it('again keeps the log of the table, and nothing of a hand that has passed', () => {
    const client = start();
    client.receive('joinSuccessful', snapshot({}, { communityCards: ['2C', '3C', '4C'], roundName: 'flop' }));
    client.receive('activityMessage', { roomId: 'r1', message: { template: 'hello' } });
    client.handler.requestSetAutoAction('r1', 'fold');
    client.receive('showCardsOption', { roomId: 'r1', canShow: true });
    client.reconnect();
    // Both snapshots say flop, so the round can't tell the hands apart; the id h2 does. The new
    // one names no community cards, and the three old ones must not fill the gap.
    client.receive('joinSuccessful', snapshot({ handId: 'h2' }, { roundName: 'flop' }));
    expect(client.room()).toMatchObject({
      activityMessages: [{ template: 'hello' }],
      communityCards: [],
      autoActionIntent: null,
      showCardsOptions: undefined,
    });
  });
});

describe('a seat given by the server', () => {
  // In this message the table stands in roomState, so the snapshot's state is blanked. Later
  // fields win, which lets a case replace the whole roomState.
  const seat = (roomId: string, fields: object = {}): object => ({
    ...snapshot({ roomId }),
    state: undefined,
    roomState: { type: 'texas', players: [] },
    ...fields,
  });

  it('at a cash table brings it to the main view, once', () => {
    const client = start();
    client.receive('joinInClient', seat('r1'));
    expect(section(client)).toEqual([AppSection.POKER_SINGLE_ROOM_VIEW, 'r1']);
    client.handler.setSection(AppSection.LOBBY_HOME);
    // The repeated message still renews the record, as the name shows, but a player who has gone
    // to the lobby since is left there.
    client.receive('joinInClient', seat('r1', { seq: 13, name: 'Elm' }));
    expect(client.room().name).toBe('Elm');
    expect(section(client)[0]).toBe(AppSection.LOBBY_HOME);
  });

  it.each(['joinInClient', 'joinSuccessful', 'stateUpdate'])(
    'shown again after a lost link by a %s, takes back what was chosen for the turn before',
    (message) => {
      const client = start();
      // The flop is given both as state and as roomState, so that one object serves all three
      // kinds of message.
      const inHand = { ...snapshot({}, { roundName: 'flop' }), roomState: { type: 'texas', roundName: 'flop' } };
      client.receive('joinSuccessful', inHand);
      client.handler.requestSetAutoAction('r1', 'callAny');
      client.reconnect();
      client.takeSent();
      client.receive(message, { ...inHand, seq: 13 });
      // Clearing the choice locally isn't enough: the server may still hold callAny and play it,
      // so one cancel has to go out as well.
      expect(client.takeSent('cancelAutoAction')).toHaveLength(1);
      expect(client.room().autoActionIntent).toBeNull();
    },
  );

  it('in a running hand takes back what was chosen for the turn, on an earlier link or by an earlier page', () => {
    const client = start();
    const viewer = { userId: VIEWER_ID, seatIndex: 0, potentialActions: [{ type: 'call', minAmount: 20 }] };
    const inHand = { roomState: { type: 'texas', roundName: 'flop', players: [viewer] } };
    const countCancels = (): number => client.takeSent('cancelAutoAction').length;
    client.receive('joinInClient', seat('r1', inHand));
    // This page has chosen nothing yet, but an earlier one may have, so the first sight of a
    // running hand sends a cancel anyway.
    expect(countCancels()).toBe(1);
    client.handler.requestSetAutoAction('r1', 'callAny');
    client.receive('joinInClient', seat('r1', { ...inHand, seq: 13 }));
    // On the same link the choice is the player's own and current, so a repeated message neither
    // cancels nor clears it. The counts run 1, 0, 1 over first sight, repeat and reconnect.
    expect(countCancels()).toBe(0);
    expect(client.room().autoActionIntent).toBe('callAny');
    client.reconnect();
    client.receive('joinInClient', seat('r1', { ...inHand, seq: 14 }));
    expect(countCancels()).toBe(1);
    expect(client.room().autoActionIntent).toBeNull();
  });

  it('at a tournament table adds it and says so', () => {
    const client = start();
    client.receive('joinInClient', seat('r1', { tournamentGameId: 't1' }));
    // Neither message calls the table a tournament's outright; the tournament's id is enough to
    // set the flag and the chips. For r3 below, isTournament does it without an id.
    client.receive('joinInClient', seat('r2', { tournamentGameId: 't2' }));
    expect(section(client)[0]).toBe(AppSection.LOBBY_HOME);
    expect(client.room('r1').pendingNotification).toMatchObject({
      message: 'Notifications:tournament.joinedTable',
      type: 'SYSTEM_SUCCESS',
    });
    expect(client.room('r2')).toMatchObject({ isTournamentTable: true, currencyType: 'tournament_chips' });
    expect(client.room('r2').pendingNotification!.message).toContain('{"count":2}');
    client.receive('joinInClient', seat('r3', { isTournament: true }));
    expect(client.room('r3')).toMatchObject({ isTournamentTable: true, currencyType: 'tournament_chips' });
  });

  it('once more at a tournament’s table may number its snapshots anew', () => {
    const client = start();
    client.receive('joinInClient', seat('r1', { tournamentGameId: 't1', seq: 50 }));
    client.receive('joinInClient', seat('r1', { tournamentGameId: 't1', seq: 1 }));
    // If 50 were still the mark to beat, this update with 2 would be dropped as old and the table
    // would stay in the former hand.
    client.receive('stateUpdate', snapshot({ seq: 2, handId: 'h2' }));
    expect(client.room().handId).toBe('h2');
  });

  it.each([
    ['takes no place of one that waits for the player', VIEWER_ID, 'r1', true],
    ['comes to the front when it is another’s turn there', 'u2', 'r2', undefined],
  ])('at a second tournament’s table, on a telephone, %s', (_name, activePlayerId, shown, isHeldBack) => {
    const client = start({ isMobileLayout: true });
    client.receive(
      'joinInClient',
      seat('r1', { tournamentGameId: 't1', roomState: { type: 'texas', activePlayerId } }),
    );
    // With the viewer to act at r1, the new table is marked as held back and r1 stays in view.
    // When u2 is to act, r2 is shown and the mark is never set.
    client.receive('joinInClient', seat('r2', { tournamentGameId: 't2' }));
    expect(section(client)).toEqual([AppSection.POKER_SINGLE_ROOM_VIEW, shown]);
    expect(client.room('r2').isHeldBack).toBe(isHeldBack);
  });
});

describe('leaving', () => {
  it('takes a watched table away at once and returns to the lobby', () => {
    const client = start();
    client.receive('joinSuccessful', snapshot({}, watching));
    expect(section(client)).toEqual([AppSection.POKER_SINGLE_ROOM_VIEW, 'r1']);
    client.handler.requestLeaveRoom('r1');
    expect(client.takeSent()).toEqual([{ type: 'room', event: 'leave', data: { roomId: 'r1' } }]);
    // No answer from the server has come by this point; for a watcher, sending the leave is
    // enough.
    expect(client.handler.getJoinedRoomIds()).toEqual([]);
    expect(section(client)).toEqual([AppSection.LOBBY_HOME, null]);
  });

  it('keeps a seat until the server has let go of it', () => {
    const client = start();
    client.receive('joinSuccessful', snapshot());
    client.handler.requestLeaveRoom('r1');
    // Deferred means the request was accepted but the seat is still held, so the record stays
    // until an answer comes without that mark.
    client.receive('leaveSuccessful', { roomId: 'r1', deferred: true });
    expect(client.handler.getJoinedRoomIds()).toEqual(['r1']);
    client.receive('leaveSuccessful', { roomId: 'r1' });
    expect(client.handler.getJoinedRoomIds()).toEqual([]);
  });

  it('ends with the server’s word, though one more snapshot shows the player in his seat', () => {
    // Both answers stay true after the leave, so they would speak for keeping the table. The
    // server's word has to outweigh them, or the later snapshot would bring the table back.
    const client = start({ cash: { hasSnapshotViewerSeat: () => true, isCashAdmissionUnresolved: () => true } });
    client.receive('stateUpdate', snapshot());
    expect(client.handler.getJoinedRoomIds()).toEqual(['r1']);
    client.receive('leaveSuccessful', { roomId: 'r1' });
    client.receive('stateUpdate', snapshot({ seq: 20 }));
    expect(client.handler.getJoinedRoomIds()).toEqual([]);
  });

  it('a pool’s seat needs a journalled intent', () => {
    const participation = { requestId: 'q1', quickJoinGroupId: 'low', status: 'seated', roomId: 'r1' } as const;
    const beginRoomLeave = vi.fn<(roomId: string) => string | null>().mockReturnValue('intent');
    const client = start({ cash: { getQuickJoinParticipation: () => participation, beginRoomLeave } });
    client.receive('joinSuccessful', snapshot({}, watching));
    client.handler.requestLeaveRoom('r1');
    // The intent's id travels with the leave. Though the viewer only watches by the snapshot, the
    // record stays, unlike at a table outside a pool.
    expect(client.takeSent('leave')[0]!.data).toEqual({ roomId: 'r1', leaveIntentId: 'intent' });
    // Without an intent no leave may go out. The player is told that he is still at the table,
    // both on the table's record and as a general notice.
    beginRoomLeave.mockReturnValue(null);
    client.windows.add('r1');
    client.handler.requestLeaveRoom('r1');
    expect(client.room().pendingNotification!.message).toMatch(/^You are still at this table/);
    // With the socket down the advice changes to reconnecting, and still neither attempt has sent
    // a leave.
    client.environment.socket.drop();
    client.handler.requestLeaveRoom('r1');
    expect(client.notices).toEqual([expect.stringMatching(/^You are still/), expect.stringMatching(/^Reconnect/)]);
    expect(client.takeSent('leave')).toEqual([]);
    expect(client.handler.getJoinedRoomIds()).toEqual(['r1']);
  });
});

describe('the server’s refusal to let the player back in', () => {
  it('is told', () => {
    const client = start();
    client.receive('rejoinFailed', { message: 'full' });
    // A refusal without a reason gets a text of its own, so the player never reads an empty one.
    client.receive('rejoinFailed', {});
    expect(client.alerts).toEqual([
      'Notifications:room.rejoinFailed {"message":"full"}',
      'Notifications:room.rejoinFailedUnknown',
    ]);
  });
});

describe('other tables', () => {
  it('stay as they are', () => {
    const client = start();
    client.receive('joinSuccessful', snapshot());
    client.receive('joinSuccessful', snapshot({ roomId: 'r2' }));
    const other = client.room('r2');
    client.receive('stateUpdate', snapshot({ seq: 13 }, { playerSeatIndex: 0 }));
    // The patch names a single field. The list of players has to come through it untouched, with
    // the viewer still in it.
    client.handler.updateRoomState({ roomId: 'r1', state: { showLeaveRoomDialog: true } });
    expect(client.room('r1').players.some((player) => player.userId === VIEWER_ID)).toBe(true);
    // Compares identity, not content: two changes to r1 must leave the very same object for r2, so
    // that whoever watches r2 sees no change.
    expect(client.room('r2')).toBe(other);
  });
});
