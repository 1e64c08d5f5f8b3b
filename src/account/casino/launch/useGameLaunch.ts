/*
 * Turns a game and the choice of demo or real play into a link, hands it to the casino's link
 * handler and reports a failure through showError. While that runs, launchingId names the game, so
 * that its card can show it.
 */
import { useCallback, useState } from 'react';
import { getErrorMessage } from '../../../core/getErrorMessage';
import { useTexts } from '../../../i18n';
import { casinoGameImageUrl } from '../data/casinoPictures';
import type { CasinoGame } from '../data/casinoRecords';
import { useCasinoLinkHandler } from './useCasinoLinkHandler';

export type LaunchGame = (game: CasinoGame, demo: boolean) => void;

export function useGameLaunch(showError: (message: string) => void): {
  /** The game whose launch is under way. */
  launchingId: string | null;
  launch: LaunchGame;
} {
  const t = useTexts('Casino');
  const followLink = useCasinoLinkHandler();
  const [launchingId, setLaunchingId] = useState<string | null>(null);
  const launch = useCallback(
    async (game: CasinoGame, demo: boolean) => {
      const { id, providerId, slug, title } = game;
      // The link finds its game by slug, so without one nothing starts.
      if (!slug) return;
      setLaunchingId(id);
      try {
        const action = { type: 'game', slug, title, image: casinoGameImageUrl(game), providerId } as const;
        // Nothing may be awaited before this call, because the game's window must be opened within
        // the click. Passing the game spares a look-up.
        await followLink({ action, demoOverride: demo, game });
      } catch (error) {
        showError(getErrorMessage(error, t('Casino:errors.launchFailed')));
      } finally {
        // The player may have asked for another one meanwhile.
        setLaunchingId((latest) => (latest === id ? null : latest));
      }
    },
    [followLink, showError, t],
  );
  return { launchingId, launch };
}
