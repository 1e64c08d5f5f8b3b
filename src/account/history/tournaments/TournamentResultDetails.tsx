/*
 * Draws the details of one tournament: a summary, the player's own result, any rebuys and add-ons,
 * and the leaderboard. All but the leaderboard comes from the history item handed in; the
 * leaderboard has its own query and its own loading, failure and empty texts, so the rest is
 * readable before it arrives. The own result and the leaderboard share their columns, their widths
 * and the way ranks and prizes are written.
 */
import { useQuery } from '@tanstack/react-query';
import { useTexts } from '../../../i18n';
import {
  formatHistoryDateTime,
  formatHistoryMoney,
  isCancelledTournament,
  isGain,
  NOTHING,
} from '../data/historyFormat';
import { tournamentLeaderboardQuery } from '../data/historyQueries';
import type { TournamentHistoryItem } from '../data/historyRecords';
import { GameTypeBadge, TournamentStatusBadge } from '../pieces/HistoryBadge';
import { HistoryAmount } from '../pieces/HistoryAmount';
import { HistoryDetails } from '../pieces/HistoryDetails';
import { HistorySection } from '../pieces/HistorySection';
import { HistoryIdLine, HistoryStat } from '../pieces/HistorySummary';
import { HistoryTable, HistoryTableCell, HistoryTableRow } from '../pieces/HistoryTable';
import styles from './TournamentResultDetails.module.css';

/**
 * One track for each ranking column. The minimum of 0 lets the player's column shrink below the
 * length of a name, so that a long one doesn't push the prize out.
 */
const RANKING_WIDTHS = '56px minmax(0, 1fr) minmax(80px, auto)';
/**
 * Text keys in the order of the cells: a row of the own result or the leaderboard has to give
 * rank, player and prize in just this order.
 */
const rankingColumns = ['History:result.rank', 'Tournament:players.player', 'History:columns.prize'];

interface TournamentResultDetailsProps {
  userId: string;
  /** One that the player may see. */
  tournament: TournamentHistoryItem;
  onBack: () => void;
}

export function TournamentResultDetails({ onBack, tournament, userId }: TournamentResultDetailsProps) {
  const t = useTexts('History', 'Tournament', 'GameRoom');
  const { gameType, name, startTime, status, tournamentGameId, user } = tournament;
  // Worked out once and handed to `OwnResult`, so that the place, the prize and the note on
  // elimination disappear together when a tournament was cancelled.
  const isCancelled = isCancelledTournament(tournament);
  return (
    <HistoryDetails
      title={name ?? t('Notifications:tournament.defaultName')}
      subtitle={formatHistoryDateTime(startTime)}
      rightContent={
        <>
          {gameType && <GameTypeBadge gameType={gameType} />}
          <TournamentStatusBadge status={status} />
        </>
      }
      onBack={onBack}
    >
      <TournamentSummary tournament={tournament} />
      <OwnResult tournament={tournament} isCancelled={isCancelled} />
      {user?.eliminatedAt && !isCancelled && (
        <p className={styles.note}>
          {t('History:result.eliminated', { time: formatHistoryDateTime(user.eliminatedAt) })}
        </p>
      )}
      <ExtraChips rebuys={user?.rebuyCount ?? 0} addons={user?.addonCount ?? 0} />
      <HistorySection title={t('History:result.leaderboard')}>
        <Leaderboard tournamentGameId={tournamentGameId ?? ''} userId={userId} />
      </HistorySection>
    </HistoryDetails>
  );
}

/**
 * The card's facts come and go with the data. An entry fee of 0 is left out, but a prize pool or
 * player count of 0 is shown, since for these only the type is tested.
 */
function TournamentSummary({ tournament }: { tournament: TournamentHistoryItem }) {
  const t = useTexts('History', 'Tournament', 'GameRoom');
  const { buyIn, entryFee, prizePool, totalHandCount, totalPlayers, tournamentGameId } = tournament;
  return (
    <HistorySection>
      <HistoryIdLine label={t('History:result.tournamentId')} id={tournamentGameId} kind="tournament" />
      <div className={styles.facts}>
        <HistoryStat label={t('History:columns.buyIn')} value={formatHistoryMoney(buyIn)} />
        {entryFee !== null && entryFee > 0 && (
          <HistoryStat label={t('History:result.entryFee')} value={formatHistoryMoney(entryFee)} />
        )}
        {typeof prizePool === 'number' && (
          <HistoryStat
            label={t('GameRoom:tournamentExtraInfo.stats.prizePool')}
            value={formatHistoryMoney(prizePool)}
          />
        )}
        {typeof totalPlayers === 'number' && <HistoryStat label={t('Tournament:info.players')} value={totalPlayers} />}
        {typeof totalHandCount === 'number' && <HistoryStat label={t('History:result.hands')} value={totalHandCount} />}
      </div>
    </HistorySection>
  );
}

