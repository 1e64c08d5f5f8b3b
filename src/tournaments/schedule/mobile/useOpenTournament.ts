/*
 * Builds the record for an open lobby out of the list's entry, the polled details and the
 * registrations known so far. The access check comes first, as it decides whether details are
 * asked for at all. List and details are then merged or, for a locked tournament, redacted, and
 * the known registration goes on last, so it also reaches a redacted record.
 */
import { useEffect, useMemo, useState } from 'react';
import type { TournamentRecord } from '../../../protocol/tournament';
import { redactProtectedTournamentData } from '../../access/redaction/redactTournament';
import { useTournamentAccess } from '../../access/view/useTournamentAccess';
import { logLobbyDetailsDebug } from '../../record/lobbyDiagnostics';
import { mergeDetailsIntoSchedule } from '../../record/mergeTournaments';
import { detailsTournament } from '../../record/normalizeTournaments';
import { useKnownRegistrations, withKnownRegistration } from '../../registration/knownRegistrations';
import { lobbyDetailsRequestFor, useLobbyDetails } from '../useLobbyPolls';
import type { ScheduleList } from '../useScheduleList';

/** The tournament whose lobby is open: what the list says of it, and its details, live. Of a locked one no details. */
export function useOpenTournament(
  gameId: string | null,
  list: Pick<ScheduleList, 'rows' | 'tournaments'>,
): TournamentRecord | null {
  const access = useTournamentAccess();
  // Only a known "no" denies. While access is still undecided the details are asked for as usual.
  const isDenied = gameId !== null && access?.getKnownAccess(gameId) === false;
  const isKnownProtected = gameId !== null && access?.getKnownProtection(gameId) === true;
  const answer = useLobbyDetails(isDenied ? null : lobbyDetailsRequestFor(gameId));
  const details = detailsTournament(answer.data) ?? null;
  const listed = useListedTournament(gameId, list);
  const registrations = useKnownRegistrations();

  const tournament = useMemo(() => {
    if (gameId === null) return null;
    // The details alone must do when the list has never had this tournament.
    const known = listed ?? details;
    if (isDenied) return known && redactProtectedTournamentData(known, gameId, isKnownProtected);
    return listed && details ? (mergeDetailsIntoSchedule([listed], [details])[0] ?? listed) : known;
  }, [gameId, listed, details, isDenied, isKnownProtected]);

  useEffect(() => {
    logLobbyDetailsDebug('mobile-modal-tournament', tournament ?? undefined, { modalTournamentId: gameId });
  }, [tournament, gameId]);
  // For a denied tournament no answer will ever come, so it counts as answered; otherwise it would
  // wait for ever.
  const isAnswered = isDenied || answer.isFetched;
  return useMemo(
    () => tournament && withKnownRegistration(tournament, registrations, isAnswered),
    [tournament, registrations, isAnswered],
  );
}

/** Once it has begun, a list may drop it. Its price, its size and its start still hold. */
function useListedTournament(
  gameId: string | null,
  { rows, tournaments }: Pick<ScheduleList, 'rows' | 'tournaments'>,
): TournamentRecord | null {
  // The id may be either of the two a record carries.
  const isWanted = (other: TournamentRecord): boolean => other.gameId === gameId || other.tournamentId === gameId;
  const listed = gameId === null ? null : (rows.find(isWanted) ?? tournaments.find(isWanted) ?? null);
  const [last, setLast] = useState(listed);
  // Set while rendering, so React draws again at once with the new value. The comparison with last
  // ends this: without it each render would cause another.
  if (listed && listed !== last) setLast(listed);
  // The remembered record counts only while it matches the id asked for. If A has dropped out of
  // the list and B is opened, which isn't listed, the result is null and not A.
  return listed ?? (last && isWanted(last) ? last : null);
}
