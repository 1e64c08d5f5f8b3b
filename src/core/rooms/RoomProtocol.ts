import { isSameHand } from '../../protocol/sameHand';
import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomProtocolCache, RoomProtocolOperations, SnapshotMark } from '../controller/operations';
import { findRoom } from './changeRoom';
import { isTurnOf } from './presence';
import { isSameSnapshot, type ProtocolMemory } from './ProtocolMemory';
import type { SnapshotRequests } from './SnapshotRequests';

/**
 * Keeps the joined tables in step with the server: asks for a fresh snapshot whenever something doesn't fit, and lets
 * events go out when the views have drawn the snapshot before them.
 */
export class RoomProtocol implements RoomProtocolOperations {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
    private readonly requests: SnapshotRequests,
  ) {
    context.lifetimes.link.atEnd(this.resetRoomProtocolConnectionGeneration);
  }

  readonly getProtocolCache = (roomId: string): RoomProtocolCache | null => this.memory.cacheOf(roomId);

  // Memory

  readonly resetRoomProtocolConnectionGeneration = (): void => {
    this.memory.resetConnection(this.context.operations.getJoinedRoomIds());
    this.confirmTables(false);
  };

  readonly confirmTables = (isConfirmed: boolean): void =>
    this.context.model.setState(({ joinedRooms }) => ({
      joinedRooms: joinedRooms.map((room) => ({ ...room, isUnconfirmed: !isConfirmed })),
    }));

  // Repair

  readonly requestRoomState = (roomId: string): void => {
    if (this.context.operations.isProtectedTournamentRoomFrameDenied({ roomId })) return;
    this.requests.ask(roomId);
  };

  readonly requestRoomStateForProtocolError = (roomId: string | null, reason: string, payload?: unknown): void => {
    console.error(`[room-protocol-v2] ${reason}`, payload);
    if (roomId) this.requestRoomState(roomId);
  };

  // Commits

  /**
   * The views have drawn a snapshot: what happened after it may now be shown. Events must never overtake their
   * snapshot, for a table view drops what doesn't belong to the hand on its screen.
   */
  readonly completeRoomSnapshotCommit = (mark: SnapshotMark): void => {
    const { model, operations } = this.context;
    const table = this.memory.of(mark.roomId);
    // A newer snapshot has taken over, and the events wait for that one.
    if (table.pendingCommit && !isSameSnapshot(table.pendingCommit, mark)) return;
    table.pendingCommit = null;
    const events = table.stagedGameplayEvents.filter((event) => isSameHand(event, mark));
    table.stagedGameplayEvents = table.stagedGameplayEvents.filter((event) => !isSameHand(event, mark));

    const room = findRoom(model, mark.roomId);
    const accepted = table.cache && { ...table.cache, snapshotSeq: table.cache.lastSnapshotSeq };
    if (!room || !accepted || !isSameSnapshot(accepted, mark) || !isSameSnapshot(room, mark)) return;
    this.memory.noteDrawing(mark.roomId);
    for (const event of events) operations.publishCommittedGameplayEvent(event);

    const { earlyTurn } = table;
    if (!isSameHand(earlyTurn, room) || !isTurnOf(room, model.getState().user.id)) return;
    table.earlyTurn = null;
    operations.handlePlayerTurnRequest(earlyTurn);
  };
}
