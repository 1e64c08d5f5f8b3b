/*
 * Lays the filter bar, the count, the pager and the reset button over the schedule. What it shows
 * comes from the list, and so do the ticket choice and the paging, but changes of filters and the
 * reset go to the caller, which has to set the order as well.
 */
import ChevronLeft from 'lucide-react/icons/chevron-left';
import ChevronRight from 'lucide-react/icons/chevron-right';
import { useTexts } from '../../../i18n';
import type { TournamentTicket } from '../../../protocol/tournament';
import { Button } from '../../../ui/Button';
import { IconButton } from '../../../ui/IconButton';
import { TournamentScheduleFilterBar } from '../filters/TournamentScheduleFilterBar';
import type { TournamentScheduleFilters } from '../scheduleFilters';
import type { ScheduleList, SchedulePager } from '../useScheduleList';
import styles from './ScheduleToolbar.module.css';

interface ScheduleToolbarProps {
  list: ScheduleList;
  tickets: readonly TournamentTicket[];
  /**
   * Calling the list's own `changeFilters` from here would leave the order as it was when a preset
   * is chosen.
   */
  onChange: (filters: TournamentScheduleFilters) => void;
  onReset: () => void;
}

/** What stands over the list: which tournaments it shows, and which part of them. */
export function ScheduleToolbar({ list, tickets, onChange, onReset }: ScheduleToolbarProps) {
  // The filter bar's own reset is turned off, since the button here resets the order along with
  // the filters.
  const t = useTexts('Tournament');
  return (
    <div className={styles.toolbar}>
      <TournamentScheduleFilterBar
        value={list.filters}
        onChange={onChange}
        showPresets
        showReset={false}
        tickets={tickets}
        selectedTicketId={list.selectedTicketId}
        onTicketChange={list.selectTicket}
      />
      <div className={styles.place}>
        <span className={styles.count}>{list.countText}</span>
        <Pager pager={list.pager} />
        <Button className={styles.reset} onClick={onReset}>
          {t('Tournament:schedule.reset')}
        </Button>
      </div>
    </div>
  );
}

/**
 * Holds no place of its own: the pager says which ways are open and what the label reads, and a
 * way that is closed is disabled, not hidden, so the arrows don't move.
 */
function Pager({ pager: { canGoBack, canGoOn, goBack, goOn, label } }: { pager: SchedulePager }) {
  const t = useTexts('Tournament');
  return (
    <div className={styles.pager}>
      <IconButton label={t('Tournament:schedule.previous')} disabled={!canGoBack} onClick={goBack}>
        <ChevronLeft />
      </IconButton>
      <span className={styles.label}>{label}</span>
      <IconButton label={t('Tournament:schedule.next')} disabled={!canGoOn} onClick={goOn}>
        <ChevronRight />
      </IconButton>
    </div>
  );
}
