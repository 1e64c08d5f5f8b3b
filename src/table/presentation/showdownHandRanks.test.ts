/*
 * Pins down the text that explains a tie-break, the reduction of hand names to one spelling, and
 * the ranks that seats show once a hand is decided. The hands differ in name, proven category and
 * ranks, which is what the expected labels depend on.
 */
import { describe, expect, it } from 'vitest';
import type { HandCategory, HandResult } from '../../protocol/gameplay';
import { buildShowdownHandRanks } from './showdownHandRanks';
import { formatTieBreakLabel, normalizeHandCategory } from './tieBreakLabel';

/**
 * Shared by hands of all categories here, even a flush, so no expected label can come from these
 * cards.
 */
const bestFiveCards = ['KH', 'KD', 'QC', 'QS', '5D'];

/**
 * The name and the proven category are separate parameters so that a test can make them disagree.
 */
function hand(userId: string, handCategory: string, category: HandCategory, ranks: number[]): HandResult {
  return { userId, handCategory, bestFiveCards, tieBreak: { category, ranks } };
}

describe('formatTieBreakLabel', () => {
  it.each<[HandCategory, number[], string]>([
    ['straight-flush', [14], 'A-high straight flush'],
    ['four-of-a-kind', [10, 2], 'Quads T · 2 kicker'],
    ['full-house', [11, 9], 'J full of 9'],
    ['flush', [14, 13, 9, 4, 2], 'A-K-9-4-2 flush'],
    ['straight', [5], '5-high straight'],
    ['three-of-a-kind', [7, 13, 2], 'Trips 7 · K-2'],
    ['two-pair', [13, 12, 5], 'K/Q · 5 kicker'],
    ['one-pair', [14, 13, 9, 4], 'Pair A · K-9-4'],
    ['high-card', [14, 13, 9, 4, 2], 'A-K-9-4-2 high'],
  ])('writes %s', (category, ranks, label) => {
    expect(formatTieBreakLabel(hand('u1', category, category, ranks))).toBe(label);
  });

  // The first hand is named one pair but proven as two pair. In the second the names agree, so the
  // null has to come from the parsing of the evidence, which rejects two pairs of the same rank
  // 13.
  it('writes nothing where the proof is of another hand, or wrong', () => {
    expect(formatTieBreakLabel(hand('u1', 'One Pair', 'two-pair', [13, 12, 5]))).toBeNull();
    expect(formatTieBreakLabel(hand('u1', 'Two Pair', 'two-pair', [13, 13, 5]))).toBeNull();
  });
});

// The last name fits no known hand and comes back only lowercased and stripped of spaces and
// signs.
it.each([
  ['Royal Flush', 'straightflush'],
  ['royal_flush', 'straightflush'],
  ['Four Kind', 'fourofakind'],
  ['Pair of Kings', 'onepair'],
  ['Five Alive!', 'fivealive'],
])('reads %s as %s', (name, category) => expect(normalizeHandCategory(name)).toBe(category));

describe('buildShowdownHandRanks', () => {
  // Written in lower case, unlike the loser's, to show that neither the comparison nor the label
  // depends on case.
  const winner = hand('u1', 'two pair', 'two-pair', [13, 12, 5]);
  const loser = hand('u2', 'Two Pair', 'two-pair', [13, 12, 4]);
  const other = hand('u3', 'Flush', 'flush', [14, 13, 9, 4, 2]);
  // Rows keep the order of the map: winners first, then the losers that are shown.
  const read = (result: Parameters<typeof buildShowdownHandRanks>[0]): (string | undefined)[][] =>
    [...buildShowdownHandRanks(result).values()].map(({ playerId, label, resultContext }) => [
      playerId,
      label,
      resultContext?.label,
    ]);

  it('says what decided between two hands of one category', () => {
    expect(read({ winners: [winner], nonWinners: [loser, other] })).toEqual([
      ['u1', 'Two Pair', 'K/Q · 5 kicker'],
      ['u2', 'Two Pair', 'K/Q · 4 kicker'],
      ['u3', 'Flush', undefined],
    ]);
  });

  it('keeps to itself what a loser did not show', () => {
    // With u2 hidden, the winner loses the tie-break text too, since it would tell that somebody
    // else held two pair.
    const unexplained = [['u1', 'Two Pair', undefined]];
    expect(read({ winners: [winner], nonWinners: [loser], foldedPlayerIds: ['u2'] })).toEqual(unexplained);
    expect(read({ winners: [winner], nonWinners: [loser], publiclyRevealedPlayerIds: ['u1'] })).toEqual(unexplained);
  });

  it('names no hand when everybody else folded', () => {
    const result = { winners: [winner], nonWinners: [loser], foldWin: true };
    expect(read(result)).toEqual([['u1', 'Won Before Showdown', undefined]]);
  });
});
