/*
 * Checks the pure validators with one full board and one complete ranking, then runs a signed-in
 * handler through the life of debug cards at a table. The second test depends on its order: a
 * snapshot brings all cards in, the permission is withdrawn, and two later messages carry the same
 * open cards again. What the record holds after each step shows whether cards are cut off both at
 * withdrawal and on arrival.
 */
import { describe, expect, it } from 'vitest';
import { createInertDebugCardAccess } from '../controller/debugCardAccess';
import { createTestHandler } from '../testing/createTestHandler';
import { normalizeDebugCommunityCards, validateDebugHandRankings } from './debugCards';
import { playerTurn, snapshot } from './testing/tableFrames';

describe('debug cards', () => {
  const board = ['AS', 'KS', 'QS', 'JS', 'TS'];
  const ranking = { userId: 'u1', place: 1, handName: '', isBest: true, tied: false, isTu: false };

  it('needs a whole board and only whole rankings', () => {
    expect(normalizeDebugCommunityCards(board.slice(1))).toBeUndefined();
    expect(normalizeDebugCommunityCards(['', ...board.slice(1)])).toBeUndefined();
    expect(validateDebugHandRankings([ranking], board)).toEqual([ranking]);
    expect(validateDebugHandRankings([], board)).toEqual([]);
    expect(validateDebugHandRankings([ranking, { ...ranking, extra: 1 }], board)).toBeUndefined();
    // The key is present, so the count of fields is right; the entry fails only because undefined
    // is no boolean.
    expect(validateDebugHandRankings([{ ...ranking, isTu: undefined }], board)).toBeUndefined();
    expect(validateDebugHandRankings([ranking], board.slice(1))).toBeUndefined();
  });

  it('stay at a table only as long as the account may see them', () => {
    // Read through a closure, so flipping it later changes the answer of the access object the
    // handler already holds.
    let acceptsCards = true;
    const access = { ...createInertDebugCardAccess(), acceptsCards: () => acceptsCards };
    const { handler, signIn } = createTestHandler({ createDebugCardAccess: () => access });
    const socket = signIn();
    const hands = { u1: ['AS', 'KD'], u2: ['7C', '2H'], u3: ['9C', '9D'] };
    const players = Object.entries(hands).map(([userId, cards], seatIndex) => ({ userId, cards, seatIndex }));
    const showdownCards = [{ userId: 'u3', show: true, cards: hands.u3 }];
    const table = { players, showdownCards, debugCommunityCards: board, debugHandRankings: [] };
    const getCards = () => handler.getRoomState('r1')!.players.map(({ cards }) => cards);
    // The viewer u1 keeps his own cards and u3 his because showdownCards marks them as shown; u2
    // has neither reason and ends up with an empty list.
    const covered = [hands.u1, [], hands.u3];

    socket.receive('room', 'joinSuccessful', snapshot({}, table));
    expect(getCards()).toEqual(Object.values(hands));
    expect(handler.getRoomState('r1')!.debugCommunityCards).toEqual(board);

    acceptsCards = false;
    handler.revokeDebugCardVisibility();
    expect(getCards()).toEqual(covered);
    // The newer snapshot still carries u2's cards, so they have to be dropped while it is taken
    // in, not just once at the revocation.
    socket.receive('room', 'stateUpdate', snapshot({ stateVersion: 8, seq: 13 }, table));
    expect(getCards()).toEqual(covered);
    socket.receive('room', 'playerTurn', playerTurn({ stateVersion: 8, state: table }));
    // Proves that the turn message was applied; otherwise the covered cards below could simply
    // mean that it had been ignored.
    expect(handler.getRoomState('r1')!.turnId).toBe('t1');
    expect(getCards()).toEqual(covered);
    expect(handler.getRoomState('r1')).toMatchObject({ debugCommunityCards: undefined, debugHandRankings: undefined });
  });
});
