import { useQuery } from '@tanstack/react-query';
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

const RANKING_WIDTHS = '56px minmax(0, 1fr) minmax(80px, auto)';
const rankingColumns = ['Rank', 'Player', 'Prize'];

interface TournamentResultDetailsProps {
  userId: string;
  /** One that the player may see. */
  tournament: TournamentHistoryItem;
  onBack: () => void;
}

export function TournamentResultDetails({ onBack, tournament, userId }: TournamentResultDetailsProps) {
  const { gameType, name, startTime, status, tournamentGameId, user } = tournament;
  const isCancelled = isCancelledTournament(tournament);
  return (
    <HistoryDetails
      title={name ?? 'Tournament'}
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
        <p className={styles.note}>Eliminated {formatHistoryDateTime(user.eliminatedAt)}</p>
      )}
      <ExtraChips rebuys={user?.rebuyCount ?? 0} addons={user?.addonCount ?? 0} />
      <HistorySection title="Leaderboard">
        <Leaderboard tournamentGameId={tournamentGameId ?? ''} userId={userId} />
      </HistorySection>
    </HistoryDetails>
  );
}

function TournamentSummary({ tournament }: { tournament: TournamentHistoryItem }) {
  const { buyIn, entryFee, prizePool, totalHandCount, totalPlayers, tournamentGameId } = tournament;
  return (
    <HistorySection>
      <HistoryIdLine label="Tournament ID" id={tournamentGameId} copyLabel="tournament" />
      <div className={styles.facts}>
        <HistoryStat label="Buy-in" value={formatHistoryMoney(buyIn)} />
        {entryFee !== null && entryFee > 0 && <HistoryStat label="Entry Fee" value={formatHistoryMoney(entryFee)} />}
        {typeof prizePool === 'number' && <HistoryStat label="Prize Pool" value={formatHistoryMoney(prizePool)} />}
        {typeof totalPlayers === 'number' && <HistoryStat label="Players" value={totalPlayers} />}
        {typeof totalHandCount === 'number' && <HistoryStat label="Hands" value={totalHandCount} />}
      </div>
    </HistorySection>
  );
}

interface OwnResultProps {
  tournament: TournamentHistoryItem;
  isCancelled: boolean;
}

function OwnResult({ isCancelled, tournament: { totalPlayers, user } }: OwnResultProps) {
  const position = isCancelled ? null : (user?.position ?? null);
  const prize = isCancelled ? null : (user?.prize ?? null);
  return (
    <HistorySection title="Your Result" isWin={isGain(prize)}>
      <HistoryTable label="Your Result" columns={rankingColumns} widths={RANKING_WIDTHS}>
        <HistoryTableRow>
          <HistoryTableCell>{describeRank(position)}</HistoryTableCell>
          <HistoryTableCell>
            {user?.username ?? NOTHING}
            {position !== null && typeof totalPlayers === 'number' && (
              <span className={styles.field}>out of {totalPlayers} players</span>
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
  if (rebuys <= 0 && addons <= 0) return null;
  return (
    <HistorySection>
      <div className={styles.facts}>
        {rebuys > 0 && <HistoryStat label="Rebuys" value={rebuys} />}
        {addons > 0 && <HistoryStat label="Add-ons" value={addons} />}
      </div>
    </HistorySection>
  );
}

function Leaderboard({ tournamentGameId, userId }: { tournamentGameId: string; userId: string }) {
  const { data: entries = [], isError, isPending } = useQuery(tournamentLeaderboardQuery(tournamentGameId));
  if (isPending) return <p className={styles.note}>Loading leaderboard...</p>;
  if (isError) return <p className={styles.note}>Leaderboard not available.</p>;
  if (entries.length === 0) return <p className={styles.note}>Leaderboard not available yet.</p>;
  return (
    <HistoryTable label="Leaderboard" columns={rankingColumns} widths={RANKING_WIDTHS}>
      {entries.map(({ position, prize, userId: playerId, username }, index) => {
        const isOwn = playerId === userId;
        const name = username ?? playerId ?? `Player ${index + 1}`;
        return (
          <HistoryTableRow key={index} isOwn={isOwn}>
            <HistoryTableCell>{describeRank(position)}</HistoryTableCell>
            <HistoryTableCell>{isOwn ? `${name} (you)` : name}</HistoryTableCell>
            <HistoryTableCell>
              <Prize prize={prize} />
            </HistoryTableCell>
          </HistoryTableRow>
        );
      })}
    </HistoryTable>
  );
}

function describeRank(position: number | null): string {
  return position === null ? NOTHING : `#${position}`;
}

function Prize({ prize }: { prize: number | null }) {
  return isGain(prize) ? <HistoryAmount amount={prize} /> : NOTHING;
}

