/*
 * Decides whether a ticket gets its owner in; at expiresAt itself it no longer does.
 */
import type { Ticket } from '../accounts/Account';
import type { TournamentTerms } from './terms';

export function admits(ticket: Ticket, terms: TournamentTerms, now: number): boolean {
  return terms.entryMode !== 'cash_only' && ticket.templateId === terms.templateId && now < ticket.expiresAt;
}
