import type { ChatMessage, LobbyRoom } from '../../protocol/lobby';
import type { TournamentRankingRow, TournamentRecord } from '../../protocol/tournament';
import {
  isRecord,
  toFiniteNumber,
  toIdentifier,
  toList,
  toRecord,
  toText,
  type JsonRecord,
} from '../../protocol/values';
import { AppSection } from '../model/AppSection';
import type { AppState } from '../model/AppState';
import { isQuickJoinPoolRoom, poolFields } from '../rooms/quickJoinPool';
import { isTournamentChipRoom } from '../rooms/tournamentMarks';
import type { ControllerContext } from './ControllerContext';
import { readChatMessages, readLobbyRooms, readTournaments } from './lobbyRecords';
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

  readonly updateLobbyState = (payload: unknown): void => {
    const { operations } = this.context;
    const lobby = toRecord(payload);
    const rooms = readLobbyRooms(lobby.rooms);
    operations.purgeNewExplicitTournamentDenials([
      ...readTournaments(lobby.tournaments),
      ...readTournaments(lobby.upcomingTournaments),
      ...readTournaments(lobby.registeredTournaments),
      ...rooms,
    ]);

    const type = kindOfPayload(lobby, rooms);
    const hasRooms = Array.isArray(lobby.rooms);
    const hasTournaments = Array.isArray(lobby.tournaments);
    const isCashLobby = type === 'normal' || type === 'home' || (!type && hasRooms && !hasTournaments);
    if (isCashLobby) this.updateCashTables(rooms);

    if (type === 'home') return this.updateHome(lobby, rooms);
    if (type === 'tournament_rankings') return operations.updateLobbyTournamentRankingsState(payload);
    if (type === 'tournament' || hasTournaments || (!type && !hasRooms)) return;

    // The tab of the tournament tables keeps a list of its own.
    const showsTournamentRooms = operations.isUserInSection(AppSection.LOBBY_TOURNAMENT_ROOMS);
    const isForShownList = showsTournamentRooms ? !isCashLobby : type !== 'tournament_rooms';
    if (isForShownList) this.updateRooms(rooms, lobby.chatMessages);
  };

  readonly normalizeHomeLobbyTournament = (source: TournamentRecord, isUserRegistered: boolean): TournamentRecord => {
    const { operations } = this.context;
    const record: TournamentRecord = {
      ...source,
      isUserRegistered,
      registeredPlayers: toList(source.registeredPlayers),
      playerList: toList(source.playerList),
      tables: toList(source.tables),
      blindStructureSnapshot: toList(source.blindStructureSnapshot),
      activeRooms: toList(source.activeRooms),
      rankings: toList(source.rankings).filter(isRecord).map(normalizeRanking) as unknown as TournamentRankingRow[],
    };

    const gameId = toText(record.gameId) ?? toText(record.tournamentGameId) ?? toText(record.tournamentId);
    const asksForAccess = record.isPasswordProtected === true || record.accessRequired === true;
    const isLocked = asksForAccess && record.hasPasswordAccess !== true;
    const access = operations.getTournamentAccessForStorage(gameId);
    if (!isLocked && access === true) return { ...record, hasPasswordAccess: true };
    if (!isLocked && access !== false) return record;

    if (gameId) operations.rememberTournamentDenial(gameId, roomIdsOf(record));
    return operations.redactProtectedTournament(record, record.isPasswordProtected === true);
  };

  readonly mergeHomeLobbyTournaments = (
    registered: TournamentRecord[],
    upcoming: TournamentRecord[],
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

  private updateCashTables(rooms: LobbyRoom[]): void {
    const { connection, model, operations } = this.context;
    const state = model.getState();
    const cashQuickJoinPools = rooms.filter(isQuickJoinPoolRoom);
    const cashQuickJoinDiscoveryAvailable = connection.isLobbySubscriptionReady('normal');
    const reconcile = (): void => operations.reconcileCashRoomClassification(rooms);

    const hadPools = state.cashQuickJoinPools.length > 0;
    const isDiscoveryChanged = cashQuickJoinDiscoveryAvailable !== state.cashQuickJoinDiscoveryAvailable;
    if (!isDiscoveryChanged && !hadPools && cashQuickJoinPools.length === 0) reconcile();
    else model.setState({ cashQuickJoinPools, cashQuickJoinDiscoveryAvailable }, reconcile);
  }

  private updateHome(payload: JsonRecord, rooms: LobbyRoom[]): void {
    const { model, operations } = this.context;
    const upcoming = readTournaments(payload.upcomingTournaments).map((record) =>
      this.normalizeHomeLobbyTournament(record, false),
    );
    const registered = readTournaments(payload.registeredTournaments).map((record) =>
      this.normalizeHomeLobbyTournament(record, true),
    );
    model.setState((state) => ({
      lobby: {
        rooms: operations.filterTournamentRoomsForAccess(rooms),
        chatMessages: chatOf(payload.chatMessages, state.lobby.chatMessages),
      },
      lobbyTournament: {
        chatMessages: state.lobbyTournament.chatMessages,
        upcomingTournaments: upcoming,
        registeredTournaments: registered,
        tournaments: this.mergeHomeLobbyTournaments(registered, upcoming),
      },
    }));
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

/** Lists of tournament tables may come without a name. */
function kindOfPayload(payload: JsonRecord, rooms: LobbyRoom[]): unknown {
  if (payload.type) return payload.type;
  return rooms.length > 0 && rooms.every(isTournamentChipRoom) ? 'tournament_rooms' : undefined;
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

function normalizeRanking(entry: JsonRecord): JsonRecord {
  return {
    ...entry,
    eliminationTime: entry.eliminationTime || null,
    registrationTime: entry.registrationTime || null,
    chipsBeforeElimination: toFiniteNumber(entry.chipsBeforeElimination),
  };
}

function roomIdsOf({ activeRooms, tables }: TournamentRecord): string[] {
  return [...activeRooms, ...tables]
    .map((room) => toIdentifier(room) ?? toIdentifier(toRecord(room).roomId) ?? toIdentifier(toRecord(room).tableId))
    .filter((roomId) => roomId !== null);
}
