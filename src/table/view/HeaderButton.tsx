/*
 * Draws a small icon button whose one label serves as its tooltip, opening below, and as the
 * button's own label, while the remaining props go through unchanged.
 */
import type { ReactNode } from 'react';
import { IconButton } from '../../ui/IconButton';
import { Tooltip } from '../../ui/Tooltip';

interface HeaderButtonProps {
  label: string;
  disabled?: boolean;
  pressed?: boolean;
  onClick: () => void;
  children: ReactNode;
}

export function HeaderButton({ label, children, ...props }: HeaderButtonProps) {
  return (
    <Tooltip content={label} side="bottom">
      <IconButton label={label} size="small" {...props}>
        {children}
      </IconButton>
    </Tooltip>
  );
}
