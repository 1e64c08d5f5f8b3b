import { useRef, type ReactNode } from 'react';
import { useUprightTable } from '../table/view/useUprightTable';
import { useElementSize, type ElementSize } from '../ui/useElementSize';
import styles from './FittedTable.module.css';

/** In less room the seats of a table that lies would cover each other. */
const LEAST_ROOM = { width: 680, height: 330 };
/** The controls stand in one row, in narrow frames in two. */
const CONTROLS_HEIGHT = 52;
const NARROW_FRAME_WIDTH = 520;
const NARROW_CONTROLS_HEIGHT = 76;
/** The lower seats reach beyond the table. */
const SEAT_OVERHANG = 10;

interface FittedTableProps {
  hasControls: boolean;
  children: ReactNode;
}

/** Shows the table in any frame, above the controls: in a small one as a smaller picture of itself. */
export function FittedTable({ hasControls, children }: FittedTableProps) {
  const frame = useRef<HTMLDivElement>(null);
  const size = useElementSize(frame);
  const isUpright = useUprightTable('replay');
  return (
    <div ref={frame} className={styles.frame}>
      <div className={styles.table} style={size && !isUpright ? fitTable(size, hasControls) : undefined}>
        {children}
      </div>
    </div>
  );
}

function fitTable({ width, height }: ElementSize, hasControls: boolean) {
  const rows = width <= NARROW_FRAME_WIDTH ? NARROW_CONTROLS_HEIGHT : CONTROLS_HEIGHT;
  const controls = hasControls ? rows : 0;
  const scale = Math.min(1, width / LEAST_ROOM.width, (height - controls) / LEAST_ROOM.height);
  // A frame that nobody sees has no size.
  if (scale <= 0) return undefined;
  const part = `${100 / scale}%`;
  return {
    width: part,
    height: part,
    transform: scale < 1 ? `scale(${scale})` : undefined,
    '--replay-controls-reserve': `${controls / scale + SEAT_OVERHANG}px`,
  };
}
