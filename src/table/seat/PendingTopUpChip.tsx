/*
 * Shows a pending top-up as a small chip, with a tooltip saying that it arrives with the next
 * hand. The amount is formatted once, so chip and tooltip show the same text.
 */
import WalletCards from 'lucide-react/icons/wallet-cards';
import { formatTopUp, type TableCurrency } from '../../figures/money';
import { useTexts } from '../../i18n';
import { Tooltip } from '../../ui/Tooltip';
import styles from './PendingTopUpChip.module.css';

/** Chips that the server adds to the stack before the next hand. */
export function PendingTopUpChip({ amount, currency }: { amount: number; currency: TableCurrency }) {
  const t = useTexts('GameRoom');
  const text = formatTopUp(amount, currency);
  return (
    <Tooltip content={t('GameRoom:seat.topUpNextHand', { amount: text })}>
      <span className={styles.chip}>
        <WalletCards aria-hidden="true" />
        {text}
      </span>
    </Tooltip>
  );
}
