import type { ReactNode } from 'react';
import { classNames } from '../classNames';
import styles from './Gallery.module.css';

export function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className={styles.section}>
      <h2 className={styles.heading}>{title}</h2>
      {children}
    </section>
  );
}

export function Row({ stack = false, children }: { stack?: boolean; children: ReactNode }) {
  return <div className={classNames(styles.row, stack && styles.stack)}>{children}</div>;
}
