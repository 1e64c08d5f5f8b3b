import type { ReactNode } from 'react';
import styles from './HistoryTable.module.css';

interface HistoryTableProps {
  label: string;
  /** Their titles. The last one's content stands at the right edge. */
  columns: readonly string[];
  /** Their widths, as the style of a grid says them. */
  widths: string;
  children: ReactNode;
}

/** A short table within the details: it scrolls with them. */
export function HistoryTable({ children, columns, label, widths }: HistoryTableProps) {
  return (
    <div role="table" aria-label={label} className={styles.table} style={{ '--history-table-columns': widths }}>
      <div role="row" className={styles.head}>
        {columns.map((column) => (
          <span key={column} role="columnheader">
            {column}
          </span>
        ))}
      </div>
      {children}
    </div>
  );
}

interface HistoryTableRowProps {
  /** It is about the player himself. */
  isOwn?: boolean;
  /** A `HistoryTableCell` for each column. */
  children: ReactNode;
}

export function HistoryTableRow({ children, isOwn = false }: HistoryTableRowProps) {
  return (
    <div role="row" className={styles.row} data-own={isOwn || undefined}>
      {children}
    </div>
  );
}

export function HistoryTableCell({ children }: { children: ReactNode }) {
  return <span role="cell">{children}</span>;
}
