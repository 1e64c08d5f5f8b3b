import type { ChatMessage, LobbyRoom } from '../../protocol/lobby';
import type { TournamentRecord } from '../../protocol/tournament';
import { isRecord, toIdentifier, toList, toRecord, type JsonRecord } from '../../protocol/values';
import { AppSection } from '../model/AppSection';
import type { AppState } from '../model/AppState';
import { isQuickJoinPoolRoom, poolFields } from '../rooms/quickJoinPool';
import { isTournamentChipRoom } from '../rooms/tournamentMarks';
import type { ControllerContext } from './ControllerContext';
import { readChatMessages, readListedTournament, readLobbyRooms } from './lobbyRecords';
import type { LobbyOperations } from './operations';

const MAX_CHAT_MESSAGES = 200;

/** A change of any of these is seen in the lists. */
const listedFields = ['playerSatCount', 'isActive'] as const satisfies (keyof LobbyRoom)[];
const listedPoolFields = [
  ...poolFields,
  'smallBlind',
  'bigBlind',
  'ante',
  'maxPlayers',
  'name',
] as const satisfies (keyof LobbyRoom)[];

/** The lobby as the server streams it: tables, tournaments of the home screen, chat. */
export class Lobbies implements LobbyOperations {
  constructor(private readonly context: ControllerContext) {}

  readonly getLobbyRooms = (): LobbyRoom[] => this.context.model.getState().lobby.rooms;

  /** What says nothing of tables, or nothing of tournaments, leaves those that are listed. */
  readonly updateLobbyState = (payload: unknown): void => {
    const { operations } = this.context;
    const lobby = toRecord(payload);
    const rooms = Array.isArray(lobby.rooms) ? readLobbyRooms(lobby.rooms) : null;
    const listed = [lobby.tournaments, lobby.upcomingTournaments, lobby.registeredTournaments, rooms];
    operations.purgeNewExplicitTournamentDenials(listed.flatMap(toList).filter(isRecord));

    const type = kindOfPayload(lobby, rooms);
    const isCashLobby = type === 'normal' || type === 'home';
    this.updateCashTables(isCashLobby ? rooms : null);

    if (type === 'home') return this.updateHome(lobby, rooms);
    if (type === 'tournament_rankings') {
      if (Array.isArray(lobby.tournaments)) operations.updateLobbyTournamentRankingsState(payload);
      return;
    }
    if (!rooms || type === 'tournament') return;

    // The tab of the tournament tables keeps a list of its own.
    const showsTournamentRooms = operations.isUserInSection(AppSection.LOBBY_TOURNAMENT_ROOMS);
    const isForShownList = showsTournamentRooms ? !isCashLobby : type !== 'tournament_rooms';
    if (isForShownList) this.updateRooms(rooms, lobby.chatMessages);
  };

  readonly normalizeHomeLobbyTournament = (source: object, isUserRegistered: boolean): TournamentRecord => {
    const { operations } = this.context;
    const record = readListedTournament({ ...toRecord(source), isUserRegistered });
    const { accessRequired, gameId, hasPasswordAccess, isPasswordProtected } = record;
    const asksForAccess = isPasswordProtected === true || accessRequired === true;
    const isLocked = asksForAccess && hasPasswordAccess !== true;
    const access = operations.getTournamentAccessForStorage(gameId);
    if (!isLocked && access === true) return { ...record, hasPasswordAccess: true };
    if (!isLocked && access !== false) return record;

    if (gameId) operations.rememberTournamentDenial(gameId, roomIdsOf(record));
    return operations.redactProtectedTournament(record, isPasswordProtected === true);
  };

  readonly mergeHomeLobbyTournaments = (
    registered: TournamentRecord[] = [],
    upcoming: TournamentRecord[] = [],
  ): TournamentRecord[] => {
    const byId = new Map<string, TournamentRecord>();
    for (const record of [...registered, ...upcoming]) {
      const id = record.gameId || record.tournamentId;
      if (id && !byId.has(id)) byId.set(id, record);
    }
    return [...byId.values()];
  };

  readonly requestLobbyUpdate = (): void => {
    const { connection, operations } = this.context;
    const kind = operations.getLobbyTypeFromSection(operations.getCurrentSection());
    if (kind && kind !== 'tournament') connection.send('lobby', 'requestLobbyUpdate', { type: kind });
  };

  readonly addChatMessage = (message: string, user: string): void => {
    this.changeChat((chatMessages) => [...chatMessages, ...readChatMessages([{ message, user }])]);
  };

  readonly setChatHistory = (data: unknown): void => {
    this.changeChat(() => readChatMessages(toRecord(data).chatMessages));
  };

  readonly sendChatMessage = (text: string): void => {
    this.context.connection.send('lobby', 'chatMessage', text);
  };

