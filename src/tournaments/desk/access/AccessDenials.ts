/*
 * Decides for each tournament whether its data may be kept and shown, and strips it from the
 * client once the player is denied. Lists, table frames and the server's own answers all end in
 * one map of denials by game id, which getTournamentAccessForStorage consults before anything
 * else. A second map ties room ids to game ids, so a frame that names no tournament can still be
 * recognised. A new denial runs through clearProtectedTournamentData, which cleans the query
 * cache, the windows and the model and then tells the player. A grant undoes the marks and takes
 * him back to the seats he had lost.
 */
import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../../../core/controller/ControllerContext';
import type { TournamentDenial } from '../../../core/controller/tournamentAccess';
import { AppSection } from '../../../core/model/AppSection';
import type { AppState } from '../../../core/model/AppState';
import { findPlayer, isTurnOf, isUserSeated } from '../../../core/rooms/presence';
import type { LobbyRoom } from '../../../protocol/lobby';
import type { IJoinedRoomState, RoomPlayer } from '../../../protocol/room';
import type { TournamentRankingsRecord } from '../../../protocol/tournamentRankings';
import type { TournamentRecord } from '../../../protocol/tournament';
import { isRecord, toList, toRecord, toText, type JsonRecord } from '../../../protocol/values';
import { getLockedTournamentFlags, redactProtectedTournamentData } from '../../access/redactProtectedTournament';
import { redactProtectedTournamentListing } from '../../access/redactProtectedTournamentListing';
import { redactTournamentQueries } from '../../access/redactQueries';
import { isExplicitlyLockedTournament, redactTournamentDetails } from '../../access/redactTournament';
import type { TournamentAccess } from '../../access/TournamentAccess';

/**
 * Which tournaments the player may not see, and the removal of what the client knows of them. Somebody who sits at
 * such a table keeps it until the server itself has refused him.
 */
export class AccessDenials {
  private readonly context: ControllerContext;
  /**
   * Tournament data sits in the query cache as well as in the model, so a removal has to reach
   * both.
   */
  private readonly queryClient: QueryClient;
  private readonly access: TournamentAccess;
  /** By game id. */
  private readonly games = new Map<string, TournamentDenial>();
  /** Room ids, with their tournament's game id. */
  private readonly rooms = new Map<string, string>();
  /** By game id, the tables that the player has lost while he sat there. The server goes on with his chips. */
  private readonly lostSeats = new Map<string, string[]>();

  constructor(context: ControllerContext, queryClient: QueryClient, access: TournamentAccess) {
    this.context = context;
    this.queryClient = queryClient;
    this.access = access;
  }

  clear(): void {
    this.games.clear();
    this.rooms.clear();
    this.lostSeats.clear();
  }

  /**
   * Three answers: true, false, or undefined while nothing is settled. Callers must compare with
   * true or false, since undefined doesn't mean denied.
   */
  readonly getTournamentAccessForStorage = (gameId: string | null): boolean | undefined => {
    if (!gameId) return undefined;
    // A denial recorded here is asked for first and outweighs the access object, until
    // setTournamentAccessAuthority lifts it.
    if (this.games.has(gameId)) return false;
    const authoritative = this.access.getAuthoritativeAccess(gameId);
    // Of what is merely known, only a refusal counts. A known grant without an authoritative
    // answer still gives undefined.
    return authoritative ?? (this.access.getKnownAccess(gameId) === false ? false : undefined);
  };

  readonly setTournamentAccessAuthority = (gameId: string, isGranted: boolean): void => {
    if (!gameId) return;
    if (!isGranted) {
      // This only records the refusal. Taking the data away is the work of
      // clearProtectedTournamentData.
      this.games.set(gameId, 'confirmed');
      return;
    }
    // The denial and the room marks must be gone before the player rejoins, or the frames of his
    // own table could still be turned away.
    this.games.delete(gameId);
    this.context.operations.closeSnackbar(toNoticeKey(gameId));
    // Deleting entries from a Map while looping over it is well defined in JavaScript, so no copy
    // is needed.
    for (const [roomId, roomGameId] of this.rooms) if (roomGameId === gameId) this.rooms.delete(roomId);
    this.returnToSeats(gameId);
  };

