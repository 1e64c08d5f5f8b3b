import type { TournamentTerms } from './terms';

/** Of one player. A ticket that is used up is gone. */
export interface Ticket {
  readonly id: string;
  readonly name: string;
  /** Lets in to every tournament of this template. */
  readonly templateId: string;
  readonly tournamentName: string;
  readonly createdAt: number;
  readonly expiresAt: number;
}

export function admits(ticket: Ticket, terms: TournamentTerms, now: number): boolean {
  return terms.entryMode !== 'cash_only' && ticket.templateId === terms.templateId && now < ticket.expiresAt;
}
