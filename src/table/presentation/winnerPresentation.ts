import type { HandResult, WinnerDeclaredEvent } from '../../protocol/gameplay';
import { toFiniteNumber, toList, toNonNegativeNumber, toText } from '../../protocol/values';
import { getHandKey } from './handIdentity';
import { buildShowdownHandRanks, type ShowdownHandRank } from './showdownHandRanks';
import { buildWinningCardsSummary } from './winningCards';

/** Chips that fly from one pot to a winner. */
export interface AwardRoute {
  readonly id: string;
  readonly amount: number;
  readonly source: 'main' | 'side';
  readonly potIndex?: number;
}

/** Set when the winner is shown: the stack after the hand, and a key that starts its pulse. */
interface SettledBalance {
  readonly displayBalance?: number;
  readonly balancePulseKey?: string;
}

export interface WinnerIndicator extends SettledBalance {
  readonly amount: number;
  /** Milliseconds since the epoch. */
  readonly timestamp: number;
  readonly handKey: string;
  readonly awardRoutes?: readonly AwardRoute[];
  readonly winningCards: readonly string[];
}

/** Chips of a bet that nobody could match, handed back. */
export interface ReturnIndicator extends SettledBalance {
  readonly amount: number;
  readonly timestamp: number;
  readonly handKey: string;
}

export interface WinnerPresentation {
  readonly winnerIndicators: ReadonlyMap<string, WinnerIndicator>;
  readonly returnIndicators: ReadonlyMap<string, ReturnIndicator>;
  readonly showdownHandRanks: ReadonlyMap<string, ShowdownHandRank>;
  readonly balanceAnimations: readonly { readonly userId: string; readonly amount: number }[];
}

/** Null when nobody won and nobody got chips back. */
export function buildWinnerIndicators(event: WinnerDeclaredEvent): WinnerPresentation | null {
  const winners = firstEntryOfEachUser(event.winners);
  const returns = firstEntryOfEachUser(event.returns);
  if (winners.size === 0 && returns.size === 0) return null;

  const handKey = getHandKey(event);
  const timestamp = Date.now();
  const { cardsByUserId } = buildWinningCardsSummary(event.winners);
  const winnerIndicators = new Map<string, WinnerIndicator>();
  for (const [userId, winner] of winners) {
    const awardRoutes = buildAwardRoutes(winner, handKey);
    winnerIndicators.set(userId, {
      amount: toNonNegativeNumber(winner.winAmount),
      timestamp,
      handKey,
      ...(awardRoutes.length > 0 && { awardRoutes }),
      winningCards: cardsByUserId.get(userId) ?? [],
    });
  }
  const returnIndicators = new Map<string, ReturnIndicator>();
  for (const [userId, { amount }] of returns) {
    if (isPositive(amount)) returnIndicators.set(userId, { amount, timestamp, handKey });
  }
  return {
    winnerIndicators,
    returnIndicators,
    showdownHandRanks: buildShowdownHandRanks(event),
    balanceAnimations: [...winnerIndicators]
      .filter(([, { amount }]) => amount > 0)
      .map(([userId, { amount }]) => ({ userId, amount })),
  };
}

function firstEntryOfEachUser<T extends { userId: string }>(entries: readonly T[] | undefined): Map<string, T> {
  const byUserId = new Map<string, T>();
  for (const entry of toList<T>(entries)) {
    if (toText(entry.userId) && !byUserId.has(entry.userId)) byUserId.set(entry.userId, entry);
  }
  return byUserId;
}

function buildAwardRoutes(winner: HandResult, handKey: string): AwardRoute[] {
  const routes: AwardRoute[] = [];
  if (isPositive(winner.mainPotAmount)) {
    routes.push({ id: `${handKey}:${winner.userId}:main`, amount: winner.mainPotAmount, source: 'main' });
  }
  toList<NonNullable<HandResult['sidePotAmounts']>[number]>(winner.sidePotAmounts).forEach((share, position) => {
    const { amount, potIndex, isExcessReturn } = share;
    if (isExcessReturn || !isPositive(amount) || !Number.isInteger(potIndex) || potIndex! < 0) return;
    const id = `${handKey}:${winner.userId}:side:${potIndex}:${position}`;
    routes.push({ id, amount, source: 'side', potIndex });
  });
  return routes;
}

function isPositive(value: unknown): value is number {
  return (toFiniteNumber(value) ?? 0) > 0;
}
