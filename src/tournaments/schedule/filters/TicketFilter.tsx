/*
 * Lets a player pick one of his tickets from a drop-down list to narrow the schedule. The parent
 * holds the chosen id and gets the new one through `onChange`; nothing is filtered here.
 * `listOptions` builds the entries, with `getName` and `describeUse` supplying the words for each
 * ticket.
 */
import Ticket from 'lucide-react/icons/ticket';
import { useTexts, type TextLookUp } from '../../../i18n';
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
  const t = useTexts('Tournament');
  // Not found when the id is set but the ticket isn't in the list. The field then falls back to a
  // general text for a chosen ticket, so the filter doesn't look unset.
  const selected = tickets.find(({ _id }) => _id === selectedTicketId);
  return (
    <Select
      label={t('Tournament:labels.ticket')}
      hideLabel
      size={isMobileLayout ? 'large' : 'medium'}
      className={styles.ticket}
      options={listOptions(tickets, t)}
      value={selectedTicketId}
      onChange={onChange}
      shownText={
        selectedTicketId === ''
          ? t('Tournament:tickets.select')
          : (getName(selected) ?? t('Tournament:tickets.selected'))
      }
      icon={<Ticket aria-hidden className={selectedTicketId === '' ? styles.icon : styles.chosenTicket} />}
    />
  );
}

function listOptions(tickets: readonly TournamentTicket[], t: TextLookUp): SelectOption<string>[] {
  // Used and expired tickets stay in the list but can't be picked, and their note gives the
  // reason.
  const options = tickets.map((ticket) => ({
    value: ticket._id,
    label: getName(ticket) ?? t('Tournament:tickets.unnamed'),
    note: describeUse(ticket, t),
    disabled: Boolean(ticket.used || ticket.expired),
  }));
  const none = { value: 'none', label: t('Tournament:tickets.none'), disabled: true };
  // The first entry undoes the choice. With no tickets at all, a disabled line says so below it.
  return [{ value: '', label: t('Tournament:tickets.select') }, ...(options.length > 0 ? options : [none])];
}

/**
 * `||` passes over empty names as well as absent ones, and the last step makes the result
 * `undefined`, which the `??` of both callers relies on to put in their own text.
 */
function getName(ticket: TournamentTicket | undefined): string | undefined {
  return ticket?.ticketName || ticket?.tournamentData?.name || undefined;
}

function describeUse({ allowedTournaments, expired, used }: TournamentTicket, t: TextLookUp): string {
  // Expiry is tested first, so a ticket that is both used and expired reads as expired. Otherwise
  // the note counts the tournaments it admits to, 0 if there is no list of them.
  if (expired) return t('Tournament:tickets.expired');
  if (used) return t('Tournament:tickets.used');
  return t('Tournament:tickets.eligible', { count: allowedTournaments?.length ?? 0 });
}
