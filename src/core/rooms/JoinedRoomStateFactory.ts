import { t } from '../../i18n/textFiles';
import type { LobbyRoom } from '../../protocol/lobby';
import type { IJoinedRoomState, RoomPatch } from '../model/IJoinedRoomState';
import { toList, toText, type JsonRecord } from '../../protocol/values';
import { readTableState, type TableState } from './tableState';
import { getTournamentId } from './tournamentMarks';
import { readStanding, type Terms } from './standing';

/** What is known of a table apart from its snapshot: from the lobby, its pool, its tournament, its former record. */
export type TableDescription = Omit<Partial<LobbyRoom>, 'players'> & Omit<RoomPatch, 'players'>;

export interface RoomJoin {
  roomId: string;
  gameId: string;
  type: string;
  name?: string | null;
  isTournament?: boolean;
  tournamentGameId?: string | null;
  roomState?: TableDescription | null;
  serverState: TableState;
}

/** What was said at the table, and what the player has open there. A new record begins without, a renewed one keeps it. */
const freshViewState = {
  activityMessages: [],
  chatMessages: [],
  sitOptions: null,
  showSitOptionsModal: false,
  showSitFailedNoMoneyAlert: false,
  showLeaveSeatDialog: false,
  showLeaveRoomDialog: false,
  isGameInfoExpanded: false,
} satisfies RoomPatch;

export function pickViewState(room: IJoinedRoomState): RoomPatch {
  const fields = Object.keys(freshViewState) as (keyof typeof freshViewState)[];
  return Object.fromEntries(fields.map((field) => [field, room[field]]));
}

/** Builds the record of a joined table. Afterwards the record is replaced, never changed in place. */
export const JoinedRoomStateFactory = {
  createFromRoomJoin,
  createFromServerRequest,
  /** For tables that no server has sent: recordings and the test bench. */
  createWithDefaults: createFromServerRequest,
  toArray,
  safeArray: toList,
};

/** From the answer to a join that the player asked for. */
function createFromRoomJoin(join: RoomJoin): IJoinedRoomState {
  const { roomId, gameId, type, serverState } = join;
  const known = join.roomState ?? {};
  return {
    ...known,
    ...buildTable(serverState, known),
    roomId,
    gameId,
    gameId_: gameId,
    name: join.name || known.name || '',
    type,
    gameType: type || known.gameType || 'texas',
    currencyType: serverState.currencyType || known.currencyType || 'fiat',
    isTournamentTable: join.isTournament ?? known.isTournamentTable ?? false,
    tournamentGameId: join.tournamentGameId || known.tournamentId,
    joinSource: 'lobby',
  };
}

/** From one flat message that holds a table's settings and state side by side. */
function createFromServerRequest(message: object): IJoinedRoomState {
  const table = readTableState(message as JsonRecord);
  const roomId = toText(table.roomId);
  const gameId = toText(table.gameId);
  if (!roomId) throw new Error('createFromServerRequest: roomId is required');
  if (!gameId) throw new Error('createFromServerRequest: gameId is required');
  const isTournamentTable = table.isTournamentTable ?? Boolean(getTournamentId(table));
  // A replay makes hundreds of these at once, and spreading a second large record costs twenty times as much.
  return Object.assign({}, table, buildTable(table, table), {
    ...resolveGameKind(table),
    roomId,
    gameId,
    name: table.name || t('GameRoom:room.unnamed', { table: roomId }),
    currencyType: table.currencyType || (isTournamentTable ? 'tournament_chips' : 'fiat'),
    isTournamentTable,
    joinSource: 'server_request',
    activityMessages: table.activityMessages ?? [],
    chatMessages: table.chatMessages ?? [],
  });
}

/** "tournament" says how a table is played for, not which game: the game stands elsewhere, or is hold'em. */
function resolveGameKind(table: TableState): { type: string; gameType: string } {
  const gameType = table.gameType || table.type || 'texas';
  const type = table.type || table.gameType || 'texas';
  if (type !== 'tournament') return { type, gameType: gameType === 'tournament' ? type : gameType };
  if (gameType !== 'tournament') return { type: gameType, gameType };
  return table.isTournamentTable ? { type: 'texas', gameType: 'texas' } : { type, gameType };
}

