import type { ReactNode } from 'react';
import { IconButton } from '../../../ui/IconButton';
import { Tooltip } from '../../../ui/Tooltip';

interface HeaderButtonProps {
  label: string;
  disabled?: boolean;
  pressed?: boolean;
  /** For a button that also closes what it has opened: whether that is open. */
  expanded?: boolean;
  onClick: () => void;
  children: ReactNode;
}

/** Also while it is disabled it can be pointed at and reached: its label says why. */
export function HeaderButton({ label, disabled = false, pressed, expanded, onClick, children }: HeaderButtonProps) {
  return (
    <Tooltip content={label} side="bottom">
      <IconButton
        label={label}
        size="small"
        pressed={pressed}
        aria-expanded={expanded}
        aria-disabled={disabled || undefined}
        onClick={disabled ? undefined : onClick}
      >
        {children}
      </IconButton>
    </Tooltip>
  );
}
