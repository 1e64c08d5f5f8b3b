/*
 * Draws what players have bought in a tournament and the prize pool, whose tooltip lists the sums
 * behind it. The figures come from a loose record by way of toFiniteNumber, and a null leaves out
 * just the line it belongs to. The whole section goes when both counts and the prize pool are
 * null.
 */
import { formatShortDollars } from '../../figures/money';
import { formatNumber } from '../../figures/numbers';
import { useTexts } from '../../i18n';
import { toFiniteNumber, type JsonRecord } from '../../protocol/values';
import { Tooltip } from '../../ui/Tooltip';
import styles from './ExtraInfoStats.module.css';

interface ExtraInfoStatsProps {
  information: JsonRecord;
  prizePool: number | null;
  guaranteedPrizePool: number | null;
}

/** What has been bought, and what it adds up to. */
export function ExtraInfoStats({ information, prizePool, guaranteedPrizePool }: ExtraInfoStatsProps) {
  const t = useTexts('GameRoom');
  const [rebuyCount, addonCount] = [information.rebuyCount, information.addonCount].map(toFiniteNumber);
  // The total stands in only when the collected sum is null or undefined. A collected sum of 0
  // stays 0.
  const rebuys = toFiniteNumber(information.collectedFromRebuys ?? information.totalRebuysValue);
  const addons = toFiniteNumber(information.collectedFromAddons ?? information.totalAddonsValue);
  if (rebuyCount === null && addonCount === null && prizePool === null) return null;

  // Rebuys and add-ons of 0 become null and drop out, while a guarantee or buy-ins of 0 stay in
  // the list. With no guarantee, buy-ins of 500 and rebuys and add-ons of 0, only the buy-ins are
  // left. An empty list also takes away the data-explained mark.
  const sources = [
    { name: 'guaranteed', amount: guaranteedPrizePool },
    { name: 'buyIns', amount: toFiniteNumber(information.collectedFromRegistrations) },
    { name: 'rebuys', amount: rebuys || null },
    { name: 'addons', amount: addons || null },
  ].filter(({ amount }) => amount !== null);
  return (
    <section className={styles.stats}>
      <h4 className={styles.title}>{t('GameRoom:tournamentExtraInfo.stats.title')}</h4>
      <dl>
        {prizePool !== null && (
          <div className={styles.line}>
            <dt>{t('GameRoom:tournamentExtraInfo.stats.prizePool')}</dt>
            <Tooltip
              content={
                sources.length > 0 &&
                sources.map(({ name, amount }) => (
                  <p key={name}>
                    {t(`GameRoom:tournamentExtraInfo.stats.${name}`)}: {formatShortDollars(amount!)}
                  </p>
                ))
              }
            >
              <dd className={styles.prizePool} data-explained={sources.length > 0 || undefined}>
                {formatShortDollars(prizePool)}
              </dd>
            </Tooltip>
          </div>
        )}
        <Purchases name="rebuysBought" count={rebuyCount} value={rebuys} />
        <Purchases name="addonsBought" count={addonCount} value={addons} />
      </dl>
    </section>
  );
}

interface PurchasesProps {
  name: string;
  count: number | null | undefined;
  value: number | null;
}

/**
 * A count of 0 is still shown, and only a missing one removes the line. The sum in brackets needs
 * a value above 0, so a count of 3 without a known value stands alone.
 */
function Purchases({ name, count = null, value }: PurchasesProps) {
  const t = useTexts('GameRoom');
  if (count === null) return null;
  return (
    <div className={styles.line}>
      <dt>{t(`GameRoom:tournamentExtraInfo.stats.${name}`)}</dt>
      <dd>
        {formatNumber(count)}
        {value !== null && value > 0 && <small className={styles.value}>({formatShortDollars(value)})</small>}
      </dd>
    </div>
  );
}
