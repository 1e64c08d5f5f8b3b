/*
 * Lays out the filters of the schedule and turns a change in any of them into a complete new
 * filter record. It keeps no state: values come from the parent, and changes go back through
 * `onChange`, or through `onTicketChange` for the ticket, which isn't part of the record. Changes
 * to the search, date and status pass through `change`, which also marks the record as custom,
 * while presets and reset call `onChange` directly. Telephones get buttons for the status and
 * other parts a drop-down.
 */
import { useId } from 'react';
import { useTexts } from '../../../i18n';
import { withLabels } from '../../../i18n/withLabels';
import type { TournamentTicket } from '../../../protocol/tournament';
import { Button } from '../../../ui/Button';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { Select } from '../../../ui/Select';
import { defaultScheduleFilters, type ScheduleStatusFilter, type TournamentScheduleFilters } from '../scheduleFilters';
import { DateFilter } from './DateFilter';
import { scheduleStatusOptions } from './scheduleFilterOptions';
import { ScheduleSearchField } from './ScheduleSearchField';
import { TicketFilter } from './TicketFilter';
import styles from './TournamentScheduleFilterBar.module.css';
import { TournamentSchedulePresetBar } from './TournamentSchedulePresetBar';

interface TournamentScheduleFilterBarProps {
  value: TournamentScheduleFilters;
  /** Receives the whole record whenever one filter changes. */
  onChange: (filters: TournamentScheduleFilters) => void;
  /** One control below the other. */
  compact?: boolean;
  /**
   * On telephones the presets also get a caption above them.
   */
  showPresets?: boolean;
  /** Telephones have a reset button elsewhere. */
  showReset?: boolean;
  tickets?: readonly TournamentTicket[];
  /**
   * Kept apart from `value`, so the reset button here leaves the chosen ticket alone.
   */
  selectedTicketId?: string;
  /** Absent: there is no choice of tickets. */
  onTicketChange?: (ticketId: string) => void;
}

/**
 * One shared array, so that a bar without tickets passes on the same reference at each render and
 * not a new empty list.
 */
const noTickets: readonly TournamentTicket[] = [];
/**
 * Worked out once when the module loads, so the size doesn't follow a later change of layout.
 */
const controlSize = isMobileLayout ? 'large' : 'medium';

export function TournamentScheduleFilterBar({
  value,
  onChange,
  compact = false,
  showPresets = false,
  showReset = true,
  tickets = noTickets,
  selectedTicketId = '',
  onTicketChange,
}: TournamentScheduleFilterBarProps) {
  const t = useTexts('Tournament');
  // `preset` comes last so that it wins over the one in `value`: changing only the date keeps the
  // search and the status but turns any preset into 'CUSTOM'. The preset bar must not be wired to
  // this, or its own choice would be overwritten at once.
  const change = (filters: Partial<TournamentScheduleFilters>): void =>
    onChange({ ...value, ...filters, preset: 'CUSTOM' });
  const look = isMobileLayout ? 'mobile' : 'desktop';
  // The search field may collapse only on the wide desktop bar. The reset button needs both
  // `showReset` and the desktop layout, and asks for fresh defaults at each click.
  return (
    <div className={styles.bar} data-look={look} data-compact={compact || undefined}>
      <ScheduleSearchField
        value={value.nameContains}
        onChange={(nameContains) => change({ nameContains })}
        collapses={!isMobileLayout && !compact}
      />
      {onTicketChange && (
        <TicketFilter tickets={tickets} selectedTicketId={selectedTicketId} onChange={onTicketChange} />
      )}
      <DateFilter
        hideLabel={!isMobileLayout}
        size={controlSize}
        className={styles.date}
        value={value.date}
        onChange={(date) => change({ date })}
      />
      {isMobileLayout ? (
        <StatusButtons value={value.status} onChange={(status) => change({ status })} />
      ) : (
        <Select
          label={t('Tournament:info.status')}
          hideLabel
          className={styles.status}
          options={withLabels(scheduleStatusOptions, t)}
          value={value.status}
          onChange={(status) => change({ status })}
        />
      )}
      {showPresets && isMobileLayout && <p className={styles.caption}>{t('Tournament:schedule.type')}</p>}
      {showPresets && <TournamentSchedulePresetBar value={value} onChange={onChange} compact={compact} />}
      {showReset && !isMobileLayout && (
        <Button className={styles.reset} onClick={() => onChange(defaultScheduleFilters())}>
          {t('Tournament:schedule.reset')}
        </Button>
      )}
    </div>
  );
}

interface StatusButtonsProps {
  value: ScheduleStatusFilter;
  onChange: (status: ScheduleStatusFilter) => void;
}

/**
 * Shows the choices side by side as toggle buttons, with `aria-pressed` telling screen readers
 * which one holds. Pressing the active one reports it again; it doesn't clear the filter.
 */
function StatusButtons({ value, onChange }: StatusButtonsProps) {
  const t = useTexts('Tournament');
  // Ties the group to its visible caption. A fixed id would clash if two bars stood on the same
  // page.
  const captionId = useId();
  return (
    <div role="group" aria-labelledby={captionId} className={styles.statusGroup}>
      <p id={captionId} className={styles.caption}>
        {t('Tournament:info.status')}
      </p>
      <div className={styles.statusButtons}>
        {scheduleStatusOptions.map((option) => (
          <button
            key={option.value}
            type="button"
            aria-pressed={value === option.value}
            className={styles.statusButton}
            onClick={() => onChange(option.value)}
          >
            {t(option.textKey)}
          </button>
        ))}
      </div>
    </div>
  );
}
