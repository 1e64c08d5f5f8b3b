import { useDeferredValue, useEffect, useState } from 'react';
import {
  BLIND_PLACEMENT_MS,
  followPlacement,
  startPlacementMemory,
  type BlindPlacement,
  type SeatBetPicture,
} from './BlindPlacement';

interface BlindPlacementCue {
  /** The blind or ante that is being put down in front of a seat right now. */
  readonly placement: BlindPlacement | null;
  /** The same, as soon as there is time to draw how it comes: a hand's first picture doesn't wait for what adorns it. */
  readonly effect: BlindPlacement | null;
}

export function useBlindPlacementCue(seat: SeatBetPicture): BlindPlacementCue {
  const [memory, setMemory] = useState(() => startPlacementMemory(seat));
  const current = followPlacement(memory, seat);
  if (current !== memory) setMemory(current);
  const { placement } = current;
  const latest = useDeferredValue(placement);
  const effect = latest === placement ? latest : null;

  // On a busy machine the effect may come late; it lasts as long all the same.
  useEffect(() => {
    if (!effect) return undefined;
    const end = (): void => setMemory((last) => (last.placement === effect ? { ...last, placement: null } : last));
    const timer = setTimeout(end, BLIND_PLACEMENT_MS);
    return () => clearTimeout(timer);
  }, [effect]);

  return { placement, effect };
}
