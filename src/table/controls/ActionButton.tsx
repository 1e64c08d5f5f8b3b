import { countVisibleCharacters } from '../../i18n/setApart';
import { playSound } from '../../sound';
import { classNames } from '../../ui/classNames';
import { useRest } from '../../ui/presses';
import styles from './ActionButton.module.css';
import { namePress } from './turnButtons';

interface ActionButtonProps {
  /** As the server offers it, and what a press sends. */
  type: string;
  /** What a press does, where that can change under the pointer: the button rests then. */
  offer?: string;
  commandType?: string;
  label: string;
  amount?: string | false;
  disabled?: boolean;
  /** The press is on its way. */
  isPending?: boolean;
  /** For a button that stays in when pressed. */
  isPressed?: boolean;
  onClick: () => void;
}

export function ActionButton({
  type,
  offer = type,
  commandType = type,
  label,
  amount,
  disabled,
  isPending,
  isPressed,
  onClick,
}: ActionButtonProps) {
  return (
    <button
      ref={useRest(offer)}
      type="button"
      className={classNames(styles.button, (isPending || isPressed) && styles.pressed)}
      disabled={disabled}
      aria-busy={isPending || undefined}
      aria-pressed={isPressed}
      data-action-type={type}
      data-command-type={commandType}
      data-press={namePress(commandType, amount)}
      data-live-action-pending={isPending || undefined}
      onPointerEnter={(event) => event.pointerType === 'mouse' && playSound('action-hover.mp3')}
      onClick={onClick}
    >
      <span className={styles.label}>{label}</span>{' '}
      {amount && (
        <span className={styles.amount} style={{ '--characters': countVisibleCharacters(amount) }}>
          {amount}
        </span>
      )}
    </button>
  );
}
