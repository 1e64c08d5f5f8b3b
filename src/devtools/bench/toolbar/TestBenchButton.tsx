import { Toolbar } from '@base-ui/react/toolbar';
import type { ReactNode } from 'react';
import { Tooltip } from '../../../ui/Tooltip';
import styles from './TestBenchButton.module.css';

interface TestBenchButtonProps {
  /** Absent: what stands on the button. */
  label?: string;
  /** Absent: the label. */
  tooltip?: string;
  /** For a button that stays in when pressed. */
  pressed?: boolean;
  /** It looks pressed, but does something else than come out again. */
  highlighted?: boolean;
  onClick: () => void;
  children: ReactNode;
}

export function TestBenchButton(props: TestBenchButtonProps) {
  const { label, tooltip = label, pressed, highlighted, onClick, children } = props;
  return (
    <Tooltip content={tooltip} side="bottom">
      <Toolbar.Button
        className={styles.button}
        aria-label={label}
        aria-pressed={pressed}
        data-highlighted={highlighted || undefined}
        onClick={onClick}
      >
        {children}
      </Toolbar.Button>
    </Tooltip>
  );
}
