import styles from './CoinAmount.module.css';
import { getCryptoIcon } from './lobbyAssets';
import type { StakesText } from './roomStakes';

const ICON_SIZE_PX = 16;

/** An amount, followed by the coin that it counts. */
export function CoinAmount({ text, coin }: StakesText) {
  const icon = coin && getCryptoIcon(coin);
  return (
    <span className={styles.amount}>
      {coin && !icon ? `${text}\u00A0${coin}` : text}
      {icon && (
        <img src={icon} alt={coin} data-tooltip={coin} width={ICON_SIZE_PX} height={ICON_SIZE_PX} draggable={false} />
      )}
    </span>
  );
}
