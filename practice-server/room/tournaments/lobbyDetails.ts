/*
 * Describes a tournament for its own lobby, as one viewer may see it. describeLobby joins the
 * schedule item, the live numbers and the inner details, and swaps the details for empty ones when
 * the viewer lacks access. describeLive also stands alone, for rows that are refreshed often.
 * Callers work out the access beforehand and pass it in as part of the viewer; nothing here checks
 * a password.
 */
import type { TournamentActiveRoom } from '../../../src/protocol/tournament';
import { formatDuration, toIsoTime } from '../../ground/clock';
import { toDollars } from '../../ground/money';
import { describeExtraInformation } from '../../tournaments/extraInformation';
import type { TournamentTerms } from '../../tournaments/terms';
import type { Standing, Tournament } from '../../tournaments/Tournament';
import { describeForSchedule, getWireStatus } from './scheduleItem';

export interface Viewer {
  readonly userId: string;
  /**
   * Decided by the caller for this one tournament, so a viewer must not be reused for another.
   */
  readonly hasAccess: boolean;
}

/** The numbers that change while a tournament is open or runs. */
export function describeLive(tournament: Tournament, { userId, hasAccess }: Viewer, now: number) {
  const { currentBreak, playersLeft, startedAt, terms } = tournament;
  const entrant = tournament.findEntrant(userId);
  // Counts of those still playing need both access and a start; otherwise they are null, which
  // differs from 0 players left. The number of registered players is shown regardless.
  const isPublic = hasAccess && startedAt !== null;
  return {
    gameId: terms.gameId,
    status: getWireStatus(tournament),
    registeredPlayerCount: tournament.entrants.length,
    activePlayerCount: isPublic ? playersLeft.length : null,
    playersRemaining: isPublic ? playersLeft.length : null,
    isViewerRegistered: isRegistered(tournament, userId),
    viewerRoomId: entrant?.place?.roomId ?? null,
    isPasswordProtected: terms.password !== null,
    hasPasswordAccess: hasAccess,
    scheduledBreakActive: currentBreak?.kind === 'scheduledBreak',
    addonBreakActive: currentBreak?.kind === 'addOnBreak',
    currentLevel: hasAccess ? tournament.levelNumber : 0,
    updatedAt: toIsoTime(tournament.updatedAt),
    serverTime: toIsoTime(now),
  };
}

/** Who was in a cancelled tournament has everything back. */
export function isRegistered(tournament: Pick<Tournament, 'findEntrant' | 'phase'>, userId: string): boolean {
  // Entrants of a cancelled tournament can still be found in it, so the phase has to be checked as
  // well.
  return tournament.phase !== 'cancelled' && tournament.findEntrant(userId) !== undefined;
}

/** Everything that a tournament's lobby shows. Who lacks the password sees no more than the schedule says. */
export function describeLobby(tournament: Tournament, viewer: Viewer, now: number) {
  return {
    serverTime: toIsoTime(now),
    tournament: describeForSchedule(tournament, viewer.hasAccess),
    live: describeLive(tournament, viewer, now),
    ...(viewer.hasAccess ? describeInside(tournament, now) : nothingInside),
  };
}

/**
 * Must keep the same keys as describeInside, so that clients find every field whether or not they
 * have access.
 */
const nothingInside = {
  activeRooms: [],
  rankings: [],
  blindStructureSnapshot: [],
  currentBlindLevel: null,
  tournamentExtraInformation: null,
  payoutStructure: [],
  ticketPrizes: [],
  results: [],
  playerList: [],
};

/**
 * For viewers with access only; describeLobby decides that before calling. Level number 0 is shown
 * as level 1, so that the lobby can name the first blinds already.
 */
function describeInside(tournament: Tournament, now: number) {
  const { entrants, levelNumber, phase, startedAt, terms } = tournament;
  const { bigBlind, smallBlind } = tournament.blinds;
  // Nobody is ranked before the start, even if standings could be listed. Once the tournament is
  // completed, the same rows serve as its results.
  const rankings = startedAt === null ? [] : tournament.standings.map(describeStanding);
  return {
    activeRooms: listActiveRooms(tournament),
    rankings,
    blindStructureSnapshot: terms.levels.map(({ durationMs, ...blinds }, index) => ({
      level: index + 1,
      ...blinds,
      // Shown as it is.
      duration: formatDuration(durationMs),
    })),
    currentBlindLevel: { level: Math.max(1, levelNumber), smallBlind, bigBlind },
    tournamentExtraInformation: describeExtraInformation(tournament, now),
    payoutStructure: terms.payouts.map(({ minPlayers, maxPlayers, percentages }) => ({
      minPlayers,
      maxPlayers,
      payouts: percentages.map((percentage, index) => ({ position: index + 1, percentage })),
    })),
    ticketPrizes: listTicketPrizes(terms),
    results: phase === 'completed' ? rankings : [],
    playerList: entrants.map(({ person: { userId, username, countryCode } }) => ({ userId, username, countryCode })),
  };
}

/**
 * Checks no access itself: callers must do so first. The final table flag belongs to the
 * tournament and so is the same for all rooms listed.
 */
export function listActiveRooms({ isFinalTable, tables }: Tournament): TournamentActiveRoom[] {
  return tables.map(({ name, table }) => ({
    roomId: table.settings.roomId,
    tableName: name,
    playerCount: table.players.length,
    maximumPlayers: table.settings.seats,
    isFinalTournamentTable: isFinalTable,
  }));
}

/**
 * A missing prize is passed on as it is, not turned into 0, so the lobby can tell no prize from an
 * amount.
 */
function describeStanding({ entrant, position, prize }: Standing) {
  const { userId, username, countryCode } = entrant.person;
  return {
    userId,
    username,
    countryCode,
    balance: entrant.chips,
    position,
    prize: prize && toDollars(prize.amount),
  };
}

function listTicketPrizes({ ticketPrizes }: TournamentTerms) {
  if (!ticketPrizes) return [];
  const { places, ticket } = ticketPrizes;
  // The best places win one ticket each: with 3 places this gives positions 1, 2 and 3, all with
  // the same ticket name.
  return Array.from({ length: places }, (_, index) => ({ position: index + 1, ticketName: ticket.name }));
}
