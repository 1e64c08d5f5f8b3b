/*
 * Draws one button for each filter, with an icon and a translated text. It keeps no state: the
 * owner passes the chosen value, which marks one button as pressed, and a click only reports the
 * filter back.
 */
import Ban from 'lucide-react/icons/ban';
import CalendarClock from 'lucide-react/icons/calendar-clock';
import CircleCheck from 'lucide-react/icons/circle-check';
import CirclePause from 'lucide-react/icons/circle-pause';
import CirclePlay from 'lucide-react/icons/circle-play';
import ClipboardPen from 'lucide-react/icons/clipboard-pen';
import LayoutGrid from 'lucide-react/icons/layout-grid';
import Rocket from 'lucide-react/icons/rocket';
import { useTexts } from '../../i18n';
import { rankingsFilters, type RankingsFilter } from './rankingsRules';
import styles from './RankingsStatusFilter.module.css';
import { rankingsStatusKeys } from './rankingTexts';

/**
 * Needs an icon for each filter in rankingsFilters. A missing one would be undefined, and React
 * can't render that as a component.
 */
const icons = {
  all: LayoutGrid,
  scheduled: CalendarClock,
  registration: ClipboardPen,
  starting: Rocket,
  running: CirclePlay,
  paused: CirclePause,
  completed: CircleCheck,
  cancelled: Ban,
};

interface RankingsStatusFilterProps {
  value: RankingsFilter;
  onChange: (value: RankingsFilter) => void;
}

export function RankingsStatusFilter({ value, onChange }: RankingsStatusFilterProps) {
  const t = useTexts('Tournament');
  return (
    <div className={styles.filter} role="group" aria-label={t('Tournament:info.status')}>
      {rankingsFilters.map((filter) => {
        // The capital letter matters: JSX would take a name in small letters for an HTML tag.
        const Icon = icons[filter];
        return (
          <button
            key={filter}
            type="button"
            className={styles.choice}
            aria-pressed={filter === value}
            onClick={() => onChange(filter)}
          >
            <Icon aria-hidden />
            {t(rankingsStatusKeys[filter])}
          </button>
        );
      })}
    </div>
  );
}
