/*
 * Builds the bodies of three server messages that agree on one table, game and hand, with the
 * caller's fields laid over the defaults.
 */
import type { JsonRecord } from '../../../protocol/values';

const players = [
  { userId: 'u1', username: 'north', seatIndex: 0, balance: 1000, cards: ['AS', 'KD'] },
  { userId: 'u2', username: 'east', seatIndex: 1, balance: 1000, cards: null },
];

/** A snapshot of the table r1, as the server sends it: `head` names the hand and its place in time. */
export function snapshot(head: JsonRecord = {}, state: JsonRecord = {}): JsonRecord {
  // `state` comes after `head`, so a `state` inside `head` is lost. A caller's `players` replaces
  // the whole list.
  return {
    roomId: 'r1',
    gameId: 'g1',
    handId: 'h1',
    stateVersion: 7,
    seq: 12,
    lastAppliedGameplaySequence: 10,
    ...head,
    state: { type: 'texas', players, ...state },
  };
}

export function gameplayEvent(sequence: number, fields: JsonRecord = {}): JsonRecord {
  // The default snapshot has applied events up to 10, so 11 (`e11`) is the next one.
  return {
    eventId: `e${sequence}`,
    roomId: 'r1',
    gameId: 'g1',
    handId: 'h1',
    sequence,
    kind: 'handStarted',
    serverTime: '2026-01-01T00:00:00.000Z',
    ...fields,
  };
}

export function playerTurn(fields: JsonRecord = {}): JsonRecord {
  return {
    roomId: 'r1',
    gameId: 'g1',
    handId: 'h1',
    turnId: 't1',
    actionRequestId: 'a1',
    playerId: 'u1',
    availableActions: [{ type: 'fold' }, { type: 'call', minAmount: 20, maxAmount: 20 }],
    ...fields,
  };
}
