import type { ReactNode } from 'react';
import { IconButton } from '../../../ui/IconButton';
import { Tooltip } from '../../../ui/Tooltip';

interface HeaderButtonProps {
  label: string;
  disabled?: boolean;
  pressed?: boolean;
  onClick: () => void;
  children: ReactNode;
}

/** Also while it is disabled it can be pointed at and reached: its label says why. */
export function HeaderButton({ label, disabled = false, pressed, onClick, children }: HeaderButtonProps) {
  return (
    <Tooltip content={label} side="bottom">
      <IconButton
        label={label}
        size="small"
        pressed={pressed}
        aria-disabled={disabled || undefined}
        onClick={disabled ? undefined : onClick}
      >
        {children}
      </IconButton>
    </Tooltip>
  );
}
