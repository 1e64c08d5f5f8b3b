/*
 * Lays out the filter bar with a line of head buttons above and the pager below. It keeps no
 * state: what it shows comes from the list, and each change goes straight back to it, so the rows
 * and the count follow while the panel is open.
 */
import { useTexts } from '../../../i18n';
import type { TournamentTicket } from '../../../protocol/tournament';
import { Button } from '../../../ui/Button';
import { TournamentScheduleFilterBar } from '../filters/TournamentScheduleFilterBar';
import type { ScheduleList } from '../useScheduleList';
import styles from './FilterPanel.module.css';
import { FiltersButton } from './ScheduleTools';

interface FilterPanelProps {
  list: ScheduleList;
  tickets: readonly TournamentTicket[];
  /**
   * Puts filters and ticket back but leaves the panel open; only onClose takes it away.
   */
  onReset: () => void;
  onClose: () => void;
}

/** All filters, over the tools and the top of the list. It stays open while they are changed. */
export function FilterPanel({ list, tickets, onReset, onClose }: FilterPanelProps) {
  const t = useTexts('Tournament');
  // The same pager that ScheduleTools turns, as both get the same list. The buttons here and there
  // therefore agree on where one can go.
  const { pager } = list;
  return (
    <div className={styles.panel}>
      <div className={styles.head}>
        <FiltersButton isOpen onClick={onClose} />
        <span className={styles.count} role="status">
          {list.countText}
        </span>
        <Button variant="quiet" onClick={onReset}>
          {t('Tournament:schedule.reset')}
        </Button>
      </div>
      <TournamentScheduleFilterBar
        value={list.filters}
        onChange={list.changeFilters}
        compact
        showPresets
        tickets={tickets}
        selectedTicketId={list.selectedTicketId}
        onTicketChange={list.selectTicket}
      />
      <div className={styles.pager}>
        <Button size="large" disabled={!pager.canGoBack} onClick={pager.goBack}>
          {t('Tournament:schedule.previous')}
        </Button>
        <span className={styles.label}>{pager.label}</span>
        <Button size="large" disabled={!pager.canGoOn} onClick={pager.goOn}>
          {t('Tournament:schedule.next')}
        </Button>
      </div>
    </div>
  );
}
