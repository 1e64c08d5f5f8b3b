import { serverClock } from '../../core/ServerClock';
import type { HandResult, PotShare, WinnerDeclaredEvent } from '../../protocol/gameplay';
import { toList, toNonNegativeNumber } from '../../protocol/values';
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
  /** The amounts won, one after the other. */
  readonly balanceAnimations: readonly number[];
}

/** Null when nobody won and nobody got chips back. */
export function buildWinnerIndicators(event: WinnerDeclaredEvent): WinnerPresentation | null {
  const { winners, returns = [] } = event;
  if (winners.length === 0 && returns.length === 0) return null;

  const handKey = getHandKey(event);
  const timestamp = serverClock.now();
  const { cardsByUserId } = buildWinningCardsSummary(winners);
  const winnerIndicators = new Map<string, WinnerIndicator>();
  for (const winner of winners) {
    const awardRoutes = buildAwardRoutes(winner, handKey);
    winnerIndicators.set(winner.userId, {
      amount: toNonNegativeNumber(winner.winAmount),
      timestamp,
      handKey,
      ...(awardRoutes.length > 0 && { awardRoutes }),
      winningCards: cardsByUserId.get(winner.userId) ?? [],
    });
  }
  return {
    winnerIndicators,
    returnIndicators: new Map(returns.map(({ userId, amount }) => [userId, { amount, timestamp, handKey }])),
    showdownHandRanks: buildShowdownHandRanks(event),
    balanceAnimations: [...winnerIndicators.values()].map(({ amount }) => amount).filter((amount) => amount > 0),
  };
}

/** Bets that nobody could match are part of a side pot's shares too, but no award: they show as returned. */
function buildAwardRoutes({ userId, mainPotAmount, sidePotAmounts }: HandResult, handKey: string): AwardRoute[] {
  const routes: AwardRoute[] = [];
  const mainAmount = toNonNegativeNumber(mainPotAmount);
  if (mainAmount > 0) routes.push({ id: `${handKey}:${userId}:main`, amount: mainAmount, source: 'main' });
  for (const [position, share] of toList<PotShare>(sidePotAmounts).entries()) {
    const amount = toNonNegativeNumber(share.amount);
    const potIndex = share.potIndex ?? -1;
    if (share.isExcessReturn || amount === 0 || !Number.isInteger(potIndex) || potIndex < 0) continue;
    routes.push({ id: `${handKey}:${userId}:side:${potIndex}:${position}`, amount, source: 'side', potIndex });
  }
  return routes;
}
