/*
 * Sorts the games into categories by how they are played, so a new game needs no entry here.
 */
import type { CasinoGame, GameKind } from './games';

export interface Category {
  readonly id: string;
  readonly title: string;
  readonly kinds: readonly GameKind[];
}

export const categories: readonly Category[] = [
  { id: 'slots', title: 'slots', kinds: ['slots'] },
  { id: 'table-games', title: 'table games', kinds: ['blackjack', 'roulette', 'baccarat', 'dice'] },
  { id: 'blackjack', title: 'blackjack', kinds: ['blackjack'] },
  { id: 'roulette', title: 'roulette', kinds: ['roulette'] },
  { id: 'baccarat', title: 'baccarat', kinds: ['baccarat'] },
  { id: 'dice', title: 'dice games', kinds: ['dice'] },
];

/**
 * A game can stand in several categories, listed in the order above: blackjack gives "table-games"
 * and "blackjack", slots give "slots" alone.
 */
export function listCategoryIds({ kind }: CasinoGame): string[] {
  return categories.filter(({ kinds }) => kinds.includes(kind)).map(({ id }) => id);
}
