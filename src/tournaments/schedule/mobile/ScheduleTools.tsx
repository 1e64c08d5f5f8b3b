import ChevronLeft from 'lucide-react/icons/chevron-left';
import ChevronRight from 'lucide-react/icons/chevron-right';
import RotateCcw from 'lucide-react/icons/rotate-ccw';
import type { ComponentProps } from 'react';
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
  const { pager } = list;
  return (
    <div className={styles.tools}>
      <FiltersButton isOpen={false} onClick={onShowFilters} />
      <span className={styles.gap} />
      <PresetButton list={list} preset="CURRENT" label="Current" icon="current" />
      <PresetButton list={list} preset="UPCOMING_SATELLITES" label="Satellites" icon="satellite" />
      <ToolButton aria-label="Reset filters" onClick={onReset}>
        <RotateCcw aria-hidden />
      </ToolButton>
      <ToolButton aria-label="Previous tournaments" disabled={!pager.canGoBack} onClick={pager.goBack}>
        <ChevronLeft aria-hidden />
      </ToolButton>
      <ToolButton aria-label="Next tournaments" disabled={!pager.canGoOn} onClick={pager.goOn}>
        <ChevronRight aria-hidden />
      </ToolButton>
    </div>
  );
}

export function FiltersButton({ isOpen, onClick }: { isOpen: boolean; onClick: () => void }) {
  return (
    <ToolButton aria-label="Filters" aria-expanded={isOpen} className={styles.filters} onClick={onClick}>
      <ToolIcon name="filters" />
    </ToolButton>
  );
}

interface PresetButtonProps {
  list: ScheduleList;
  preset: SchedulePreset;
  label: string;
  icon: string;
}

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

function ToolButton({ className = '', ...props }: ComponentProps<'button'>) {
  return <button {...props} type="button" className={`${styles.tool} ${className}`} />;
}

function ToolIcon({ name }: { name: string }) {
  return <img src={`images/lobby/mobile/${name}.svg`} alt="" width={18} height={18} draggable={false} />;
}
