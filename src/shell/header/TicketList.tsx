import { useTexts } from '../../i18n';
import type { TournamentTicket } from '../../protocol/tournament';
import { findByName } from '../../protocol/values';
import { TicketStubCard } from '../../ui/TicketStubCard';

const statusTexts = {
  expired: 'tickets.statusExpired',
  used: 'tickets.statusUsed',
};

/** The player's tournament tickets, as stubs. */
export function TicketList({ tickets }: { tickets: readonly TournamentTicket[] }) {
  const t = useTexts();
  return tickets.map(({ id, ticketId, name = '', status = 'available' }, index) => (
    <TicketStubCard
      key={id ?? ticketId ?? index}
      name={name}
      status={Object.hasOwn(statusTexts, status) ? status : 'available'}
      statusLabel={t(findByName(statusTexts, status) ?? 'tickets.statusAvailable')}
      glintDelaySeconds={(index % 6) * 1.5}
    />
  ));
}
