/*
 * Answers the requests of a bench table within the page itself. Three of them become patches of
 * the room state, handed to the given callback, and a thrown reaction becomes an event on the
 * reaction bus; the others are taken over from the spread object. A request of these four that
 * names another room is dropped without a word.
 */
import { serverClock } from '../../core/ServerClock';
import { tableReactionEventBus } from '../../core/rooms/gameplayEventBus';
import type { IJoinedRoomState, RoomPatch } from '../../core/model/IJoinedRoomState';
import { buildTestBenchReactionEvent } from './simulations/buildTestBenchReactionEvent';
import { testBenchNoopRoomActions } from './state/testBenchNoopRoomActions';

const REACTION_SEQUENCE_START = 2_000_000;

type ChangeRoom = (change: (room: IJoinedRoomState) => RoomPatch) => void;

/** What the table of the bench may ask for: only what changes nothing beyond itself is done. */
export function createTestBenchOperations(
  room: IJoinedRoomState,
  viewerUserId: string,
  changeRoom: ChangeRoom,
): typeof testBenchNoopRoomActions {
  // Counts per set of operations: a new set begins again, so its first throw has the number
  // 2_000_001.
  let reactionSequence = REACTION_SEQUENCE_START;
  const changeThisRoom = (roomId: string, change: (room: IJoinedRoomState) => RoomPatch): void => {
    if (roomId === room.roomId) changeRoom(change);
  };
  return {
    ...testBenchNoopRoomActions,
    updateRoomState: ({ roomId, state }) => changeThisRoom(roomId, () => state),
    requestSetAutoAction: (roomId, autoActionIntent) =>
      changeThisRoom(roomId, (current) => ({ autoActionIntent, autoActionRoundName: getRoundName(current) })),
    requestCancelAutoAction: (roomId) =>
      changeThisRoom(roomId, (current) => ({ autoActionIntent: null, autoActionRoundName: getRoundName(current) })),
    requestSendTableReaction: (roomId, targetId, reactionId) => {
      if (roomId !== room.roomId) return;
      reactionSequence += 1;
      // Looks players up in the room as it was when the operations were made, while the patches
      // above get the current one.
      const reaction = buildTestBenchReactionEvent(room, {
        sourceId: viewerUserId,
        targetId,
        reactionId,
        sequence: reactionSequence,
        serverTime: serverClock.nowAsText(),
      });
      // A refused throw is null here, but its number is used up all the same.
      if (reaction) tableReactionEventBus.publish(reaction);
    },
  };
}

function getRoundName({ roundName, stateName }: IJoinedRoomState): string | null {
  return roundName || stateName;
}
