/*
 * Decides between videos and still pictures from the reduced motion setting and the browser's
 * report on the connection, and follows changes in both.
 */
import { useSyncExternalStore } from 'react';
import { usePrefersReducedMotion } from '../../ui/useMediaQueryMatch';

/** Not every browser tells. */
interface NetworkInformation extends EventTarget {
  saveData?: boolean;
  effectiveType?: string;
}

const SLOW_CONNECTIONS = ['slow-2g', '2g'];

/** Whether still pictures are to stand in for videos. */
export function usePreferStaticMedia(): boolean {
  const isSavingData = useSyncExternalStore(watchNetwork, savesData);
  // The hook stands left of the `||` so that it runs in every render; on the right it could be
  // skipped, which breaks React's order of hooks.
  return usePrefersReducedMotion() || isSavingData;
}

function savesData(): boolean {
  const network = getNetwork();
  return network?.saveData === true || SLOW_CONNECTIONS.includes(network?.effectiveType ?? '');
}

function watchNetwork(listener: () => void): () => void {
  const network = getNetwork();
  // Without the interface nothing is watched, and `savesData` stays false.
  network?.addEventListener('change', listener);
  return () => network?.removeEventListener('change', listener);
}

function getNetwork(): NetworkInformation | undefined {
  return (navigator as { connection?: NetworkInformation }).connection;
}
