import { isSameHand } from '../../protocol/sameHand';
import { toFiniteNumber, toRecord, toText, withoutNulls, type JsonRecord } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomProtocolSnapshot } from '../controller/operations';
import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import { findRoom } from './changeRoom';
import { newHandDefaults } from './newHand';
import { readTurnOfState } from './PlayerTurns';
import { findPlayer } from './presence';
import type { ProtocolMemory } from './ProtocolMemory';
import { isQuickJoinPoolRoom } from './quickJoinPool';
import { readSnapshot, type SnapshotReader, type StateField } from './SnapshotReader';
import type { TableState } from './tableState';
import { isOfTournament } from './tournamentMarks';

/** The messages that bring a table's snapshot, each in a field of its own. */
const stateFields = { joinSuccessful: 'state', joinInClient: 'roomState', stateUpdate: 'state' } as const;
type SnapshotMessage = keyof typeof stateFields;

export interface PassedSnapshot extends RoomProtocolSnapshot {
  /** Its table belongs to a quick-join pool. */
  isPool: boolean;
  /** It says all that there is to the table. Else it leaves out what is as before. */
  isWhole: boolean;
  /** Of a table that was open under the same id. */
  takesPlace: boolean;
  /** The client has asked for the table. */
  answersJoin: boolean;
  /** The table already shows something newer: only what the message says beside the state still counts. */
  newerRoom?: IJoinedRoomState;
}

/**
 * What a table's snapshot passes before it changes anything, in one order for the three messages that bring one. They
 * differ only where one of them is named here.
 */
