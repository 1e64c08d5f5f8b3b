import { memo } from 'react';
import { useLoadedTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { describeCards } from '../../cards/describeCards';
import { PlayingCard } from '../../cards/PlayingCard';
import { normalizeWinningCardCode } from '../presentation/winningCards';
import styles from './SeatCards.module.css';
import type { HoleCards } from './SeatPicture';

/** More cards than a hand has say nothing about it. */
const MOST_WINNING_CARDS = 5;
const cardSize = { width: 'var(--seat-card-width)', height: 'var(--seat-card-height)' };

interface SeatCardsProps extends HoleCards {
  userId: string;
  winningCards: readonly string[];
  /** The player has hardly any time left. */
  isShaking: boolean;
  isFadingOut: boolean;
}

/** The hole cards of a seat, rising from behind its plate. Build them anew (by `key`) for every hand. */
export const SeatCards = memo(function SeatCards(props: SeatCardsProps) {
  useLoadedTexts('GameRoom');
  const { userId, cards, areFaceUp, winningCards, isShaking, isFadingOut } = props;
  const winning = new Set(winningCards.map(normalizeWinningCardCode));
  const isHighlighting = areFaceUp && winning.size > 0 && winning.size <= MOST_WINNING_CARDS;
  return (
    <div
      className={classNames(styles.row, areFaceUp && styles.faceUp, isShaking && styles.shaking)}
      data-fading={isFadingOut || undefined}
      data-player-cards-player-id={userId}
      role="img"
      aria-label={describeCards(cards)}
    >
      {cards.map((card, index) => (
        <PlayingCard
          key={index}
          card={card}
          hole
          className={classNames(styles.card, 'animated-card', 'card-animation-rise', 'card-delay-0')}
          style={cardSize}
          isWinning={isHighlighting ? winning.has(normalizeWinningCardCode(card)) : undefined}
        />
      ))}
    </div>
  );
});
