/*
 * Covers both ways into the evidence check: parsing it alone, and cleaning a whole result entry.
 */
import { describe, expect, it } from 'vitest';
import { normalizeShowdownHandEvidence, parseShowdownHandEvidence } from './showdownEvidence';

describe('showdown evidence', () => {
  // The lower-case ten is deliberate: 'ts' has to come out as '10S'.
  const cards = ['AS', 'KS', 'QS', 'JS', 'ts'];
  const tieBreak = { category: ' straight-flush ', ranks: [14] };

  it('normalises cards and category', () => {
    expect(parseShowdownHandEvidence({ bestFiveCards: cards, tieBreak })).toEqual({
      bestFiveCards: ['AS', 'KS', 'QS', 'JS', '10S'],
      tieBreak: { category: 'straight-flush', ranks: [14] },
    });
    // Undefined says that no evidence was sent, which differs from the null for wrong evidence.
    expect(parseShowdownHandEvidence({ userId: 'u1' })).toBeUndefined();
  });

  it.each([
    ['a card twice', { bestFiveCards: ['AS', 'AS', 'QS', 'JS', 'TS'], tieBreak }],
    ['ranks of another category', { bestFiveCards: cards, tieBreak: { ...tieBreak, ranks: [14, 13] } }],
    ['no tie-break', { bestFiveCards: cards }],
  ])('drops %s and keeps the entry', (_case, evidence) => {
    expect(parseShowdownHandEvidence(evidence)).toBeNull();
    // Both fields go even if just one is wrong, and the user id stays.
    expect(normalizeShowdownHandEvidence({ userId: 'u1', ...evidence })).toEqual({ userId: 'u1' });
  });
});
