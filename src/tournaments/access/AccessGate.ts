/*
 * Decides from what is known of a tournament whether its table frames and lobby rooms may go on
 * into the client. Refusals come in from single table frames and from lists; both are put into the
 * shared knowledge object, which the checks then read. Access has three values: true, false, and
 * undefined for not known. Table frames and rooms that are not locked themselves are held back
 * only on false. Tables held back are noted by room id, so that a later frame that names no
 * tournament can still be traced to one.
 */
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { TournamentOperations } from '../../core/controller/operations';
import type { TournamentDenial } from '../../core/controller/tournamentAccess';
import { findRoom } from '../../core/rooms/changeRoom';
import { findPlayer, isUserSeated } from '../../core/rooms/presence';
import type { LobbyRoom } from '../../protocol/lobby';
import type { RoomPlayer } from '../../protocol/room';
import { toList, toRecord, toText, type JsonRecord } from '../../protocol/values';
import { isExplicitlyLockedTournament } from './knowledge/accessDenial';
import type { AccessKnowledge } from './knowledge/AccessKnowledge';
import { redactProtectedTournament } from './redaction/redactTournament';
import type { TournamentAccess } from './TournamentAccess';

/** What comes from the server passes here: it tells who may see a tournament, and is kept out where he may not. */
export class AccessGate implements Partial<TournamentOperations> {
  private readonly knowledge: AccessKnowledge;

  constructor(
    private readonly context: ControllerContext,
    private readonly access: TournamentAccess,
  ) {
    this.knowledge = access.knowledge;
  }

  /**
   * Null and the empty id give undefined. That is no refusal, so callers have to compare with true
   * or false and not test for a falsy value.
   */
  readonly getTournamentAccessForStorage = (gameId: string | null): boolean | undefined =>
    gameId ? this.knowledge.getAccessForStorage(gameId) : undefined;

  readonly setTournamentAccessAuthority = (gameId: string, isGranted: boolean): void => {
    if (!gameId) return;
    if (isGranted) this.knowledge.liftDenial(gameId);
    else this.knowledge.noteDenial(gameId, 'confirmed');
  };

  readonly clearProtectedTournamentData = (gameId: string, denial: TournamentDenial): void => {
    if (gameId) this.knowledge.deny(gameId, denial);
  };

  // Tables

  readonly getTournamentGameIdFromRoomPayload = (frame: unknown): string | null =>
    this.context.names.findTournamentOfTable(frame);

  /**
   * A frame is refused only if its tournament can be named, access is exactly false, and no
   * exception holds. With leavesTables a table that is already in the model stays open; with
   * leavesSeats one at which the player sits does.
   */
  readonly isProtectedTournamentRoomFrameDenied = (frame: unknown): boolean => {
    const roomId = roomIdOf(frame);
    // A frame may name no tournament. The room id noted when the table was hidden then supplies
    // it; without that the next check would let the frame pass.
    const gameId = this.getTournamentGameIdFromRoomPayload(frame) ?? this.knowledge.findGameOfHiddenTable(roomId);
    if (!gameId || this.knowledge.getAccessForStorage(gameId) !== false) return false;
    if (this.knowledge.leavesTables(gameId) && findRoom(this.context.model, roomId)) return false;
    return !this.knowledge.leavesSeats(gameId) || !this.isSeatedAt(roomId, frame);
  };

  /** The table itself says that the player may not see it. */
  readonly rememberExplicitRoomAccessDenial = (gameId: string | null, frame: unknown): void => {
    const data = toRecord(frame);
    const state = stateOf(frame);
    const isProtected = state.isPasswordProtected === true || data.isPasswordProtected === true;
    const hasAccess = state.hasPasswordAccess === true || data.hasPasswordAccess === true;
    if (!gameId) return;
    // No lock, or a way in, is no refusal. Only a frame with `roomState` goes further: if the
    // knowledge would still refuse it, the seat is claimed.
    if (!isProtected || hasAccess) {
      const isSeat = data.roomState !== undefined;
      if (isSeat && this.isProtectedTournamentRoomFrameDenied(frame)) this.access.claimSeat(gameId, roomIdOf(frame));
      return;
    }

    const tournamentName = toText(state.tournamentName) ?? toText(data.tournamentName) ?? undefined;
    this.access.observeTournament({ gameId, tournamentName, isPasswordProtected: true, hasPasswordAccess: false });
    this.knowledge.noteHiddenTables(gameId, [roomIdOf(frame)]);
    if (this.knowledge.leavesSeats(gameId)) this.knowledge.deny(gameId, 'confirmed');
  };

