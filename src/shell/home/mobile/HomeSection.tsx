/*
 * Wraps a part of the home in a section whose title serves both as visible heading and accessible
 * name.
 */
import type { ReactNode } from 'react';
import styles from './HomeSection.module.css';

interface HomeSectionProps {
  title: string;
  children: ReactNode;
}

export function HomeSection({ title, children }: HomeSectionProps) {
  return (
    <section aria-label={title}>
      <h2 className={styles.title}>{title}</h2>
      {children}
    </section>
  );
}
