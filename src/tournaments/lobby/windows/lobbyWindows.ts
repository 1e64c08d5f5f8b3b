import type { IJoinedRoomState } from '../../../core/model/IJoinedRoomState';
import type { TournamentRecord } from '../../../protocol/tournament';
import { getTournamentOfTable } from '../../../core/rooms/tournamentMarks';
import { readStartTime, type RoomTournamentData } from '../resolveLobbyTournament';

export const LOBBY_WINDOW_WIDTH_PX = 1200;
export const LOBBY_WINDOW_HEIGHT_PX = 760;
/** The first window's distance from the upper left corner of the window from which it was opened. */
const LEFT_PX = 80;
const TOP_PX = 60;
/** Further windows are shifted, so that each can be seen. */
const CASCADE_PX = 24;
const CASCADE_LENGTH = 8;

/** A tournament's lobby in a window of its own. */
export interface TournamentLobbyWindowEntry {
  tournamentGameId: string;
  /** The window is reserved and found under it. */
  windowId: string;
  initialTournament?: TournamentRecord;
  /** The table from which it was opened. */
  sourceRoomId?: string;
  roomTournamentData?: IJoinedRoomState;
}

/** The table from which the lobby was opened, or the one to which the player has been moved since. */
export function findLobbyTable(
  { sourceRoomId, tournamentGameId }: TournamentLobbyWindowEntry,
  joinedRooms: readonly IJoinedRoomState[],
): IJoinedRoomState | undefined {
  if (!sourceRoomId) return undefined;
  const source = joinedRooms.find(({ roomId }) => roomId === sourceRoomId);
  return source ?? joinedRooms.find((room) => getTournamentOfTable(room) === tournamentGameId);
}

/** The player has left the table: its blinds, offers and prizes are of that moment, and would hide newer ones. */
export function keepLastingTerms(room: RoomTournamentData | undefined): RoomTournamentData | undefined {
  if (!room) return undefined;
  const { currency, currencyType, maxPlayers } = room;
  const tournamentStartTime = readStartTime(room.tournamentExtraInformation);
  const tournamentExtraInformation = tournamentStartTime ? { tournamentStartTime } : null;
  return { currency, currencyType, maxPlayers, tournamentExtraInformation };
}

export function tournamentLobbyWindowName(gameId: string): string {
  return `tournament-lobby-${gameId.trim().replace(/[^A-Za-z0-9_-]/g, '-')}`;
}

/** `index`: of the new window among the open ones. */
export function tournamentLobbyWindowFeatures(index: number, opener: Pick<Window, 'screenX' | 'screenY'>): string {
  const offset = (index % CASCADE_LENGTH) * CASCADE_PX;
  return [
    `width=${LOBBY_WINDOW_WIDTH_PX}`,
    `height=${LOBBY_WINDOW_HEIGHT_PX}`,
    `left=${Math.max(0, toCoordinate(opener.screenX) + LEFT_PX + offset)}`,
    `top=${Math.max(0, toCoordinate(opener.screenY) + TOP_PX + offset)}`,
    'menubar=no',
    'toolbar=no',
    'location=no',
    'resizable=yes',
    'scrollbars=yes',
    'status=no',
  ].join(',');
}

function toCoordinate(value: number): number {
  return Number.isFinite(value) ? value : 0;
}

/** What the new entry leaves open stays as it was. */
export function upsertTournamentLobbyWindow(
  entries: TournamentLobbyWindowEntry[],
  entry: TournamentLobbyWindowEntry,
): TournamentLobbyWindowEntry[] {
  const index = entries.findIndex(({ tournamentGameId }) => tournamentGameId === entry.tournamentGameId);
  if (index < 0) return [...entries, entry];
  const given = Object.entries(entry).filter(([, value]) => value !== undefined);
  return entries.with(index, { ...entries[index]!, ...Object.fromEntries(given) });
}

export function removeTournamentLobbyWindow(
  entries: TournamentLobbyWindowEntry[],
  gameId: string,
): TournamentLobbyWindowEntry[] {
  return entries.filter(({ tournamentGameId }) => tournamentGameId !== gameId);
}