  /** He plays there, so he need not ask for his way in. */
  isSeatedIn(gameId: string): boolean {
    const { model, names } = this.context;
    // One seat at any of the tournament's tables is enough, but it counts only while leavesSeats
    // holds. AccessIntents then runs the wish at once instead of passing it through runWithAccess.
    const isSeated = names.listTables(gameId).some((room) => isUserSeated(room, model.getState().user.id));
    return isSeated && this.knowledge.leavesSeats(gameId);
  }

  // Lists

  readonly rememberTournamentDenial = (gameId: string, roomIds: string[]): void => {
    this.noteListedDenial(gameId);
    this.knowledge.noteHiddenTables(gameId, roomIds);
  };

  readonly filterTournamentRoomsForAccess = (rooms: LobbyRoom[]): LobbyRoom[] =>
    rooms.map((room) => this.admitListedRoom(room)).filter((room) => room !== null);

  readonly purgeNewExplicitTournamentDenials = (records: object[]): void => {
    this.knowledge.takeInList(() => {
      for (const record of records) this.observeListed(toRecord(record));
    });
  };

  readonly redactProtectedTournament = redactProtectedTournament;

  private isSeatedAt(roomId: string, frame: unknown): boolean {
    const { joinedRooms, user } = this.context.model.getState();
    const players = toList<RoomPlayer>(stateOf(frame).players);
    // The seat may be known from before or stand only in this frame, as when the table is not
    // among the joined rooms yet.
    const isSeatedBefore = joinedRooms.some((room) => room.roomId === roomId && isUserSeated(room, user.id));
    return isSeatedBefore || findPlayer({ players }, user.id) !== undefined;
  }

  private noteListedDenial(gameId: string): void {
    // A list is weaker than an authoritative yes, so it cannot overturn one here.
    if (this.knowledge.getAuthoritativeAccess(gameId) !== true) this.knowledge.noteDenial(gameId, 'listed');
  }

  private admitListedRoom(room: LobbyRoom): LobbyRoom | null {
    const gameId = this.getTournamentGameIdFromRoomPayload(room);
    const isLocked = isExplicitlyLockedTournament(room);
    // This has to come before access is read, so that the reading can take the new denial into
    // account. A room that is itself locked is dropped below even if access still reads true.
    if (isLocked && gameId) this.noteListedDenial(gameId);
    const access = this.getTournamentAccessForStorage(gameId);
    // The listed room is copied, not changed. With access unknown, an unlocked room goes through
    // as it came.
    if (!isLocked && access === true) return { ...room, hasPasswordAccess: true };
    if (!isLocked && access !== false) return room;
    if (gameId) this.knowledge.noteHiddenTables(gameId, [room.roomId]);
    return null;
  }

  private observeListed(record: JsonRecord): void {
    const isProtected = record.isPasswordProtected === true;
    // Either sign of a lock is enough, unless the record also grants access: `{ accessRequired:
    // true }` is denied, `{ isPasswordProtected: true, hasPasswordAccess: true }` is not.
    const isDenied = (isProtected || record.accessRequired === true) && record.hasPasswordAccess !== true;
    const gameId = this.context.names.findTournament(record);
    if (!gameId) return;
    if (!isDenied) {
      this.access.doubtDenial(gameId);
      return;
    }
    // A record without the protection flag passes on undefined, not false, so it does not claim
    // that there is no password.
    this.access.observeTournament({
      gameId,
      tournamentName: toText(record.name) ?? toText(record.tournamentName) ?? undefined,
      isPasswordProtected: isProtected || undefined,
      hasPasswordAccess: false,
      accessRequired: record.accessRequired === true,
      accessCode: toText(record.accessCode) ?? undefined,
    });
    const isHeldOpen = this.knowledge.getAuthoritativeAccess(gameId) === true;
    if (isHeldOpen || this.knowledge.isDenied(gameId)) return;
    // A stated password counts as 'listed'. With `accessRequired` alone the reason is still open,
    // hence 'unchecked'.
    this.knowledge.deny(gameId, isProtected ? 'listed' : 'unchecked');
  }
}

/** When the server seats the player, the table's state bears another name. */
function stateOf(frame: unknown): JsonRecord {
  // `state` wins when a frame bears both names.
  const { roomState, state } = toRecord(frame);
  return toRecord(state ?? roomState);
}

function roomIdOf(frame: unknown): string {
  return toText(toRecord(frame).roomId) ?? '';
}
