import type { TextLookUp } from '../../../i18n';
import { formatHistoryMonth, isCompletedTournament, parseHistoryDate } from '../data/historyFormat';
import type { TournamentHistoryItem } from '../data/historyRecords';
import type { HistoryRow } from '../pieces/HistoryList';

interface MonthHeading {
  label: string;
  count: number;
}

export interface TournamentRow extends HistoryRow {
  tournament: TournamentHistoryItem;
  /** Then this row is the heading of those that follow, of which the tournament is the first. */
  month?: MonthHeading;
}

/** In the server's order; with a heading wherever another month begins, if they are in the order of time. */
export function toTournamentRows(
  tournaments: readonly TournamentHistoryItem[],
  byMonth: boolean,
  t: TextLookUp,
): TournamentRow[] {
  const rows: TournamentRow[] = [];
  let lastMonth: string | null = null;
  let heading: MonthHeading = { label: '', count: 0 };
  for (const [index, tournament] of tournaments.entries()) {
    const month = byMonth ? formatHistoryMonth(parseHistoryDate(tournament.startTime), t) : null;
    if (month !== null && month !== lastMonth) {
      heading = { label: month, count: 0 };
      rows.push({ key: `month-${index}`, isShaded: false, canOpen: false, tournament, month: heading });
    }
    lastMonth = month;
    heading.count += 1;
    rows.push({
      key: String(index),
      isShaded: index % 2 === 1,
      canOpen: isCompletedTournament(tournament),
      tournament,
    });
  }
  return rows;
}
