/*
 * Draws a green cloth with a latticed round window and a lotus at each place beside the board, a
 * folded line inside the rail, and gold studs on the rail itself. The window and the flower are
 * built around the origin, then scaled and moved into place by `motif`. `ornament` is independent
 * of that and only follows the rim. Sizes and counts differ between the desktop view and the
 * others.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { glow, gradient, relief } from '../lib/light';
import { around, draw, place, polygon, polyline, softShape, type Point } from '../lib/shapes';

const gold = '#d0ad55';

/** A lotus, opened: three rows of petals over its leaf. */
function lotus(): string {
  // `width` is half the petal's breadth. The base lies at y 20, below the origin, so turned petals
  // overlap at the foot instead of leaving a gap.
  const petal = (reach: number, width: number): string =>
    softShape([
      [0, 20],
      [-width, -reach * 0.4],
      [-width * 0.5, -reach * 0.86],
      [0, -reach],
      [width * 0.5, -reach * 0.86],
      [width, -reach * 0.4],
    ]);
  const row = (turns: readonly number[], reach: number, width: number, color: string): string =>
    turns.map((turn) => place(`<path fill="${color}" d="${petal(reach, width)}"/>`, [0, 0], { turn })).join('');
  // Later markup covers earlier: the outer petals come first, the single upright one after them,
  // and the leaf last to hide all the bases.
  return `${row([-76, 76], 128, 25, '#347459')}${row([-52, 52], 136, 30, '#478a6c')}${row([-27, 27], 142, 32, '#5f9f7e')}
    ${row([0], 146, 32, '#79b490')}<path fill="#2a6a52" d="M-150 14Q0 64 150 14Q80 92 0 92T-150 14Z"/>`;
}

/** A round window as in a garden wall; its lattice breaks the view into pieces of ice. */
function moonGate(radius: number): string {
  const corners = 8;
  const star = polygon(
    Array.from({ length: corners }, (_corner, index) => around([0, 0], index / corners + 1 / 16, radius * 0.62)),
  );
  // Each corner of the octagon sends two bars to the ring. One leaves the corner and leans back by
  // 0.02 of a turn; the other runs straight outwards from the middle of the side. For index 0 the
  // corner is at 0.0625 of a turn and the middle at 0.125.
  const bars = draw(corners, (index) => {
    const turn = index / corners + 1 / 16;
    const foot = around([0, 0], turn, radius * 0.62);
    const next = around([0, 0], turn + 1 / corners, radius * 0.62);
    const middle: Point = [(foot[0] + next[0]) / 2, (foot[1] + next[1]) / 2];
    return (
      polyline([foot, around([0, 0], turn - 0.02, radius)]) + polyline([middle, around([0, 0], turn + 1 / 16, radius)])
    );
  });
  return `<circle r="${radius + 22}" fill="none" stroke="#7d6431" stroke-width="15"/>
    <circle r="${radius}" fill="none" stroke="#86703a" stroke-width="6"/>
    <path d="${star}${bars}" fill="none" stroke="#86703a" stroke-width="6"/>`;
}

/** A line that folds back into itself, as along the eaves. */
function fret(view: FeltView): string {
  const count = view.name === 'desktop' ? 74 : 60;
  const key = 'M-30 15H25V-15H-15V4H8';
  return alongRim(view, view.rail + 40, count)
    .map(({ point, turn }) => place(`<path d="${key}"/>`, point, { turn }))
    .join('');
}

export const jadePavilionFelt: Felt = {
  name: 'jade-pavilion',
  cloth: ['#1c7a5c', '#0d5340', '#063024'],
  rail: { tones: ['#7c2a1e', '#551a13', '#35100c'], trim: gold, trimWidth: 12, polish: 0.6 },
  calm: 0.6,
  quality: 42,
  motif: (view) => {
    const wide = view.name === 'desktop';
    const [radius, scale] = wide ? [196, 1.05] : [160, 0.9];
    // The flower sits 42 below the window's centre. On desktop its scale is 0.861, so the tallest
    // petal, 146 long, ends about 84 above the centre, well within the radius of 196.
    const gates = besideBoard(view).map(
      (end) =>
        glow(end, radius * 1.7, radius * 1.7, { color: '#54c79a', opacity: 0.28 }) +
        relief(place(moonGate(radius), end) + place(lotus(), [end[0], end[1] + 42], { scale: scale * 0.82 }), {
          edge: 2.5,
          height: 0.8,
        }),
    );
    const ground = gradient(
      [0, 0],
      [view.width, view.height],
      [
        [0, '#2f9a75', 0.25],
        [0.5, '#2f9a75', 0],
        [1, '#2f9a75', 0.2],
      ],
    );
    // The gradient's definition must go out with the rectangle, whose fill refers to it.
    return `${ground.definition}<rect width="${view.width}" height="${view.height}" fill="${ground.fill}"/>
      <g fill="none" stroke="${gold}" stroke-opacity=".4" stroke-width="5">${fret(view)}</g>${gates.join('')}`;
  },
  ornament: (view) => {
    const studs = alongRim(view, view.rail * 0.5, view.name === 'desktop' ? 36 : 30).map(({ point }) =>
      place('<circle r="13"/>', point),
    );
    return `${relief(rimShape(view, 9, `fill="none" stroke="${gold}" stroke-width="7"`), { edge: 2, polish: 0.5 })}
      ${relief(`<g fill="${gold}">${studs.join('')}</g>`, { edge: 4, polish: 0.6 })}`;
  },
};
