import { useCallback, useDeferredValue, useMemo, useState } from 'react';
import { hideDebugCards } from '../../core/rooms/debugCards';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { useDebugCardsEnd } from '../../table/view/useDebugCardsEnd';
import { useDebugCardAccess } from '../debugCards/DebugCardAccessProvider';
import { getDebugInfo, type DebugInfo } from './getDebugInfo';
import { getSidePotInfo, type SidePotInfo } from './getSidePotInfo';

export interface DebugListing {
  info: DebugInfo;
  sidePots: SidePotInfo[];
}

/** The table as it is now, or was when the panel was paused. */
export function useDebugListing(roomState: IJoinedRoomState, isPaused: boolean): DebugListing {
  const [pausedRoom, setPausedRoom] = useState<IJoinedRoomState | null>(null);
  // The table is drawn first, the panel when there is time.
  const latestRoom = useDeferredValue(roomState);
  const room = pausedRoom ?? latestRoom;
  if (isPaused !== (pausedRoom !== null)) setPausedRoom(isPaused ? room : null);
  useDebugCardsEnd(
    useDebugCardAccess(),
    useCallback(() => setPausedRoom((kept) => kept && hideDebugCards(kept, kept.privateStateViewerId ?? '')), []),
  );
  return useMemo(() => ({ info: getDebugInfo(room), sidePots: getSidePotInfo(room) }), [room]);
}
