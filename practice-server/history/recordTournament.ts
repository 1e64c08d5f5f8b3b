/*
 * Turns a tournament into the record that one entrant keeps, at whatever phase it is in. Terms and
 * totals are copied for everybody alike, while recordResult adds what concerns this entrant. What
 * isn't settled yet is left empty: places are listed after completion, and a position is null
 * while it may still change.
 */
import type { Tournament } from '../tournaments/Tournament';
import type { OwnResult, TournamentRecord } from './TournamentRecord';

/**
 * One that has only been announced already counts as running.
 */
const statuses = { announced: 'RUNNING', running: 'RUNNING', completed: 'COMPLETED', cancelled: 'CANCELLED' } as const;

/** As somebody who has entered it may remember it. */
export function recordTournament(tournament: Tournament, userId: string): TournamentRecord {
  const { endedAt, entrants, handsPlayed, phase, prizePool, startedAt, terms } = tournament;
  // Before the end the standings are provisional, and after a cancellation they mean nothing, so
  // the places stay empty.
  const standings = phase === 'completed' ? tournament.standings : [];
  // A planned start stands in for a missing real one. Optional terms are reduced to yes or no, so
  // the password itself isn't recorded.
  return {
    id: terms.gameId,
    templateId: terms.templateId,
    name: terms.name,
    game: terms.game,
    status: statuses[phase],
    startedAt: startedAt ?? terms.startsAt,
    endedAt,
    buyIn: terms.buyIn,
    entryFee: terms.entryFee,
    guarantee: terms.guarantee,
    prizePool,
    players: entrants.length,
    maxPlayers: terms.maxPlayers,
    hands: handsPlayed,
    lateRegistrationMs: terms.lateRegistrationMs,
    isSatellite: terms.ticketPrizes !== null,
    hasRebuys: terms.rebuy !== null,
    hasAddOns: terms.addOn !== null,
    isProtected: terms.password !== null,
    result: recordResult(tournament, userId),
    places: standings.map(({ entrant: { person }, prize }) => [person.userId, person.username, prize?.amount ?? 0]),
  };
}

function recordResult({ phase, standings }: Tournament, userId: string): OwnResult {
  // The user must be among the entrants; for anybody else this throws.
  const { entrant, position, prize } = standings.find(({ entrant: { person } }) => person.userId === userId)!;
  const { addOns, elimination, rebuys } = entrant;
  // Goes by the phase and ignores the standings, so any position or prize in them is dropped.
  // Rebuys and add-ons are kept.
  if (phase === 'cancelled') return { position: null, prize: 0, eliminatedAt: null, rebuys, addOns };
  // During play, somebody knocked out has his position and somebody still in has null.
  return {
    position: phase === 'completed' || elimination ? position : null,
    prize: prize?.amount ?? 0,
    eliminatedAt: elimination?.at ?? null,
    rebuys,
    addOns,
  };
}
