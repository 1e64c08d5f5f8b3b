/*
 * Joins a game with its maker's name and pictures. A game without a maker's id, or with one the
 * map doesn't hold, still becomes a card.
 */
import { casinoProviderDisplayName } from '../data/casinoLabels';
import { casinoProviderIconUrl, resolveCasinoFileUrl } from '../data/casinoPictures';
import type { CasinoGame, CasinoProvider } from '../data/casinoRecords';

/** A game beside what is known of its maker. */
export interface CasinoGameCard extends CasinoGame {
  /** On its page, from 1. */
  index: number;
  providerName: string | null;
  providerIconUrl: string | null;
  providerImageUrl: string | null;
}

/**
 * An empty name becomes null. The maker's imageUrl counts if trimming leaves anything of it,
 * otherwise imageFile is resolved.
 */
export function toCasinoGameCard(
  game: CasinoGame,
  index: number,
  providers: ReadonlyMap<string, CasinoProvider>,
): CasinoGameCard {
  const provider = game.providerId ? providers.get(game.providerId) : undefined;
  return {
    ...game,
    index,
    providerName: casinoProviderDisplayName(provider) || null,
    providerIconUrl: casinoProviderIconUrl(provider),
    providerImageUrl: provider?.imageUrl?.trim() || resolveCasinoFileUrl(provider?.imageFile),
  };
}
