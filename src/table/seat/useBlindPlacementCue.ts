import { useEffect, useState } from 'react';
import { useWindowContext } from '../../ui/WindowContext';
import {
  BLIND_PLACEMENT_MS,
  followPlacement,
  startPlacementMemory,
  type BlindPlacement,
  type SeatBetPicture,
} from './BlindPlacement';

/** The blind or ante that is being put down in front of a seat right now. */
export function useBlindPlacementCue(seat: SeatBetPicture): BlindPlacement | null {
  const { window } = useWindowContext();
  const [memory, setMemory] = useState(() => startPlacementMemory(seat));
  const current = followPlacement(memory, seat);
  if (current !== memory) setMemory(current);
  const { placement } = current;

  useEffect(() => {
    if (!placement) return undefined;
    const end = (): void =>
      setMemory((last) => (last.placement === placement ? { ...last, placement: null } : last));
    const timer = window.setTimeout(end, BLIND_PLACEMENT_MS);
    return () => window.clearTimeout(timer);
  }, [window, placement]);

  return placement;
}
