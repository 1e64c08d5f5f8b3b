/*
 * Draws one timeline entry as a button: icon and title, a one-line description, then the time with
 * the players and tables left. The wording comes from describeEntry and progressionLooks, so the
 * card itself only decides between a single event and a group of moves. Selection is kept by the
 * caller, and the colour is handed to CSS as a custom property.
 */
import Grid2x2 from 'lucide-react/icons/grid-2x2';
import Users from 'lucide-react/icons/users';
import type { CSSProperties } from 'react';
import { useTexts } from '../../../i18n';
import { formatEventTime } from '../rankingTexts';
import { describeEntry, describeReason } from './describeEntry';
import styles from './ProgressionEventCard.module.css';
import { getProgressionEventLook, progressionEventLabel } from './progressionLooks';
import type { TimelineEntry } from './timeline';

interface ProgressionEventCardProps {
  event: TimelineEntry;
  isSelected: boolean;
  onClick: () => void;
}

export function ProgressionEventCard({ event, isSelected, onClick }: ProgressionEventCardProps) {
  const t = useTexts('Tournament');
  const { color, Icon } = getProgressionEventLook(event.type);
  // A group takes its title from the reason, and its number is how many moves it holds, such as 6;
  // a single event shows its seq, such as #42. The check also narrows the type for the access to
  // moves and seq.
  const isGroup = event.type === 'grouped_moves';
  return (
    <button
      type="button"
      className={styles.card}
      style={{ '--event-color': color } as CSSProperties}
      aria-pressed={isSelected}
      onClick={onClick}
    >
      <span className={styles.icon}>
        <Icon />
      </span>
      <span className={styles.texts}>
        <span className={styles.title}>
          {isGroup
            ? t('Tournament:tableStructure.playersMoved', { note: describeReason(event.reason, t) })
            : progressionEventLabel(event.type, t)}
          <span className={styles.number}>{isGroup ? event.moves.length : `#${event.seq}`}</span>
        </span>
        <span className={styles.description}>{describeEntry(event, t)}</span>
      </span>
      <span className={styles.standing}>
        <time>{formatEventTime(event.timestamp)}</time>
        <span>
          <Users aria-label={t('Tournament:info.players')} /> {event.playersRemaining}
          <Grid2x2 aria-label={t('Tournament:info.tables')} /> {event.tablesActive}
        </span>
      </span>
    </button>
  );
}
