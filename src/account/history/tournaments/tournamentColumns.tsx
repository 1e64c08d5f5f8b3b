/*
 * Describes the columns of the tournament list: for each its title key, its width, whether phones
 * leave it out, and how a cell is drawn from a row's tournament. `HistoryList` turns these into
 * grid columns and adds the sort buttons. The cells expect redacted items, in which the result
 * fields may be absent, and write `NOTHING` in place of a missing place or prize.
 */
import { useTexts } from '../../../i18n';
import { isTournamentAccessDenied } from '../../../tournaments/access/knowledge/accessDenial';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { TournamentLockBadge } from '../../../tournaments/access/view/TournamentLockBadge';
import { formatHistoryGain, formatHistoryMoney, isCancelledTournament, isGain, NOTHING } from '../data/historyFormat';
import type { TournamentHistoryItem } from '../data/historyRecords';
import type { TournamentHistoryColumn } from '../data/historySort';
import { CopyIdButton } from '../pieces/CopyIdButton';
import { TournamentStatusBadge } from '../pieces/HistoryBadge';
import { HistoryDate } from '../pieces/HistoryDate';
import type { HistoryListColumn } from '../pieces/HistoryList';
import styles from './tournamentColumns.module.css';
import type { TournamentRow } from './tournamentRows';

/** Of rows that are already as the player may see them. */
export const tournamentColumns: HistoryListColumn<TournamentRow, TournamentHistoryColumn>[] = [
  {
    id: 'id',
    textKey: 'History:columns.id',
    align: 'center',
    share: 0,
    minWidth: isMobileLayout ? 30 : 46,
    // No known access is passed here, unlike in the tab, because the redaction has already written
    // its outcome into the item. `isTabStop` comes from the grid and is handed to the button, the
    // only control in this cell.
    render: ({ tournament }, isTabStop) =>
      isTournamentAccessDenied(tournament) ? (
        <HiddenId />
      ) : (
        <CopyIdButton id={tournament.tournamentGameId} kind="tournament" isTabStop={isTabStop} />
      ),
  },
  {
    id: 'name',
    textKey: 'Tournament:columns.name',
    share: isMobileLayout ? 0.8 : 3,
    minWidth: isMobileLayout ? 38 : 70,
    render: ({ tournament }) => <Name tournament={tournament} />,
  },
  {
    id: 'status',
    textKey: 'Tournament:info.status',
    share: 0,
    minWidth: isMobileLayout ? 80 : 96,
    render: ({ tournament }) => <TournamentStatusBadge status={tournament.status} />,
  },
  {
    id: 'pos',
    textKey: 'History:columns.place',
    minWidth: 80,
    desktopOnly: true,
    // Left out on phones, as is the buy-in, to leave room for the other columns.
    render: ({ tournament }) => describePlace(tournament),
  },
  {
    id: 'buyin',
    textKey: 'History:columns.buyIn',
    minWidth: 90,
    desktopOnly: true,
    render: ({ tournament }) => formatHistoryMoney(tournament.buyIn),
  },
  {
    id: 'date',
    textKey: 'History:columns.date',
    minWidth: isMobileLayout ? 78 : 100,
    share: isMobileLayout ? 0 : 2,
    render: ({ tournament }) => <HistoryDate time={tournament.startTime} />,
  },
  {
    id: 'prize',
    textKey: 'History:columns.prize',
    align: 'end',
    minWidth: isMobileLayout ? 65 : 62,
    render: ({ tournament }) => <Prize tournament={tournament} />,
  },
];

/**
 * As an image with a label, the sign is read out as the text "hidden" stands for in the lookup,
 * not as a bare character.
 */
function HiddenId() {
  const t = useTexts('History');
  return (
    <span role="img" aria-label={t('History:copy.hidden')}>
      {NOTHING}
    </span>
  );
}

interface CellProps {
  tournament: TournamentHistoryItem;
}

/**
 * The fallback name goes to the badge too, so both speak of the tournament alike. The badge needs
 * an id and is left out without one. `gameId` and `tournamentName` stand after the spread, so they
 * win over fields of the same name in the item.
 */
function Name({ tournament }: CellProps) {
  const t = useTexts('Notifications');
  const { tournamentGameId } = tournament;
  const name = tournament.name ?? t('Notifications:tournament.defaultName');
  return (
    <>
      <span className={styles.name}>{name}</span>
      {tournamentGameId && (
        <TournamentLockBadge {...tournament} gameId={tournamentGameId} tournamentName={name} className={styles.lock} />
      )}
    </>
  );
}

function Prize({ tournament }: CellProps) {
  // A redacted item has no `user`, so the chain ends in `undefined` and the cell shows `NOTHING`.
  const prize = tournament.user?.prize;
  return isGain(prize) ? <span className={styles.prize}>{formatHistoryGain(prize)}</span> : NOTHING;
}

/** "#3/120" */
function describePlace(tournament: TournamentHistoryItem): string {
  const { totalPlayers, user } = tournament;
  // A cancelled tournament has no place to show, even if a position was recorded. The type test
  // covers a missing user, a missing position and null at once.
  if (isCancelledTournament(tournament) || typeof user?.position !== 'number') return NOTHING;
  // Position 3 of 120 gives "#3/120". If the number of players is missing or 0, only "#3" is left.
  return totalPlayers ? `#${user.position}/${totalPlayers}` : `#${user.position}`;
}
