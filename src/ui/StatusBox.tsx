/*
 * Draws a message box whose severity chooses the icon, the announcement role and the
 * `data-severity` mark.
 */
import CircleAlert from 'lucide-react/icons/circle-alert';
import Info from 'lucide-react/icons/info';
import TriangleAlert from 'lucide-react/icons/triangle-alert';
import type { ReactNode } from 'react';
import { classNames } from './classNames';
import styles from './StatusBox.module.css';

export type Severity = 'info' | 'warning' | 'error';

/**
 * Keyed by severity, so a new `Severity` needs an entry here before the box can draw it.
 */
const icons = { info: Info, warning: TriangleAlert, error: CircleAlert };

interface StatusBoxProps {
  /**
   * Absent means 'info', which gets the role `status`, as 'warning' does.
   */
  severity?: Severity;
  className?: string;
  children: ReactNode;
}

/** What the player should know before going on, where it matters. Errors are announced at once. */
export function StatusBox({ severity = 'info', className, children }: StatusBoxProps) {
  const Icon = icons[severity];
  return (
    <div
      role={severity === 'error' ? 'alert' : 'status'}
      className={classNames(styles.box, className)}
      data-severity={severity}
    >
      <Icon aria-hidden />
      <div className={styles.text}>{children}</div>
    </div>
  );
}
