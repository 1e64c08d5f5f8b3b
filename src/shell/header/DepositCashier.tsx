import { DepositCashierModal } from './dialogs';
import type { DepositVisit } from './useDepositSession';

/** The cashier's dialog, while a visit is open. */
export function DepositCashier({ deposit }: { deposit: DepositVisit }) {
  const { isOpen, loading, error, session, close } = deposit;
  return isOpen && <DepositCashierModal open loading={loading} error={error} session={session} onClose={close} />;
}