export class SnapshotGate {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
    private readonly reader: SnapshotReader,
  ) {}

  pass(message: SnapshotMessage, frame: unknown): PassedSnapshot | null {
    const { money, operations } = this.context;
    const field = stateFields[message];
    if (money.shouldIgnoreExitedQuickJoinHydration(toText(toRecord(frame).roomId))) {
      if (message !== 'stateUpdate') this.keepTurn(frame, field);
      return null;
    }
    const snapshot = this.reader.read(frame, field);
    if (!snapshot || (message === 'stateUpdate' && this.isGone(snapshot))) return null;
    if (message === 'joinSuccessful' && (this.isUnwanted(snapshot, frame) || this.isTurnedDown(snapshot))) return null;

    operations.rememberExplicitRoomAccessDenial(operations.getTournamentGameIdFromRoomPayload(frame), frame);
    if (operations.isProtectedTournamentRoomFrameDenied(frame)) return null;

    const { roomId, state } = snapshot;
    const isPool = money.isQuickJoinRoom(roomId) || isQuickJoinPoolRoom(state);
    const takesPlace = this.isNextTournament(state, roomId);
    if (takesPlace && !this.isForPlayer(message, snapshot)) {
      if (message === 'joinSuccessful') this.giveBack(roomId);
      return null;
    }
    if (takesPlace) this.clearPlace(roomId);
    const room = findRoom(this.context.model, roomId);
    const isNumberedAnew = !isPool && mayBeNumberedAnew(message, [toRecord(frame), state].some(isOfTournament));
    const isWhole = message !== 'stateUpdate' || !room;
    const kind = { isPool, isWhole, takesPlace, answersJoin: message === 'joinSuccessful' };
    const requestId = toText(toRecord(frame).requestId);
    if (room && this.memory.isOutdated(snapshot, isNumberedAnew)) {
      // Whose request has led the player to the seat that he has now is no matter of time.
      if (requestId) money.observeQuickJoinRosterRecovery({ ...snapshot, state: room }, requestId, frame);
      return { ...snapshot, ...kind, newerRoom: room };
    }
    if (message === 'stateUpdate' && room && !hasWholePots(room, snapshot, toRecord(toRecord(frame).state))) {
      const reason = 'Invalid cash-AoF full snapshot pot fields';
      operations.requestRoomStateForProtocolError(roomId, reason, frame);
      return null;
    }

    money.observeQuickJoinRosterRecovery(snapshot, requestId, frame);
    return { ...snapshot, ...kind, state: money.observeCashReloadSnapshot(roomId, state) };
  }

  /**
   * The player has left the table. If he is back there, the client may hear of his new seat after this. Then it asks for
   * the table, but the server may not tell his turn again.
   */
  private keepTurn(frame: unknown, field: StateField): void {
    const snapshot = readSnapshot(toRecord(frame), field);
    if (!snapshot) return;
    const { roomId, state } = snapshot;
    const turn = readTurnOfState(state, { ...snapshot, viewerId: this.context.model.getState().user.id });
    if (!turn) return;
    this.memory.of(roomId).earlyTurn = { ...turn, roomId, playerId: turn.userId, availableActions: turn.actions };
  }

  /** The last tournament's table is still open, and the next one's comes under its id, with versions that begin anew. */
  private isNextTournament(state: TableState, roomId: string): boolean {
    const { model, names } = this.context;
    const room = findRoom(model, roomId);
    return room !== undefined && names.isOfOtherTournament(room, state);
  }

  /** He may only want to read how the last tournament ended, whose table the client asks for after a lost link. */
  private isForPlayer(message: SnapshotMessage, { roomId, state }: RoomProtocolSnapshot): boolean {
    const isAskedFor = message === 'joinSuccessful' && this.context.operations.isExplicitRoomJoin(roomId);
    return isAskedFor || message === 'joinInClient' || this.holdsSeat(state);
  }

  /** Else he would watch the next tournament. The last one's table is gone. */
  private giveBack(roomId: string): void {
    const { connection, operations } = this.context;
    connection.leaveRoom(roomId);
    operations.handleRejoinRefusal({ roomId, code: 'ROOM_NOT_FOUND' });
  }

  /** The player may have been asked to act at the new table already. */
  private clearPlace(roomId: string): void {
    const { earlyTurn } = this.memory.of(roomId);
    this.context.operations.removeJoinedRoom(roomId);
    this.memory.of(roomId).earlyTurn = earlyTurn;
  }

  /** The table has gone, and comes back by itself only if a quick join has found a seat there since. */
  private isGone({ roomId }: RoomProtocolSnapshot): boolean {
    return this.memory.of(roomId).phase === 'gone' && !this.context.operations.getQuickJoinAssignment(roomId);
  }

  /** It was asked for before it went, or because he seemed to have a seat there. */
  private isUnwanted(snapshot: RoomProtocolSnapshot, frame: unknown): boolean {
    const { connection, names, operations } = this.context;
    const { roomId, state } = snapshot;
    if (!this.isGone(snapshot) || operations.isExplicitRoomJoin(roomId)) return false;
    // Nobody waits for it any more.
    if (!names.requests.findRequest(frame) || names.requests.isRepeated(frame)) return true;
    const holdsSeat = this.holdsSeat(state);
    // A seat that holds money is shown all the same. One in a tournament may be that of before the move.
    if (holdsSeat && ![toRecord(frame), state].some(isOfTournament)) return false;
    // Else he would go on as a spectator there.
    if (!holdsSeat) connection.leaveRoom(roomId);
    return true;
  }

  /** The player has closed the window in which the table was to open. A seat of his is shown all the same. */
  private isTurnedDown({ roomId, state }: RoomProtocolSnapshot): boolean {
    const { connection, model, operations, windows } = this.context;
    if (!windows.isReservationTurnedDown(roomId) || findRoom(model, roomId) || this.holdsSeat(state)) return false;
    connection.leaveRoom(roomId);
    operations.removeLeftRoom(roomId);
    return true;
  }

  private holdsSeat(state: TableState): boolean {
    return findPlayer(state, this.context.model.getState().user.id) !== undefined;
  }
}

/** A server that leads the player to his table once more may begin to number its snapshots anew. */
function mayBeNumberedAnew(message: SnapshotMessage, isTournament: boolean): boolean {
  return message === 'joinSuccessful' || (message === 'joinInClient' && isTournament);
}

/** At a cash table of all-in-or-fold they must be. `source`: the state as the server has written it. */
function hasWholePots(room: IJoinedRoomState, snapshot: RoomProtocolSnapshot, source: JsonRecord): boolean {
  if (room.isTournamentTable || (room.type !== 'aof' && room.gameType !== 'aof')) return true;
  const isNewHand = !isSameHand(room, snapshot);
  const { mainPot, pot, sidePots = [] } = isNewHand ? { ...newHandDefaults, ...withoutNulls(source) } : source;
  const isAmount = (value: unknown): boolean => (toFiniteNumber(value) ?? -1) >= 0;
  const isPot = (value: unknown): boolean => isAmount(toRecord(value).amount);
  return isAmount(pot) && isAmount(mainPot) && Array.isArray(sidePots) && sidePots.every(isPot);
}
