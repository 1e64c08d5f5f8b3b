import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../../../core/controller/ControllerContext';
import type { TournamentDenial } from '../../../core/controller/tournamentAccess';
import { AppSection } from '../../../core/model/AppSection';
import type { AppState } from '../../../core/model/AppState';
import type { IJoinedRoomState } from '../../../core/model/IJoinedRoomState';
import { hasToAct, isUserSeated } from '../../../core/rooms/presence';
import type { TournamentRecord } from '../../../protocol/tournament';
import { toList, toRecord, toText } from '../../../protocol/values';
import type { AccessKnowledge } from '../knowledge/AccessKnowledge';
import { redactProtectedTournament, redactProtectedTournamentListing } from './redactTournament';
import { redactTournamentQueries } from './redactTournamentQueries';

/** Takes what only players with access may see out of state, caches and windows. Who may see what, it is told. */
export class ProtectedData {
  /** By game id, the tables that the player has lost while he sat there. The server goes on with his chips. */
  private readonly lostSeats = new Map<string, string[]>();

  constructor(
    private readonly context: ControllerContext,
    private readonly queryClient: QueryClient,
    private readonly knowledge: AccessKnowledge,
  ) {}

  clear(): void {
    this.lostSeats.clear();
  }

  /** Somebody who sits at one of the tables keeps it until the server itself has refused him. */
  remove(gameId: string, denial: TournamentDenial): void {
    const isKnownProtected = denial !== 'unchecked';
    redactTournamentQueries(this.queryClient, gameId, isKnownProtected);

    const { model, names, windows } = this.context;
    const lostRooms = model.getState().joinedRooms.filter((room) => this.isLost(room, gameId));
    const lostRoomIds = lostRooms.map(({ roomId }) => roomId);
    this.knowledge.noteHiddenTables(gameId, [...this.getListedRoomIds(gameId), ...lostRoomIds]);
    for (const roomId of lostRoomIds) windows.releaseReservedWindow(roomId);
    model.setState((state) => ({
      ...withoutRooms(state, lostRooms),
      lobby: {
        ...state.lobby,
        rooms: state.lobby.rooms.filter((room) => names.findTournamentOfTable(room) !== gameId),
      },
      ...this.redactLists(state, gameId, isKnownProtected),
    }));
    if (lostRooms.length > 0) this.explainLoss(gameId, lostRooms);
  }

  /** A player has one seat in a tournament, and may have been moved since he lost sight of it. */
  noteSeat(gameId: string, roomId: string): void {
    this.lostSeats.set(gameId, [roomId]);
  }

  /** The notice is untrue now, and the player goes back to where he sat. */
  giveBack(gameId: string): void {
    const { operations } = this.context;
    operations.closeSnackbar(toNoticeKey(gameId));
    const seats = this.lostSeats.get(gameId) ?? [];
    this.lostSeats.delete(gameId);
    for (const roomId of seats) operations.joinRoom(roomId, null, null, gameId);
  }

  /** The tables' windows close by themselves, while the server plays on. The notice stays until it is read, or untrue. */
  private explainLoss(gameId: string, lostRooms: IJoinedRoomState[]): void {
    const { model, operations, texts, windows } = this.context;
    const { joinedRooms, user } = model.getState();
    const seats = lostRooms.filter((room) => isUserSeated(room, user.id)).map(({ roomId }) => roomId);
    if (seats.length > 0) this.lostSeats.set(gameId, seats);
    const textKey = seats.length > 0 ? 'accessEndedWhileSeated' : 'accessEnded';
    const [{ name: tableName, tournamentName }] = lostRooms as [IJoinedRoomState];
    const name = tournamentName || this.knowledge.getObservation(gameId).tournamentName || tableName;
    const message = texts.t(`Notifications:tournament.${textKey}`, { name });
    // A browser raises a window only shortly after a press of the player's, so the other tables say it, too.
    operations.tell({
      message,
      variant: 'error',
      key: toNoticeKey(gameId),
      autoHideDuration: null,
      urgency: 'urgent',
    });
    const isDecidingElsewhere = joinedRooms.some((room) => hasToAct(room, user.id));
    if (!isDecidingElsewhere) windows.focusPage();
  }

  private isLost(room: IJoinedRoomState, gameId: string): boolean {
    if (this.context.names.findTournamentOfTable(room) !== gameId) return false;
    if (this.knowledge.leavesTables(gameId)) return false;
    return !this.knowledge.leavesSeats(gameId) || !isUserSeated(room, this.context.model.getState().user.id);
  }

  private redactLists(
    { lobbyTournament, lobbyTournamentRankings }: AppState,
    gameId: string,
    isKnownProtected: boolean,
  ): Partial<AppState> {
    const change = <Entry>(entries: Entry[], redact: (entry: Entry) => Entry): Entry[] => {
      const isMeant = (entry: Entry): boolean => this.context.names.findTournament(entry) === gameId;
      return entries.some(isMeant) ? entries.map((entry) => (isMeant(entry) ? redact(entry) : entry)) : entries;
    };
    const redact = (records: TournamentRecord[]): TournamentRecord[] =>
      change(records, (record) => redactProtectedTournament(record, isKnownProtected));
    const { registeredTournaments, tournaments, upcomingTournaments } = lobbyTournament;
    return {
      lobbyTournament: {
        ...lobbyTournament,
        tournaments: redact(tournaments),
        upcomingTournaments: upcomingTournaments && redact(upcomingTournaments),
        registeredTournaments: registeredTournaments && redact(registeredTournaments),
      },
      lobbyTournamentRankings: {
        ...lobbyTournamentRankings,
        tournaments: change(lobbyTournamentRankings.tournaments, (entry) =>
          redactProtectedTournamentListing(entry, false),
        ),
      },
    };
  }

  private getListedRoomIds(gameId: string): string[] {
    const { tournaments, upcomingTournaments, registeredTournaments } = this.context.model.getState().lobbyTournament;
    return [...tournaments, ...(upcomingTournaments ?? []), ...(registeredTournaments ?? [])]
      .filter((record) => this.context.names.findTournament(record) === gameId)
      .flatMap((record) => [...toList(record.activeRooms), ...toList(record.tables)])
      .map((room) => toText(room) ?? toText(toRecord(room).roomId) ?? toText(toRecord(room).tableId))
      .filter((roomId) => roomId !== null);
  }
}

function toNoticeKey(gameId: string): string {
  return `accessEnded:${gameId}`;
}

function withoutRooms({ joinedRooms, user }: AppState, lostRooms: IJoinedRoomState[]): Partial<AppState> {
  if (lostRooms.length === 0) return {};
  const isSelected = lostRooms.some(({ roomId }) => roomId === user.singleViewRoomId);
  return {
    joinedRooms: joinedRooms.filter((room) => !lostRooms.includes(room)),
    user: isSelected ? deselectTable(user) : user,
  };
}

/** The table may have had a window of its own, while the player is elsewhere in the main one. */
function deselectTable(user: AppState['user']): AppState['user'] {
  const isShown = user.section === AppSection.POKER_SINGLE_ROOM_VIEW;
  return { ...user, singleViewRoomId: null, section: isShown ? AppSection.LOBBY_TOURNAMENT : user.section };
}
