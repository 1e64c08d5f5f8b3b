import Ticket from 'lucide-react/icons/ticket';
import type { TournamentTicket } from '../../../protocol/tournament';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { Select, type SelectOption } from '../../../ui/Select';
import styles from './TournamentScheduleFilterBar.module.css';

interface TicketFilterProps {
  tickets: readonly TournamentTicket[];
  selectedTicketId: string;
  onChange: (ticketId: string) => void;
}

/** Keeps the tournaments that one of the player's tickets admits to. */
export function TicketFilter({ tickets, selectedTicketId, onChange }: TicketFilterProps) {
  const selected = tickets.find(({ _id }) => _id === selectedTicketId);
  return (
    <Select
      label="Ticket"
      hideLabel
      size={isMobileLayout ? 'large' : 'medium'}
      className={styles.ticket}
      options={listOptions(tickets)}
      value={selectedTicketId}
      onChange={onChange}
      shownText={selectedTicketId === '' ? 'Select Ticket' : (getName(selected) ?? 'Selected ticket')}
      icon={<Ticket aria-hidden className={selectedTicketId === '' ? styles.icon : styles.chosenTicket} />}
    />
  );
}

function listOptions(tickets: readonly TournamentTicket[]): SelectOption<string>[] {
  const options = tickets.map((ticket) => ({
    value: ticket._id,
    label: getName(ticket) ?? 'Tournament ticket',
    note: describeUse(ticket),
    disabled: Boolean(ticket.used || ticket.expired),
  }));
  const none = { value: 'none', label: 'No tickets', disabled: true };
  return [{ value: '', label: 'Select Ticket' }, ...(options.length > 0 ? options : [none])];
}

function getName(ticket: TournamentTicket | undefined): string | undefined {
  return ticket?.ticketName || ticket?.tournamentData?.name || undefined;
}

function describeUse({ allowedTournaments, expired, used }: TournamentTicket): string {
  if (expired) return 'Expired';
  if (used) return 'Used';
  const count = allowedTournaments?.length ?? 0;
  return `${count} eligible tournament${count === 1 ? '' : 's'}`;
}
