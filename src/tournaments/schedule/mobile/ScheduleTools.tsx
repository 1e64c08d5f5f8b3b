/*
 * The row of icon buttons above the telephone's list: filters, two presets, reset and the pager.
 * It keeps no state; presets and pager act on the list it is given, while reset and opening the
 * panel are left to the parent. The small button and icon components below give them all one look,
 * and the filters button is shared with FilterPanel.
 */
import ChevronLeft from 'lucide-react/icons/chevron-left';
import ChevronRight from 'lucide-react/icons/chevron-right';
import RotateCcw from 'lucide-react/icons/rotate-ccw';
import type { ComponentProps } from 'react';
import { useTexts } from '../../../i18n';
import { togglePreset } from '../filters/TournamentSchedulePresetBar';
import type { SchedulePreset } from '../scheduleFilters';
import type { ScheduleList } from '../useScheduleList';
import styles from './ScheduleTools.module.css';

interface ScheduleToolsProps {
  list: ScheduleList;
  onReset: () => void;
  onShowFilters: () => void;
}

/** What is needed most of the filters, and the way to the others. */
export function ScheduleTools({ list, onReset, onShowFilters }: ScheduleToolsProps) {
  const t = useTexts('Tournament');
  // The pager knows where the ends are; the arrows are only disabled by what it says.
  const { pager } = list;
  return (
    <div className={styles.tools}>
      <FiltersButton isOpen={false} onClick={onShowFilters} />
      <span className={styles.gap} />
      <PresetButton list={list} preset="CURRENT" label={t('Tournament:schedule.presets.current')} icon="current" />
      <PresetButton
        list={list}
        preset="UPCOMING_SATELLITES"
        label={t('Tournament:schedule.presets.satellites')}
        icon="satellite"
      />
      <ToolButton aria-label={t('Tournament:schedule.resetFilters')} onClick={onReset}>
        <RotateCcw aria-hidden />
      </ToolButton>
      <ToolButton
        aria-label={t('Tournament:schedule.previousTournaments')}
        disabled={!pager.canGoBack}
        onClick={pager.goBack}
      >
        <ChevronLeft aria-hidden />
      </ToolButton>
      <ToolButton aria-label={t('Tournament:schedule.nextTournaments')} disabled={!pager.canGoOn} onClick={pager.goOn}>
        <ChevronRight aria-hidden />
      </ToolButton>
    </div>
  );
}

/**
 * Stands closed in the tools and open in the head of FilterPanel, so what looks like one button
 * opens the panel and closes it again. aria-expanded tells readers of screens which of the two it
 * is.
 */
export function FiltersButton({ isOpen, onClick }: { isOpen: boolean; onClick: () => void }) {
  const t = useTexts('Tournament');
  return (
    <ToolButton
      aria-label={t('Tournament:schedule.filters')}
      aria-expanded={isOpen}
      className={styles.filters}
      onClick={onClick}
    >
      <ToolIcon name="filters" />
    </ToolButton>
  );
}

interface PresetButtonProps {
  list: ScheduleList;
  preset: SchedulePreset;
  label: string;
  /**
   * The file's name without folder and ending, as ToolIcon expects it.
   */
  icon: string;
}

/**
 * Goes through togglePreset like the preset bar: a press on a chosen preset leaves it for custom
 * filters. changeFilters gets the whole new set, not just the preset.
 */
function PresetButton({ list: { filters, changeFilters }, preset, label, icon }: PresetButtonProps) {
  return (
    <ToolButton
      aria-label={label}
      aria-pressed={filters.preset === preset}
      onClick={() => changeFilters(togglePreset(filters, preset))}
    >
      <ToolIcon name={icon} />
    </ToolButton>
  );
}

/**
 * className is taken out of the props so that it adds to the common style instead of replacing it.
 * It defaults to an empty text, or "undefined" would end up as a class.
 */
function ToolButton({ className = '', ...props }: ComponentProps<'button'>) {
  return <button {...props} type="button" className={`${styles.tool} ${className}`} />;
}

/**
 * "satellite" becomes images/lobby/mobile/satellite.svg. The alt text is empty because the button
 * around it has the label; an icon used without such a button would be silent to readers of
 * screens.
 */
function ToolIcon({ name }: { name: string }) {
  return <img src={`images/lobby/mobile/${name}.svg`} alt="" width={18} height={18} draggable={false} />;
}
