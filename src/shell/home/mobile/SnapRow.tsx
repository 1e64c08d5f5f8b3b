import type { ReactNode } from 'react';
import { classNames } from '../../../ui/classNames';
import styles from './SnapRow.module.css';

interface SnapRowProps {
  className?: string;
  children: ReactNode;
}

/** Goes on beyond the edge of the screen, and comes to rest at one of its boxes. */
export function SnapRow({ className, children }: SnapRowProps) {
  return <div className={classNames(styles.row, className)}>{children}</div>;
}
