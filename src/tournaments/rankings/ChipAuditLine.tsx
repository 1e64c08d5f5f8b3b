import CircleCheck from 'lucide-react/icons/circle-check';
import CircleX from 'lucide-react/icons/circle-x';
import { useTexts } from '../../i18n';
import type { TournamentRankingsRecord } from '../../protocol/tournamentRankings';
import styles from './ChipAuditLine.module.css';
import { computeChipAudit, type ChipAudit } from './rankingsRules';
import { RankingStatLine } from './RankingStatLine';
import { formatChips } from './rankingTexts';

/** The chips in play. Once it is over, also whether they add up. */
export function ChipAuditLine({ tournament }: { tournament: TournamentRankingsRecord }) {
  const t = useTexts('Tournament');
  const audit = computeChipAudit(tournament);
  const isAudited = audit.isFinished && audit.showsGrowth;
  const value = (
    <>
      {formatChips(tournament.currentTotalChipBalance)}
      {isAudited && <span className={styles.growth}>+{formatChips(audit.growth)}</span>}
      {isAudited && audit.hasExtraChips && <Verdict isVerified={audit.isVerified} />}
    </>
  );
  return (
    <RankingStatLine
      label={t('Tournament:info.currentChips')}
      value={value}
      tooltip={isAudited && <Calculation tournament={tournament} audit={audit} />}
    />
  );
}

function Verdict({ isVerified }: { isVerified: boolean }) {
  return isVerified ? (
    <CircleCheck className={styles.verified} aria-label="Verified" />
  ) : (
    <CircleX className={styles.wrong} aria-label="Not verified" />
  );
}

function Calculation({ tournament, audit }: { tournament: TournamentRankingsRecord; audit: ChipAudit }) {
  const { addOns, difference, expected, hasExtraChips, isVerified, rebuys } = audit;
  return (
    <div className={styles.calculation}>
      <p>Initial: {formatChips(tournament.initialTotalChipBalance)}</p>
      {rebuys.total > 0 && (
        <p className={styles.rebuys}>
          + Rebuys: {rebuys.count} × {formatChips(rebuys.chips)} = {formatChips(rebuys.total)}
        </p>
      )}
      {addOns.total > 0 && (
        <p className={styles.addOns}>
          + Add-ons: {addOns.count} × {formatChips(addOns.chips)} = {formatChips(addOns.total)}
        </p>
      )}
      <p className={styles.expected}>Expected: {formatChips(expected)}</p>
      <p>Actual: {formatChips(tournament.currentTotalChipBalance)}</p>
      {hasExtraChips && isVerified && <p className={styles.rebuys}>✓ Verified</p>}
      {hasExtraChips && !isVerified && <p className={styles.wrong}>✗ Difference: {formatChips(difference)}</p>}
    </div>
  );
}
