/*
 * Checks the two reaction messages of the server and passes them on. A valid reaction goes to the
 * event bus, while a refusal becomes a short notice at its table if the player can make use of it.
 * Malformed payloads are logged and go no further.
 */
import { tableReactionIds, tableReactionRejectionReasons, type TableReactionEvent } from '../../protocol/tableReaction';
import { findByName, toFiniteNumber, toRecord, toText } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { TableReactionOperations } from '../controller/operations';
import { tableReactionEventBus } from './gameplayEventBus';

/** Refusals that the player should know of; the others can't follow from what the table offers. */
const refusalNotices = {
  rate_limited: { textKey: 'GameRoom:notifications.reactionTooSoon', durationMs: 1800 },
  source_not_active: { textKey: 'GameRoom:notifications.reactionNotActive', durationMs: 2200 },
};

/** What players throw at each other across the table. */
export class TableReactions implements TableReactionOperations {
  constructor(private readonly context: ControllerContext) {}

  readonly handleTableReaction = (data: unknown): void => {
    const reaction = readReaction(data);
    if (reaction) tableReactionEventBus.publish(reaction);
    else console.warn('[room-social] Invalid tableReaction payload', data);
  };

  readonly handleTableReactionRejected = (data: unknown): void => {
    const { roomId: id, reason } = toRecord(data);
    const roomId = toText(id);
    // Searching the list of known reasons both checks the raw value and gives it its narrow type.
    const known = tableReactionRejectionReasons.find((candidate) => candidate === reason);
    if (!roomId || !known) {
      console.warn('[room-social] Invalid tableReactionRejected payload', data);
      return;
    }
    const notice = findByName(refusalNotices, known);
    // A known reason without a text is a valid message, so it ends here without a warning.
    if (!notice) return;
    const { operations, texts } = this.context;
    operations.tell({
      message: texts.t(notice.textKey),
      roomId,
      variant: 'info',
      autoHideDuration: notice.durationMs,
    });
  };
}

/**
 * Builds a new event from checked fields, so unexpected fields of the frame don't reach the
 * subscribers. One missing required field makes the whole result null.
 */
function readReaction(data: unknown): TableReactionEvent | null {
  const frame = toRecord(data);
  const reactionEventId = toText(frame.reactionEventId);
  const roomId = toText(frame.roomId);
  const sequence = toFiniteNumber(frame.sequence);
  const serverTime = toText(frame.serverTime);
  const reactionId = tableReactionIds.find((id) => id === frame.reactionId);
  const sourceUserId = toText(frame.sourceUserId);
  const sourceUsername = toText(frame.sourceUsername);
  const targetUserId = toText(frame.targetUserId);
  const targetUsername = toText(frame.targetUsername);
  // The sequence is compared with null because 0 is a valid number; a plain truth test would
  // refuse it.
  if (!reactionEventId || !roomId || sequence === null || !serverTime || !reactionId) return null;
  if (!sourceUserId || !sourceUsername || !targetUserId || !targetUsername) return null;

  const reaction: TableReactionEvent = {
    reactionEventId,
    roomId,
    sequence,
    serverTime,
    reactionId,
    sourceUserId,
    sourceUsername,
    targetUserId,
    targetUsername,
  };
  // Avatars are optional: a missing or empty one leaves the field out and doesn't spoil the
  // reaction.
  for (const field of ['sourceAvatarUrl', 'targetAvatarUrl'] as const) {
    const url = toText(frame[field]);
    if (url) reaction[field] = url;
  }
  for (const field of ['sourceSeatIndex', 'targetSeatIndex'] as const) {
    const seatIndex = toFiniteNumber(frame[field]);
    // Seat 0 must be kept, hence the comparison with null here, unlike the truth test for the
    // avatars.
    if (seatIndex !== null) reaction[field] = seatIndex;
  }
  return reaction;
}
