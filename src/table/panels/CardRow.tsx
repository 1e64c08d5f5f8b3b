import { normalizeCardCode } from '../../protocol/cards';
import { describeCards } from '../../cards/describeCards';
import { PlayingCard } from '../../cards/PlayingCard';
import { classNames } from '../../ui/classNames';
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
  const naming = cards.length > 0 ? { role: 'img', 'aria-label': describeCards(cards) } : {};
  return (
    <span className={styles.row} {...naming}>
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
