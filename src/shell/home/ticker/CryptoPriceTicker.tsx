/*
 * Shows one price box for each of `shownCoins`, fed by a `PriceFeed` that lives as long as the
 * mounted ticker and its address. Each quote replaces one entry of a map held as state, and a coin
 * without an entry shows a placeholder. Without a configured address there is neither a feed nor a
 * box.
 */
import ChevronsDown from 'lucide-react/icons/chevrons-down';
import ChevronsUp from 'lucide-react/icons/chevrons-up';
import { useEffect, useState } from 'react';
import { getSettings } from '../../../core/settings';
import { Skeleton } from '../../../ui/Skeleton';
import { shownCoins, type Coin, type CoinPrice } from './coinPrices';
import styles from './CryptoPriceTicker.module.css';
import { PriceFeed } from './PriceFeed';

const noPrices: ReadonlyMap<Coin, CoinPrice> = new Map();

/** What the two great coins cost at this moment, and which way they are going. */
export function CryptoPriceTicker() {
  const { priceFeedUrl } = getSettings();
  const [prices, setPrices] = useState(noPrices);
  useEffect(() => {
    if (!priceFeedUrl) return undefined;
    // The map is copied because React skips the render when it gets the same object back. The
    // updater form builds on the newest map, so two quotes before one render are both kept.
    const feed = new PriceFeed(priceFeedUrl, (coin, price) => setPrices((known) => new Map(known).set(coin, price)));
    feed.initWebSocket();
    // This also cancels a pending reconnect, so no socket outlives the ticker or its old address.
    return () => feed.close();
  }, [priceFeedUrl]);
  // Stands after the hooks, which React needs in the same order on every render.
  if (!priceFeedUrl) return null;
  return (
    <dl className={styles.ticker}>
      {shownCoins.map((coin) => (
        <CoinBox key={coin} coin={coin} price={prices.get(coin)} />
      ))}
    </dl>
  );
}

function CoinBox({ coin, price }: { coin: Coin; price: CoinPrice | undefined }) {
  if (!price) {
    return (
      <div className={styles.box}>
        <dt className={styles.coin}>
          <Skeleton round width={18} height={18} />
          <Skeleton width={40} height={20} />
        </dt>
        <dd className={styles.price}>
          <Skeleton round width={18} height={18} />
          <Skeleton width={60} height={16} />
        </dd>
      </div>
    );
  }
  // A change of zero arrives as 'up', so a price that stands still shows the rising arrow.
  const Direction = price.delta === 'up' ? ChevronsUp : ChevronsDown;
  return (
    <div className={styles.box}>
      <dt className={styles.coin}>
        <img src={`crypto/${coin.toLowerCase()}.svg`} alt="" width={18} height={18} draggable={false} />
        {coin}
      </dt>
      <dd className={styles.price} data-delta={price.delta}>
        <Direction aria-hidden />
        {price.price}
      </dd>
    </div>
  );
}
