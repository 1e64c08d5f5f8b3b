import { formatNumber } from '../../figures/numbers';
import { useTexts } from '../../i18n';
import styles from './MobileRoomBar.module.css';
import { OnlineDot } from './OnlineDot';

/** Under the header of the mobile lobbies: how many players are connected. */
export function MobileRoomBar({ userConnectedCount }: { userConnectedCount: number }) {
  const t = useTexts('DesktopFooter');
  return (
    <div className={styles.bar}>
      <p data-unknown={userConnectedCount === 0 || undefined}>
        {formatNumber(userConnectedCount)}
        <OnlineDot />
        <span className={styles.on}>{t('DesktopFooter:on')}</span>
      </p>
    </div>
  );
}
