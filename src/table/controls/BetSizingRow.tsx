import { useTexts } from '../../i18n';
import { playSound } from '../../sound';
import { Tooltip } from '../../ui/Tooltip';
import { AmountField } from './AmountField';
import { AmountSlider } from './AmountSlider';
import { parseAmountText } from './amountText';
import { betSliderMarks, boundTotal, type BetSizing } from './betSizing';
import styles from './BetSizingRow.module.css';
import type { BetDraft } from './useBetDraft';

export type BetPreset = 'halfPot' | 'threeFourthsPot' | 'fullPot';

const potPresets = [
  { preset: 'halfPot', size: 'half-pot', text: 'halfPot', shortLabel: '½' },
  { preset: 'threeFourthsPot', size: 'three-fourths-pot', text: 'threeFourthsPot', shortLabel: '¾' },
  { preset: 'fullPot', size: 'pot', text: 'pot', shortLabel: null },
] as const;

interface BetSizingRowProps {
  sizing: BetSizing;
  draft: BetDraft;
  /** What stands in the field is no amount. */
  isUnreadable: boolean;
  currencyDecimals: number;
  formatCurrency: (amount: number) => string;
  hasMaxButton: boolean;
  /** While the player is still choosing. */
  onDraftChange: (draft: BetDraft) => void;
  onChoose: (draft: BetDraft) => void;
  onPreset: (preset: BetPreset) => void;
  onSubmit: () => void;
}

/** Everything with which the size of a bet is chosen: shares of the pot, a slider and a field. */
export function BetSizingRow(props: BetSizingRowProps) {
  const { sizing, draft, isUnreadable, currencyDecimals, formatCurrency, hasMaxButton } = props;
  const { onDraftChange, onChoose } = props;
  const t = useTexts('TurnActionControls');
  const { minAmount, maxAmount, action } = sizing;
  const name = t(resolveNameKey(sizing));
  const toDraft = (shown: number): BetDraft => ({
    total: boundTotal(sizing, sizing.toTotal(shown), currencyDecimals),
    typedText: '',
  });
  const type = (typedText: string): void => {
    const shown = parseAmountText(typedText, sizing, currencyDecimals);
    if (shown === null) onDraftChange({ ...draft, typedText });
    else onChoose({ ...toDraft(shown), typedText });
  };
  const leaveField = (): void => {
    if (!isUnreadable) onChoose({ ...draft, typedText: '' });
  };
  return (
    <div className={styles.row}>
      <div className={styles.presets}>
        {potPresets.map(({ preset, size, text, shortLabel }) => (
          <PresetButton
            key={size}
            size={size}
            label={t(`TurnActionControls:betSizes.${text}`)}
            shortLabel={shortLabel}
            onClick={() => props.onPreset(preset)}
          />
        ))}
        {hasMaxButton && (
          <PresetButton
            size="max"
            label={t('TurnActionControls:betSizes.max')}
            onClick={() => onChoose({ total: action.maxAmount, typedText: '' })}
          />
        )}
      </div>
      <AmountSlider
        label={name}
        value={sizing.toDisplay(draft.total)}
        min={minAmount}
        max={maxAmount}
        decimals={currencyDecimals}
        marks={betSliderMarks(minAmount, maxAmount, currencyDecimals)}
        formatAmount={formatCurrency}
        disabled={action.maxAmount <= action.minAmount}
        onChange={(shown) => onDraftChange(toDraft(shown))}
        onCommit={(shown) => onChoose(toDraft(shown))}
        className={styles.slider}
      />
      <AmountField
        name={name}
        amount={sizing.toDisplay(draft.total)}
        typedText={draft.typedText}
        isUnreadable={isUnreadable}
        decimals={currencyDecimals}
        onType={type}
        onLeave={leaveField}
        onSubmit={props.onSubmit}
      />
    </div>
  );
}

interface PresetButtonProps {
  size: string;
  label: string;
  shortLabel?: string | null;
  onClick: () => void;
}

function PresetButton({ size, label, shortLabel, onClick }: PresetButtonProps) {
  const press = (): void => {
    playSound('pre-action-click.mp3');
    onClick();
  };
  return (
    <Tooltip content={label}>
      <button type="button" className={styles.preset} aria-label={label} data-bet-size={size} onClick={press}>
        {shortLabel && <span className={styles.short}>{shortLabel}</span>}
        <span className={styles.long}>{label}</span>
      </button>
    </Tooltip>
  );
}

function resolveNameKey({ action, allInAction }: BetSizing): string {
  if (allInAction) return 'TurnActionControls:additionalBetAmount';
  return action.type === 'raise' ? 'TurnActionControls:raiseToAmount' : 'TurnActionControls:totalBetAmount';
}
