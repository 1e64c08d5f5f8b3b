/*
 * Writes the prizes of a tournament in one line: a ticket icon with a tooltip, then the money.
 * Each part needs a number above 0, and the plus sign needs both.
 */
import Ticket from 'lucide-react/icons/ticket';
import { formatShortDollars } from '../../figures/money';
import { useTexts } from '../../i18n';
import { TicketPrizesTooltip } from './TicketPrizesTooltip';
import styles from './TournamentTablePrizeValue.module.css';
import type { TournamentPrizes } from './useTournamentTablePrizePool';

/** Tickets and money, in a line of text. */
export function TournamentTablePrizeValue({ prizePool = 0, ticketPrizes }: TournamentPrizes) {
  const t = useTexts('Tournament');
  // Counts the entries, not the different tickets: three places that win the same ticket give ×3.
  // A single entry shows the icon alone.
  const count = ticketPrizes.length;
  return (
    <span className={styles.prizes}>
      {count > 0 && (
        <TicketPrizesTooltip ticketPrizes={ticketPrizes}>
          <span className={styles.tickets}>
            <Ticket aria-label={t('Tournament:labels.ticket')} />
            {count > 1 && <small>×{count}</small>}
          </span>
        </TicketPrizesTooltip>
      )}
      {count > 0 && prizePool > 0 && <span className={styles.plus}>+</span>}
      {prizePool > 0 && formatShortDollars(prizePool)}
    </span>
  );
}
