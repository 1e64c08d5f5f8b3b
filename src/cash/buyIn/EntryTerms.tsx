/*
 * Shows the server's current terms for the pool: any raised re-entry amount, the amounts to choose
 * from or the one already chosen, and the player's funds. It has three states: waiting while the
 * quote loads, nothing without terms, and the full section once terms are there. Amounts are
 * offered only from those terms, and a press goes back to the form through chooseAmount.
 */
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { StatusBox } from '../../ui/StatusBox';
import { describeQuoteStatus } from '../vocabulary/quoteTexts';
import choices from './choices.module.css';
import styles from './EntryTerms.module.css';
import { ResetTime } from './ResetTime';
import { formatRoomAmount, formatRoomMoney } from './roomAmounts';
import { describeStake } from './stakes';
import type { BuyInForm } from './useBuyInForm';

interface EntryTermsProps {
  form: BuyInForm;
  /** The amount has come with the stake: it is repeated here, since the stake may be out of sight. */
  isConfirming?: boolean;
}

/** What the pool takes now, and what the player has for it. */
export function EntryTerms({ form, isConfirming = false }: EntryTermsProps) {
  const t = useTexts('Cash');
  const { terms, room, precision, amount, hasFixedAmount, funds, isLoading } = form.buyIn;
  // Passing undefined instead of false leaves the data attribute out altogether; React would write
  // false as the string "false", which an attribute selector still matches.
  if (isLoading) {
    return (
      <p className={styles.waiting} data-confirming={isConfirming || undefined} role="status">
        {describeQuoteStatus(form.situation.quote)}
      </p>
    );
  }
  // Why terms are missing is told by the quote notice, not here.
  if (!terms) return null;
  // Uses the precision worked out with the terms, so all sums in this section have the same number
  // of decimals.
  const toMoney = (value: number | null | undefined): string => formatRoomMoney(value, precision, room.currency);
  // The choice and the confirmation exclude each other. When confirming, the amount stays null
  // until the published buy-in is bound to the current query, so nothing is confirmed before the
  // terms bear it out. Funds are null when unknown or too low, and the problem text covers those
  // cases.
  return (
    <section className={styles.terms} data-confirming={isConfirming || undefined} aria-label={t('Cash:buyIn.terms')}>
      {terms.ratholeProtected && (
        <StatusBox>
          <p className={styles.required}>{t('Cash:reentry.required', { amount: toMoney(terms.requiredBuyIn) })}</p>
          <p>{t('Cash:reentry.raised')}</p>
          {terms.normalBuyinResetAt && (
            <p className={styles.reset}>
              <ResetTime textKey="Cash:reentry.protectionReset" time={terms.normalBuyinResetAt} />
            </p>
          )}
        </StatusBox>
      )}
      {!hasFixedAmount && !isConfirming && <AmountChoice form={form} />}
      {isConfirming && amount !== null && (
        <p className={styles.confirmed}>
          {describeStake(room)} <strong>{toMoney(amount)}</strong>
        </p>
      )}
      {funds !== null && <p className={styles.funds}>{t('Cash:buyIn.available', { amount: toMoney(funds) })}</p>}
    </section>
  );
}

/**
 * Offers one button for each amount that the terms allow. The chosen amount counts only for the
 * query it was picked under, so after a new quote no button is pressed until the player picks
 * again.
 */
function AmountChoice({ form: { buyIn, chooseAmount } }: { form: BuyInForm }) {
  const { room, precision, amounts, amount, isLocked, stakeProblem } = buyIn;
  const t = useTexts('Cash');
  const label = t('Cash:buyIn.amounts', { currency: room.currency });
  return (
    <div>
      <p className={choices.label} aria-hidden>
        {label}
      </p>
      <div role="group" aria-label={label} className={classNames(choices.choices, choices.amounts)}>
        {amounts.map((option) => (
          <button
            key={option}
            type="button"
            className={choices.choice}
            disabled={isLocked || stakeProblem !== null}
            aria-pressed={option === amount}
            onClick={() => chooseAmount(option)}
          >
            <span className={choices.amount}>
              {formatRoomAmount(option, precision)} <span className={choices.currency}>{room.currency}</span>
            </span>
          </button>
        ))}
      </div>
    </div>
  );
}
