/*
 * Draws a row of open cards, or two card backs for a hand that wasn't shown. To a screen reader
 * each row is one image with one name, not a series of cards.
 */
import { normalizeCardCode } from '../../../protocol/cards';
import { describeCards } from '../../../cards/describeCards';
import { PlayingCard } from '../../../cards/PlayingCard';
import { useTexts } from '../../../i18n';
import { NOTHING } from '../data/historyFormat';
import styles from './HistoryCardRow.module.css';

/** Pixels. */
const HISTORY_CARD_SIZE = 32;

interface HistoryCardRowProps {
  cards: readonly string[];
  hole?: boolean;
  label?: string;
}

export function HistoryCardRow({ cards, hole, label }: HistoryCardRowProps) {
  // Without cards there is no image to name, so plain text stands in, with the label before it if
  // there is one.
  if (cards.length === 0) return <span className={styles.none}>{label ? `${label}: ${NOTHING}` : NOTHING}</span>;
  // filter(Boolean) drops a missing label, so that the name doesn't begin with a colon.
  const name = [label, describeCards(cards)].filter(Boolean).join(': ');
  return (
    <span className={styles.cards} role="img" aria-label={name}>
      {label && <span className={styles.label}>{label}</span>}
      {cards.map((card, index) => (
        <PlayingCard key={index} card={normalizeCardCode(card)} hole={hole} size={HISTORY_CARD_SIZE} />
      ))}
    </span>
  );
}

/** The cards of somebody who didn't show them. */
export function HistoryCardBacks() {
  // Always two backs, however many cards the player held.
  const t = useTexts('History');
  return (
    <span className={styles.cards} role="img" aria-label={t('History:hand.notShown')}>
      <HistoryCardBack />
      <HistoryCardBack />
    </span>
  );
}

function HistoryCardBack() {
  // The empty alt leaves the naming to the row around it, so "not shown" isn't followed by the
  // backs.
  return <PlayingCard card="1B" size={HISTORY_CARD_SIZE} style={{ opacity: 0.6 }} alt="" />;
}
