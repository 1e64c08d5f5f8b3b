/*
 * Checks when the viewer is handed the open turn: each row patches a table that offers it, and
 * says whether a command still comes back.
 */
import { expect, it } from 'vitest';
import type { IJoinedRoomState, RoomPatch } from '../../core/model/IJoinedRoomState';
import { findTurnCommand } from './viewer';

const hand = { gameId: 'g1', handId: 'h1' };
/**
 * Shares the ids of the hand with the table, so the two agree until a row changes the table's
 * handId alone.
 */
const turn = { ...hand, userId: 'u1', turnId: 't1', actionRequestId: 'r1', actions: [] };
const viewer = { userId: 'u1', seatIndex: 0 };
const table = { ...hand, players: [viewer], activePlayerId: 'u1', availableActions: turn };

it.each<[string, RoomPatch, boolean]>([
  ['asks him', {}, true],
  ['asks him, while the money for his seat is still looked into', { cashAdmissionUnresolved: true }, true],
  [
    'only keeps the seat for him',
    { players: [{ ...viewer, seatPending: true }] as IJoinedRoomState['players'] },
    false,
  ],
  ['waits for somebody else', { activePlayerId: 'u2' }, false],
  ['shows another hand', { handId: 'h2' }, false],
  ['may have gone on unseen', { isUnconfirmed: true }, false],
])('offers the player his turn, or not, at a table that %s', (_kind, room, isOffered) => {
  // The patch is spread last, so that it overrides the table's own fields.
  const command = findTurnCommand({ ...table, ...room } as IJoinedRoomState, 'u1');
  expect(command !== null).toBe(isOffered);
});
