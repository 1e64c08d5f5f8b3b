import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { AppModel } from '../model/AppModel';

type RoomChange = (room: IJoinedRoomState) => IJoinedRoomState;

/** Replaces the record of one joined table. A table that isn't joined stays so; the same record changes nothing. */
export function changeRoom(model: AppModel, roomId: string, change: RoomChange): void {
  model.setState(({ joinedRooms }) => replaceRoom(joinedRooms, roomId, change));
}

/** The same for what no view shows. */
export function noteInRoom(model: AppModel, roomId: string, change: RoomChange): void {
  model.noteState(replaceRoom(model.getState().joinedRooms, roomId, change) ?? {});
}

function replaceRoom(
  joinedRooms: IJoinedRoomState[],
  roomId: string,
  change: RoomChange,
): { joinedRooms: IJoinedRoomState[] } | null {
  const index = joinedRooms.findIndex((room) => room.roomId === roomId);
  const room = joinedRooms[index];
  const changed = room && change(room);
  return changed && changed !== room ? { joinedRooms: joinedRooms.with(index, changed) } : null;
}

export function findRoom(model: AppModel, roomId: string): IJoinedRoomState | undefined {
  return model.getState().joinedRooms.find((room) => room.roomId === roomId);
}
