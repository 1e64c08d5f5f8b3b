/*
 * Writes a tournament's prize as an amount of money, with a word for tickets and a tooltip that
 * lists them if it has any.
 */
import { formatDollarsAndCents } from '../../../figures/money';
import type { TextLookUp } from '../../../i18n';
import type { TournamentRecord } from '../../../protocol/tournament';
import { displayPrizePool } from '../../record/tournamentAmounts';
import { TicketPrizesTooltip } from '../../table/TicketPrizesTooltip';

interface PrizeTextProps {
  tournament: TournamentRecord;
  t: TextLookUp;
  className?: string;
}

/** "$500.00 + Ticket" */
export function PrizeText({ tournament, t, className }: PrizeTextProps) {
  const { ticketPrizes = [] } = tournament;
  const amount = formatDollarsAndCents(displayPrizePool(tournament));
  if (ticketPrizes.length === 0) return <span className={className}>{amount}</span>;
  // The number of entries in the list decides the word, not what is in them: one entry gives
  // "$500.00 + Ticket", two give "$500.00 + Tickets".
  const tickets = t(ticketPrizes.length === 1 ? 'Tournament:labels.ticket' : 'Tournament:labels.tickets');
  return (
    <TicketPrizesTooltip ticketPrizes={ticketPrizes}>
      <span className={className} style={{ cursor: 'help' }}>
        {amount} + {tickets}
      </span>
    </TicketPrizesTooltip>
  );
}
