import type { IJoinedRoomState } from '../../../protocol/room';
import type { TournamentRecord } from '../../../protocol/tournament';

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
