import Ticket from 'lucide-react/icons/ticket';
import type { TournamentTicket } from '../../protocol/tournament';
import { useTexts } from '../../i18n';
import { findByName } from '../../protocol/values';
import { IconButton } from '../../ui/IconButton';
import { TicketStubCard } from '../../ui/TicketStubCard';
import { Tooltip } from '../../ui/Tooltip';
import { useAppState } from '../AppShellContext';
import styles from './TicketsButton.module.css';

/** Does nothing when clicked: what it has to say is its tooltip. */
export function TicketsButton() {
  const t = useTexts();
  const tickets = useAppState(({ user }) => user.tickets);
  const hasTickets = tickets.length > 0;
  return (
    <Tooltip
      side="bottom"
      delay={100}
      className={hasTickets ? styles.tickets : undefined}
      content={hasTickets ? <Tickets tickets={tickets} /> : t('tickets.noTicketsAvailable')}
    >
      {/* A disabled button notices no pointer; the box around it does. */}
      <span className={styles.box}>
        <IconButton
          label={t('tickets.yourTickets', { count: tickets.length })}
          size="small"
          variant="outline"
          disabled={!hasTickets}
          className={hasTickets ? styles.filled : styles.empty}
        >
          <Ticket />
        </IconButton>
      </span>
    </Tooltip>
  );
}

const statusTexts = {
  expired: 'tickets.statusExpired',
  used: 'tickets.statusUsed',
};

function Tickets({ tickets }: { tickets: readonly TournamentTicket[] }) {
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
