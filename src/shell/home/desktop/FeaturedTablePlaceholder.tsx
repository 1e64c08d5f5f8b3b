import { Skeleton } from '../../../ui/Skeleton';
import styles from './FeaturedTableCard.module.css';

/** Keeps the place of a table's card, in the same size. */
export function FeaturedTablePlaceholder() {
  return (
    <div aria-hidden className={styles.card}>
      <div className={styles.picture}>
        <Skeleton round height="auto" className={styles.felt} />
      </div>
      <div className={styles.text}>
        <Skeleton width="45%" height={20} />
        <Skeleton width="65%" height={18} />
      </div>
    </div>
  );
}
