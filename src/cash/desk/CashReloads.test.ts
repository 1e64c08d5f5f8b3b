/*
 * Plays server messages into a cash client and checks what its reload journal holds for a seat
 * bought by a quick join. Before each test the lobby lists the pool and quick join q1 takes the
 * seat. The tests then send a top-up, show or hide the reload mark on the seat, or report the
 * exit, and read the journal back from storage.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { createTableFrame } from '../../core/testing/createTestHandler';
import { CashClient, poolTable, RELOAD_KEY, table } from '../testing/CashClient';

const pool = { ...poolTable, type: 'aof' };
const emptyPots = { pot: 0, mainPot: 0, sidePots: [] };
const viewer = { userId: 'u1', username: 'north', seatIndex: 2, balance: 0, isSitOut: true };

let client: CashClient;
let frames = 0;

const showTable = (player: object = {}): void => {
  // The counter runs on from test to test, so each frame carries a higher version and sequence
  // number than the one before. A field left out of `player` is missing from the whole frame: that
  // is how a mark disappears.
  frames += 1;
  const state = { ...pool, ...emptyPots, players: [{ ...viewer, ...player }] };
  client.receive('stateUpdate', createTableFrame('p1', { type: 'aof', stateVersion: frames, seq: frames, state }));
};
const update = (requestId: string, changes: object): void =>
  client.receive('quickJoinUpdate', { requestId, quickJoinGroupId: 'g1', roomId: 'p1', ...changes });
const journal = (): { owners: object[]; resolvedObservations?: object[] } => JSON.parse(client.read(RELOAD_KEY)!);

/** The server says that a quick join has bought the seat. */
const seat = (requestId: string): void => {
  update(requestId, { status: 'seated', seatIndex: 2 });
  showTable();
  client.receive('quickJoinSnapshot', {
    participations: [{ requestId, quickJoinGroupId: 'g1', roomId: 'p1', status: 'seated', seatIndex: 2 }],
    complete: true,
  });
};

beforeEach(() => {
  client = new CashClient();
  const lobbyData = { rooms: [table, pool], chatMessages: [] };
  client.page.environment.socket.receive('lobby', 'joinSuccessful', { type: 'normal', lobbyData });
  client.reply();
  seat('q1');
});

describe('a top-up at the seat of a quick join', () => {
  it('is written down with the quick join that has bought the seat', () => {
    // Without buy-in limits sendApproved returns silently. 50 lies between 20 and 200, so the
    // top-up gets through to the journal.
    client.receive('balanceWarning', { roomId: 'p1', type: 'x', limits: { minBuyIn: 20, maxBuyIn: 200 } });
    client.handler.sendBalanceUpdate('p1', 'u1', 50);
    expect(client.sent('balanceUpdate')).toHaveLength(1);
    const seatOfQuickJoin = { quickJoinRequestId: 'q1', quickJoinGroupId: 'g1', roomId: 'p1', gameType: 'aof' };
    expect(journal().owners).toMatchObject([{ source: 'submitted', observationContext: seatOfQuickJoin }]);
  });

  it('is known to be over after the exit also when its mark comes late', () => {
    // No frame has shown a mark yet, but the journal must still remember that q1 is settled.
    update('q1', { status: 'idle', reason: 'leftTable', reloadObservationResolved: true });
    expect(journal()).toMatchObject({ resolvedObservations: [{ quickJoinRequestId: 'q1', roomId: 'p1' }] });
  });

  it('of which only a mark is known is over when the server says so with the exit, for this seat only', () => {
    showTable({ reloadPending: true });
    expect(client.handler.isCashFundingBlocked('p1')).toBe(true);
    expect(client.sent('quickJoinStatus')).toContainEqual({ requestId: 'q1', quickJoinGroupId: 'g1' });

    update('q1', { status: 'idle', reason: 'leftTable', reloadObservationResolved: true });
    expect(journal()).toMatchObject({ owners: [], resolvedObservations: [{ quickJoinRequestId: 'q1' }] });

    // The mark of the next seat may still be that of the last one.
    seat('q2');
    // The exit settled q1 alone, so the same mark now opens an entry under q2.
    showTable({ reloadPending: true });
    expect(journal().owners).toMatchObject([{ participationId: 'q2' }]);
    // This frame carries no mark, which closes the entry and frees the table for funding.
    showTable();
    expect(journal().owners).toEqual([]);
    expect(client.handler.isCashFundingBlocked('p1')).toBe(false);
  });
});