  readonly rememberTournamentDenial = (gameId: string, roomIds: string[]): void => {
    this.denyListed(gameId);
    // The rooms are marked even where denyListed holds back because of an authoritative grant.
    // Such a mark does no harm: the next frame of that room finds access true and removes it.
    for (const roomId of roomIds) this.rooms.set(roomId, gameId);
  };

  // Tables

  readonly getTournamentGameIdFromRoomPayload = (frame: unknown): string | null => {
    const data = toRecord(frame);
    const state = stateOf(frame);
    // The game id is looked for at both levels before the tournament id is tried at either. A
    // frame with tournamentGameId 'g1' outside and tournamentId 't1' in its state gives 'g1'.
    return (
      toText(state.tournamentGameId) ??
      toText(data.tournamentGameId) ??
      toText(state.tournamentId) ??
      toText(data.tournamentId)
    );
  };

  readonly isProtectedTournamentRoomFrameDenied = (frame: unknown): boolean => {
    const roomId = roomIdOf(frame);
    // A frame without any tournament id is judged by the one remembered for its room. If there is
    // none either, it passes.
    const gameId = this.getTournamentGameIdFromRoomPayload(frame) ?? this.rooms.get(roomId);
    if (!gameId) return false;
    const access = this.getTournamentAccessForStorage(gameId);
    if (access === true) this.rooms.delete(roomId);
    // With a denial of 'listed' or 'unchecked', a seated player goes on receiving his table. Once
    // it is 'confirmed', keepsSeat says no and the frame is refused.
    if (access === true || this.keepsSeat(gameId, roomId, frame)) return false;
    // The room mark alone is enough to refuse a frame while access is undefined.
    return access === false || this.rooms.has(roomId);
  };

  /** The table itself says that the player may not see it. */
  readonly rememberExplicitRoomAccessDenial = (gameId: string | null, frame: unknown): void => {
    const data = toRecord(frame);
    const state = stateOf(frame);
    const isProtected = state.isPasswordProtected === true || data.isPasswordProtected === true;
    // Access stated at either level wins over protection stated at the other.
    const hasAccess = state.hasPasswordAccess === true || data.hasPasswordAccess === true;
    if (!gameId || !isProtected || hasAccess) return;

    const tournamentName = toText(state.tournamentName) ?? toText(data.tournamentName) ?? undefined;
    this.access.observeTournament({ gameId, tournamentName, isPasswordProtected: true, hasPasswordAccess: false });
    this.rooms.set(roomIdOf(frame), gameId);
    // Tables repeat their state, so the removal and its notice run only when the denial isn't
    // confirmed yet.
    if (this.games.get(gameId) !== 'confirmed') this.clearProtectedTournamentData(gameId, 'confirmed');
  };

  /** He plays there, so he need not ask for his way in. */
  isSeatedIn(gameId: string): boolean {
    const { joinedRooms } = this.context.model.getState();
    return joinedRooms.some((room) => isRoomOf(room, gameId) && this.keepsSeat(gameId, room.roomId, room));
  }

  // Lists

  readonly filterTournamentRoomsForAccess = (rooms: LobbyRoom[]): LobbyRoom[] =>
    rooms.map((room) => this.admitListedRoom(room)).filter((room) => room !== null);

  readonly purgeNewExplicitTournamentDenials = (records: (TournamentRecord | LobbyRoom)[]): void => {
    for (const record of records) this.observeListed(record as unknown as JsonRecord);
  };

