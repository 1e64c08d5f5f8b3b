import { useState, type ReactNode, type Ref } from 'react';
import { classNames } from '../../../ui/classNames';
import styles from './SnapRow.module.css';

interface SnapRowProps {
  ref?: Ref<HTMLDivElement>;
  className?: string;
  children: ReactNode;
}

/**
 * Goes on beyond the edge of the screen, and comes to rest at one of its boxes. Until somebody has moved it, it shows
 * its beginning: a box that comes in there later isn't pushed out of sight.
 */
export function SnapRow({ ref, className, children }: SnapRowProps) {
  const [isMoved, setIsMoved] = useState(false);
  return (
    <div
      ref={ref}
      className={classNames(styles.row, className)}
      data-still={!isMoved || undefined}
      onScroll={() => setIsMoved(true)}
    >
      {children}
    </div>
  );
}
