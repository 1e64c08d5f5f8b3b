/*
 * Renders the footer of the buy-in form: the way back, an exit from the pool when the terms are
 * rathole protected, and the submit button. It decides little itself; whether the form can be sent
 * or the pool left is read from the form state. The submit button has no click handler, so it has
 * to stand inside the form element whose onSubmit does the work.
 */
import { useTexts, type TextLookUp } from '../../i18n';
import { Button } from '../../ui/Button';
import { StatusBox } from '../../ui/StatusBox';
import styles from './BuyInActions.module.css';
import { formatRoomMoney } from './roomAmounts';
import type { BuyInForm } from './useBuyInForm';

interface BuyInActionsProps {
  form: BuyInForm;
  onBack: () => void;
}

export function BuyInActions({ form, onBack }: BuyInActionsProps) {
  const t = useTexts('Cash');
  const { buyIn, situation, leaveError, leave } = form;
  const submission = describeSubmission(form, t);
  // Loading terms count as busy too, not just a join under way.
  const isBusy = situation.isJoining || buyIn.isLoading;
  return (
    <footer className={styles.actions}>
      <Button size="large" data-way-back onClick={onBack}>
        {t('Cash:actions.back')}
      </Button>
      {buyIn.canLeavePool && buyIn.terms?.ratholeProtected && (
        <Button size="large" variant="outline" disabled={!situation.joins.online} onClick={leave}>
          {t('Cash:actions.leavePool')}
        </Button>
      )}
      <Button
        type="submit"
        size="large"
        variant="primary"
        className={styles.submit}
        disabled={!buyIn.canSubmit}
        busy={isBusy}
        busyLabel={submission}
      >
        {submission}
      </Button>
      {leaveError && (
        <StatusBox severity="error" className={styles.error}>
          {leaveError}
        </StatusBox>
      )}
    </footer>
  );
}

/**
 * Joining outranks everything else, so no amount is shown then. A fixed amount needs terms with
 * equal limits: with 20 and 20, "20" and the currency follow the request; with 20 and 50 the
 * request stands alone.
 */
function describeSubmission({ buyIn, situation }: BuyInForm, t: TextLookUp): string {
  const { terms, hasFixedAmount, amount, precision, room } = buyIn;
  if (situation.isJoining) return t('Cash:actions.joining');
  const request = t(terms?.ratholeProtected ? 'Cash:actions.approveReentry' : 'Cash:actions.join');
  return hasFixedAmount ? `${request} · ${formatRoomMoney(amount, precision, room.currency)}` : request;
}
