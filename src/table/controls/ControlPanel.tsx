import { useContext, type ReactNode } from 'react';
import { classNames } from '../../ui/classNames';
import styles from './ControlPanel.module.css';
import { PanelPlace, useRest } from './useRest';

export interface ControlPanelLayout {
  isMobile?: boolean;
  /** For one of several small tables on the desktop. */
  microDesktopPresentation?: boolean;
  /** It takes its place among the entries of a menu instead of standing at the table's lower edge. */
  isInMenu?: boolean;
}

interface ControlPanelProps extends ControlPanelLayout {
  mode: 'turn-action' | 'auto-action' | 'status';
  /** Names all that the server offers in it. Whenever that changes, the panel rests. */
  offer?: string;
  children: ReactNode;
}

/** The box at the lower edge of a table in which its player decides. */
export function ControlPanel({
  mode,
  offer = '',
  isMobile,
  microDesktopPresentation,
  isInMenu,
  children,
}: ControlPanelProps) {
  const place = useContext(PanelPlace);
  const rest = useRest(`${mode} ${offer}`, place);
  const size = isMobile ? styles.mobile : microDesktopPresentation && styles.micro;
  return (
    <section
      {...rest}
      className={classNames(styles.panel, styles[mode], size, isInMenu && styles.inMenu)}
      data-control-mode={mode}
    >
      {children}
    </section>
  );
}
