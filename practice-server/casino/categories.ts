import type { CasinoGame, GameKind, Motif } from './games';

export interface Category {
  readonly id: string;
  readonly title: string;
  /** What its sign shows. */
  readonly motif: Motif;
  readonly kinds: readonly GameKind[];
}

export const categories: readonly Category[] = [
  { id: 'slots', title: 'slots', motif: { emblem: 'seven' }, kinds: ['slots'] },
  {
    id: 'table-games',
    title: 'table games',
    motif: { emblem: 'crown' },
    kinds: ['blackjack', 'roulette', 'baccarat', 'dice'],
  },
  { id: 'blackjack', title: 'blackjack', motif: { cards: ['AS', 'JH'] }, kinds: ['blackjack'] },
  { id: 'roulette', title: 'roulette', motif: { wheel: true }, kinds: ['roulette'] },
  { id: 'baccarat', title: 'baccarat', motif: { cards: ['9D', 'KS'] }, kinds: ['baccarat'] },
  { id: 'dice', title: 'dice games', motif: { dice: [5, 2] }, kinds: ['dice'] },
];

export function listCategoryIds({ kind }: CasinoGame): string[] {
  return categories.filter(({ kinds }) => kinds.includes(kind)).map(({ id }) => id);
}
