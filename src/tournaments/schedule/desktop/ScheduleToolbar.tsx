import ChevronLeft from 'lucide-react/icons/chevron-left';
import ChevronRight from 'lucide-react/icons/chevron-right';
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
  onChange: (filters: TournamentScheduleFilters) => void;
  onReset: () => void;
}

/** What stands over the list: which tournaments it shows, and which part of them. */
export function ScheduleToolbar({ list, tickets, onChange, onReset }: ScheduleToolbarProps) {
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
          Reset
        </Button>
      </div>
    </div>
  );
}

function Pager({ pager: { canGoBack, canGoOn, goBack, goOn, label } }: { pager: SchedulePager }) {
  return (
    <div className={styles.pager}>
      <IconButton label="Previous" disabled={!canGoBack} onClick={goBack}>
        <ChevronLeft />
      </IconButton>
      <span className={styles.label}>{label}</span>
      <IconButton label="Next" disabled={!canGoOn} onClick={goOn}>
        <ChevronRight />
      </IconButton>
    </div>
  );
}
