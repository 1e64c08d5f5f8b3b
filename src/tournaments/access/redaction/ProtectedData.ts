import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../../../core/controller/ControllerContext';
import { AppSection } from '../../../core/model/AppSection';
import type { AppState } from '../../../core/model/AppState';
import type { IJoinedRoomState } from '../../../core/model/IJoinedRoomState';
import { hasToAct, isUserSeated } from '../../../core/rooms/presence';
import type { TournamentRecord } from '../../../protocol/tournament';
import { toList, toRecord, toText } from '../../../protocol/values';
import type { DeniedTournaments } from '../knowledge/accessDenial';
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
  remove(denied: DeniedTournaments): void {
    redactTournamentQueries(this.queryClient, denied);

    const { model, names, windows } = this.context;
    this.noteListedTables(denied);
    const lostRooms = new Map<string, IJoinedRoomState[]>();
    for (const room of model.getState().joinedRooms) {
      const gameId = names.findTournamentOfTable(room);
      if (gameId === null || !denied.has(gameId) || this.isLeft(room, gameId)) continue;
      lostRooms.set(gameId, [...(lostRooms.get(gameId) ?? []), room]);
      this.knowledge.noteHiddenTables(gameId, [room.roomId]);
      windows.releaseReservedWindow(room.roomId);
    }
    model.setState((state) => {
      const { rooms } = state.lobby;
      const shownRooms = rooms.filter((room) => !denied.has(names.findTournamentOfTable(room) ?? ''));
      return {
        ...withoutRooms(state, [...lostRooms.values()].flat()),
        // Thousands of tables that stay are the same list: nobody has to go through them again.
        ...(shownRooms.length < rooms.length && { lobby: { ...state.lobby, rooms: shownRooms } }),
        ...this.redactLists(state, denied),
      };
    });
    for (const [gameId, rooms] of lostRooms) this.explainLoss(gameId, rooms);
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

  private isLeft(room: IJoinedRoomState, gameId: string): boolean {
    if (this.knowledge.leavesTables(gameId)) return true;
    return this.knowledge.leavesSeats(gameId) && isUserSeated(room, this.context.model.getState().user.id);
  }

  private redactLists(
    { lobbyTournament, lobbyTournamentRankings }: AppState,
    denied: DeniedTournaments,
  ): Partial<AppState> {
    const change = <Entry>(entries: Entry[], redact: (entry: Entry, isKnownProtected: boolean) => Entry): Entry[] => {
      const changed = entries.map((entry) => {
        const isKnownProtected = denied.get(this.context.names.findTournament(entry) ?? '');
        return isKnownProtected === undefined ? entry : redact(entry, isKnownProtected);
      });
      return changed.some((entry, index) => entry !== entries[index]) ? changed : entries;
    };
    const redact = (records: TournamentRecord[]): TournamentRecord[] => change(records, redactProtectedTournament);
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

  private noteListedTables(denied: DeniedTournaments): void {
    const { tournaments, upcomingTournaments, registeredTournaments } = this.context.model.getState().lobbyTournament;
    for (const record of [...tournaments, ...(upcomingTournaments ?? []), ...(registeredTournaments ?? [])]) {
      const gameId = this.context.names.findTournament(record);
      if (gameId !== null && denied.has(gameId)) this.knowledge.noteHiddenTables(gameId, listRoomIds(record));
    }
  }
}

function listRoomIds({ activeRooms, tables }: TournamentRecord): string[] {
  return [...toList(activeRooms), ...toList(tables)]
    .map((room) => toText(room) ?? toText(toRecord(room).roomId) ?? toText(toRecord(room).tableId))
    .filter((roomId) => roomId !== null);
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