  readonly redactProtectedTournament = (record: TournamentRecord, isPasswordProtected = true): TournamentRecord => {
    // An empty gameId also falls through to tournamentGameId.
    const gameId = record.gameId || record.tournamentGameId;
    const redacted = gameId
      ? redactProtectedTournamentData(record, gameId, isPasswordProtected)
      : redactTournamentDetails(record, getLockedTournamentFlags(true));
    // These fields come after the spread, so they replace whatever the redaction left in them. The
    // flags follow isPasswordProtected, also for a record without an id, which was first redacted
    // as protected.
    return {
      ...redacted,
      ...getLockedTournamentFlags(isPasswordProtected),
      registeredPlayers: [],
      playerList: [],
      tables: [],
      activeRooms: [],
      rankings: [],
      results: [],
      blindStructureSnapshot: [],
      viewerRoomId: null,
    };
  };

  // The whole client

  readonly clearProtectedTournamentData = (gameId: string, denial: TournamentDenial): void => {
    if (!gameId) return;
    // An 'unchecked' denial comes from a record that asks for access without saying that it has a
    // password, so the redacted copies don't claim one.
    const isKnownProtected = denial !== 'unchecked';
    // Recorded before the tables are sorted, because keepsSeat reads it: only with 'confirmed' in
    // place does a table where the player sits count as lost.
    this.deny(gameId, denial);
    redactTournamentQueries(this.queryClient, gameId, isKnownProtected);

    const { model } = this.context;
    const lostRooms = model.getState().joinedRooms.filter((room) => this.isLost(room, gameId));
    // The ids must be collected before setState, since redacting the records empties the
    // activeRooms and tables that they are read from.
    for (const roomId of this.getListedRoomIds(gameId)) this.rooms.set(roomId, gameId);
    for (const { roomId } of lostRooms) {
      this.rooms.set(roomId, gameId);
      this.context.windows.releaseReservedWindow(roomId);
      this.context.operations.clearRoomProtocolMemory(roomId);
    }
    const redact = (records: TournamentRecord[]): TournamentRecord[] =>
      changeMatching(records, gameId, (record) => this.redactProtectedTournament(record, isKnownProtected));
    model.setState((state) => withoutTournament(state, gameId, lostRooms, redact));
    // Called after setState, so that the joinedRooms it reads are the tables that remain.
    if (lostRooms.length > 0) this.explainLoss(gameId, lostRooms);
  };

  /** The tables' windows close by themselves, while the server plays on. The notice stays until it is read, or untrue. */
  private explainLoss(gameId: string, lostRooms: IJoinedRoomState[]): void {
    const { model, operations, texts, windows } = this.context;
    const { joinedRooms, user } = model.getState();
    // Only a confirmed denial can yield seats here. Under a weaker one, keepsSeat has kept the
    // tables where he sits, and those lost are ones he was watching.
    const seats = lostRooms.filter((room) => isUserSeated(room, user.id)).map(({ roomId }) => roomId);
    if (seats.length > 0) this.lostSeats.set(gameId, seats);
    const textKey = seats.length > 0 ? 'accessEndedWhileSeated' : 'accessEnded';
    // The cast relies on the caller, which comes here only with at least one lost room. The first
    // one supplies the names.
    const [{ name: tableName, tournamentName }] = lostRooms as [IJoinedRoomState];
    const name = tournamentName || this.access.getTournamentName(gameId) || tableName;
    const text = texts.t(`Notifications:tournament.${textKey}`, { name });
    operations.showNotification(text, { variant: 'error', key: toNoticeKey(gameId), autoHideDuration: null }, true);
    // A browser raises a window only shortly after a press of the player's, so the other tables say it, too.
    for (const { roomId } of joinedRooms) {
      const notice = { message: text, type: 'SYSTEM_ERROR', scope: 'room', roomId };
      if (windows.hasWindow(roomId)) operations.handleServerMessage(notice);
    }
    // If it is his turn at a remaining table, the page doesn't take the focus away from that
    // decision.
    const isDecidingElsewhere = joinedRooms.some((room) => isTurnOf(room, user.id));
    if (!isDecidingElsewhere) windows.focusPage();
  }

