/*
 * Puts an account's ticket into the form that clients receive.
 */
import type { TournamentTicket } from '../../../src/protocol/tournament';
import type { Ticket } from '../../accounts/Account';
import { toIsoTime } from '../../ground/clock';

/**
 * Expiry includes its own moment: a ticket with expiresAt 5,000 is still good at 4,999 and expired
 * at 5,000.
 */
export function describeTicket(ticket: Ticket, now: number): TournamentTicket {
  const { id, name, templateId, tournamentName, createdAt, expiresAt } = ticket;
  return {
    _id: id,
    ticketName: name,
    tournamentData: { name: tournamentName },
    allowedTournaments: [{ templateId, name: tournamentName }],
    createdAt: toIsoTime(createdAt),
    expiryDate: toIsoTime(expiresAt),
    used: false,
    expired: now >= expiresAt,
  };
}
