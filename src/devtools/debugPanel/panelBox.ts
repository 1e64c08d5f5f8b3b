/** Where the panel stands in its window, and how large it is, in pixels. */
export interface PanelBox {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type PanelSize = Pick<PanelBox, 'width' | 'height'>;

export const SIZE_PRESETS = {
  min: { width: 650, height: 400 },
  medium: { width: 850, height: 500 },
  full: { width: 1200, height: 900 },
} satisfies Record<'min' | 'medium' | 'full', PanelSize>;

/** What is held of the panel's border on each axis: -1 its left or upper edge, 1 the other, 0 neither. */
export interface HeldEdges {
  horizontal: -1 | 0 | 1;
  vertical: -1 | 0 | 1;
}

/** The panel stays within its window. */
export function moveBox(box: PanelBox, byX: number, byY: number, window: PanelSize): PanelBox {
  return {
    ...box,
    x: clamp(box.x + byX, 0, window.width - box.width),
    y: clamp(box.y + byY, 0, window.height - box.height),
  };
}

export function resizeBox(box: PanelBox, held: HeldEdges, byX: number, byY: number, window: PanelSize): PanelBox {
  const { min, full } = SIZE_PRESETS;
  const [x, width] = pullEdge([box.x, box.width], held.horizontal, byX, [min.width, full.width], window.width);
  const [y, height] = pullEdge([box.y, box.height], held.vertical, byY, [min.height, full.height], window.height);
  return { x, y, width, height };
}

type Span = [start: number, length: number];

/** The edge on the other side stays where it is. */
function pullEdge(
  [start, length]: Span,
  edge: -1 | 0 | 1,
  distance: number,
  [least, most]: [least: number, most: number],
  room: number,
): Span {
  if (edge === 0) return [start, length];
  const end = start + length;
  const available = edge === 1 ? room - start : end;
  const pulled = clamp(length + edge * distance, Math.min(least, available), Math.min(most, available));
  return [edge === 1 ? start : end - pulled, pulled];
}

function clamp(value: number, least: number, most: number): number {
  return Math.max(least, Math.min(value, most));
}
