import { useContext, useLayoutEffect, useRef, type ReactNode } from 'react';
import { classNames } from '../../ui/classNames';
import { isMobileLayout } from '../../ui/isMobileLayout';
import styles from './ControlPanel.module.css';
import { isSamePress, readPreActions } from './formerButtons';
import { PanelPlace, useRest } from './useRest';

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
  children: ReactNode;
}

/** The box at the lower edge of a table in which its player decides. */
export function ControlPanel({ mode, offer = '', microDesktopPresentation, isInMenu, children }: ControlPanelProps) {
  const place = useContext(PanelPlace);
  const rest = useRest(`${mode} ${offer}`, place);
  const isResting = rest['data-resting'] === true;
  const panel = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    const element = panel.current!;
    return () => {
      if (place) place.preActions = isResting ? [] : readPreActions(element);
    };
  }, [place, isResting]);
  const size = isMobileLayout ? styles.mobile : microDesktopPresentation && styles.micro;
  return (
    <section
      {...rest}
      ref={panel}
      onClickCapture={(event) => {
        // Who folds as soon as it is his turn needn't wait.
        if (!place || !isSamePress(place.preActions, event.nativeEvent)) rest.onClickCapture(event);
      }}
      className={classNames(styles.panel, styles[mode], size, isInMenu && styles.inMenu)}
      data-control-mode={mode}
    >
      {children}
    </section>
  );
}
