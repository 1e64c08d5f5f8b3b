/*
 * Builds the record of one tournament for the rankings lobby. What anybody may read is written
 * first, with empty defaults for the rest; for a viewer with password access the details of play
 * are then laid over it. Money leaves in dollars and times as ISO strings, while chips stay plain
 * numbers.
 */
import type { TournamentRankingsRecord, TournamentRankingsRow } from '../../../src/protocol/tournamentRankings';
import { toIsoTime } from '../../ground/clock';
import { toDollars } from '../../ground/money';
import type { Standing, Tournament } from '../../tournaments/Tournament';
import { describeMoney, getWireStatus } from './scheduleItem';

/** A tournament as the rankings lobby shows it. Who lacks its password learns what the schedule says, and no more. */
export function describeRankings(tournament: Tournament, hasPasswordAccess: boolean): TournamentRankingsRecord {
  const { lateRegistrationEndsAt, terms } = tournament;
  const { buyIn, guaranteedPrizePool, prizePool } = describeMoney(tournament);
  // The spread has to stay last: placed before the defaults of rankings and tableStructureHistory,
  // it would be overwritten by them. Without access it spreads false, which adds no fields.
  return {
    gameId: terms.gameId,
    tournamentName: terms.name,
    status: getWireStatus(tournament),
    isFinal: hasPasswordAccess && tournament.isFinalTable,
    startTime: toIsoTime(terms.startsAt),
    lateRegistrationEndDate: terms.lateRegistrationMs > 0 ? toIsoTime(lateRegistrationEndsAt) : null,
    playersRegistered: tournament.entrants.length,
    maxPlayers: terms.maxPlayers,
    buyIn,
    prizePool,
    guaranteedPrizePool,
    updatedAt: toIsoTime(tournament.updatedAt),
    isPasswordProtected: terms.password !== null,
    hasPasswordAccess,
    accessRequired: !hasPasswordAccess,
    rankings: [],
    tableStructureHistory: null,
    ...(hasPasswordAccess && describePlay(tournament)),
  };
}

/**
 * Without a rebuy or an add-on in the terms its price counts as 0, so nothing was collected. Two
 * rebuys at 1,000 make 2,000, which is 20 dollars.
 */
function describePlay(tournament: Tournament): Partial<TournamentRankingsRecord> {
  const { addOn, rebuy, startingChips } = tournament.terms;
  const { addOnCount, phase, rebuyCount, startedAt } = tournament;
  // Until startedAt is set there are no rows and the initial balance is 0.
  return {
    handCount: tournament.handsPlayed,
    collectedFromRegistrations: toDollars(tournament.collectedFromEntries),
    collectedFromRebuys: toDollars(rebuyCount * (rebuy?.price ?? 0)),
    collectedFromAddons: toDollars(addOnCount * (addOn?.price ?? 0)),
    rebuyCount,
    addonCount: addOnCount,
    startingChips,
    rebuyChips: rebuy?.chips,
    addonChips: addOn?.chips,
    initialTotalChipBalance: startedAt === null ? 0 : tournament.initialChips,
    currentTotalChipBalance: tournament.chipsInPlay,
    rankings:
      startedAt === null ? [] : tournament.standings.map((standing) => describeRow(standing, phase === 'completed')),
    tableStructureHistory: tournament.history,
  };
}

function describeRow({ entrant, position }: Standing, isOver: boolean): TournamentRankingsRow {
  const { chips, elimination, person, registeredAt } = entrant;
  // A row carries either position or rank: position once the place is final, by elimination or the
  // end of the tournament, and rank while it can still change.
  return {
    userId: person.userId,
    username: person.username,
    balance: chips,
    ...(isOver || elimination ? { position } : { rank: position }),
    registrationTime: toIsoTime(registeredAt),
    eliminationTime: elimination && toIsoTime(elimination.at),
    chipsBeforeElimination: elimination && elimination.chipsBefore,
  };
}
