import { useEffect, useMemo, useState } from 'react';
import type { TournamentRecord } from '../../protocol/tournament';
import { useLast } from '../../ui/useLast';
import { redactProtectedTournamentData } from '../access/redaction/redactTournament';
import { useTournamentAccess } from '../access/view/useTournamentAccess';
import { detailsTournament } from '../record/normalizeTournaments';
import { useKnownRegistrations, withKnownRegistration } from '../registration/knownRegistrations';
import { lobbyDetailsRequestFor, useLobbyDetails } from '../schedule/useLobbyPolls';
import { useTournamentByGameId } from '../schedule/useTournamentByGameId';
import { scheduleRefetchIntervalMs } from '../schedule/useTournamentSchedule';
import { readStartTime, resolveGameRoomLobbyTournament, type RoomTournamentData } from './resolveLobbyTournament';

interface LobbyTournamentQuery {
  gameId: string;
  /** What the opener held: a row of the schedule, say. */
  initialTournament?: TournamentRecord;
  /** The table from which the lobby was opened. */
  room?: RoomTournamentData;
}

interface LobbyTournament {
  tournament: TournamentRecord | null;
  isLoading: boolean;
  retry: () => void;
}

/** One tournament by its id, kept fresh. Of a locked one, only what anybody may see. */
export function useLobbyTournament({ gameId, initialTournament, room }: LobbyTournamentQuery): LobbyTournament {
  const access = useTournamentAccess();
  const isLocked = access?.getKnownAccess(gameId) === false;
  const isKnownProtected = access?.getKnownProtection(gameId) === true;

  const answer = useLobbyDetails(isLocked ? null : lobbyDetailsRequestFor(gameId));
  const details = detailsTournament(answer.data);
  const startTime =
    readStartTime(room?.tournamentExtraInformation ?? null) ??
    readStartTime(initialTournament?.tournamentExtraInformation ?? null) ??
    (initialTournament?.startTime || readStartTime(details?.tournamentExtraInformation ?? null) || details?.startTime);
  const schedule = useTournamentByGameId(gameId, startTime || undefined, {
    refetchInterval: scheduleRefetchIntervalMs,
  });
  // A list may drop a tournament that has begun. Its price and size still hold.
  const listed = useLast(schedule.tournament);
  useRefetchOnChange(details?.status, schedule.refetch);

  const registrations = useKnownRegistrations();
  const known = useMemo(() => {
    if (!isLocked) return resolveGameRoomLobbyTournament(listed, details, initialTournament, room);
    const record = listed ?? initialTournament ?? details;
    return record ? redactProtectedTournamentData(record, gameId, isKnownProtected) : null;
  }, [listed, details, initialTournament, room, isLocked, isKnownProtected, gameId]);

  const isAnswered = isLocked || answer.isFetched;
  const tournament = useMemo(
    () => known && withKnownRegistration(known, registrations, isAnswered),
    [known, registrations, isAnswered],
  );

  const isBusy = [answer, schedule].some(({ isFetching, isLoading }) => isFetching || isLoading);
  return {
    tournament,
    isLoading: tournament === null && isBusy,
    retry: () => {
      void answer.refetch();
      void schedule.refetch();
    },
  };
}

/** The schedule alone says whether late registration is open, and that changes with the status. */
function useRefetchOnChange(status: string | undefined, refetch: () => unknown): void {
  const [first, setFirst] = useState(status);
  if (first === undefined && status !== undefined) setFirst(status);
  useEffect(() => {
    if (first !== undefined && status !== undefined && status !== first) void refetch();
    // oxlint-disable-next-line react/exhaustive-deps -- once for each status
  }, [status]);
}
