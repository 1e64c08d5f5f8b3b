import type { ReactNode } from 'react';
import { classNames } from '../../ui/classNames';
import styles from './ControlPanel.module.css';

export interface ControlPanelLayout {
  isMobile?: boolean;
  /** For one of several small tables on the desktop. */
  microDesktopPresentation?: boolean;
  /** It takes its place among the entries of a menu instead of standing at the table's lower edge. */
  isInMenu?: boolean;
}

interface ControlPanelProps extends ControlPanelLayout {
  mode: 'turn-action' | 'auto-action' | 'status';
  children: ReactNode;
}

/** The box at the lower edge of a table in which its player decides. */
export function ControlPanel({ mode, isMobile, microDesktopPresentation, isInMenu, children }: ControlPanelProps) {
  const size = isMobile ? styles.mobile : microDesktopPresentation && styles.micro;
  return (
    <section
      className={classNames(styles.panel, styles[mode], size, isInMenu && styles.inMenu)}
      data-control-mode={mode}
    >
      {children}
    </section>
  );
}