interface OwnResultProps {
  tournament: TournamentHistoryItem;
  isCancelled: boolean;
}

/**
 * For a cancelled tournament the place and prize count as unknown even if the record has them,
 * which also keeps the size of the field out of the player's cell. The username stays.
 */
function OwnResult({ isCancelled, tournament: { totalPlayers, user } }: OwnResultProps) {
  const t = useTexts('History', 'Tournament', 'GameRoom');
  const position = isCancelled ? null : (user?.position ?? null);
  const prize = isCancelled ? null : (user?.prize ?? null);
  // The same test that decides whether `Prize` shows an amount also frames the card, so the two
  // can't disagree.
  return (
    <HistorySection title={t('History:result.own')} isWin={isGain(prize)}>
      <HistoryTable
        label={t('History:result.own')}
        columns={rankingColumns.map((textKey) => t(textKey))}
        widths={RANKING_WIDTHS}
      >
        <HistoryTableRow>
          <HistoryTableCell>{describeRank(position)}</HistoryTableCell>
          <HistoryTableCell>
            {user?.username ?? NOTHING}
            {position !== null && typeof totalPlayers === 'number' && (
              <span className={styles.field}>{t('History:result.field', { count: totalPlayers })}</span>
            )}
          </HistoryTableCell>
          <HistoryTableCell>
            <Prize prize={prize} />
          </HistoryTableCell>
        </HistoryTableRow>
      </HistoryTable>
    </HistorySection>
  );
}

function ExtraChips({ addons, rebuys }: { addons: number; rebuys: number }) {
  const t = useTexts('Tournament');
  // Without this, a tournament with neither would get an empty card. With 2 rebuys and 0 add-ons,
  // the card shows the rebuys alone.
  if (rebuys <= 0 && addons <= 0) return null;
  return (
    <HistorySection>
      <div className={styles.facts}>
        {rebuys > 0 && <HistoryStat label={t('Tournament:info.rebuys')} value={rebuys} />}
        {addons > 0 && <HistoryStat label={t('Tournament:info.addons')} value={addons} />}
      </div>
    </HistorySection>
  );
}

function Leaderboard({ tournamentGameId, userId }: { tournamentGameId: string; userId: string }) {
  const t = useTexts('History', 'Tournament', 'GameRoom');
  // The query runs under the tournament's id, which the caller replaces with an empty text when it
  // is null.
  const { data: entries = [], isError, isPending } = useQuery(tournamentLeaderboardQuery(tournamentGameId));
  // The order of the three checks matters: `entries` is an empty list as long as there is no data,
  // so testing its length first would say "not yet" while loading and after a failure.
  if (isPending) return <p className={styles.note}>{t('History:result.loading')}</p>;
  if (isError) return <p className={styles.note}>{t('History:result.unavailable')}</p>;
  if (entries.length === 0) return <p className={styles.note}>{t('History:result.notYet')}</p>;
  return (
    <HistoryTable
      label={t('History:result.leaderboard')}
      columns={rankingColumns.map((textKey) => t(textKey))}
      widths={RANKING_WIDTHS}
    >
      {entries.map(({ position, prize, userId: playerId, username }, index) => {
        // Compared by id, as a name may be missing.
        const isOwn = playerId === userId;
        // Falls back from the name to the id, then to a number by place in the list: the entry at
        // index 4 without either becomes player 5.
        const name = username ?? playerId ?? t('History:hand.player', { number: index + 1 });
        // The index is the key because an entry's position and id may both be missing, and tied
        // players could share a position.
        return (
          <HistoryTableRow key={index} isOwn={isOwn}>
            <HistoryTableCell>{describeRank(position)}</HistoryTableCell>
            <HistoryTableCell>{isOwn ? t('GameRoom:seat.you', { name }) : name}</HistoryTableCell>
            <HistoryTableCell>
              <Prize prize={prize} />
            </HistoryTableCell>
          </HistoryTableRow>
        );
      })}
    </HistoryTable>
  );
}

/**
 * 3 becomes "#3". Only null counts as no rank, so a 0 would be written as "#0".
 */
function describeRank(position: number | null): string {
  return position === null ? NOTHING : `#${position}`;
}

/**
 * Whatever `isGain` turns down, a missing prize included, shows the same sign as an unknown rank.
 */
function Prize({ prize }: { prize: number | null }) {
  return isGain(prize) ? <HistoryAmount amount={prize} /> : NOTHING;
}
