/** Brushes for the mats. Each gives one or more CSS background layers, the topmost first. */

/** Darkens the middle, where the amount is read. */
export const potTrayVignette = 'radial-gradient(ellipse, rgb(0 0 0 / 26%), rgb(0 0 0 / 9%) 44%, transparent 74%)';

/** The mat lies on the felt: light from above, and its own thickness. */
export const potTrayShadow = [
  'inset 0 1px rgb(255 255 255 / 14%)',
  'inset 0 -3px 7px rgb(0 0 0 / 34%)',
  '0 4px 10px rgb(0 0 0 / 34%)',
  '0 1px 2px rgb(0 0 0 / 38%)',
].join(', ');

/** Threads that cross each other slantwise, with every second gap a little darker. */
export function potTrayWeave(color: string, fill: string, periodPx: number): string {
  const threads = `${color} 0 1px, transparent 1px ${periodPx}px`;
  return [
    `repeating-linear-gradient(45deg, ${threads})`,
    `repeating-linear-gradient(-45deg, ${threads})`,
    `repeating-linear-gradient(45deg, ${fill} 0 ${periodPx / 2}px, transparent ${periodPx / 2}px ${periodPx}px)`,
  ].join(', ');
}

/** Straight lines across the mat, one pixel wide unless told otherwise. */
export function potTrayLines(angleDeg: number, color: string, stepPx: number, widthPx = 1): string {
  return `repeating-linear-gradient(${angleDeg}deg, ${color} 0 ${widthPx}px, transparent ${widthPx}px ${stepPx}px)`;
}

/** Small dots on square tiles. */
export function potTrayDots(color: string, tilePx: number): string {
  return `radial-gradient(circle, ${color} 0.6px, transparent 1.2px) 0 0 / ${tilePx}px ${tilePx}px`;
}

/** Loose threads at the side: they begin at the mat's edge. */
export function potTrayFringe(color: string, stepPx: number): { background: string; mask: string } {
  return {
    background: `repeating-linear-gradient(0deg, ${color} 0 1.5px, transparent 1.5px ${stepPx}px)`,
    // Towards the mat, where they are sewn on, they vanish.
    mask: 'linear-gradient(to left, transparent 4%, #000 78%)',
  };
}
