/*
 * Puts an icon before a section's title, both inside one second-level heading.
 */
import type { ReactNode } from 'react';
import styles from './SectionHeading.module.css';

export function SectionHeading({ icon, children }: { icon: ReactNode; children: ReactNode }) {
  return (
    <h2 className={styles.heading}>
      {icon}
      {children}
    </h2>
  );
}
