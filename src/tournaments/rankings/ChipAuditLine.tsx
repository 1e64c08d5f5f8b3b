/*
 * Draws the line with a tournament's current chips and, once it is over, the check of that total.
 * The audit is computed once per render and given to both the mark beside the figure and the
 * calculation in the tooltip, so the two can't disagree. Until the tournament is finished and has
 * growth to show, the line is the bare total without a tooltip.
 */
import CircleCheck from 'lucide-react/icons/circle-check';
import CircleX from 'lucide-react/icons/circle-x';
import { useTexts } from '../../i18n';
import { setApart } from '../../i18n/setApart';
import type { TournamentRankingsRecord } from '../../protocol/tournamentRankings';
import styles from './ChipAuditLine.module.css';
import { computeChipAudit, type ChipAudit } from './rankingsRules';
import { RankingStatLine } from './RankingStatLine';
import { formatChips } from './rankingTexts';

/** The chips in play. Once it is over, also whether they add up. */
export function ChipAuditLine({ tournament }: { tournament: TournamentRankingsRecord }) {
  const t = useTexts('Tournament');
  const audit = computeChipAudit(tournament);
  // Both conditions are needed for the growth and the tooltip. The mark also needs extra chips, so
  // growth can stand there without a verdict.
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

/**
 * The icon stands without text, so its label is what a screen reader has to go by.
 */
function Verdict({ isVerified }: { isVerified: boolean }) {
  const t = useTexts('Tournament');
  return isVerified ? (
    <CircleCheck className={styles.verified} aria-label={t('Tournament:rankings.audit.verified')} />
  ) : (
    <CircleX className={styles.wrong} aria-label={t('Tournament:rankings.audit.notVerified')} />
  );
}

/**
 * Goes from the initial chips by way of rebuys and add-ons to the expected and the actual total. A
 * kind with a total of zero gets no line. The closing line needs extra chips: it confirms the sum
 * or names the difference, never both.
 */
function Calculation({ tournament, audit }: { tournament: TournamentRankingsRecord; audit: ChipAudit }) {
  const t = useTexts('Tournament');
  const { addOns, difference, expected, hasExtraChips, isVerified, rebuys } = audit;
  return (
    <div className={styles.calculation}>
      <p>{t('Tournament:rankings.audit.initial', { chips: formatChips(tournament.initialTotalChipBalance) })}</p>
      {rebuys.total > 0 && (
        <p className={styles.rebuys}>{t('Tournament:rankings.audit.rebuys', { sum: formatSum(rebuys) })}</p>
      )}
      {addOns.total > 0 && (
        <p className={styles.addOns}>{t('Tournament:rankings.audit.addons', { sum: formatSum(addOns) })}</p>
      )}
      <p className={styles.expected}>{t('Tournament:rankings.audit.expected', { chips: formatChips(expected) })}</p>
      <p>{t('Tournament:rankings.audit.actual', { chips: formatChips(tournament.currentTotalChipBalance) })}</p>
      {hasExtraChips && isVerified && <p className={styles.rebuys}>✓ {t('Tournament:rankings.audit.verified')}</p>}
      {hasExtraChips && !isVerified && (
        <p className={styles.wrong}>
          ✗ {t('Tournament:rankings.audit.difference', { chips: formatChips(difference) })}
        </p>
      )}
    </div>
  );
}

/** "3 × 1,000 = 3,000" */
function formatSum({ chips, count, total }: ChipAudit['rebuys']): string {
  // The total is the audit's own and isn't multiplied here. The whole sum goes through setApart as
  // one piece before it is put into a translated sentence.
  return setApart(`${count} × ${formatChips(chips)} = ${formatChips(total)}`);
}
