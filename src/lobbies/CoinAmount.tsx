import styles from './CoinAmount.module.css';
import { getCryptoIcon } from './lobbyAssets';
import type { StakesText } from './roomStakes';

const ICON_SIZE_PX = 16;

/** An amount, followed by the coin that it counts. */
export function CoinAmount({ text, coin }: StakesText) {
  if (!coin) return text;
  const icon = getCryptoIcon(coin);
  if (!icon) return `${text} ${coin}`;
  return (
    <span className={styles.amount}>
      {text}
      <img src={icon} alt={coin} data-tooltip={coin} width={ICON_SIZE_PX} height={ICON_SIZE_PX} draggable={false} />
    </span>
  );
}
