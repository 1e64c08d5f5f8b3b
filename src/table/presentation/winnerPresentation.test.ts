/*
 * Covers what is drawn when a winner is declared, from the chips that leave each pot to the stack
 * that a seat shows afterwards. The first part runs whole events through buildWinnerIndicators,
 * the second varies one settlement to reach each way of choosing a balance.
 */
import { describe, expect, it } from 'vitest';
import type { WinnerDeclaredEvent } from '../../protocol/gameplay';
import { resolveSettlementDisplayBalance } from './settlementBalance';
import { createHandEvents } from './testing/testHand';
import { buildWinnerIndicators } from './winnerPresentation';

/**
 * A new numbering is made per call, and the default test hand gives the hand key r1:g1:h1.
 */
function declare(result: Pick<WinnerDeclaredEvent, 'winners' | 'returns'>): ReturnType<typeof buildWinnerIndicators> {
  return buildWinnerIndicators(createHandEvents()({ kind: 'winnerDeclared', ...result }) as WinnerDeclaredEvent);
}

describe('buildWinnerIndicators', () => {
  it('sends chips from each pot that a player won, and returned bets apart', () => {
    // Only the first share becomes a route: the second is a returned bet and the third is worth
    // nothing.
    const sidePotAmounts = [
      { amount: 30, potIndex: 1 },
      { amount: 12, potIndex: 2, isExcessReturn: true },
      { amount: 0, potIndex: 3 },
    ];
    const presentation = declare({
      winners: [{ userId: 'u1', winAmount: 130, mainPotAmount: 100, sidePotAmounts }, { userId: 'u2' }],
      returns: [{ userId: 'u3', amount: 12 }],
    });
    // A side route's id ends with the pot index and the position in the list, here 1 and 0, so two
    // shares of one pot would still have different ids.
    expect(presentation?.winnerIndicators.get('u1')?.awardRoutes).toEqual([
      { id: 'r1:g1:h1:u1:main', amount: 100, source: 'main' },
      { id: 'r1:g1:h1:u1:side:1:0', amount: 30, source: 'side', potIndex: 1 },
    ]);
    // A winner without amounts keeps an indicator with 0, but adds nothing to balanceAnimations.
    // The returned 12 is not in there either.
    expect(presentation?.winnerIndicators.get('u2')).toMatchObject({ amount: 0, handKey: 'r1:g1:h1' });
    expect(presentation?.returnIndicators.get('u3')?.amount).toBe(12);
    expect(presentation?.balanceAnimations).toEqual([130]);
  });

  it('shows nothing for nobody', () => expect(declare({ winners: [] })).toBeNull());
});

describe('resolveSettlementDisplayBalance', () => {
  // As it stands nothing shows that the win was paid: the stacks are equal, the pot holds 30 and
  // no winner is published. The result is 50 + 30 = 80.
  const settlement = {
    frozenBalance: 50,
    authoritativeBalance: 50,
    winAmount: 30,
    isCanonicalHand: true,
    canonicalWinnerPublished: false,
    canonicalPotTotal: 30,
  };

  // Each row overrides part of that settlement. The 79 in the row about the next hand differs from
  // 80, so the test would notice if the newer stack were used.
  it.each([
    ['what the server says, zero too', { balanceAfterSettlement: 0 }, 0],
    ['the win on top of a stack that has not been paid yet', {}, 80],
    ['the paid stack once the winner is published', { authoritativeBalance: 80, canonicalWinnerPublished: true }, 80],
    ['the paid stack once the pot is empty', { authoritativeBalance: 50, canonicalPotTotal: 0 }, 50],
    ['the paid stack when it has changed', { authoritativeBalance: 80 }, 80],
    ['the win even when the table shows the next hand', { authoritativeBalance: 79, isCanonicalHand: false }, 80],
    ['the stack of who won nothing', { winAmount: 0, authoritativeBalance: 20 }, 20],
    ['nothing when nothing is known', { frozenBalance: null, authoritativeBalance: undefined }, null],
  ])('gives %s', (_name, details, balance) => {
    expect(resolveSettlementDisplayBalance({ ...settlement, ...details })).toBe(balance);
  });
});
