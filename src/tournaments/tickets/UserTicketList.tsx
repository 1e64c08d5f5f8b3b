import Clock from 'lucide-react/icons/clock';
import { serverClock } from '../../core/ServerClock';
import { useTexts } from '../../i18n';
import type { TournamentTicket } from '../../protocol/tournament';
import { classNames } from '../../ui/classNames';
import { TicketStubCard } from '../../ui/TicketStubCard';
import { ticketHueForName } from '../../ui/ticketHues';
import { groupTicketsForDisplay, type TicketDisplayEntry } from '../record/tickets';
import styles from './UserTicketList.module.css';

const DAY_MS = 86_400_000;
const GLINT_PAUSE_SECONDS = 1.5;
const GLINTS = 6;

const statusTexts = {
  available: 'tickets.statusAvailable',
  expired: 'tickets.statusExpired',
  used: 'tickets.statusUsed',
};

/** The player's tickets as stubs. Those for the same tournaments hang together. */
export default function UserTicketList({ tickets }: { tickets: readonly TournamentTicket[] }) {
  return (
    <ul className={styles.list}>
      {groupTicketsForDisplay(tickets).map((entry, index) => (
        <TicketEntry key={entry.ticket._id} entry={entry} index={index} />
      ))}
    </ul>
  );
}

function TicketEntry({ entry, index }: { entry: TicketDisplayEntry; index: number }) {
  const t = useTexts('common', 'Tournament');
  const { groupIndex, groupKey, groupLabel, groupSize, ticket } = entry;
  const name = ticket.ticketName || ticket.tournamentData?.name || ticket.tournamentId || t('Tournament:labels.ticket');
  const hueSeed = groupLabel || name;
  const status = ticket.expired ? 'expired' : ticket.used ? 'used' : 'available';
  const daysLeft = status === 'available' ? countDaysUntil(ticket.expiryDate) : null;
  const isGrouped = groupSize > 1;
  const isFirst = isGrouped && groupIndex === 0;
  return (
    <li
      className={classNames(
        isGrouped && styles.grouped,
        isFirst && styles.firstOfGroup,
        groupIndex === groupSize - 1 && styles.lastOfGroup,
      )}
      style={{ '--hue': ticketHueForName(hueSeed) }}
      data-ticket-group={isGrouped ? groupKey : undefined}
      data-ticket-group-index={isGrouped ? groupIndex : undefined}
    >
      {isFirst && (
        <p className={styles.group}>
          <span className={styles.groupName}>{groupLabel}</span>
          <span aria-label={t('Tournament:tickets.countFor', { count: groupSize, name: groupLabel })}>
            {t('Tournament:tickets.count', { count: groupSize })}
          </span>
        </p>
      )}
      <TicketStubCard
        name={name}
        kind={t('Tournament:tickets.kind')}
        status={status}
        statusLabel={t(statusTexts[status])}
        hueSeed={hueSeed}
        eligibleNames={listEligibleNames(ticket)}
        noteIcon={Clock}
        noteLabel={daysLeft === null ? undefined : t('tickets.daysRemaining', { count: daysLeft })}
        glintDelaySeconds={(index % GLINTS) * GLINT_PAUSE_SECONDS}
      />
    </li>
  );
}

function countDaysUntil(expiryDate: string | undefined): number | null {
  const remainingMs = Date.parse(expiryDate ?? '') - serverClock.now();
  return Number.isNaN(remainingMs) ? null : Math.max(0, Math.ceil(remainingMs / DAY_MS));
}

function listEligibleNames({ allowedTournaments = [] }: TournamentTicket): string[] {
  const names = allowedTournaments.map((tournament) => tournament?.name).filter((name) => name !== undefined);
  return [...new Set(names.filter(Boolean))];
}
