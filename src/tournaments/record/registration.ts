/*
 * Decides whether players can still get into a tournament, how long late registration goes on, and
 * where the entry periods lie. The functions only read a record, and the time is the server
 * clock's unless a caller passes one. The ordinary check falls back on the late one, and both
 * first ask whether entry is shut for good, so a closing date or a final table overrules the
 * server's open flags.
 */
import { serverClock } from '../../core/ServerClock';
import type { TournamentRecord } from '../../protocol/tournament';
import { toRecord } from '../../protocol/values';

type Tournament = TournamentRecord | null | undefined;

export type RegistrationEntryMode = 'cash_only' | 'ticket_only' | 'cash_or_ticket';

export interface RegistrationWindow {
  registrationStart: Date | null;
  registrationEnd: Date | null;
  lateRegistrationEnd: Date | null;
}

const MINUTE_MS = 60_000;

export function isFinishedTournamentStatus(status: string | undefined): boolean {
  return status === 'completed' || status === 'cancelled';
}

/** Servers write it in capitals. Null: this client doesn't know how players get in. */
export function getRegistrationEntryMode({ registrationEntryMode }: TournamentRecord): RegistrationEntryMode | null {
  // A missing or empty mode counts as cash only. CASH_OR_TICKET becomes cash_or_ticket, while a
  // word outside the three, such as BARTER, gives null.
  const mode = registrationEntryMode?.toLowerCase() || 'cash_only';
  return mode === 'cash_only' || mode === 'ticket_only' || mode === 'cash_or_ticket' ? mode : null;
}

export function isLateRegistrationOpen(tournament: Tournament, now = serverClock.now()): boolean {
  if (!tournament || isClosedForGood(tournament)) return false;
  if (toRecord(tournament.tournamentExtraInformation).lateRegistrationStatus === 'expired') return false;
  // A flag of either value settles it here, without a look at status, seats or length. What
  // follows serves records that lack the flag.
  if (typeof tournament.isLateRegistrationActive === 'boolean') return tournament.isLateRegistrationActive;

  const { lateRegistrationMinutes = 0, startTime, status } = tournament;
  // The negated comparison also turns away minutes that are null or NaN.
  if (status !== 'running' || !(lateRegistrationMinutes > 0) || isFull(tournament)) return false;
  // A 12:00 start with 30 minutes stays open until just before 12:30. An unreadable start gives
  // NaN, and the comparison is false.
  return now < Date.parse(startTime) + lateRegistrationMinutes * MINUTE_MS;
}

/** Without a limit it never is. */
export function isFull({ maxPlayers, registeredPlayerCount }: TournamentRecord): boolean {
  return maxPlayers > 0 && registeredPlayerCount >= maxPlayers;
}

/** Schedules say when it ends, lobby records how long it takes. 0 also while it is open and neither is known. */
export function getLateRegistrationRemainingMs(tournament: Tournament, now = serverClock.now()): number {
  if (!tournament) return 0;
  const { lateRegistrationMinutes, registrationEndsAt, startTime } = tournament;
  const end =
    typeof lateRegistrationMinutes === 'number'
      ? Date.parse(startTime) + lateRegistrationMinutes * MINUTE_MS
      : Date.parse(registrationEndsAt ?? '');
  // With no readable end the difference is NaN, which has to become 0 before Math.max sees it.
  return Math.max(0, end - now || 0);
}

export function canRegisterForTournament(tournament: Tournament, now = serverClock.now()): boolean {
  if (!tournament || isClosedForGood(tournament)) return false;
  const { isRegistrationOpen, status } = tournament;
  if (isFinishedTournamentStatus(status) || status === 'paused') return false;
  if (isRegistrationOpen || isLateRegistrationOpen(tournament, now)) return true;
  // The status decides only when the flag is left out; an explicit false stays a no.
  return isRegistrationOpen === undefined && ['registration', 'scheduled', 'late_registration'].includes(status);
}

export function isUserRegisteredForTournament(tournament: Tournament, userId: string): boolean {
  if (!tournament || !userId) return false;
  const { isUserRegistered, playerList, registeredPlayers } = tournament;
  return isUserRegistered === true || [...playerList, ...registeredPlayers].some((player) => player.userId === userId);
}

export function registrationWindow(tournament: Tournament): RegistrationWindow {
  if (!tournament) return { registrationStart: null, registrationEnd: null, lateRegistrationEnd: null };
  const { lateRegistrationMinutes, registrationDurationMinutes = 0, startTime } = tournament;
  // Both periods are measured from this moment: a 12:00 start with 60 minutes of registration and
  // 30 of late registration gives 11:00, 12:00 and 12:30.
  const start = Date.parse(startTime);
  return {
    registrationStart: new Date(start - registrationDurationMinutes * MINUTE_MS),
    registrationEnd: new Date(start),
    lateRegistrationEnd: lateRegistrationMinutes ? new Date(start + lateRegistrationMinutes * MINUTE_MS) : null,
  };
}

function isClosedForGood({ lateRegistrationClosedAt, tournamentExtraInformation }: TournamentRecord): boolean {
  const { finalTableFeaturesDisabled, isFinalTable } = toRecord(tournamentExtraInformation);
  return Boolean(lateRegistrationClosedAt) || isFinalTable === true || finalTableFeaturesDisabled === true;
}
