import type { ReactNode } from 'react';
import { classNames } from '../../ui/classNames';
import styles from './ControlPanel.module.css';

export interface ControlPanelLayout {
  isMobile?: boolean;
  /** For one of several small tables on the desktop. */
  microDesktopPresentation?: boolean;
}

interface ControlPanelProps extends ControlPanelLayout {
  mode: 'turn-action' | 'auto-action' | 'status';
  children: ReactNode;
}

/** The box at the lower edge of a table in which its player decides. */
export function ControlPanel({ mode, isMobile, microDesktopPresentation, children }: ControlPanelProps) {
  const size = isMobile ? styles.mobile : microDesktopPresentation && styles.micro;
  return (
    <section className={classNames(styles.panel, styles[mode], size)} data-control-mode={mode}>
      {children}
    </section>
  );
}