  private returnToSeats(gameId: string): void {
    const seats = this.lostSeats.get(gameId) ?? [];
    // Forgotten before rejoining, so a grant that is repeated doesn't join the same tables again.
    this.lostSeats.delete(gameId);
    for (const roomId of seats) this.context.operations.joinRoom(roomId, null, null, gameId);
  }

  /** A denial is only lifted by a grant; until then it can but become surer. */
  private deny(gameId: string, denial: TournamentDenial): void {
    // A confirmed denial isn't overwritten by a weaker one, such as a list that arrives later.
    if (this.games.get(gameId) !== 'confirmed') this.games.set(gameId, denial);
  }

  /** The server's own answer outranks what a list says. */
  private denyListed(gameId: string): void {
    if (this.access.getAuthoritativeAccess(gameId) !== true) this.deny(gameId, 'listed');
  }

  private isLost(room: IJoinedRoomState, gameId: string): boolean {
    return isRoomOf(room, gameId) && !this.keepsSeat(gameId, room.roomId, room);
  }

  /** The server seats nobody whom it refuses, so a seat counts for more than a list or an open question. */
  private keepsSeat(gameId: string, roomId: string, frame: unknown): boolean {
    if (this.games.get(gameId) === 'confirmed') return false;
    const { joinedRooms, user } = this.context.model.getState();
    const players = toList<RoomPlayer>(stateOf(frame).players);
    // A seat known from the model counts even when the frame carries no players.
    const isSeatedBefore = joinedRooms.some((room) => room.roomId === roomId && isUserSeated(room, user.id));
    // The frame's own players cover the first state of a table that isn't among the joined rooms
    // yet.
    return isSeatedBefore || findPlayer({ players }, user.id) !== undefined;
  }

  private admitListedRoom(room: LobbyRoom): LobbyRoom | null {
    const gameId = this.getTournamentGameIdFromRoomPayload(room);
    const isLocked = isExplicitlyLockedTournament(room);
    if (isLocked && gameId) this.denyListed(gameId);
    const access = this.getTournamentAccessForStorage(gameId);
    if (!isLocked && access === true) return { ...room, hasPasswordAccess: true };
    // Unsettled access lets the room through unchanged. Only a lock or an outright refusal drops
    // it.
    if (!isLocked && access !== false) return room;
    // Later frames of the dropped room may not name their tournament, and are then recognised by
    // this mark.
    if (gameId) this.rooms.set(room.roomId, gameId);
    return null;
  }

  private observeListed(record: JsonRecord): void {
    const isProtected = record.isPasswordProtected === true;
    // A record { gameId: 'g1', accessRequired: true } is denied although isProtected is false, and
    // ends below as 'unchecked'. With isPasswordProtected: true it would be 'listed'.
    const isDenied = (isProtected || record.accessRequired === true) && record.hasPasswordAccess !== true;
    const gameId =
      toText(record.gameId) ??
      toText(record.tournamentGameId) ??
      toText(record.tournamentId) ??
      this.getTournamentGameIdFromRoomPayload(record);
    if (!isDenied || !gameId) return;

    this.access.observeTournament({
      gameId,
      tournamentName: toText(record.name) ?? toText(record.tournamentName) ?? undefined,
      isPasswordProtected: isProtected || undefined,
      hasPasswordAccess: false,
      accessRequired: record.accessRequired === true,
      accessCode: toText(record.accessCode) ?? undefined,
    });
    const isHeldOpen = this.access.getAuthoritativeAccess(gameId) === true;
    // Lists come repeatedly, so a tournament that already has a denial isn't cleared again. An
    // authoritative grant also outranks the list.
    if (!isHeldOpen && !this.games.has(gameId)) this.clearProtectedTournamentData(gameId, isProtected ? 'listed' : 'unchecked');
  }