  /** Without tables, too, a frame may complete the lobby: the welcome to it, when they have come before. */
  private updateCashTables(rooms: LobbyRoom[] | null): void {
    const { connection, model, operations } = this.context;
    const state = model.getState();
    const cashQuickJoinPools = rooms?.filter(isQuickJoinPoolRoom) ?? state.cashQuickJoinPools;
    const cashQuickJoinDiscoveryAvailable = connection.isLobbySubscriptionReady('normal');
    const reconcile = (): void => {
      if (rooms) operations.reconcileCashRoomClassification(rooms);
    };

    const hasPools = state.cashQuickJoinPools.length > 0 || cashQuickJoinPools.length > 0;
    const isDiscoveryChanged = cashQuickJoinDiscoveryAvailable !== state.cashQuickJoinDiscoveryAvailable;
    if (isDiscoveryChanged || (rooms && hasPools)) {
      model.setState({ cashQuickJoinPools, cashQuickJoinDiscoveryAvailable }, reconcile);
    } else reconcile();
  }

  private updateHome(payload: JsonRecord, rooms: LobbyRoom[] | null): void {
    const { model, operations } = this.context;
    const upcoming = this.readHomeTournaments(payload.upcomingTournaments, false);
    const registered = this.readHomeTournaments(payload.registeredTournaments, true);
    model.setState(({ lobby, lobbyTournament }) => {
      const upcomingTournaments = upcoming ?? lobbyTournament.upcomingTournaments;
      const registeredTournaments = registered ?? lobbyTournament.registeredTournaments;
      const tournaments = this.mergeHomeLobbyTournaments(registeredTournaments, upcomingTournaments);
      return {
        lobby: {
          rooms: rooms ? operations.filterTournamentRoomsForAccess(rooms) : lobby.rooms,
          chatMessages: chatOf(payload.chatMessages, lobby.chatMessages),
        },
        lobbyTournament: { ...lobbyTournament, upcomingTournaments, registeredTournaments, tournaments },
      };
    });
  }

  private readHomeTournaments(value: unknown, areRegistered: boolean): TournamentRecord[] | null {
    if (!Array.isArray(value)) return null;
    return value.filter(isRecord).map((source) => this.normalizeHomeLobbyTournament(source, areRegistered));
  }

  /** Replaces the tables only when a list would look different: seats change all the time somewhere. */
  private updateRooms(rooms: LobbyRoom[], chatMessages: unknown): void {
    const { model, operations } = this.context;
    const shownRooms = operations.filterTournamentRoomsForAccess(rooms);
    if (!looksDifferent(this.getLobbyRooms(), shownRooms)) return;
    model.setState(({ lobby }) => ({
      lobby: { rooms: shownRooms, chatMessages: chatOf(chatMessages, lobby.chatMessages) },
    }));
  }

  /** Two chats: the tournament lobby's, and the one of all other lobbies. */
  private changeChat(change: (messages: ChatMessage[]) => ChatMessage[]): void {
    const { model, operations } = this.context;
    const chat = operations.isUserInSection(AppSection.LOBBY_TOURNAMENT) ? 'lobbyTournament' : 'lobby';
    model.setState((state): Partial<AppState> => {
      const chatMessages = change(state[chat].chatMessages).slice(-MAX_CHAT_MESSAGES);
      return { [chat]: { ...state[chat], chatMessages } };
    });
  }
}

/** Some payloads don't say of which lobby they are. */
function kindOfPayload({ tournaments, type }: JsonRecord, rooms: LobbyRoom[] | null): unknown {
  if (type) return type;
  if (rooms?.length) return rooms.every(isTournamentChipRoom) ? 'tournament_rooms' : 'normal';
  return toList(tournaments).length > 0 ? 'tournament' : 'normal';
}

function chatOf(received: unknown, current: ChatMessage[]): ChatMessage[] {
  return Array.isArray(received) ? readChatMessages(received).slice(-MAX_CHAT_MESSAGES) : current;
}

function looksDifferent(current: LobbyRoom[], next: LobbyRoom[]): boolean {
  if (current.length === 0 || current.length !== next.length) return true;
  const currentById = new Map(current.map((room) => [room.roomId, room]));
  return next.some((room) => {
    const known = currentById.get(room.roomId);
    if (!known || listedFields.some((field) => room[field] !== known[field])) return true;
    const isPool = isQuickJoinPoolRoom(room) || isQuickJoinPoolRoom(known);
    return isPool && listedPoolFields.some((field) => room[field] !== known[field]);
  });
}

function roomIdsOf({ activeRooms, tables }: TournamentRecord): string[] {
  return [...activeRooms, ...tables]
    .map((room) => toIdentifier(room) ?? toIdentifier(toRecord(room).roomId) ?? toIdentifier(toRecord(room).tableId))
    .filter((roomId) => roomId !== null);
}
