/*
 * Draws the detail pane beside the timeline. ProgressionEventDetail shows a hint while nothing is
 * selected, and otherwise a header with the look of the event's type above its content.
 * EventContent picks the component for that content by type, so each of them receives an event
 * already narrowed to its own fields. The small pieces at the end are shared by these components
 * and carry only layout and colour.
 */
import ArrowRight from 'lucide-react/icons/arrow-right';
import Star from 'lucide-react/icons/star';
import Trophy from 'lucide-react/icons/trophy';
import Users from 'lucide-react/icons/users';
import type { CSSProperties, ReactNode } from 'react';
import { formatShortDollars } from '../../../figures/money';
import { useTexts } from '../../../i18n';
import { formatChips, formatEventTime } from '../rankingTexts';
import { describeReason } from './describeEntry';
import styles from './ProgressionEventDetail.module.css';
import { getProgressionEventLook, progressionEventLabel } from './progressionLooks';
import type { EventOf, GroupedMoves, MoveEvent, TimelineEntry } from './timeline';

/** Everything about one event of the timeline. */
export function ProgressionEventDetail({ event }: { event: TimelineEntry | undefined }) {
  const t = useTexts('Tournament');
  // Has to come before the first use of event, which is undefined while no entry is selected.
  if (!event) return <p className={styles.hint}>{t('Tournament:tableStructure.selectEvent')}</p>;
  const { color, Icon } = getProgressionEventLook(event.type);
  // A group has no label in the table of looks, so its title is built from the number of moves.
  // The card of the same group puts the reason in that place.
  const title =
    event.type === 'grouped_moves'
      ? t('Tournament:tableStructure.playersMoved', { note: event.moves.length })
      : progressionEventLabel(event.type, t);
  return (
    <section className={styles.detail} style={{ '--event-color': color } as CSSProperties}>
      <header className={styles.head}>
        <Icon />
        <h3>{title}</h3>
        <time>{formatEventTime(event.timestamp)}</time>
      </header>
      <EventContent event={event} />
    </section>
  );
}

/**
 * Inside a case TypeScript knows the fields that the chosen component needs. A type added to the
 * timeline falls to the default until it gets a case of its own.
 */
function EventContent({ event }: { event: TimelineEntry }) {
  const t = useTexts('Tournament');
  switch (event.type) {
    case 'tournament_start':
      return <Start event={event} />;
    case 'player_move':
      return <Move event={event} />;
    case 'player_elimination':
      return <Elimination event={event} />;
    case 'final_table_formed':
      return <FinalTable event={event} />;
    case 'tournament_end':
      return <End event={event} />;
    case 'grouped_moves':
      return <Moves event={event} />;
    // Table breaks, openings and merges end up here, as do types that this client does not know.
    // Only the two counts are read, which the card shows for every entry as well.
    default:
      return (
        <p>
          {t('Tournament:info.players')}: {event.playersRemaining} | {t('Tournament:tables.table')}:{' '}
          {event.tablesActive}
        </p>
      );
  }
}

/**
 * One box per table, with tables and players in the order in which the event lists them.
 */
function Start({ event }: { event: EventOf<'tournament_start'> }) {
  const t = useTexts('Tournament');
  return (
    <>
      <h4>{t('Tournament:tableStructure.initialAssignments')}</h4>
      <div className={styles.tables}>
        {event.tables.map(({ players, tableId, tableNumber }) => (
          <Box key={tableId} title={t('Tournament:tableStructure.table', { table: tableNumber })}>
            {players.map(({ chips, playerId, seatNumber, username }) => (
              <p key={playerId}>
                {t('Tournament:tableStructure.seat', { seat: seatNumber })}: <strong>{username}</strong> (
                {formatChips(chips)})
              </p>
            ))}
          </Box>
        ))}
      </div>
    </>
  );
}

/**
 * The target box names table and seat, the source box only the table.
 */
function Move({ event }: { event: MoveEvent }) {
  const t = useTexts('Tournament');
  return (
    <>
      <Person name={event.username} />
      <div className={styles.way}>
        <Box title={t('Tournament:tableStructure.from')} color="#ff7468">
          {t('Tournament:tableStructure.table', { table: event.fromTableNumber })}
        </Box>
        <ArrowRight aria-hidden />
        <Box title={t('Tournament:tableStructure.to')} color="#66d06b">
          {t('Tournament:tableStructure.tableAndSeat', { table: event.toTableNumber, seat: event.toSeatNumber })}
        </Box>
      </div>
      <Figure label={t('Tournament:players.chips')}>{formatChips(event.chips)}</Figure>
      <Figure label={t('Tournament:tableStructure.reason')}>
        <Tag>{describeReason(event.reason, t)}</Tag>
      </Figure>
    </>
  );
}

/**
 * Everyone credited with the knock-out is listed here, while the card and the eliminations tab
 * name only the first. An empty list drops the whole figure, label included.
 */
