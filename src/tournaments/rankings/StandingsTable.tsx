/*
 * Draws the standings of a tournament as a table with a fixed head and a scrolling body. The rows
 * are sorted once per rankings array, and VirtualList then asks for a StandingsRow by index. That
 * row is memoised, so it is drawn again only when its row object, index or own-player mark
 * changes. The viewer's row is found by comparing user ids.
 */
import { memo, useMemo } from 'react';
import { useTexts } from '../../i18n';
import type { TournamentRankingsRow } from '../../protocol/tournamentRankings';
import { VirtualList } from '../../ui/VirtualList';
import { sortStandings } from './rankingsRules';
import { formatChips, formatMoment } from './rankingTexts';
import styles from './StandingsTable.module.css';

const ROW_HEIGHT = 24;
/**
 * Pixels. Five rows take 5 * 24 = 120 and the list shrinks to fit them; seven would need 168, so
 * it stays at 154.
 */
const LIST_HEIGHT = 154;

export function StandingsTable({ rankings, userId }: { rankings: readonly TournamentRankingsRow[]; userId: string }) {
  const t = useTexts('Tournament');
  const rows = useMemo(() => sortStandings(rankings), [rankings]);
  return (
    <div className={styles.table}>
      <div className={styles.head} aria-hidden>
        <span>#</span>
        <span>{t('Tournament:players.player')}</span>
        <span>{t('Tournament:players.chips')}</span>
        <span>{t('Tournament:rankings.columns.registered')}</span>
        <span>{t('Tournament:rankings.columns.chipsBefore')}</span>
        <span>{t('Tournament:rankings.columns.eliminated')}</span>
      </div>
      <div style={{ height: Math.min(rows.length * ROW_HEIGHT, LIST_HEIGHT) }}>
        <VirtualList
          label={t('Tournament:info.rankings')}
          items={rows}
          itemKey={(row) => row.userId || rows.indexOf(row)}
          itemHeight={ROW_HEIGHT}
          renderItem={(row, index) => <StandingsRow row={row} index={index} isOwn={row.userId === userId} />}
        />
      </div>
    </div>
  );
}

const StandingsRow = memo(function StandingsRow({
  row,
  index,
  isOwn,
}: {
  row: TournamentRankingsRow;
  index: number;
  isOwn: boolean;
}) {
  const { balance, chipsBeforeElimination, eliminationTime, position, rank, registrationTime, username } = row;
  // A zero or missing position gives way to rank, and then to the place in the sorted list: with
  // neither set, index 4 shows 5. The podium style goes by this result.
  const place = position || rank || index + 1;
  return (
    <div
      className={styles.row}
      data-even={index % 2 === 0 || undefined}
      data-own={isOwn || undefined}
      data-out={eliminationTime !== null || undefined}
    >
      <span className={place <= 3 ? styles.podium : undefined}>{place}</span>
      <span className={styles.name} title={username}>
        {username}
      </span>
      <span className={styles.balance}>{formatChips(balance)}</span>
      <span>{formatMoment(registrationTime)}</span>
      <span>{formatChips(chipsBeforeElimination)}</span>
      <span>{formatMoment(eliminationTime)}</span>
    </div>
  );
});
