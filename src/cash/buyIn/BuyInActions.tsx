import { Button } from '../../ui/Button';
import { StatusBox } from '../../ui/StatusBox';
import styles from './BuyInActions.module.css';
import { formatAmount } from './roomAmounts';
import type { BuyInForm } from './useBuyInForm';

interface BuyInActionsProps {
  form: BuyInForm;
  onBack: () => void;
}

export function BuyInActions({ form, onBack }: BuyInActionsProps) {
  const { buyIn, situation, leaveError, leave } = form;
  const { authenticated, connected } = situation.joins;
  const submission = describeSubmission(form);
  const isBusy = situation.isJoining || buyIn.isLoading;
  return (
    <footer className={styles.actions}>
      <Button size="large" data-way-back onClick={onBack}>
        Back
      </Button>
      {buyIn.canLeavePool && buyIn.terms?.ratholeProtected && (
        <Button size="large" variant="outline" disabled={!authenticated || !connected} onClick={leave}>
          Leave Pool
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

function describeSubmission({ buyIn, situation }: BuyInForm): string {
  const { terms, hasFixedAmount, amount, precision, room } = buyIn;
  if (situation.isJoining) return 'Joining pool…';
  const request = terms?.ratholeProtected ? 'Approve re-entry buy-in' : 'Join pool';
  return hasFixedAmount ? `${request} · ${formatAmount(amount, precision)} ${room.currency}` : request;
}
