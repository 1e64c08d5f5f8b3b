import { formatPlainMoney, type TableCurrency } from '../../figures/money';
import { t } from '../../i18n/textFiles';
import styles from './ChipAmount.module.css';

interface ChipAmountProps {
  amount: number;
  currency: TableCurrency;
}

/** An amount with a chip beside it. */
export function ChipAmount({ amount, currency }: ChipAmountProps) {
  return (
    <span className={styles.pill}>
      <img src={chipImageOf(amount)} alt={t('GameRoom:pictures.chip')} />
      {formatPlainMoney(amount, currency)}
    </span>
  );
}

/** Each stands for what is more than itself. */
const largeChips = [300, 100, 50, 20];

export function chipImageOf(amount: number): string {
  const large = largeChips.find((chip) => amount > chip);
  const chip = large ?? Math.min(10, Math.max(1, Math.floor(amount)));
  return `./images/table/chip-${chip}.svg`;
}
