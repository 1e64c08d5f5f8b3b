import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';

/** True: the table is shown in its own window. */
export type DetachedRooms = ReadonlyMap<string, boolean>;

/** A tournament has moved the player from one table to another. */
export interface RoomTransfer {
  from: string;
  to: string;
}

interface Reconciliation {
  detachedRooms: DetachedRooms;
  joinedRoomsState: readonly Pick<IJoinedRoomState, 'roomId'>[];
  /** These the player has closed or could not open: they don't get a window by themselves. */
  manuallyClosedRooms: ReadonlySet<string>;
  roomTransfer: RoomTransfer | null;
  enableAutoDetach: boolean;
  isMobile: boolean;
}

/** Gives every joined table its own window, and forgets those that are gone. The same map: nothing has changed. */
export function reconcileDetachedRooms({
  detachedRooms,
  joinedRoomsState,
  manuallyClosedRooms,
  roomTransfer,
  enableAutoDetach,
  isMobile,
}: Reconciliation): { detachedRooms: DetachedRooms; removedRoomIds: string[] } {
  if (!enableAutoDetach || isMobile) return { detachedRooms, removedRoomIds: [] };
  const joinedIds = joinedRoomsState.map(({ roomId }) => roomId);
  const wanted = new Map(detachedRooms);
  if (roomTransfer) wanted.set(roomTransfer.from, false).set(roomTransfer.to, true);
  for (const roomId of joinedIds) {
    if (!manuallyClosedRooms.has(roomId)) wanted.set(roomId, true);
  }
  const removedRoomIds = [...wanted.keys()].filter((roomId) => !joinedIds.includes(roomId));
  for (const roomId of removedRoomIds) wanted.delete(roomId);
  return { detachedRooms: isSameMap(detachedRooms, wanted) ? detachedRooms : wanted, removedRoomIds };
}

function isSameMap(before: DetachedRooms, after: DetachedRooms): boolean {
  return before.size === after.size && [...before].every(([roomId, value]) => after.get(roomId) === value);
}
