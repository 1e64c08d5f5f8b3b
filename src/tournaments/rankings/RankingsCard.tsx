/*
 * Draws one tournament as a list item: a head with its name, status and button, then its figures,
 * then its standings. Whether access is denied is worked out once and passed down. A locked card
 * keeps the public figures, but loses the hand count, the chip figures and the standings. Most
 * figures can be missing from the record and default to zero, and several lines are dropped at
 * zero.
 */
import ChartGantt from 'lucide-react/icons/chart-gantt';
import { memo } from 'react';
import { useTexts, type TextLookUp } from '../../i18n';
import { setDateApart } from '../../i18n/setApart';
import type { TournamentRankingsRecord } from '../../protocol/tournamentRankings';
import { IconButton } from '../../ui/IconButton';
import { Tooltip } from '../../ui/Tooltip';
import { isTournamentAccessDenied } from '../access/knowledge/accessDenial';
import { TournamentLockBadge } from '../access/view/TournamentLockBadge';
import { formatEntries } from '../record/playerCounts';
import { ChipAuditLine } from './ChipAuditLine';
import styles from './RankingsCard.module.css';
import { RankingsStatusBadge } from './RankingsStatusBadge';
import { RankingStatLine } from './RankingStatLine';
import { describeMoney, formatChips, formatMoment } from './rankingTexts';
import { StandingsTable } from './StandingsTable';

interface RankingsCardProps {
  tournament: TournamentRankingsRecord;
  userId: string;
  /**
   * Has to stay the same function between renders, or memo draws every card again. The lobby gets
   * it from useCallback.
   */
  onOpenProgression: (tournament: TournamentRankingsRecord) => void;
}

/** Statuses in which rebuys and add-ons can have been taken. */
const playedStatuses = ['running', 'paused', 'late_registration', 'completed'];

/** The server tells of one tournament or two at a time; the others' cards stay as they are. */
export const RankingsCard = memo(function RankingsCard({ tournament, userId, onOpenProgression }: RankingsCardProps) {
  const t = useTexts('Tournament');
  const { gameId, isFinal, status, tournamentName } = tournament;
  // Asked of the record itself, so a card changes its lock only when it is given a new record.
  const isLocked = isTournamentAccessDenied(tournament);
  // Serves as the tooltip and, with the tournament's name added, as the button's label. Without
  // the name the buttons of all cards would sound alike.
  const progressionText = t('Tournament:tooltips.viewProgression');
  return (
    <li className={styles.card}>
      <header className={styles.head}>
        <Tooltip content={tournamentName} followPointer>
          <h2 className={styles.name}>
            {tournamentName}
            {isFinal && ` ${t('Tournament:labels.final')}`}
          </h2>
        </Tooltip>
        <TournamentLockBadge {...tournament} gameId={gameId} tournamentName={tournamentName} />
        <RankingsStatusBadge status={status} />
        <Tooltip content={progressionText}>
          <IconButton
            label={`${progressionText}: ${tournamentName}`}
            size="small"
            onClick={() => onOpenProgression(tournament)}
          >
            <ChartGantt />
          </IconButton>
        </Tooltip>
      </header>
      <div className={styles.figures}>
        <PublicFigures tournament={tournament} isLocked={isLocked} />
        {!isLocked && <ChipFigures tournament={tournament} />}
      </div>
      <Standings tournament={tournament} userId={userId} isLocked={isLocked} />
    </li>
  );
});

/**
 * Drawn for locked tournaments too. The start line is the one that differs: locked, it has the
 * date alone, otherwise the date and the number of hands.
 */
function PublicFigures({ tournament, isLocked }: { tournament: TournamentRankingsRecord; isLocked: boolean }) {
  const t = useTexts('Tournament', 'GameRoom');
  const { buyIn, guaranteedPrizePool = 0, handCount = 0, lateRegistrationEndDate } = tournament;
  // The larger of the guaranteed and the collected pool is shown: 1,000 guaranteed and 800
  // collected give 1,000. The sources in the tooltip can therefore add up to less than the figure.
  const { maxPlayers = 0, playersRegistered = 0, prizePool, startTime } = tournament;
  const sources = describePrizePool(tournament, t);
  const start = formatMoment(startTime);
  return (
    <dl>
      <RankingStatLine label={t('Tournament:info.players')} value={formatEntries(playersRegistered, maxPlayers)} />
      <RankingStatLine
        label={t('Tournament:columns.start')}
        value={
          isLocked ? start : t('Tournament:rankings.startAndHands', { date: setDateApart(start), count: handCount })
        }
      />
      {lateRegistrationEndDate && (
        <RankingStatLine label={t('Tournament:info.lateRegEnd')} value={formatMoment(lateRegistrationEndDate)} />
      )}
      <RankingStatLine label={t('Tournament:info.buyIn')} value={describeMoney(buyIn)} />
      <RankingStatLine
        label={t('Tournament:info.prizePool')}
        value={describeMoney(guaranteedPrizePool > prizePool ? guaranteedPrizePool : prizePool)}
        color="#FFC107"
        tooltip={sources.length > 0 && sources.map((source) => <div key={source}>{source}</div>)}
      />
    </dl>
  );
}

