import { useRef, type ReactNode } from 'react';
import { useUprightTable } from '../table/view/useUprightTable';
import { useElementSize } from '../ui/useElementSize';
import styles from './FittedTable.module.css';

/** In less room the seats of a table that lies would cover each other. */
const LEAST_TABLE_ROOM = { width: 680, height: 250 };

interface FittedTableProps {
  hasComments: boolean;
  hasControls: boolean;
  children: ReactNode;
}

/** Shows the table in any frame, between comments and controls: in a small one as a smaller picture of itself. */
export function FittedTable({ hasComments, hasControls, children }: FittedTableProps) {
  const room = useRef<HTMLDivElement>(null);
  const size = useElementSize(room);
  const isUpright = useUprightTable('replay');
  const { width, height } = LEAST_TABLE_ROOM;
  // A frame that nobody sees has no size.
  const scale = size && !isUpright ? Math.min(1, size.width / width, size.height / height) || 1 : 1;
  const part = `${100 / scale}%`;
  return (
    <div
      className={styles.frame}
      data-has-comments={hasComments || undefined}
      data-has-controls={hasControls || undefined}
    >
      <div ref={room} className={styles.room} />
      <div
        className={styles.table}
        style={{ '--scale': scale, ...(scale < 1 && { width: part, height: part, transform: `scale(${scale})` }) }}
      >
        {children}
      </div>
    </div>
  );
}
