/*
 * Draws grey shapes where a tournament's logo, start, name, marks and footer will be. It borrows
 * the real card's classes for the frame and the rows, so changes to their layout reach both.
 */
import { classNames } from '../../ui/classNames';
import { Skeleton } from '../../ui/Skeleton';
import styles from './TournamentCardPlaceholder.module.css';
import card from './TournamentLobbyCard.module.css';

/** Keeps the place of a tournament's card, in the same size. */
export function TournamentCardPlaceholder({ className }: { className?: string }) {
  // The first shape is 45 pixels high, like the logo on the card; the two have to change together.
  return (
    <div aria-hidden className={classNames(card.card, styles.placeholder, className)}>
      <div className={card.header}>
        <Skeleton width={45} height={45} />
        <Skeleton width={84} height={16} />
      </div>
      <Skeleton width="62%" height={20} className={styles.name} />
      <div className={card.marks}>
        <Skeleton width={72} height={20} />
        <Skeleton width={50} height={20} />
      </div>
      <div className={classNames(card.footer, styles.footer)}>
        <Skeleton width="44%" height={12} />
        <Skeleton width={17} height={17} round />
      </div>
    </div>
  );
}
