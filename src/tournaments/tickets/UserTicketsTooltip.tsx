import Ticket from 'lucide-react/icons/ticket';
import { Suspense, type ReactElement } from 'react';
import { useTexts } from '../../i18n';
import type { TournamentTicket } from '../../protocol/tournament';
import { lazyPart } from '../../ui/lazyPart';
import { Tooltip } from '../../ui/Tooltip';
import styles from './UserTicketsTooltip.module.css';

const UserTicketList = lazyPart(() => import('./UserTicketList'));

interface UserTicketsProps {
  tickets: readonly TournamentTicket[];
}

/** Shows the player's tickets while the pointer rests on its child. */
export function UserTicketsTooltip({ tickets, children }: UserTicketsProps & { children: ReactElement }) {
  const t = useTexts();
  const count = tickets.length;
  if (count === 0) return <Tooltip content={t('tickets.noTicketsAvailable')}>{children}</Tooltip>;
  const content = (
    <>
      <p className={styles.title}>
        <Ticket aria-hidden />
        {t('tickets.yourTickets', { count })}
      </p>
      <div className={styles.scroller}>
        <UserTickets tickets={tickets} />
      </div>
    </>
  );
  return (
    <Tooltip content={content} delay={100} className={styles.panel}>
      {children}
    </Tooltip>
  );
}

/** The same without a frame of its own, for a dialog. */
export function UserTickets({ tickets }: UserTicketsProps) {
  const t = useTexts();
  if (tickets.length === 0) return <p>{t('tickets.noTicketsAvailable')}</p>;
  return (
    <Suspense>
      <UserTicketList tickets={tickets} />
    </Suspense>
  );
}
