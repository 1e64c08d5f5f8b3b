/*
 * Draws labelled values for the summary card of a history entry, with a copy button where the
 * value is an id.
 */
import type { ReactNode } from 'react';
import { CopyIdButton } from './CopyIdButton';
import styles from './HistorySummary.module.css';

export function HistoryStat({ label, value }: { label: string; value: ReactNode }) {
  return (
    <span className={styles.stat}>
      <span className={styles.label}>{label}</span>
      <span className={styles.value}>{value}</span>
    </span>
  );
}

interface HistoryIdLineProps {
  label: string;
  id: string | null;
  /** What it is the id of. */
  kind: 'game' | 'tournament';
}

/**
 * For a null id React draws no text, and the null is handed on to `CopyIdButton` as it is.
 */
export function HistoryIdLine({ id, kind, label }: HistoryIdLineProps) {
  return (
    <span className={styles.idLine}>
      <span className={styles.label}>{label}</span>
      <span className={styles.id}>{id}</span>
      <CopyIdButton id={id} kind={kind} />
    </span>
  );
}
