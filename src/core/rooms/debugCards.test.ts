import { describe, expect, it } from 'vitest';
import { normalizeDebugCommunityCards, validateDebugHandRankings } from './debugCards';

describe('debug cards', () => {
  const board = ['AS', 'KS', 'QS', 'JS', 'TS'];
  const ranking = { userId: 'u1', place: 1, handName: '', isBest: true, tied: false, isTu: false };

  it('needs a whole board and only whole rankings', () => {
    expect(normalizeDebugCommunityCards(board.slice(1))).toBeUndefined();
    expect(normalizeDebugCommunityCards(['', ...board.slice(1)])).toBeUndefined();
    expect(validateDebugHandRankings([ranking], board)).toEqual([ranking]);
    expect(validateDebugHandRankings([], board)).toEqual([]);
    expect(validateDebugHandRankings([ranking, { ...ranking, extra: 1 }], board)).toBeUndefined();
    expect(validateDebugHandRankings([{ ...ranking, isTu: undefined }], board)).toBeUndefined();
    expect(validateDebugHandRankings([ranking], board.slice(1))).toBeUndefined();
  });
});
