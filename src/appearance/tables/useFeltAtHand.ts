import { useEffect, useState } from 'react';
import { retryImage } from '../../cards/retryImage';
import { useWindowContext } from '../../ui/WindowContext';
import type { AppearanceViewport } from '../AppearanceViewport';
import { preloadAppearanceImage } from '../display/preloadAppearanceImage';
import { plainFelts } from './plainFelt';

/**
 * The felt at this address, and a plain one for as long as that can't be had. What is cut to a table's outline needs a
 * felt that is there: a missing one would cut it all away.
 */
export function useFeltAtHand(artworkUrl: string, viewport: AppearanceViewport): string {
  const { document } = useWindowContext();
  const [failedUrl, setFailedUrl] = useState<string | null>(null);

  useEffect(() => {
    let isWanted = true;
    // Other tables may wait for the same felt, so that nobody gives it up for all.
    const { signal } = new AbortController();
    const load = (url: string): Promise<void> => preloadAppearanceImage(url, document, signal);
    const tryAgain = async (): Promise<void> => {
      if (isWanted) setFailedUrl(artworkUrl);
      const hasCome = await retryImage(artworkUrl, load, 'felt');
      if (isWanted && hasCome) setFailedUrl(null);
    };
    load(artworkUrl).catch(tryAgain);
    return () => {
      isWanted = false;
    };
  }, [artworkUrl, document]);

  return failedUrl === artworkUrl ? plainFelts[viewport] : artworkUrl;
}
