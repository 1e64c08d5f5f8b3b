/*
 * Draws one toggle button for each ready-made filter and hands a complete new set of filters to
 * onChange on a click. The bar keeps no state of its own: which button looks pressed follows from
 * value.preset, so the parent must pass the new filters back in. On mobile the label is written in
 * the button. On the desktop only the icon shows, and the label moves to the tooltip and
 * aria-label.
 */
import { serverClock } from '../../../core/ServerClock';
import { useTexts } from '../../../i18n';
import { withLabels } from '../../../i18n/withLabels';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { Tooltip } from '../../../ui/Tooltip';
import {
  customScheduleFilters,
  defaultScheduleFilters,
  presetScheduleFilters,
  toScheduleDateKey,
  type SchedulePreset,
  type TournamentScheduleFilters,
} from '../scheduleFilters';
import { schedulePresetOptions } from './scheduleFilterOptions';
import styles from './TournamentSchedulePresetBar.module.css';

interface TournamentSchedulePresetBarProps {
  value: TournamentScheduleFilters;
  onChange: (filters: TournamentScheduleFilters) => void;
  /** Two buttons in a line. */
  compact?: boolean;
}

/** Ready-made filters, one click each. Another click puts a chosen one away. */
export function TournamentSchedulePresetBar({ value, onChange, compact = false }: TournamentSchedulePresetBarProps) {
  const t = useTexts('Tournament');
  return (
    <div
      role="group"
      aria-label={t('Tournament:schedule.type')}
      className={styles.bar}
      data-look={isMobileLayout ? 'mobile' : 'desktop'}
      data-compact={compact || undefined}
    >
      {withLabels(schedulePresetOptions, t).map(({ value: preset, label, Icon }) => (
        <Tooltip key={preset} content={isMobileLayout ? null : label}>
          <button
            type="button"
            aria-label={isMobileLayout ? undefined : label}
            aria-pressed={value.preset === preset}
            className={styles.preset}
            onClick={() => onChange(togglePreset(value, preset))}
          >
            {isMobileLayout && label}
            <Icon aria-hidden />
          </button>
        </Tooltip>
      ))}
    </div>
  );
}

/**
 * Works out the filters that follow from a click and changes nothing itself; ScheduleTools uses it
 * too. With UPCOMING_SATELLITES chosen, a click on it gives the custom filters, while a click on
 * EVENTS gives that preset with the date kept.
 */
export function togglePreset(filters: TournamentScheduleFilters, preset: SchedulePreset): TournamentScheduleFilters {
  // Has to come before the check for CURRENT, or a second click on that one would choose it again.
  if (filters.preset === preset) return customScheduleFilters(filters);
  // Takes nothing over from the old filters, not even the date.
  if (preset === 'CURRENT') return defaultScheduleFilters();
  // What is open is open today; the other presets look far ahead of any day.
  return presetScheduleFilters(
    preset,
    preset === 'OPEN' ? toScheduleDateKey(new Date(serverClock.now())) : filters.date,
  );
}