function Elimination({ event }: { event: EventOf<'player_elimination'> }) {
  const t = useTexts('Tournament');
  return (
    <>
      <Person name={event.username} />
      <Tag color="#ff7468">{t('Tournament:tableStructure.finished', { position: event.position })}</Tag>
      <Figure label={t('Tournament:tables.table')}>
        {t('Tournament:tableStructure.table', { table: event.tableNumber })}
      </Figure>
      <Figure label={t('Tournament:tableStructure.chipsLost')}>{formatChips(event.chipsLost)}</Figure>
      {event.eliminatedBy.length > 0 && (
        <Figure label={t('Tournament:tableStructure.eliminatedBy')}>
          {event.eliminatedBy.map(({ playerId, username }) => (
            <Tag key={playerId}>{username}</Tag>
          ))}
        </Figure>
      )}
    </>
  );
}

function FinalTable({ event }: { event: EventOf<'final_table_formed'> }) {
  const t = useTexts('Tournament');
  // Most chips first, and the number before each name is the place in this order: stacks of 900,
  // 4000 and 1500 are listed as 4000, 1500, 900. toSorted makes a copy, so the event keeps its own
  // order for other readers.
  const players = event.players.toSorted((one, other) => other.chips - one.chips);
  return (
    <>
      <span className={styles.emblem} data-size="medium">
        <Star aria-hidden />
      </span>
      <p className={styles.headline}>{t('Tournament:tableStructure.finalTableFormed')}</p>
      <p className={styles.caption}>
        {t('Tournament:tableStructure.finalTableSize', { table: event.tableNumber, count: players.length })}
      </p>
      <h4>{t('Tournament:tableStructure.chipCounts')}</h4>
      <ol className={styles.counts}>
        {players.map(({ chips, playerId, username }, index) => (
          <li key={playerId}>
            <span>{index + 1}.</span>
            <span>{username}</span>
            <strong>{formatChips(chips)}</strong>
          </li>
        ))}
      </ol>
    </>
  );
}

function End({ event }: { event: EventOf<'tournament_end'> }) {
  const t = useTexts('Tournament');
  return (
    <>
      <span className={styles.emblem} data-size="large">
        <Trophy aria-hidden />
      </span>
      <p className={styles.headline}>{t('Tournament:tableStructure.wins', { name: event.winnerUsername })}</p>
      <Tag color="#66d06b">{formatShortDollars(event.winnerPrize)}</Tag>
      <Figure label={t('Tournament:tableStructure.duration')}>
        {t('Tournament:tableStructure.minutes', { minutes: event.durationMinutes })}
      </Figure>
    </>
  );
}

/**
 * Splits a group by destination: one box per table, and inside it those who moved there, each with
 * the table they left and their chips. The reason stands once above the boxes, as it belongs to
 * the group.
 */
function Moves({ event }: { event: GroupedMoves }) {
  const t = useTexts('Tournament');
  // Moves to tables 10, 9 and 10 give 9, 10. The Set drops the repeat, and the comparison by
  // number is needed because sort without it compares as text and would put 10 before 9. Sorting
  // in place touches only the array that the spread has just made.
  const destinations = [...new Set(event.moves.map((move) => move.toTableNumber))].sort((one, other) => one - other);
  return (
    <>
      <span className={styles.disc}>
        <Users aria-hidden />
      </span>
      <p className={styles.headline}>
        {t('Tournament:tableStructure.playersMovedCount', { count: event.moves.length })}
      </p>
      <Tag>{describeReason(event.reason, t)}</Tag>
      {destinations.map((destination) => (
        <Box key={destination} title={`→ ${t('Tournament:tableStructure.table', { table: destination })}`}>
          {event.moves
            .filter((move) => move.toTableNumber === destination)
            .map(({ chips, fromTableNumber, playerId, username }) => (
              <p key={playerId} className={styles.move}>
                <strong>{username}</strong>
                <span>{t('Tournament:tableStructure.fromTable', { table: fromTableNumber })}</span>
                <span>{formatChips(chips)}</span>
              </p>
            ))}
        </Box>
      ))}
    </>
  );
}

/**
 * The disc with the initial is hidden from screen readers, since the full name follows. An empty
 * name leaves the disc empty, because charAt(0) then gives an empty string.
 */
function Person({ name }: { name: string }) {
  return (
    <>
      <span className={styles.disc} aria-hidden>
        {name.charAt(0).toUpperCase()}
      </span>
      <p className={styles.headline}>{name}</p>
    </>
  );
}

/**
 * Without a colour the inline style sets nothing, and the heading keeps what the stylesheet gives
 * it.
 */
function Box({ title, color, children }: { title: string; color?: string; children: ReactNode }) {
  return (
    <div className={styles.box}>
      <h5 style={{ color }}>{title}</h5>
      {children}
    </div>
  );
}

function Figure({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div className={styles.figure}>
      <span>{label}</span>
      <strong>{children}</strong>
    </div>
  );
}

/**
 * The colour goes to CSS as --tag-color, so the stylesheet decides where it is used. Reasons and
 * names take the default.
 */
function Tag({ color = '#5fd4c9', children }: { color?: string; children: ReactNode }) {
  return (
    <span className={styles.tag} style={{ '--tag-color': color } as CSSProperties}>
      {children}
    </span>
  );
}