/**
 * Registrations are listed even at zero and left out only when the record doesn't have them;
 * rebuys and add-ons need more than zero. Registrations of 0, rebuys of 50 and no add-ons give two
 * lines. An empty result means no tooltip.
 */
function describePrizePool(tournament: TournamentRankingsRecord, t: TextLookUp): string[] {
  const { collectedFromAddons = 0, collectedFromRebuys = 0, collectedFromRegistrations } = tournament;
  const describe = (label: string, money: number): string => `${label}: ${describeMoney(money)}`;
  return [
    ...(collectedFromRegistrations === undefined
      ? []
      : [describe(t('GameRoom:tournamentExtraInfo.stats.buyIns'), collectedFromRegistrations)]),
    ...(collectedFromRebuys > 0 ? [describe(t('Tournament:info.rebuys'), collectedFromRebuys)] : []),
    ...(collectedFromAddons > 0 ? [describe(t('Tournament:info.addons'), collectedFromAddons)] : []),
  ];
}

/**
 * Rendered only when the card isn't locked. The rebuy and add-on lines also need a status in which
 * play has begun.
 */
function ChipFigures({ tournament }: { tournament: TournamentRankingsRecord }) {
  const t = useTexts('Tournament');
  const { addonCount, collectedFromAddons, collectedFromRebuys, rebuyCount, status } = tournament;
  // The tooltip multiplies the stack by the registered players, as in 5,000 × 12 = 60,000. The
  // initial chips below are the record's own figure and don't come from this product. Without a
  // starting stack the line is left out.
  const { initialTotalChipBalance, playersRegistered = 0, startingChips = 0 } = tournament;
  // The list is in small letters, so the status is lowered first: RUNNING is found, REGISTRATION
  // is not.
  const wasPlayed = playedStatuses.includes(status.toLowerCase());
  return (
    <dl>
      {startingChips > 0 && (
        <RankingStatLine
          label={t('Tournament:info.startingStack')}
          value={formatChips(startingChips)}
          tooltip={`${formatChips(startingChips)} × ${playersRegistered} = ${formatChips(startingChips * playersRegistered)}`}
        />
      )}
      <RankingStatLine label={t('Tournament:info.initialChips')} value={formatChips(initialTotalChipBalance)} />
      <ChipAuditLine tournament={tournament} />
      {wasPlayed && (
        <>
          <ExtraChips
            label={t('Tournament:info.rebuys')}
            count={rebuyCount}
            money={collectedFromRebuys}
            color="#4caf50"
          />
          <ExtraChips
            label={t('Tournament:info.addons')}
            count={addonCount}
            money={collectedFromAddons}
            color="#2196f3"
          />
        </>
      )}
    </dl>
  );
}

/**
 * One line for rebuys or add-ons, with the count first and the money in brackets.
 */
function ExtraChips({
  label,
  count = 0,
  money = 0,
  color,
}: {
  label: string;
  count?: number;
  money?: number;
  color: string;
}) {
  // The money decides, not the count: 3 rebuys with no money collected draw nothing.
  if (money <= 0) return null;
  const value = (
    <>
      {count} <span className={styles.aside}>({describeMoney(money)})</span>
    </>
  );
  return <RankingStatLine label={label} value={value} color={color} />;
}

/**
 * The lock is tested first, so a locked tournament says so whether or not its record still has
 * rankings.
 */
function Standings({
  tournament,
  userId,
  isLocked,
}: {
  tournament: TournamentRankingsRecord;
  userId: string;
  isLocked: boolean;
}) {
  const t = useTexts('Tournament');
  const { rankings, status } = tournament;
  if (isLocked) return <p className={styles.empty}>{t('Tournament:rankings.locked')}</p>;
  if (rankings.length > 0) return <StandingsTable rankings={rankings} userId={userId} />;
  // Reached only with empty rankings. The two statuses before play point to the start; any other
  // says that there are none yet.
  const isToCome = status === 'REGISTRATION' || status === 'SCHEDULED';
  return (
    <p className={styles.empty}>{t(isToCome ? 'Tournament:rankings.afterStart' : 'Tournament:rankings.notYet')}</p>
  );
}
