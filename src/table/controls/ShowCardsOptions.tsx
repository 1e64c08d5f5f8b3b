import { createPortal } from 'react-dom';
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { useWindowContext } from '../../ui/WindowContext';
import { describeCards } from '../../cards/describeCards';
import { PlayingCard } from '../../cards/PlayingCard';
import styles from './ShowCardsOptions.module.css';
import { useControlPlace } from './useControlPlace';

export interface ShowCardsOptionsProps {
  /** The player's hole cards. */
  cards: readonly string[];
  onOptionSelect: (cards: string[]) => void;
}

/** The red of the suits can be read on white from this size on. */
const CARD_TEXT_PX = 19;

/** After a hand that nobody had to show: one button for each card, and one for both. */
export function ShowCardsOptions({ cards, onOptionSelect }: ShowCardsOptionsProps) {
  const t = useTexts('GameRoom');
  const { overlays } = useWindowContext();
  // They lie over the buttons of the turn that has ended the hand.
  const options = useControlPlace<HTMLDivElement>('show');
  const [first, second] = cards;
  if (first === undefined || second === undefined) return null;
  return createPortal(
    <div ref={options} className={classNames(styles.options, isMobileLayout && styles.mobile)}>
      {[[first], [second], [...cards]].map((shown) => (
        <button key={shown.join()} type="button" className={styles.option} onClick={() => onOptionSelect(shown)}>
          {t('GameRoom:seat.show')}
          {shown.map((card) => (
            <span key={card} className={styles.card} role="img" aria-label={describeCards([card])}>
              <PlayingCard card={card} micro hole style={{ fontSize: CARD_TEXT_PX }} />
            </span>
          ))}
        </button>
      ))}
    </div>,
    overlays,
  );
}
