import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomProtocolSnapshot } from '../controller/operations';
import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import { findRoom } from './changeRoom';
import { findPlayer } from './presence';
import type { ProtocolMemory } from './ProtocolMemory';
import type { TableState } from './tableState';
import type { TournamentSeats } from './TournamentSeats';

/** The way into the state for every record that a snapshot has made or renewed, and what may follow from it. */
export class SnapshotRecords {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
    private readonly tournamentSeats: TournamentSeats,
  ) {}

  /** The snapshot's state with all that says when and for whom it holds, and how the player's money stands there. */
  readState(snapshot: RoomProtocolSnapshot, frame: unknown): TableState {
    const { model, operations } = this.context;
    const { roomId, gameId, handId, stateVersion, seq, lastAppliedGameplaySequence, serverTime, state } = snapshot;
    return {
      ...state,
      roomId,
      gameId,
      handId,
      stateVersion,
      snapshotSeq: seq,
      serverTime,
      ...(lastAppliedGameplaySequence !== undefined && { lastAppliedGameplaySequence }),
      privateStateViewerId: model.getState().user.id,
      cashAdmissionUnresolved: operations.isCashAdmissionUnresolved(snapshot, frame),
      cashQuickJoinReloadPending: operations.hasUnresolvedCashReload(roomId),
    };
  }

  enter(room: IJoinedRoomState): void {
    const { model, operations } = this.context;
    const { joinedRooms } = model.getState();
    const { roomId } = room;
    const old = findRoom(model, roomId);
    const isFirst = !old || this.memory.of(roomId).awaitsBaseline;
    model.setState(
      { joinedRooms: old ? joinedRooms.with(joinedRooms.indexOf(old), room) : [...joinedRooms, room] },
      () => operations.completeRoomSnapshotCommit(room),
    );
    this.tournamentSeats.observe(roomId, old);
    if (isFirst) this.takeBackChoice(room);
  }

  /**
   * Before the page was loaded anew, or when its link broke, he may have chosen to call any bet, or no longer to do so.
   * The server may have heard otherwise than the table shows: now he is asked.
   */
  private takeBackChoice({ autoActionIntent, players, roomId }: IJoinedRoomState): void {
    const { model, operations } = this.context;
    const viewer = findPlayer({ players }, model.getState().user.id);
    if (autoActionIntent || viewer?.potentialActions?.length) operations.requestCancelAutoAction(roomId);
  }
}
