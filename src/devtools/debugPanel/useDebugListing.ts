import { useDeferredValue, useMemo, useState } from 'react';
import type { IJoinedRoomState } from '../../protocol/room';
import { getDebugInfo, type DebugInfo } from './getDebugInfo';
import { getSidePotInfo, type SidePotInfo } from './getSidePotInfo';

export interface DebugListing {
  info: DebugInfo;
  sidePots: SidePotInfo[];
}

/** The table as it is now, or was when the panel was paused. */
export function useDebugListing(roomState: IJoinedRoomState, isPaused: boolean): DebugListing {
  const [pausedDebugInfo, setPausedDebugInfo] = useState<DebugListing | null>(null);
  // The table is drawn first, the panel when there is time.
  const room = useDeferredValue(roomState);
  const listing = useMemo(
    () => pausedDebugInfo ?? { info: getDebugInfo(room), sidePots: getSidePotInfo(room) },
    [pausedDebugInfo, room],
  );
  if (isPaused !== (pausedDebugInfo !== null)) setPausedDebugInfo(isPaused ? listing : null);
  return listing;
}
