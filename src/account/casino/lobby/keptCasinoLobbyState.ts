import { isMobileLayout } from '../../../ui/isMobileLayout';
import type { CasinoLobbyPreset } from '../launch/casinoLobbyPreset';

/** What the player has set in the lobby, and how far down the games he was. */
export interface CasinoLobbyVisit extends CasinoLobbyPreset {
  scrollOffset: number;
}

interface KeptVisit extends CasinoLobbyVisit {
  isMobile: boolean;
  /** By `performance.now`. */
  savedAt: number;
}

const KEPT_MS = 10 * 60_000;

let keptCasinoLobbyState: KeptVisit | null = null;

export function keepCasinoLobbyState(visit: CasinoLobbyVisit): void {
  keptCasinoLobbyState = { ...visit, isMobile: isMobileLayout, savedAt: performance.now() };
}

/** Null after a longer absence. */
export function restoreCasinoLobbyState(): CasinoLobbyVisit | null {
  const kept = keptCasinoLobbyState;
  const isFresh = kept?.isMobile === isMobileLayout && performance.now() - kept.savedAt < KEPT_MS;
  return isFresh ? kept : null;
}
