/**
 * Parts of which emblems are made. A letter says in which of the game's colours a part is painted:
 * a, b, c its three colours; k dark; w light; h a gleam on what lies below; n only its contour.
 */
export type Paint = 'a' | 'b' | 'c' | 'k' | 'w' | 'h' | 'n';

export const path = (paint: Paint, d: string): string => `<path class="${paint}" d="${d}"/>`;

export const circle = (paint: Paint, cx: number, cy: number, r: number): string =>
  `<circle class="${paint}" cx="${cx}" cy="${cy}" r="${r}"/>`;

export const ellipse = (paint: Paint, cx: number, cy: number, rx: number, ry: number): string =>
  `<ellipse class="${paint}" cx="${cx}" cy="${cy}" rx="${rx}" ry="${ry}"/>`;

export const box = (paint: Paint, x: number, y: number, width: number, height: number, rx = 0): string =>
  `<rect class="${paint}" x="${x}" y="${y}" width="${width}" height="${height}" rx="${rx}"/>`;

export const turn = (degrees: number, content: string, x = 100, y = 100): string =>
  `<g transform="rotate(${round(degrees)} ${x} ${y})">${content}</g>`;

/** The same part several times around a point. */
export const around = (count: number, content: string, start = 0, x = 100, y = 100): string =>
  Array.from({ length: count }, (_, index) => turn(start + (360 / count) * index, content, x, y)).join('');

export const mirrored = (content: string): string => `${content}<g transform="matrix(-1 0 0 1 200 0)">${content}</g>`;

/** The outline of a star, or of a polygon when both radii are alike. */
export function star(points: number, outer: number, inner: number, cx = 100, cy = 100): string {
  const corners = Array.from({ length: points * 2 }, (_, index) => {
    const angle = (Math.PI * index) / points - Math.PI / 2;
    const radius = index % 2 === 0 ? outer : inner;
    return `${round(cx + radius * Math.cos(angle))} ${round(cy + radius * Math.sin(angle))}`;
  });
  return `M${corners.join('L')}Z`;
}

export function round(value: number): number {
  return Math.round(value * 10) / 10;
}
