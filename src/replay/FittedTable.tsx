import { useRef, type ReactNode } from 'react';
import { useUprightTable } from '../table/view/useUprightTable';
import { useElementSize } from '../ui/useElementSize';
import styles from './FittedTable.module.css';

/** In less room the seats of a table that lies would cover each other. */
const LEAST_TABLE_SCREEN = { width: 680, height: 400 };

/** Shows the table in any frame: in a small one as a smaller picture of itself. */
export function FittedTable({ children }: { children: ReactNode }) {
  const frame = useRef<HTMLDivElement>(null);
  const size = useElementSize(frame);
  const isUpright = useUprightTable('replay');
  const { width, height } = LEAST_TABLE_SCREEN;
  const scale = size && !isUpright ? Math.min(1, size.width / width, size.height / height) || 1 : 1;
  const part = `${100 / scale}%`;
  return (
    <div ref={frame} className={styles.frame}>
      <div
        className={styles.table}
        style={scale < 1 ? { width: part, height: part, transform: `scale(${scale})` } : undefined}
      >
        {children}
      </div>
    </div>
  );
}
