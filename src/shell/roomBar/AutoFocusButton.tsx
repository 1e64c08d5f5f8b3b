import Check from 'lucide-react/icons/check';
import Focus from 'lucide-react/icons/focus';
import { useTexts } from '../../i18n';
import { Tooltip } from '../../ui/Tooltip';
import styles from './AutoFocusButton.module.css';

interface AutoFocusButtonProps {
  isOn: boolean;
  onToggle: () => void;
}

export function AutoFocusButton({ isOn, onToggle }: AutoFocusButtonProps) {
  const t = useTexts('RoomBar');
  return (
    <Tooltip
      side="bottom"
      content={
        <>
          {t('RoomBar:autoFocus')}{' '}
          <span className={isOn ? styles.on : styles.off}>{t(isOn ? 'RoomBar:active' : 'RoomBar:inactive')}</span>
        </>
      }
    >
      <button
        type="button"
        className={styles.button}
        aria-label={t('RoomBar:autoFocusLabel')}
        aria-pressed={isOn}
        onClick={onToggle}
      >
        <Focus />
        {isOn && <Check className={styles.check} strokeWidth={4} />}
      </button>
    </Tooltip>
  );
}
