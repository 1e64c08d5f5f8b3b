/*
 * Draws eight handles, one for each edge and corner, and reports which edges a press has taken
 * hold of.
 */
import type { PointerEvent } from 'react';
import type { HeldEdges } from './panelBox';
import styles from './ResizeHandles.module.css';

/**
 * Minus 1 is the left or upper edge, 1 the right or lower, and 0 leaves that axis alone: 1 with -1
 * is the upper right corner.
 */
const handles: readonly HeldEdges[] = [
  { horizontal: 0, vertical: -1 },
  { horizontal: 0, vertical: 1 },
  { horizontal: -1, vertical: 0 },
  { horizontal: 1, vertical: 0 },
  { horizontal: -1, vertical: -1 },
  { horizontal: 1, vertical: -1 },
  { horizontal: -1, vertical: 1 },
  { horizontal: 1, vertical: 1 },
];

interface ResizeHandlesProps {
  onPress: (press: PointerEvent<HTMLElement>, held: HeldEdges) => void;
}

/** Along the edges of the element around them, and in its corners. */
export function ResizeHandles({ onPress }: ResizeHandlesProps) {
  return handles.map((held) => (
    <div
      key={`${held.horizontal} ${held.vertical}`}
      className={styles.handle}
      data-horizontal={held.horizontal}
      data-vertical={held.vertical}
      onPointerDown={(press) => {
        // Only the main button starts a resize.
        if (press.button === 0) onPress(press, held);
      }}
    />
  ));
}
