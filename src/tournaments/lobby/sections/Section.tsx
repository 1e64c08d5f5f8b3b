import type { ReactNode } from 'react';
import styles from './Section.module.css';

interface SectionProps {
  /** Absent: the content brings its own. */
  title?: string;
  hidden?: boolean;
  children: ReactNode;
}

/** One of the lobby's columns; on a telephone the whole width. */
export function Section({ title, hidden, children }: SectionProps) {
  return (
    <section className={styles.section} hidden={hidden}>
      {title && <h3 className={styles.title}>{title}</h3>}
      {children}
    </section>
  );
}
