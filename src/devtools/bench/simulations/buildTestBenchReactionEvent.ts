/*
 * Turns a throw into the event that the table listens for, filling in names, avatars and seats
 * from the room. Everything is checked before the event is built, so a throw is either told in
 * full or answered with null.
 */
import { findPlayer } from '../../../core/rooms/presence';
import type { IJoinedRoomState } from '../../../core/model/IJoinedRoomState';
import { tableReactionIds, type TableReactionEvent } from '../../../protocol/tableReaction';

interface TestBenchThrow {
  readonly sourceId: string;
  readonly targetId: string;
  readonly reactionId: string;
  readonly sequence: number;
  readonly serverTime: string;
}

/** What a server would tell the table of a throw; null when it would refuse it. */
export function buildTestBenchReactionEvent(room: IJoinedRoomState, thrown: TestBenchThrow): TableReactionEvent | null {
  const { sequence } = thrown;
  const roomId = room.roomId.trim();
  const serverTime = thrown.serverTime.trim();
  const source = findPlayer(room, thrown.sourceId);
  const target = findPlayer(room, thrown.targetId);
  // Finding the id in the list, instead of just testing it, narrows free text to the type of a
  // known reaction.
  const reactionId = tableReactionIds.find((id) => id === thrown.reactionId);
  // Both players come from the same room, so a throw at oneself finds one player twice and is
  // refused.
  if (!roomId || !serverTime || !source || !target || source === target || !reactionId) return null;
  // The number ends the event id, and nothing else in that id tells two throws of one player
  // apart.
  if (!Number.isSafeInteger(sequence) || sequence <= 0) return null;
  return {
    reactionEventId: `${roomId}:test-bench-reaction:${source.userId}:${sequence}`,
    roomId,
    sequence,
    serverTime,
    reactionId,
    sourceUserId: source.userId,
    sourceUsername: source.username,
    ...(source.avatarUrl && { sourceAvatarUrl: source.avatarUrl }),
    sourceSeatIndex: source.seatIndex,
    targetUserId: target.userId,
    targetUsername: target.username,
    ...(target.avatarUrl && { targetAvatarUrl: target.avatarUrl }),
    targetSeatIndex: target.seatIndex,
  };
}
