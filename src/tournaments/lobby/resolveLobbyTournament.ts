/*
 * Merges what the schedule, the details, an initial record and the table know of one tournament
 * into a single record. The first three are settled before the table's data is laid over them,
 * because the table fills gaps in most fields but takes precedence for the prize pools. The result
 * is redacted as the last step, so the table's additions pass through that as well.
 */
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { TournamentRecord } from '../../protocol/tournament';
import { toText } from '../../protocol/values';
import { redactTournamentRecord } from '../access/redaction/redactTournament';
import { mergeDetailsIntoSchedule } from '../record/mergeTournaments';

type MaybeTournament = TournamentRecord | null | undefined;

/** What the table from which the lobby was opened knows of its tournament. */
export type RoomTournamentData = Pick<
  IJoinedRoomState,
  'tournamentExtraInformation' | 'currencyType' | 'currency' | 'maxPlayers' | 'prizePool' | 'guaranteedPrizePool'
>;

/** One record of all that is known. The details alone say nothing of money, size and start. */
export function resolveGameRoomLobbyTournament(
  listed: MaybeTournament,
  details: MaybeTournament,
  initial: MaybeTournament,
  room: RoomTournamentData | null | undefined,
): TournamentRecord | null {
  const base = listed ?? initial;
  // Merging needs both a base and details; with one of them, that one is used as it is. The base
  // also stands in if the merge returns an empty list.
  const known = base && details ? (mergeDetailsIntoSchedule([base], [details])[0] ?? base) : (base ?? details);
  const tournament = room ? mergeRoomTournamentData(known, room) : known;
  return tournament ? redactTournamentRecord(tournament) : null;
}

/** A table hears of the prize pool before the schedule does. */
export function mergeRoomTournamentData(
  tournament: MaybeTournament,
  room: RoomTournamentData,
): TournamentRecord | null {
  // A table's data alone does not make a record.
  if (!tournament) return null;
  const extraInformation = room.tournamentExtraInformation;
  // The operators differ on purpose. With || an empty string or 0 counts as unknown, so a size of
  // 0 gives way to the table's 9. With ?? a pool of 0 from the table stands, and just null or
  // undefined falls back to the record. A table currency type other than 'crypto', such as
  // 'tournament_chips', becomes 'fiat'. In the extra information the table's keys overwrite the
  // record's.
  return {
    ...tournament,
    startTime: tournament.startTime || readStartTime(extraInformation) || '',
    maxPlayers: tournament.maxPlayers || room.maxPlayers || 0,
    prizePool: room.prizePool ?? tournament.prizePool,
    guaranteedPrizePool: room.guaranteedPrizePool ?? tournament.guaranteedPrizePool,
    currency: tournament.currency || room.currency || '',
    currencyType: tournament.currencyType || (room.currencyType === 'crypto' ? 'crypto' : 'fiat'),
    ...((extraInformation || tournament.tournamentExtraInformation) && {
      tournamentExtraInformation: { ...tournament.tournamentExtraInformation, ...extraInformation },
    }),
  };
}

export function readStartTime(extraInformation: TournamentRecord['tournamentExtraInformation'] | null): string | null {
  return toText(extraInformation?.tournamentStartTime);
}
