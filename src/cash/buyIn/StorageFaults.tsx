import { useTexts } from '../../i18n';
import { StatusBox } from '../../ui/StatusBox';
import { useCashQuickJoin } from '../context/CashQuickJoinContext';
import { describeStorageFault } from '../vocabulary/quickJoinTexts';

/** Names what the funding notice only hints at: the browser can't keep, or read, what must not be forgotten. */
export function StorageFaults() {
  const t = useTexts('Cash');
  const { accountState, reloadError } = useCashQuickJoin();
  const faults = [describeStorageFault(accountState.recoveryError), reloadError && t(reloadError)].filter(Boolean);
  return faults.map((fault) => (
    <StatusBox key={fault} severity="error">
      {fault}
    </StatusBox>
  ));
}
