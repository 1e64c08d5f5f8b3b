import ScrollText from 'lucide-react/icons/scroll-text';
import { Fragment, memo, useLayoutEffect, useRef } from 'react';
import { formatTimeOfDay } from '../../figures/dates';
import { hasText, useTexts } from '../../i18n';
import type { ActivityMessage } from '../../protocol/room';
import { toFiniteNumber, toText } from '../../protocol/values';
import { activityActionColor, activityRowColor, activityUserColor } from './activityColors';
import styles from './ActivityList.module.css';
import type { ActivityEntry } from './activityOrder';
import {
  formatActionLabel,
  formatActivityMessage,
  listWinners,
  splitWinnerText,
  writePiece,
  type ActivityWords,
} from './activityTexts';

const SHOWN_LINES = 40;
/** A list that is scrolled up by less still counts as being at its end. */
const END_TOLERANCE_PX = 24;

interface ActivityListProps {
  entries: readonly ActivityEntry[];
  formatCurrency: (amount: number) => string;
}

/** The newest lines of a table's log. It stays at its end, unless the player has scrolled up to read. */
export function ActivityList({ entries, formatCurrency }: ActivityListProps) {
  const list = useRef<HTMLOListElement>(null);
  const isAtEnd = useRef(true);
  const rememberPlace = ({ scrollHeight, scrollTop, clientHeight }: HTMLElement): void => {
    isAtEnd.current = scrollHeight - scrollTop - clientHeight <= END_TOLERANCE_PX;
  };
  useLayoutEffect(() => {
    if (isAtEnd.current) list.current?.scrollTo({ top: list.current.scrollHeight });
  });
  if (entries.length === 0) return <ScrollText className={styles.empty} aria-hidden />;
  return (
    <ol ref={list} className={styles.list} tabIndex={0} onScroll={(event) => rememberPlace(event.currentTarget)}>
      {entries.slice(-SHOWN_LINES).map(({ identity, message }) => (
        <ActivityRow key={identity} message={message} formatCurrency={formatCurrency} />
      ))}
    </ol>
  );
}

interface ActivityRowProps {
  message: ActivityMessage;
  formatCurrency: (amount: number) => string;
}

const ActivityRow = memo(function ActivityRow({ message, formatCurrency }: ActivityRowProps) {
  const t = useTexts('Activity', 'GameRoom');
  const words: ActivityWords = { t, hasText, formatCurrency };
  const text = formatActivityMessage(message, words);
  const { template, data = {} } = message;
  const timestamp = toText(data.timestamp);
  return (
    <li className={styles.row} title={text} data-game-info-activity-row={template}>
      <time className={styles.time} dateTime={timestamp ?? undefined}>
        {formatTime(timestamp)}
      </time>
      {template === 'playerAction' ? (
        <PlayerAction data={data} words={words} />
      ) : (
        <span className={styles.text} style={{ color: activityRowColor(message) }}>
          {template === 'winners' && listWinners(data).length > 0 ? <Winners data={data} words={words} /> : text}
        </span>
      )}
    </li>
  );
});

interface RowContentProps {
  data: Record<string, unknown>;
  words: ActivityWords;
}

function PlayerAction({ data, words }: RowContentProps) {
  const username = toText(data.username) ?? '';
  const amount = toFiniteNumber(data.amount) ?? 0;
  return (
    <>
      <span className={styles.action}>
        <b style={{ color: activityUserColor(username) }}>{username}</b> <i>→</i>{' '}
        <strong style={{ color: activityActionColor(data.action) }}>{formatActionLabel(data.action, words)}</strong>
      </span>
      {amount > 0 && <span className={styles.amount}>{words.formatCurrency(amount)}</span>}
    </>
  );
}

function Winners({ data, words }: RowContentProps) {
  return listWinners(data).map((winner, index) => (
    <Fragment key={index}>
      {index > 0 && <i> · </i>}
      {splitWinnerText(winner, words).map((piece) => (
        <span
          key={piece.kind + piece.text}
          className={styles[piece.kind]}
          style={piece.kind === 'username' ? { color: activityUserColor(piece.text) } : undefined}
        >
          {writePiece(piece)}
        </span>
      ))}
    </Fragment>
  ));
}

function formatTime(timestamp: string | null): string {
  const time = new Date(timestamp ?? '');
  return Number.isNaN(time.getTime()) ? '' : formatTimeOfDay(time);
}