  private getListedRoomIds(gameId: string): string[] {
    const { tournaments, upcomingTournaments, registeredTournaments } = this.context.model.getState().lobbyTournament;
    // Entries of activeRooms and tables may be plain ids or records with a roomId or tableId.
    // Those without a readable id are dropped.
    return [...tournaments, ...(upcomingTournaments ?? []), ...(registeredTournaments ?? [])]
      .filter((record) => isRecordOf(record, gameId))
      .flatMap((record) => [...toList(record.activeRooms), ...toList(record.tables)])
      .map((room) => toText(room) ?? toText(toRecord(room).roomId) ?? toText(toRecord(room).tableId))
      .filter((roomId) => roomId !== null);
  }
}

function toNoticeKey(gameId: string): string {
  // The notice is shown and closed under this same key, so a grant removes exactly the notice of
  // its own tournament.
  return `accessEnded:${gameId}`;
}

/** When the server seats the player, the table's state bears another name. */
function stateOf(frame: unknown): JsonRecord {
  const { roomState, state } = toRecord(frame);
  return toRecord(state ?? roomState);
}

function roomIdOf(frame: unknown): string {
  return toText(toRecord(frame).roomId) ?? toText(stateOf(frame).roomId) ?? '';
}

function changeMatching<Entry>(entries: Entry[], gameId: string, change: (entry: Entry) => Entry): Entry[] {
  // Without a match the same array is returned, so a list that didn't change keeps its identity.
  if (!entries.some((entry) => isRecordOf(entry, gameId))) return entries;
  return entries.map((entry) => (isRecordOf(entry, gameId) ? change(entry) : entry));
}

function redactRanking(entry: TournamentRankingsRecord): TournamentRankingsRecord {
  return redactProtectedTournamentListing(entry, false);
}

function isRecordOf(record: unknown, gameId: string): boolean {
  return isRecord(record) && (record.gameId === gameId || record.tournamentGameId === gameId);
}

function isRoomOf({ tournamentGameId, tournamentId }: IJoinedRoomState | LobbyRoom, gameId: string): boolean {
  // The tournamentId counts only where tournamentGameId is missing or empty. A room with 'g1' and
  // 't9' belongs to 'g1' and doesn't match 't9'.
  return (tournamentGameId || tournamentId) === gameId;
}

function withoutTournament(
  state: AppState,
  gameId: string,
  lostRooms: IJoinedRoomState[],
  redact: (records: TournamentRecord[]) => TournamentRecord[],
): Partial<AppState> {
  const { joinedRooms, lobby, lobbyTournament, lobbyTournamentRankings, user } = state;
  const { registeredTournaments, tournaments, upcomingTournaments } = lobbyTournament;
  const isSelected = lostRooms.some(({ roomId }) => roomId === user.singleViewRoomId);
  // The lobby loses all rooms of the tournament, while joinedRooms loses only the lost ones: a
  // table where he keeps his seat stays open though it is no longer listed.
  return {
    lobbyTournament: {
      ...lobbyTournament,
      tournaments: redact(tournaments),
      upcomingTournaments: upcomingTournaments && redact(upcomingTournaments),
      registeredTournaments: registeredTournaments && redact(registeredTournaments),
    },
    lobbyTournamentRankings: {
      ...lobbyTournamentRankings,
      tournaments: changeMatching(lobbyTournamentRankings.tournaments, gameId, redactRanking),
    },
    lobby: { ...lobby, rooms: lobby.rooms.filter((room) => !isRoomOf(room, gameId)) },
    joinedRooms: lostRooms.length > 0 ? joinedRooms.filter((room) => !lostRooms.includes(room)) : joinedRooms,
    user: isSelected ? deselectTable(user) : user,
  };
}

/** The table may have had a window of its own, while the player is elsewhere in the main one. */
function deselectTable(user: AppState['user']): AppState['user'] {
  const isShown = user.section === AppSection.POKER_SINGLE_ROOM_VIEW;
  return { ...user, singleViewRoomId: null, section: isShown ? AppSection.LOBBY_TOURNAMENT : user.section };
}
