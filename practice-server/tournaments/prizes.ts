import type { PayoutBand, TicketTerms, TournamentTerms } from './terms';

/** What a place wins: money in cents, and a ticket in a satellite. */
export interface Prize {
  readonly amount: number;
  readonly ticket: TicketTerms | null;
}

const NO_PRIZE: Prize = { amount: 0, ticket: null };

function findPayoutBand(payouts: readonly PayoutBand[], players: number): PayoutBand | undefined {
  return payouts.find(({ minPlayers, maxPlayers }) => players >= minPlayers && players <= maxPlayers) ?? payouts.at(-1);
}

/** By place, the first one first. The money adds up to the pool, to the cent. */
export function planPrizes({ payouts, ticketPrizes }: TournamentTerms, players: number, pool: number): Prize[] {
  const amounts = shareByPercentage(pool, findPayoutBand(payouts, players)?.percentages.slice(0, players) ?? []);
  const places = Math.min(players, Math.max(amounts.length, ticketPrizes?.places ?? 0));
  return Array.from({ length: places }, (_, index) => ({
    amount: amounts[index] ?? 0,
    ticket: ticketPrizes && index < ticketPrizes.places ? ticketPrizes.ticket : null,
  }));
}

export function getPrize(prizes: readonly Prize[], position: number): Prize {
  return prizes[position - 1] ?? NO_PRIZE;
}

/** With fewer players than paid places the shares grow. Cents that don't divide go to the first paid place. */
function shareByPercentage(pool: number, percentages: readonly number[]): number[] {
  const total = percentages.reduce((sum, percentage) => sum + percentage, 0);
  if (total === 0) return [];
  const amounts = percentages.map((percentage) => Math.floor((pool * percentage) / total));
  const rest = pool - amounts.reduce((sum, amount) => sum + amount, 0);
  amounts[percentages.findIndex((percentage) => percentage > 0)]! += rest;
  return amounts;
}
