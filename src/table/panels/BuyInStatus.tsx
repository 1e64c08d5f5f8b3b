import Timer from 'lucide-react/icons/timer';
import { parseLongCountdown } from '../../figures/clock';
import { formatExactDuration } from '../../figures/durations';
import { useTexts } from '../../i18n';
import type { SitOptions } from '../../core/model/IJoinedRoomState';
import { useSecondsCountdown } from '../countdown';
import styles from './BuyInStatus.module.css';

/** When the player will be dealt in, or what stands in the way. */
export function BuyInStatus({ sitOptions, isAof }: { sitOptions: SitOptions | null; isAof: boolean }) {
  const t = useTexts('BuyInModal');
  const { balanceWarning, waitForBB, isGameActive, requiresChoice } = sitOptions?.gameState ?? {};
  if (balanceWarning) {
    return (
      <div className={styles.warning} role="alert">
        <b>{t('BuyInModal:balanceWarning.insufficient')}</b>
        <p>{t('BuyInModal:balanceWarning.addFundsMessage')}</p>
      </div>
    );
  }
  const { stoodAt, normalBuyinResetAt, timeUntilNormalBuyinResets } = sitOptions ?? {};
  if (isAof && stoodAt && normalBuyinResetAt && timeUntilNormalBuyinResets) {
    return <ReturnLock duration={timeUntilNormalBuyinResets} />;
  }
  if (isAof) return <p className={styles.status}>{t('BuyInModal:gameStatus.addedNextHand')}</p>;
  const key = waitForBB
    ? 'playNextBB'
    : !isGameActive
      ? 'waitingForPlayers'
      : requiresChoice
        ? 'postOrWait'
        : 'playNextHand';
  return <p className={styles.status}>{t(`BuyInModal:gameStatus.${key}`)}</p>;
}

/** Whoever left with chips a short while ago comes back with as many. */
function ReturnLock({ duration }: { duration: string }) {
  const t = useTexts('BuyInModal');
  const seconds = useSecondsCountdown(parseLongCountdown(duration)) ?? 0;
  return (
    <div className={styles.lock}>
      <p>{t('BuyInModal:gameIntegrity.message')}</p>
      <p className={styles.lockTime} dir="auto">
        <Timer aria-hidden />
        {t('BuyInModal:gameIntegrity.resetIn')} <b>{formatExactDuration(seconds)}</b>
      </p>
    </div>
  );
}
