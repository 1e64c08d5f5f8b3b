import WalletCards from 'lucide-react/icons/wallet-cards';
import { Tooltip } from '../../ui/Tooltip';
import { formatTopUp, type TableCurrency } from '../money';
import styles from './PendingTopUpChip.module.css';

/** Chips that the server adds to the stack before the next hand. */
export function PendingTopUpChip({ amount, currency }: { amount: number; currency: TableCurrency }) {
  const text = formatTopUp(amount, currency);
  return (
    <Tooltip content={`${text} will be added next hand`}>
      <span className={styles.chip}>
        <WalletCards aria-hidden="true" />
        {text}
      </span>
    </Tooltip>
  );
}
