import { getTournamentId, isOfTournament, isTournamentChipRoom } from '../../core/rooms/tournamentMarks';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { serverClock } from '../../core/ServerClock';
import { toRecord } from '../../protocol/values';

/** Old servers mark a tournament's tables only by their name. */
export function isTournamentRoom(room: IJoinedRoomState): boolean {
  return (
    isTournamentChipRoom(room) ||
    isOfTournament(toRecord(room).roomData) ||
    room.type === 'tournament' ||
    room.name.toLowerCase().includes('tournament')
  );
}

/** For the player, who is out of it, or for everybody. */
export function isTournamentOver(room: IJoinedRoomState): boolean {
  return Boolean(room.tournamentEliminated || room.tournamentEliminationTime || room.tournamentEndedInfo);
}

/** The tournament whose add-on can be bought at this table now, or null. */
export function findAddonTournament(room: IJoinedRoomState): string | null {
  const isOffered = room.addonEnabled && toTime(room.addonEndsAt) > serverClock.now();
  return (isOffered && (getTournamentId(room) || room.gameId)) || null;
}

function toTime(value: string | number | null | undefined): number {
  return value == null ? Number.NaN : new Date(value).getTime();
}
