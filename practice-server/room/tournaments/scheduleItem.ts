/*
 * Turns a tournament into its entry in the schedule. Password access changes nothing in the entry
 * but the flag that reports it. The helpers for money and status also serve the rankings record,
 * so a change to them shows in both.
 */
import { toIsoTime } from '../../ground/clock';
import { toDollars } from '../../ground/money';
import type { Tournament } from '../../tournaments/Tournament';

/** What everybody may know of a tournament, also who lacks its password. */
export function describeForSchedule(tournament: Tournament, hasPasswordAccess: boolean) {
  const { entrants, isLateRegistrationActive, isRegistrationOpen, lateRegistrationEndsAt, terms } = tournament;
  return {
    id: terms.gameId,
    gameId: terms.gameId,
    tournamentId: terms.tournamentId,
    tournamentTemplateId: terms.templateId,
    name: terms.name,
    imageName: terms.imageName,
    gameType: terms.game.toUpperCase(),
    status: getWireStatus(tournament),
    maxPlayers: terms.maxPlayers,
    registeredPlayerCount: entrants.length,
    ...describeMoney(tournament),
    startTime: toIsoTime(terms.startsAt),
    registrationEndsAt: toIsoTime(lateRegistrationEndsAt),
    lateRegistrationClosedAt: hasClosed(tournament) ? toIsoTime(lateRegistrationEndsAt) : null,
    isRegistrationOpen,
    isLateRegistrationActive,
    isSatellite: terms.ticketPrizes !== null,
    isEvent: terms.isEvent,
    registrationEntryMode: terms.entryMode.toUpperCase(),
    isPasswordProtected: terms.password !== null,
    hasPasswordAccess,
  };
}

/** In dollars. */
export function describeMoney({ guaranteedMoney, prizePool, terms }: Tournament) {
  // The guarantee is read from the tournament, not from its terms: the test's satellite is planned
  // with 12,000 but shows 20 dollars.
  return {
    buyIn: toDollars(terms.buyIn),
    entryFee: toDollars(terms.entryFee),
    prizePool: toDollars(prizePool),
    guaranteedPrizePool: toDollars(guaranteedMoney),
  };
}

/** Clients take "registering" for an open registration. */
export function getWireStatus({ status }: Tournament): string {
  // The statusIn filter of the schedule compares with this result, so it has to ask for SCHEDULED,
  // not REGISTERING.
  return status === 'registering' ? 'SCHEDULED' : status.toUpperCase();
}

/**
 * True once a late registration has run out. If its end is not after the start there was no late
 * period, and the entry shows null.
 */
function hasClosed({ isLateRegistrationActive, lateRegistrationEndsAt, startedAt }: Tournament): boolean {
  return startedAt !== null && lateRegistrationEndsAt > startedAt && !isLateRegistrationActive;
}
