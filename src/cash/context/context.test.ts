/*
 * Pins two rules of the context: which of several quick joins speaks for a pool or a room, and how
 * the lobby's tables are gathered into pools. Both are plain functions, so neither React nor a
 * store is needed.
 */
import { describe, expect, it } from 'vitest';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import type { LobbyRoom } from '../../protocol/lobby';
import { findPoolParticipation, findRequestParticipation, findRoomParticipation } from './findParticipation';
import { groupQuickJoinPools } from './groupQuickJoinPools';

describe('a quick join', () => {
  const join = (requestId: string, quickJoinGroupId: string, roomId?: string): QuickJoinParticipation => ({
    requestId,
    quickJoinGroupId,
    status: 'idle',
    roomId,
  });
  // `held` stands neither first nor last among those of `g1`, so finding it proves that the active
  // id decides and not the position.
  const account = {
    participations: [join('old', 'g1', 't1'), join('held', 'g1', 't1'), join('late', 'g1', 't1'), join('other', 'g2')],
    activeRequestIdsByGroup: { g1: 'held' },
  };

  it('is the one that holds the pool, else the latest', () => {
    expect(findPoolParticipation(account, 'g1')?.requestId).toBe('held');
    expect(findRoomParticipation(account, 't1')?.requestId).toBe('held');
    const released = { ...account, activeRequestIdsByGroup: {} };
    expect(findPoolParticipation(released, 'g1')?.requestId).toBe('late');
    expect(findRoomParticipation(released, 't1')?.requestId).toBe('late');
  });

  it('is nobody’s without an id', () => {
    // The empty ids would match each other, so only the check for a missing id can give null here.
    const lone = { participations: [join('', '')], activeRequestIdsByGroup: {} };
    expect(findPoolParticipation(lone, '')).toBeNull();
    expect(findRoomParticipation(lone, undefined)).toBeNull();
    expect(findRequestParticipation(lone, '')).toBeNull();
  });
});

it('a pool is shown by a table that takes quick joins, with the players of all its tables', () => {
  const table = (roomId: string, changes: Partial<LobbyRoom>): LobbyRoom =>
    ({ roomId, seatingMode: 'pool', quickJoinGroupId: 'g1', quickJoinEnabled: true, ...changes }) as LobbyRoom;
  // For `g1` this gives 3 + 2 + 0 = 5: 2.7 is rounded down, the repeated `t2` counts once, and
  // `t3` has no count. `t9` is seated by hand and drops out. In `g2`, -1 counts as 0.
  const pools = groupQuickJoinPools([
    table('t1', { quickJoinEnabled: false, playerSatCount: 3 }),
    table('t9', { seatingMode: 'manual', playerSatCount: 9 }),
    table('t2', { playerSatCount: 2.7 }),
    table('t3', {}),
    table('t2', { playerSatCount: 2.7 }),
    table('t4', { quickJoinGroupId: 'g2', playerSatCount: -1 }),
  ]);
  expect(pools.map(({ room, playerCount }) => [room.roomId, playerCount])).toEqual([
    ['t2', 5],
    ['t4', 0],
  ]);
});
