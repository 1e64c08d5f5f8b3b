import type { IJoinedRoomState } from '../../protocol/room';
import { toRecord, toText, type JsonRecord } from '../../protocol/values';

/** The server marks a tournament's tables in more than one way, and old ones only by their name. */
export function isTournamentRoom(room: IJoinedRoomState): boolean {
  const record = toRecord(room);
  return (
    isMarked(record) ||
    isMarked(toRecord(record.roomData)) ||
    room.type === 'tournament' ||
    room.currencyType === 'tournament_chips' ||
    room.name.toLowerCase().includes('tournament')
  );
}

/** For the player, who is out of it, or for everybody. */
export function isTournamentOver(room: IJoinedRoomState): boolean {
  return Boolean(room.tournamentEliminated || room.tournamentEliminationTime || room.tournamentEndedInfo);
}

/** The tournament whose add-on can be bought at this table now, or null. */
export function findAddonTournament(room: IJoinedRoomState, now = Date.now()): string | null {
  const isOffered = room.addonEnabled && toTime(room.addonEndsAt) > now;
  return (isOffered && (room.tournamentGameId || room.tournamentId || room.gameId)) || null;
}

function isMarked({ isTournamentTable, tournamentId, tournamentGameId }: JsonRecord): boolean {
  return isTournamentTable === true || toText(tournamentId) !== null || toText(tournamentGameId) !== null;
}

function toTime(value: string | number | null | undefined): number {
  return value == null ? Number.NaN : new Date(value).getTime();
}
