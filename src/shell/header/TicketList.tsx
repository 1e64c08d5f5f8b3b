/*
 * Turns each tournament ticket into a stub card with its status and the text for it.
 */
import { useTexts } from '../../i18n';
import type { TournamentTicket } from '../../protocol/tournament';
import { TicketStubCard } from '../../ui/TicketStubCard';

/** The player's tournament tickets, as stubs. */
export function TicketList({ tickets }: { tickets: readonly TournamentTicket[] }) {
  const t = useTexts();
  // The glint's delay repeats after six cards: index 5 gives 7.5 seconds, and index 6 starts again
  // at 0.
  return tickets.map(({ _id, expired, ticketName = '', used }, index) => {
    // Expired is asked first, so a ticket that is both expired and used shows as expired.
    const status = expired ? 'expired' : used ? 'used' : 'available';
    return (
      <TicketStubCard
        key={_id ?? index}
        name={ticketName}
        status={status}
        statusLabel={t(statusTexts[status])}
        glintDelaySeconds={(index % 6) * 1.5}
      />
    );
  });
}

const statusTexts = {
  available: 'tickets.statusAvailable',
  expired: 'tickets.statusExpired',
  used: 'tickets.statusUsed',
};
