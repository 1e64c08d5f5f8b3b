import Check from 'lucide-react/icons/check';
import type { ReactNode } from 'react';
import { playSound } from '../../sound';
import { Tooltip } from '../../ui/Tooltip';
import styles from './SeatOption.module.css';

interface SeatOptionProps {
  label: string;
  icon: ReactNode;
  accent: string;
  isChosen: boolean;
  /** It is there only to be taken back. */
  onlyChosen: boolean;
  iconOnly: boolean;
  onChange: (isChosen: boolean) => void;
}

/** One thing that a player can settle for the hands to come. It shows as chosen once the server says so. */
export function SeatOption({ label, icon, accent, isChosen, onlyChosen, iconOnly, onChange }: SeatOptionProps) {
  if (onlyChosen && !isChosen) return null;
  const checkbox = (
    <input
      type="checkbox"
      className={iconOnly ? styles.cover : styles.box}
      aria-label={label}
      checked={isChosen}
      onChange={(event) => {
        onChange(event.currentTarget.checked);
        playSound('pop.mp3');
      }}
    />
  );
  if (!iconOnly) {
    return (
      <label className={styles.line}>
        {checkbox}
        {label}
      </label>
    );
  }
  return (
    <Tooltip content={label}>
      <label className={styles.tile} style={{ '--accent': accent }} data-chosen={isChosen || undefined}>
        {checkbox}
        {icon}
        {isChosen && (
          <span className={styles.badge}>
            <Check aria-hidden />
          </span>
        )}
      </label>
    </Tooltip>
  );
}

export function SeatOptionList({ iconOnly, children }: { iconOnly: boolean; children: ReactNode }) {
  return <div className={iconOnly ? styles.row : styles.column}>{children}</div>;
}
