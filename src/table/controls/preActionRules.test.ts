/*
 * Checks isAutoActionsEnabled against one baseline that passes: a seated player on the flop, not
 * on turn, with an action on offer. The other rows change a single mark, so a false result can be
 * put down to that mark.
 */
import { expect, test } from 'vitest';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';
import { isAutoActionsEnabled } from './preActionRules';

/**
 * Must not be empty: without an offered action the answer is false before any mark is looked at.
 */
const potentialActions = [{ type: 'fold', minAmount: 0, maxAmount: 0 }];

test.each<[string, Partial<RoomPlayer>, boolean, Partial<IJoinedRoomState>?]>([
  ['is still in the hand', {}, true],
  ['was in a hand when his table closed', {}, false, { isTableClosed: true }],
  ['has folded', { isFolded: true }, false],
  ['has folded, as other servers say it', { hasFoldedInCurrentGame: true }, false],
  ['has acted in this round', { hasActedThisRound: true }, false],
])('who %s, %j, may choose ahead of the turn: %s', (_case, marks, isEnabled, table = {}) => {
  const room = { type: 'texas', stateName: 'flop', ...table } as IJoinedRoomState;
  const player: RoomPlayer = { userId: 'u1', username: 'North', seatIndex: 0, balance: 1, potentialActions, ...marks };
  const viewer = { player, isSeated: true, isOnTurn: false, isCashSeatPending: false, isCashReloadPending: false };
  expect(isAutoActionsEnabled(room, viewer)).toBe(isEnabled);
});
