import { getTournamentId } from '../../core/rooms/tournamentMarks';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { TicketPrize } from '../../protocol/tournament';
import { toFiniteNumber, toRecord, toText } from '../../protocol/values';
import { displayPrizePool } from '../record/tournamentAmounts';
import { useTournamentByGameId } from '../schedule/useTournamentByGameId';
import { scheduleRefetchIntervalMs } from '../schedule/useTournamentSchedule';

/** What a tournament's table knows of its tournament. */
export type TournamentTable = Pick<
  IJoinedRoomState,
  'tournamentGameId' | 'tournamentId' | 'prizePool' | 'guaranteedPrizePool' | 'tournamentExtraInformation'
>;

export interface TournamentPrizes {
  prizePool?: number;
  guaranteedPrizePool?: number;
  ticketPrizes: readonly TicketPrize[];
}

const noTickets: readonly TicketPrize[] = [];

/** The money that is played for. The schedule hears of late entries first, so it is asked again and again. */
export function useTournamentTablePrizePool(room: TournamentTable): TournamentPrizes {
  const information = toRecord(room.tournamentExtraInformation);
  const startTime = toText(information.tournamentStartTime) ?? undefined;
  const { tournament } = useTournamentByGameId(getTournamentId(room), startTime, {
    refetchInterval: scheduleRefetchIntervalMs,
    refetchIntervalInBackground: true,
    refetchOnMount: 'always',
  });
  return {
    prizePool: tournament
      ? displayPrizePool(tournament)
      : (getOwnPool(room) ?? toFiniteNumber(information.prizePool) ?? undefined),
    guaranteedPrizePool:
      tournament?.guaranteedPrizePool ??
      room.guaranteedPrizePool ??
      toFiniteNumber(information.guaranteedPrizePool) ??
      undefined,
    ticketPrizes: noTickets,
  };
}

function getOwnPool({ guaranteedPrizePool = 0, prizePool }: TournamentTable): number | undefined {
  return typeof prizePool === 'number' ? Math.max(prizePool, guaranteedPrizePool) : undefined;
}
