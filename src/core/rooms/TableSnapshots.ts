/*
 * Turns state updates, join replies and joins started by the server into room records, and decides
 * which table comes into view. Each frame first passes the gate, which may reject it or point to a
 * newer room; accepted data goes through the records, and the operations then show or move the
 * table. Replies, pool joins and recovered seats share openTable, while other server joins either
 * refresh a record, open a first table or move the player within a tournament. The per-table
 * memory holds the time of the last server join, by which repeats are recognised.
 */
import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import { toRecord, toText } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { SnapshotOperations } from '../controller/operations';
import { AppSection } from '../model/AppSection';
import { findRoom } from './changeRoom';
import { JoinedRoomStateFactory, type TableDescription } from './JoinedRoomStateFactory';
import type { ProtocolMemory } from './ProtocolMemory';
import type { PassedSnapshot, SnapshotGate } from './SnapshotGate';
import type { SnapshotRecords } from './SnapshotRecords';
import { describeTable } from './tableDescription';
import type { TableState } from './tableState';
import { isOfTournament } from './tournamentMarks';
import type { TournamentSeats } from './TournamentSeats';

/** Two of the server's requests within this time are one: the second only brings newer data. */
const SAME_JOIN_MS = 2000;

/**
 * What openTable learns before it changes anything, handed to presentTable, which could no longer
 * find it out afterwards.
 */
interface JoinReply {
  isPool: boolean;
  /** The player has asked for the table. */
  isExplicit: boolean;
  /** The table comes back after a lost link. The player may be elsewhere by now, and stays there. */
  isRenewed: boolean;
}

