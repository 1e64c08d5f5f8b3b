import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { AppModel } from '../model/AppModel';

/** Replaces the record of one joined table. A table that isn't joined stays so; the same record changes nothing. */
export function changeRoom(
  model: AppModel,
  roomId: string,
  change: (room: IJoinedRoomState) => IJoinedRoomState,
  afterwards?: () => void,
): void {
  model.setState(({ joinedRooms }) => {
    const index = joinedRooms.findIndex((room) => room.roomId === roomId);
    const room = joinedRooms[index];
    const changed = room && change(room);
    return changed && changed !== room ? { joinedRooms: joinedRooms.with(index, changed) } : null;
  }, afterwards);
}

export function findRoom(model: AppModel, roomId: string): IJoinedRoomState | undefined {
  return model.getState().joinedRooms.find((room) => room.roomId === roomId);
}
