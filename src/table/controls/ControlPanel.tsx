import type { ReactNode } from 'react';
import { classNames } from '../../ui/classNames';
import { isMobileLayout } from '../../ui/isMobileLayout';
import styles from './ControlPanel.module.css';
import { useControlPlace } from './useControlPlace';

export interface ControlPanelLayout {
  /** For one of several small tables on the desktop. */
  microDesktopPresentation?: boolean;
  /** It takes its place among the entries of a menu instead of standing at the table's lower edge. */
  isInMenu?: boolean;
}

interface ControlPanelProps extends ControlPanelLayout {
  mode: 'turn-action' | 'auto-action' | 'status';
  /** Names all that the server offers in it. Whenever that changes, the panel rests. */
  offer?: string;
  /** What a press of each would do; null for one that is armed. */
  preActions?: readonly (string | null)[];
  children: ReactNode;
}

/** The box at the lower edge of a table in which its player decides. */
export function ControlPanel(props: ControlPanelProps) {
  const { mode, offer = '', preActions, microDesktopPresentation, isInMenu, children } = props;
  const panel = useControlPlace(`${mode} ${offer}`, preActions);
  const size = isMobileLayout ? styles.mobile : microDesktopPresentation && styles.micro;
  return (
    <section
      ref={panel}
      className={classNames(styles.panel, styles[mode], size, isInMenu && styles.inMenu)}
      data-control-mode={mode}
    >
      {children}
    </section>
  );
}
