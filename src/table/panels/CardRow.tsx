import { normalizeCardCode } from '../../protocol/cards';
import { classNames } from '../../ui/classNames';
import { PlayingCard } from '../../cards/PlayingCard';
import styles from './CardRow.module.css';

interface CardRowProps {
  cards: readonly string[];
  /** Pixels. */
  size: number;
  /** Framed, where they are among the cards. */
  winningCards?: readonly string[];
  hole?: boolean;
}

export function CardRow({ cards, size, winningCards = [], hole }: CardRowProps) {
  const winning = winningCards.map(normalizeCardCode);
  return (
    <span className={styles.row}>
      {cards.map((card, place) => (
        <span
          key={card + place}
          title={card}
          className={classNames(winning.includes(normalizeCardCode(card)) && styles.winning)}
        >
          <PlayingCard card={card} size={size} hole={hole} />
        </span>
      ))}
    </span>
  );
}
