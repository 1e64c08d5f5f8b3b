/*
 * Gives tests a complete set of terms, of which they name only what matters to them.
 */
import { ordinaryPayouts, planLevels } from '../tournaments/structures';
import type { TournamentTerms } from '../tournaments/terms';

/** A small tournament for ten dollars and one, open to everybody. */
export function planTournament(startsAt: number, terms: Partial<TournamentTerms> = {}): TournamentTerms {
  // Settled first, because the tournament's id follows from it: 'g2' gives 'g2-id'.
  const gameId = terms.gameId ?? 'g1';
  // The caller's terms come last and win over each value here, even over `startsAt`.
  return {
    gameId,
    tournamentId: `${gameId}-id`,
    templateId: 'night-vault',
    name: 'Night Vault',
    imageName: null,
    game: 'texas',
    registrationOpensAt: 0,
    startsAt,
    lateRegistrationMs: 0,
    entryMode: 'cash_or_ticket',
    buyIn: 1_000,
    entryFee: 100,
    guarantee: 0,
    minPlayers: 2,
    maxPlayers: 6,
    seatsPerTable: 6,
    startingChips: 1_000,
    levels: planLevels(30),
    breaks: null,
    rebuy: null,
    addOn: null,
    payouts: ordinaryPayouts,
    ticketPrizes: null,
    isEvent: false,
    password: null,
    ...terms,
  };
}