/** Takes in the three messages that bring a table's snapshot, and shows the player the tables that come with them. */
export class TableSnapshots implements SnapshotOperations {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
    private readonly gate: SnapshotGate,
    private readonly records: SnapshotRecords,
    private readonly tournamentSeats: TournamentSeats,
  ) {}

  readonly handleRoomStateUpdate = (frame: unknown): void => {
    const snapshot = this.gate.pass('stateUpdate', frame);
    // Stops both for a rejected frame and for one that is older than the room already held.
    if (!snapshot || snapshot.newerRoom) return;
    // A snapshot marked isWhole is not merged on this path: it opens the table if there is one to
    // recover and otherwise changes nothing.
    if (!snapshot.isWhole) this.records.addOrUpdateJoinedRoom(this.records.takeIn(snapshot, frame), snapshot);
    else if (this.isTableToRecover(snapshot, frame)) this.openTable(snapshot, frame);
  };

  /** A seat that the client doesn't show yet: the player sits there, so the table has to be built first. */
  private isTableToRecover(snapshot: PassedSnapshot, frame: unknown): boolean {
    const { money } = this.context;
    // Either mark is enough by itself. Other tables need both a seat of the viewer in the snapshot
    // and a cash admission that is still unresolved.
    if (snapshot.takesPlace || snapshot.isPool) return true;
    return money.hasSnapshotViewerSeat(snapshot) && money.isCashAdmissionUnresolved(snapshot, frame);
  }

  // Answers to a join

  readonly handleRoomJoinSuccessful = (frame: unknown): void => {
    const snapshot = this.gate.pass('joinSuccessful', frame);
    if (snapshot) this.openTable(snapshot, frame);
  };

  private openTable(snapshot: PassedSnapshot, frame: unknown): void {
    const { isMobileLayout, model, operations, windows } = this.context;
    const { isPool, newerRoom, roomId } = snapshot;
    const isExplicit = operations.isExplicitRoomJoin(roomId);
    // Must be read before the record is added, since from then on the room would be found in the
    // model and every first join would look like a renewed one.
    const isRenewed = !isExplicit && findRoom(model, roomId) !== undefined;
    // Before the record shows: the table's own window takes the reservation as soon as it is drawn.
    const hasOwnWindow = !isMobileLayout && windows.hasWindow(roomId);
    // When the client holds something newer, that room is shown as it is and the reply's data is
    // not recorded.
    const room = newerRoom ?? this.buildFromReply(snapshot, frame);
    if (!newerRoom) this.records.addOrUpdateJoinedRoom(room, snapshot);
    // The player's request is used up here, after isExplicit was read, so a later reply for this
    // room doesn't count as asked for.
    operations.forgetExplicitRoomJoin(roomId);
    if (!hasOwnWindow) this.presentTable(room, { isPool, isExplicit, isRenewed });
  }

  private buildFromReply(snapshot: PassedSnapshot, frame: unknown): IJoinedRoomState {
    const { roomId, gameId, state } = snapshot;
    const reply = toRecord(frame);
    const known = describeTable(this.context, roomId, frame);
    const serverState = this.records.takeIn(snapshot, frame);
    // A reply without a name keeps the one the room already has. One of the three sources is
    // enough to make it a tournament table.
    const room = JoinedRoomStateFactory.createFromRoomJoin({
      roomId,
      gameId,
      type: resolveType(toText(reply.type), known, state),
      name: state.name || findRoom(this.context.model, roomId)?.name,
      isTournament: [reply, state, known].some(isOfTournament),
      roomState: known,
      serverState,
    });
    const { tournamentGameId, tournamentId } = serverState;
    // The tournament ids of the taken-in state replace whatever the factory put there.
    return { ...room, tournamentGameId, tournamentId };
  }

  /** Without a window of its own the table comes to the main view, unless nobody has asked for it yet. */
  private presentTable(room: IJoinedRoomState, { isPool, isExplicit, isRenewed }: JoinReply): void {
    const { money, operations } = this.context;
    const { roomId } = room;
    const participation = money.getQuickJoinParticipation(roomId);
    // A player who is leaving the pool is not pulled back to the table, unless he asked for it
    // himself.
    if (!isExplicit && participation?.leaveIntentRequestId) return;
    // An ordinary cash table with a settled seat comes to the main view without being asked for,
    // but a pool table or an unresolved seat goes on to the assignment check below.
    if (isExplicit || !(isPool || room.cashAdmissionUnresolved)) {
      if (!isRenewed) operations.bringToMainView(roomId);
      return;
    }
    const assignment = operations.getQuickJoinAssignment(roomId);
    // The assignment must still want focus and belong to the same request as the current
    // participation; one left over from an earlier request shows nothing.
    if (!assignment?.focus || assignment.requestId !== participation?.requestId) return;
    // Focus is cleared before the table is presented, so the next reply for the same assignment
    // doesn't bring it to the front again.
    operations.setQuickJoinAssignment(roomId, { ...assignment, focus: false });
    operations.presentQuickJoinAssignment(roomId);
  }

  // Joins that the server starts

  readonly joinRoomFromServerRequest = (frame: unknown): void => {
    const { model, names, operations } = this.context;
    const snapshot = this.gate.pass('joinInClient', frame);
    if (!snapshot || snapshot.newerRoom) return;
    if (snapshot.isPool) {
      this.openTable(snapshot, frame);
      return;
    }
    const { roomId } = snapshot;
    // Looked up before anything is recorded, so it tells whether the table was there before this
    // request.
    const room = findRoom(model, roomId);
    const isTournament = [toRecord(frame), snapshot.state].some(isOfTournament);
    const { newRoomId, tableAssignment } = toRecord(frame);
    const state = {
      ...this.records.takeIn(snapshot, frame),
      newRoomId: toText(newRoomId) ?? undefined,
      tableAssignment,
    };
    // The frame alone may say it.
    if (isTournament) state.isTournamentTable ??= true;
    const isUnresolvedSeat = !isTournament && state.cashAdmissionUnresolved && !operations.isExplicitRoomJoin(roomId);
    // In all these cases the record is refreshed and the view stays as it is. The order matters:
    // isRepeated also notes the time, and it is reached only for a table that is not in the model
    // and has no unresolved seat.
    if (isUnresolvedSeat || room || this.isRepeated(roomId) || operations.getSingleViewRoomId() === roomId) {
      this.records.addOrUpdateJoinedRoom(JoinedRoomStateFactory.createFromServerRequest(state), snapshot);
      return;
    }
    // Whatever the player looks at meanwhile.
    const isTableMove = names.listTables(names.nameTournamentOfTable(state)).length > 0;
    // The room itself is not in the model here, so tables listed for its tournament mean that the
    // player moves rather than joins.
    if (!isTableMove) {
      this.handleFirstRoomJoin(state, isOfTournament(state));
      return;
    }
    operations.handleTournamentTableMove(state);
    // Comes after the move because observe looks the room up in the model and does nothing if it
    // isn't there.
    this.tournamentSeats.observe(roomId);
  };

  readonly handleFirstRoomJoin = (state: object, isTournament: boolean): void => {
    const { isMobileLayout, operations } = this.context;
    try {
      const room = JoinedRoomStateFactory.createFromServerRequest(state);
      this.records.addOrUpdateJoinedRoom(room);
      // On a wide layout a tournament table is announced but doesn't take over the main view; on a
      // mobile one it does both.
      if (!isTournament || isMobileLayout) operations.bringToMainView(room.roomId);
      if (isTournament) this.announceTournamentTable(room.roomId);
    } catch (error) {
      console.error('[joinInClient] Error in handleFirstRoomJoin:', error);
      // Thrown on after logging, so the caller learns that the table was not opened.
      throw error;
    }
  };

  /** For checks from outside. A tournament's next table takes the last one's place whatever this says. */
  readonly isPlayerInTournamentTable = (): boolean => {
    const { model, operations } = this.context;
    const shownRoomId = operations.getSingleViewRoomId();
    if (shownRoomId && operations.isUserInSection(AppSection.POKER_SINGLE_ROOM_VIEW)) {
      // In the single table view only the table shown counts, even if a tournament table is open
      // elsewhere.
      return findRoom(model, shownRoomId)?.isTournamentTable === true;
    }
    return model.getState().joinedRooms.some((room) => room.isTournamentTable);
  };

  private isRepeated(roomId: string): boolean {
    const now = this.context.timers.now();
    const table = this.memory.of(roomId);
    // A repeat doesn't move the stored time. After a join at 0 ms, one at 1500 ms is a repeat, but
    // one at 2000 ms counts as new and starts the next span.
    if (table.lastServerJoinAt !== null && now - table.lastServerJoinAt < SAME_JOIN_MS) return true;
    table.lastServerJoinAt = now;
    return false;
  }

  private announceTournamentTable(roomId: string): void {
    const { model, operations, texts } = this.context;
    // The new table is counted even if its record lacks the tournament mark. With one other
    // tournament table the count is 2, which selects the text for an additional table.
    const tables = model.getState().joinedRooms.filter((room) => room.isTournamentTable || room.roomId === roomId);
    const message =
      tables.length > 1
        ? texts.t('Notifications:tournament.joinedAdditionalTable', { count: tables.length })
        : texts.t('Notifications:tournament.joinedTable');
    operations.tell({ message, variant: 'success', scope: 'room', roomId });
  }
}

function resolveType(named: string | null, known: TableDescription | null, state: TableState): string {
  const type = named || known?.type || known?.gameType || state.type || state.gameType || 'texas';
  // "tournament" names no poker variant, so the known game type replaces it: with "omaha" known
  // the result is "omaha", otherwise "texas". Empty strings are passed over in the line above as
  // well.
  return type === 'tournament' ? known?.gameType || 'texas' : type;
}
