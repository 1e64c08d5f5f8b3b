/*
 * Tells what was done in a cash hand, section by section. The flat list of actions is first split
 * into rounds, then each heading gets the board cards that its round brought, and each line gets a
 * name, a deed and a time. It keeps no state: whatever it draws follows from its props.
 */
import { useTexts, type TextLookUp } from '../../../i18n';
import { formatHistoryMoney, formatHistoryTime, historyActionLabel } from '../data/historyFormat';
import type { HandAction } from '../data/historyRecords';
import { HistoryCardRow } from '../pieces/HistoryCardRow';
import { findRoundCards, groupCashHandActions } from './cashHandStory';
import styles from './CashHandActionLog.module.css';

/** Whatever amount comes with them, no chips were put in. */
const actionsWithoutAmount = ['fold', 'check', 'show', 'muck'];

interface CashHandActionLogProps {
  actions: readonly HandAction[];
  /**
   * The whole board in the order of dealing, since the cards of a round are found by their place
   * in it.
   */
  board: readonly string[];
  currency: string | null;
}

/** The hand as a story: round by round, with the cards that each has brought. */
export function CashHandActionLog({ actions, board, currency }: CashHandActionLogProps) {
  const t = useTexts('History', 'Tournament', 'GameRoom');
  // Grouping leaves out the rounds of settlement, so a history made up of those alone also ends in
  // the "no actions" text.
  const sections = groupCashHandActions(actions, t);
  if (sections.length === 0) return <p className={styles.none}>{t('History:hand.noActions')}</p>;
  // The same round can head two sections, so the position serves as React's key and not the
  // section's own key. Here "actions" means those of the section and hides the prop.
  return sections.map(({ actions, label, roundName }, index) => {
    const cards = findRoundCards(roundName, board);
    return (
      <section key={index} className={styles.round}>
        <h5 className={styles.heading}>
          {label}
          {cards.length > 0 && <HistoryCardRow cards={cards} />}
        </h5>
        <ol>
          {actions.map((action, place) => (
            <li key={place} className={styles.action} data-action={action.action}>
              <span className={styles.name}>
                {action.username ?? action.playerId ?? t('Tournament:players.player')}
              </span>
              <span className={styles.deed}>{describeAction(action, currency, t)}</span>
              <span className={styles.time}>{formatHistoryTime(action.time)}</span>
            </li>
          ))}
        </ol>
      </section>
    );
  });
}

/**
 * Only null counts as no amount: a call of 0 still shows its money, while a fold with 5 shows the
 * label alone. A null action is looked up as an empty string, which is not in the list, so its
 * amount is shown too.
 */
function describeAction({ action, amount }: HandAction, currency: string | null, t: TextLookUp): string {
  const label = historyActionLabel(action, t);
  const hasAmount = amount !== null && !actionsWithoutAmount.includes(action ?? '');
  return hasAmount ? `${label} ${formatHistoryMoney(amount, currency)}` : label;
}
