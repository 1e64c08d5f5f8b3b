import Ticket from 'lucide-react/icons/ticket';
import { useTexts } from '../../i18n';
import { UserTicketsTooltip } from '../../tournaments/tickets/UserTicketsTooltip';
import { IconButton } from '../../ui/IconButton';
import { useAppState } from '../AppShellContext';
import styles from './TicketsButton.module.css';

/** Does nothing when clicked: what it has to say is its tooltip. */
export function TicketsButton() {
  const t = useTexts();
  const tickets = useAppState(({ user }) => user.tickets);
  const hasTickets = tickets.length > 0;
  return (
    <UserTicketsTooltip tickets={tickets}>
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
    </UserTicketsTooltip>
  );
}
