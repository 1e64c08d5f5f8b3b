/*
 * Lists the knocked-out players of a tournament, first out at the top. Elimination events are
 * picked from the history, sorted by time and drawn one row each, with finishing position, table
 * and the first player credited with the knock-out. CSS receives each row's turn through a custom
 * property, which stops growing after a set number of rows.
 */
import { useMemo, type CSSProperties } from 'react';
import { useTexts } from '../../../i18n';
import type { StructureHistory } from '../../../protocol/tournamentRankings';
import { formatEventTime } from '../rankingTexts';
import styles from './EliminationsList.module.css';
import { listEvents } from './progressionSummary';

/** Rows further down come with the last of these: nobody who scrolls waits for them. */
const ROWS_IN_TURN = 20;

/**
 * Looked up by position - 1, so position 1 takes the first colour. Position 4 finds undefined, and
 * the colour is left to the stylesheet.
 */
const medals = ['#ffd700', '#c0c0c0', '#cd7f32'];

/** Who went out, in the order in which it happened. */
export function EliminationsList({ history }: { history: StructureHistory }) {
  const t = useTexts('Tournament');
  // Sorted by parsed time, so the order of the events array does not matter here.
  const eliminations = useMemo(
    () =>
      listEvents(history.events, 'player_elimination').toSorted(
        (one, other) => Date.parse(one.timestamp) - Date.parse(other.timestamp),
      ),
    [history],
  );
  return (
    <ol className={styles.list}>
      {eliminations.map(({ eliminatedBy, position, seq, tableNumber, timestamp, username }, index) => (
        <li
          key={seq}
          className={styles.row}
          data-podium={position <= 3 || undefined}
          style={{ '--order': Math.min(index, ROWS_IN_TURN) } as CSSProperties}
        >
          <span className={styles.position} style={{ color: medals[position - 1] }}>
            #{position}
          </span>
          <span className={styles.disc} aria-hidden>
            {username.charAt(0).toUpperCase()}
          </span>
          <span className={styles.name}>
            {username}
            {eliminatedBy[0] && <small>{t('Tournament:tableStructure.by', { name: eliminatedBy[0].username })}</small>}
          </span>
          <span className={styles.place}>
            <time>{formatEventTime(timestamp)}</time>
            <small>{t('Tournament:tableStructure.table', { table: tableNumber })}</small>
          </span>
        </li>
      ))}
    </ol>
  );
}
