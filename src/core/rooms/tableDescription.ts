/*
 * Puts together a table's description from sources of different rank. The first of the published
 * cash room, the lobby's room and the old record is the base; a quick join bound to the table adds
 * the terms of its pool, and a listed tournament is laid over the outcome. Each step builds a new
 * object and leaves the model as it was. The result is null when none of the sources knows the
 * table.
 */
import { t } from '../../i18n/textFiles';
import type { LobbyRoom } from '../../protocol/lobby';
import type { TournamentActiveRoom, TournamentRecord } from '../../protocol/tournament';
import { toRecord, toText } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import { tablesById, tournamentsByTableId } from '../names/listedTables';
import { findRoom } from './changeRoom';
import type { TableDescription } from './JoinedRoomStateFactory';
import { readStanding } from './standing';

/** Gathers what is known of a table apart from its snapshot: its lobby, its quick-join pool, its tournament. */
export function describeTable(context: ControllerContext, roomId: string, frame: unknown): TableDescription | null {
  const { model, money } = context;
  const room = findRoom(model, roomId);
  // How it stood when its record was last renewed says nothing of how it stands now.
  const old = room && { ...room, ...readStanding({}) };
  const published = money.getPublishedCashRoom(roomId) ?? findLobbyRoom(context, roomId) ?? old ?? null;
  // The published room is spread last, so its fields win over those of the old record. Without a
  // pool the published room stands alone, not merged with the old one.
  const description = describePoolTable(context, roomId, { ...old, ...published }) ?? published;

  const entry = findListedTournamentTable(model.getState().lobbyTournament.tournaments, roomId);
  // A listed tournament table gets a description even if nothing else is known of it. The frame
  // serves only as one more place to look for a name.
  return entry ? describeTournamentTable(entry, description ?? {}, roomId, frame) : description;
}

export function findLobbyRoom({ model }: ControllerContext, roomId: string): LobbyRoom | undefined {
  return tablesById.find(roomId, model.getState().lobby.rooms);
}

interface TournamentTable {
  tournament: TournamentRecord;
  table: TournamentActiveRoom & { roomName?: string };
}

function findListedTournamentTable(tournaments: TournamentRecord[], roomId: string): TournamentTable | null {
  const tournament = tournamentsByTableId.find(roomId, tournaments);
  const table = tournament?.activeRooms.find((room) => room.roomId === roomId);
  return tournament && table ? { tournament, table } : null;
}

/** Null when no quick join of the player is bound to the table, as far as is known yet. */
function describePoolTable(
  { money }: ControllerContext,
  roomId: string,
  known: TableDescription,
): TableDescription | null {
  const participation = money.getQuickJoinParticipation(roomId);
  // This also covers a missing participation, whose room id is undefined. One that names another
  // table must not lend its pool to this one.
  if (participation?.roomId !== roomId || !participation.quickJoinGroupId) return null;
  const { quickJoinGroupId } = participation;
  // Later entries win: the pool's terms are a base, what is known of the table goes over them, and
  // the last three fields are fixed. A known field that is present but undefined would still hide
  // the pool's term.
  return {
    ...money.getQuickJoinPoolTerms(quickJoinGroupId),
    ...known,
    roomId,
    seatingMode: 'pool',
    quickJoinGroupId,
  } as TableDescription;
}

function describeTournamentTable(
  { tournament, table }: TournamentTable,
  known: TableDescription,
  roomId: string,
  frame: unknown,
): TableDescription {
  // Names are joined with `||`, so an empty one gives way to the next, while numbers use `??`, so
  // an ante of 0 is kept. For `maxPlayers`, a table that says 6 wins over a known 8, and with
  // neither it is 9.
  return {
    ...known,
    roomId,
    name:
      known.name ||
      table.tableName ||
      table.roomName ||
      toText(toRecord(frame).name) ||
      t('GameRoom:room.unnamedTournament', { table: roomId }),
    type: tournament.type,
    gameType: tournament.type,
    minPlayers: known.minPlayers ?? 2,
    maxPlayers: table.maximumPlayers ?? known.maxPlayers ?? 9,
    minBuyIn: known.minBuyIn ?? 0,
    maxBuyIn: known.maxBuyIn ?? 0,
    smallBlind: known.smallBlind ?? 0,
    bigBlind: known.bigBlind ?? 0,
    ante: known.ante ?? 0,
    isActive: true,
    playerSatCount: table.playerCount ?? known.playerSatCount ?? 0,
    currency: tournament.currency || known.currency || 'USD',
    currencyType: tournament.currencyType || known.currencyType || 'fiat',
    exchangeCurrencyValue: known.exchangeCurrencyValue ?? 1,
    stakeLevel: known.stakeLevel ?? '',
    isTournamentTable: true,
    isFinalTournamentTable: table.isFinalTournamentTable ?? known.isFinalTournamentTable ?? false,
    isTableClosed: known.isTableClosed ?? false,
  };
}