type NamedByCaller =
  | 'roomId'
  | 'gameId'
  | 'name'
  | 'type'
  | 'gameType'
  | 'currencyType'
  | 'isTournamentTable'
  | 'joinSource';

/** Which tournament plays here, the table's description says. */
type TermsReadHere = Exclude<Terms, NamedByCaller | 'tournamentGameId' | 'tournamentId' | 'tournamentName'>;

/** The compiler misses a term that isn't read, also one that may be absent. */
type ReadTerms = { [Name in TermsReadHere]: IJoinedRoomState[Name] };

/** Everything that both ways of joining read alike: from the state, else from what is known, else a default. */
function buildTable(state: TableState, known: TableDescription): Omit<IJoinedRoomState, NamedByCaller> & ReadTerms {
  return Object.assign(readStanding(state), freshViewState, {
    handId: state.handId ?? '',
    joinedAt: new Date().toLocaleString(),
    initialized: true,
    tableNumber: state.tableNumber ?? known.tableNumber,

    smallBlind: state.smallBlind ?? known.smallBlind ?? 0,
    bigBlind: state.bigBlind ?? known.bigBlind ?? 0,
    ante: state.ante ?? 0,
    minBuyIn: state.minBuyIn ?? known.minBuyIn ?? 0,
    maxBuyIn: state.maxBuyIn ?? known.maxBuyIn ?? 0,
    minPlayers: state.minPlayers ?? known.minPlayers ?? 2,
    maxPlayers: state.maxPlayers ?? known.maxPlayers ?? 9,
    currency: state.currency || known.currency || '',
    currencyPrecision: state.currencyPrecision ?? known.currencyPrecision,
    exchangeCurrencyValue: state.exchangeCurrencyValue || known.exchangeCurrencyValue || 0,
    stakeLevel: state.stakeLevel || known.stakeLevel || '',
    seatingMode: state.seatingMode ?? known.seatingMode,
    quickJoinGroupId: state.quickJoinGroupId ?? known.quickJoinGroupId,
    quickJoinEnabled: state.quickJoinEnabled ?? known.quickJoinEnabled,
    canAcceptQuickJoinSeat: state.canAcceptQuickJoinSeat ?? known.canAcceptQuickJoinSeat,
    isActive: state.isActive ?? known.isActive ?? true,
    isTableClosed: state.isTableClosed ?? known.isTableClosed ?? false,
    turnTime: state.turnTime ?? 0,
    secondsBeforeRemovingSitOutPlayers: state.secondsBeforeRemovingSitOutPlayers ?? 0,
    // Null is an answer here: the tournament has nothing to add any more.
    tournamentExtraInformation:
      'tournamentExtraInformation' in state ? state.tournamentExtraInformation : known.tournamentExtraInformation,
    prizePool: state.prizePool ?? known.prizePool,
    guaranteedPrizePool: state.guaranteedPrizePool ?? known.guaranteedPrizePool,
    isTournamentStarting: state.isTournamentStarting ?? known.isTournamentStarting ?? false,

    isUnconfirmed: false,
    availableActions: state.availableActions ?? null,
    turnId: state.turnId,
    actionRequestId: state.actionRequestId,
    privateStateViewerId: state.privateStateViewerId,
    cashAdmissionUnresolved: state.cashAdmissionUnresolved,
    cashQuickJoinReloadPending: state.cashQuickJoinReloadPending,
    cashQuickJoinRequestId: state.cashQuickJoinRequestId,

    stateVersion: state.stateVersion ?? 0,
    snapshotSeq: state.snapshotSeq ?? 0,
    lastAppliedGameplaySequence: state.lastAppliedGameplaySequence,
    // The first event that the table expects is the one after the last that its snapshot contains.
    lastGameplayEventSequence: state.lastAppliedGameplaySequence,
    serverTime: state.serverTime,

    presentationEpoch: state.presentationEpoch ?? 1,
    forcedBetPresentationEpoch: null,
    showdownEquityHydrationRevision: state.showdownEquityHydrationRevision ?? 1,
    showdownPresentationHydrationRevision: state.showdownPresentationHydrationRevision ?? 1,
  });
}

/** A list as it is, anything else that can be walked through as a list. */
function toArray<T>(value: Iterable<T> | null | undefined): T[] {
  if (Array.isArray(value)) return value;
  return value ? [...value] : [];
}
