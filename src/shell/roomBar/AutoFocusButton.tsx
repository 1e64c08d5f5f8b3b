import Check from 'lucide-react/icons/check';
import Focus from 'lucide-react/icons/focus';
import { Tooltip } from '../../ui/Tooltip';
import styles from './AutoFocusButton.module.css';

interface AutoFocusButtonProps {
  isOn: boolean;
  onToggle: () => void;
}

export const AUTO_FOCUS_TEXT = "Auto-focus table when it's your turn to act:";

export function AutoFocusButton({ isOn, onToggle }: AutoFocusButtonProps) {
  return (
    <Tooltip
      side="bottom"
      content={
        <>
          {AUTO_FOCUS_TEXT} <span className={isOn ? styles.on : styles.off}>{isOn ? 'Active' : 'Inactive'}</span>
        </>
      }
    >
      <button
        type="button"
        className={styles.button}
        aria-label="auto-focus table on your turn"
        aria-pressed={isOn}
        onClick={onToggle}
      >
        <Focus />
        {isOn && <Check className={styles.check} strokeWidth={4} />}
      </button>
    </Tooltip>
  );
}
