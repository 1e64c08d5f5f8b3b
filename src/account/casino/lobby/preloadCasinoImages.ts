/*
 * Fetches icons and game pictures before they are shown. Icons are asked for whenever their list
 * changes, game pictures once for a filter key and only where the connection allows it.
 */
import { useEffect, useRef } from 'react';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { preloadImages } from '../../../ui/preloadImage';
import { casinoCategoryIconUrl, casinoGameImageUrl, casinoProviderIconUrl } from '../data/casinoPictures';
import type { CasinoCategory, CasinoGame, CasinoProvider } from '../data/casinoRecords';

const MOST_PICTURES = isMobileLayout ? 12 : 24;
const PICTURES_AT_A_TIME = 4;

interface NetworkInformation {
  saveData?: boolean;
  effectiveType?: string;
}

const slowConnections: unknown[] = ['slow-2g', '2g'];

/** Whether the player's connection can bear pictures that he may never see. */
export function canPreloadCasinoImages(): boolean {
  if (typeof navigator === 'undefined') return false;
  const { connection } = navigator as { connection?: NetworkInformation };
  // Where the browser tells nothing about the connection, both tests see undefined and preloading
  // is allowed.
  return !connection?.saveData && !slowConnections.includes(connection?.effectiveType);
}

export function usePreloadedIcons(providers: readonly CasinoProvider[], categories: readonly CasinoCategory[]): void {
  // An effect may return nothing but a cleanup function, so void drops the promise.
  useEffect(() => void preloadImages(providers.map(casinoProviderIconUrl)), [providers]);
  useEffect(() => void preloadImages(categories.map(casinoCategoryIconUrl)), [categories]);
}

/** The first games of each list, once. */
export function usePreloadedGames(games: readonly CasinoGame[], filterKey: string): void {
  const preloadedKey = useRef<string | null>(null);
  useEffect(() => {
    // The key is stored only once all three tests are passed, so an empty list leaves the chance
    // open for when its games arrive. More games under the same key start nothing.
    if (games.length === 0 || preloadedKey.current === filterKey || !canPreloadCasinoImages()) return;
    preloadedKey.current = filterKey;
    void preloadImages(games.slice(0, MOST_PICTURES).map(casinoGameImageUrl), { concurrency: PICTURES_AT_A_TIME });
  }, [games, filterKey]);
}
