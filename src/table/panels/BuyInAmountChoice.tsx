import type { ReactNode } from 'react';
import { getBuyInPrecision } from '../../cash/vocabulary/cashAmounts';
import { formatBuyInAmount, type TableCurrency } from '../../figures/money';
import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import { AmountSlider } from '../controls/AmountSlider';
import styles from './BuyInAmountChoice.module.css';
import { listBuyInPresets, type BuyInLimits } from './buyInAmounts';

interface BuyInAmountChoiceProps {
  amount: number;
  limits: BuyInLimits;
  bigBlind: number;
  currency: Required<TableCurrency>;
  onChange: (amount: number) => void;
}

export function BuyInAmountChoice({ amount, limits, bigBlind, currency, onChange }: BuyInAmountChoiceProps) {
  const t = useTexts('BuyInModal');
  const { min, max } = limits;
  const decimals = getBuyInPrecision(currency);
  const format = (value: number): string => formatBuyInAmount(value, currency);
  const label = t('BuyInModal:selectAmount');
  return (
    <fieldset className={styles.choice}>
      <legend>{label}</legend>
      <div className={styles.presets}>
        <PresetButton isChosen={amount === min} onClick={() => onChange(min)}>
          {t('BuyInModal:min')} <small>({format(min)})</small>
        </PresetButton>
        {listBuyInPresets(bigBlind, limits, decimals).map((preset) => (
          <PresetButton
            key={preset.label}
            isChosen={amount === preset.amount}
            isDisabled={!preset.isAllowed}
            onClick={() => onChange(preset.amount)}
          >
            {preset.label}
          </PresetButton>
        ))}
        <PresetButton isChosen={amount === max} onClick={() => onChange(max)}>
          {t('BuyInModal:max')} <small>({format(max)})</small>
        </PresetButton>
      </div>
      <div className={styles.amount}>
        <output>{format(amount)}</output>
        <AmountSlider
          label={label}
          value={amount}
          min={min}
          max={max}
          decimals={decimals}
          formatAmount={format}
          showValue
          disabled={max <= min}
          onChange={onChange}
          className={styles.slider}
        />
      </div>
    </fieldset>
  );
}

interface PresetButtonProps {
  isChosen: boolean;
  isDisabled?: boolean;
  onClick: () => void;
  children: ReactNode;
}

function PresetButton({ isChosen, isDisabled, onClick, children }: PresetButtonProps) {
  return (
    <Button className={styles.preset} disabled={isDisabled} aria-pressed={isChosen && !isDisabled} onClick={onClick}>
      <span className={styles.presetText}>{children}</span>
    </Button>
  );
}
