/*
 * Boots the replay page: finds the root element, builds the source from the address and renders
 * the loader, or an error screen if the address won't do. The texts load meanwhile, and the loader
 * gets their promise to wait for.
 */
import { createRoot } from 'react-dom/client';
import { i18nInitPromise, t } from '../../i18n';
import { skipAnimationRounds } from '../../ui/skipAnimationRounds';
import { createHandReplaySourceFromLocation } from './createHandReplaySource';
import { HandReplayLoader, prefetchReplayTable } from './HandReplayLoader';
import { HandReplaySourceError } from './HandReplaySourceError';
import { HandReplayStatusScreen } from './HandReplayStatusScreen';
import type { ParentMessageHandReplaySource } from './ParentMessageHandReplaySource';

export function startHandReplay(): void {
  const element = document.getElementById('root');
  if (!element) throw new Error('Missing hand replay root element.');
  element.removeAttribute('aria-busy');
  skipAnimationRounds(window);
  const root = createRoot(element);
  // The rejection is swallowed for the title alone; the loader waits on the same promise and
  // reports its failure.
  i18nInitPromise.then(
    () => {
      document.title = t('HandReplay:title');
    },
    () => undefined,
  );
  let source: ParentMessageHandReplaySource;
  try {
    source = createHandReplaySourceFromLocation();
  } catch (error) {
    const isKnown = error instanceof HandReplaySourceError;
    const failure = isKnown ? error : { code: 'invalid_url', message: 'The hand replay URL is invalid.' };
    root.render(<HandReplayStatusScreen state="error" failure={failure} />);
    return;
  }
  // Begins the import before the first render, so that it overlaps with the wait for the replay.
  prefetchReplayTable();
  root.render(<HandReplayLoader source={source} initialization={i18nInitPromise} />);
}
