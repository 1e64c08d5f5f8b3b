/*
 * Reads the joined tables' records from the model and patches them there. A patch is judged inside
 * changeRoom against the record it meets: one that brings another quick join's seat clears the
 * viewer's old cards and turn, and one that moves a texas table to another state or game clears
 * the offered actions. Whether the new seat is on screen already is settled by comparing the money
 * side's participation with the viewer's player entry.
 */
import type { IJoinedRoomState, RoomPatch } from '../model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';
import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomRecordOperations } from '../controller/operations';
import { changeRoom, findRoom } from './changeRoom';
import { findPlayer } from './presence';

/** The records of the joined tables, as screens and other concerns read and patch them. */
export class RoomRecords implements RoomRecordOperations {
  constructor(private readonly context: ControllerContext) {}

  readonly getRoomState = (roomId: string): IJoinedRoomState | undefined => findRoom(this.context.model, roomId);

  readonly getJoinedRoomIds = (): string[] => this.context.model.getState().joinedRooms.map((room) => room.roomId);

  /** A patch never sets a turn: only the server opens one. It may end one. */
  readonly updateRoomState = ({ roomId, state }: { roomId: string; state: RoomPatch }): void => {
    const { availableActions: _ignored, ...patch } = state;
    changeRoom(this.context.model, roomId, (room) => {
      // With availableActions taken out of the patch, the merged record keeps the old ones, which
      // dropPrivateView still needs to retire the turn.
      const patched = { ...room, ...patch };
      // Both checks compare the patch with the record before merging; afterwards the two request
      // ids would be equal and no change would show.
      const isOtherSeat = isSeatOfAnotherQuickJoin(room, patch) && !this.isShown(room, patch);
      if (isOtherSeat) return this.dropPrivateView(patched);
      return startsAnotherStage(room, patch) ? { ...patched, availableActions: null } : patched;
    });
  };

  /** After a lost link the table may show the new seat, and ask the player to act there, before the quick join is heard of. */
  private isShown(room: IJoinedRoomState, { cashQuickJoinRequestId }: RoomPatch): boolean {
    const { model, money } = this.context;
    const participation = money.getQuickJoinParticipation(room.roomId);
    // Holds the participation id if the request ids agree, else something falsy. The Boolean test
    // below keeps a missing id from matching a player who has none either.
    const paidSeat = participation?.requestId === cashQuickJoinRequestId && participation?.cashParticipationId;
    return Boolean(paidSeat) && findPlayer(room, model.getState().user.id)?.cashParticipationId === paidSeat;
  }

  private dropPrivateView(room: IJoinedRoomState): IJoinedRoomState {
    const viewerId = this.context.model.getState().user.id;
    this.context.operations.retireRoomTurnCommand(room.roomId, room.availableActions);
    const hide = (player: RoomPlayer): RoomPlayer =>
      player.userId === viewerId ? { ...player, cards: null, availableActions: null, potentialActions: null } : player;
    return {
      ...room,
      availableActions: null,
      turnId: undefined,
      actionRequestId: undefined,
      players: room.players.map(hide),
    };
  }
}

function isSeatOfAnotherQuickJoin(room: IJoinedRoomState, patch: RoomPatch): boolean {
  // Both ids must be there: 'q1' followed by 'q2' is another seat, but a first 'q2' or a patch
  // without an id is not.
  const [before, now] = [room.cashQuickJoinRequestId, patch.cashQuickJoinRequestId];
  return Boolean(before && now && before !== now);
}

function startsAnotherStage(room: IJoinedRoomState, patch: RoomPatch): boolean {
  // A patch may leave the type out, so either side can mark the table as texas.
  if (room.type !== 'texas' && patch.type !== 'texas') return false;
  const hasOtherState = Boolean(patch.stateName) && patch.stateName !== room.stateName;
  const hasOtherGame = Boolean(patch.gameId) && patch.gameId !== room.gameId;
  return hasOtherState || hasOtherGame;
}
