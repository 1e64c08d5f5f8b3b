/*
 * Draws a velvet felt as SVG strings: a woven pattern, a sheen and a mask at each place beside the
 * board for the motif, and a buttoned border for the ornament. The pattern and the mask are fixed
 * shapes around 0,0, while their number, place and scale come from the view. Within the motif the
 * order of the strings is the order of the layers.
 */
import { alongRim, besideBoard, type Felt, type FeltView } from '../lib/felt';
import { blurred, glow, gradient, relief } from '../lib/light';
import { draw, place, polyline, type Point } from '../lib/shapes';
import { short } from '../lib/svg';

const gold = '#c6a05f';

/** One repeat of a damask: a pomegranate between two leaves. */
const pomegranate = `<path d="M0 -96C30 -70 44 -34 26 -4C14 16 4 22 0 44C-4 22 -14 16 -26 -4C-44 -34 -30 -70 0 -96Z"/>
  <path d="M34 20C76 6 92 -34 74 -80C60 -50 34 -40 36 -6ZM-34 20C-76 6 -92 -34 -74 -80C-60 -50 -34 -40 -36 -6Z"/>
  <path d="M8 52C40 40 66 48 80 74C52 80 26 74 8 52ZM-8 52C-40 40 -66 48 -80 74C-52 80 -26 74 -8 52Z"/>`;

/** Woven into the velvet: it shows only where the pile catches the light. */
function damask({ width, height }: FeltView): string {
  const [stepX, stepY] = [220, 190];
  const columns = Math.ceil(width / stepX) + 1;
  const rows = Math.ceil(height / stepY) + 1;
  // Odd rows move right by half a step, so the fruits stand in the gaps of the row above: row 1
  // starts at x = 110. The spare column and row carry the pattern past the far edges.
  const repeats = draw(columns * rows, (index) => {
    const [row, column] = [Math.floor(index / columns), index % columns];
    return place(pomegranate, [(column + (row % 2) / 2) * stepX, row * stepY], { scale: 0.92 });
  });
  return `<g fill="#a3263f" opacity=".4">${repeats}</g>`;
}

/** A half mask of gilded leather, with a plume of three feathers. */
const mask = ((): string => {
  // Only the right half is drawn, from x = 0 outwards, and a second copy is flipped by scale(-1
  // 1). The eye shares a path with the half mask, and the even-odd rule turns it into a hole.
  const half = 'M0 -16C34 -52 96 -62 150 -40C158 0 132 44 86 50C52 54 26 34 0 44Z';
  const eye = 'M40 -6C58 -26 92 -26 112 -12C96 10 60 14 40 -6Z';
  const feather = (turn: number, length: number): string =>
    place(
      `<path d="M0 0C-26 ${-length * 0.3} -24 ${-length * 0.8} 6 ${-length}C30 ${-length * 0.74} 24 ${-length * 0.3} 0 0Z"/>`,
      [0, -38],
      { turn },
    );
  // The tall middle feather covers the two at its sides, and the red stone comes last to hide the
  // roots, which meet at y = -38.
  return `<g fill="#8c3348">${feather(-30, 130)}${feather(30, 130)}</g><g fill="#a8455a">${feather(0, 160)}</g>
    <g fill="#8f7039" fill-rule="evenodd"><path d="${half}${eye}"/><path transform="scale(-1 1)" d="${half}${eye}"/></g>
    <circle cy="-34" r="15" fill="#b93a50"/>`;
})();

/** Deep-buttoned, as an old sofa: folds run from button to button, across and back. */
function buttons(view: FeltView): string {
  const count = view.name === 'desktop' ? 54 : 46;
  const [outer, inner] = [alongRim(view, view.rail * 0.1, count * 2), alongRim(view, view.rail * 0.86, count * 2)];
  // Takes even points from one line and odd points from the other, which makes the zigzag. Both
  // lists need the same, even length: with 108 points the last is odd, so the closing fold back to
  // point 0 crosses the rail too.
  const points = outer.map(({ point }, index): Point => (index % 2 ? point : inner[index]!.point));
  // The tag is left open on purpose, so that the shadow and the highlight can each add their own
  // stroke to the same path.
  const folds = `<path d="${polyline([...points, points[0]!])}" fill="none" stroke-linejoin="round"`;
  const heads = points.map((point) => place('<circle r="8"/>', point)).join('');
  return `<g opacity=".55">${blurred(`${folds} stroke="#1c0208" stroke-width="13"/>`, 4)}</g>
    <g opacity=".4" transform="translate(0 7)">${blurred(`${folds} stroke="#e0788a" stroke-width="5"/>`, 3)}</g>
    ${relief(`<g fill="${gold}">${heads}</g>`, { edge: 2.5, polish: 0.6 })}`;
}

export const venetianVelvetFelt: Felt = {
  name: 'venetian-velvet',
  cloth: ['#7d1a30', '#4f0d1c', '#2a060f'],
  rail: { tones: ['#8a2238', '#64142a', '#3b0a18'], trim: gold, trimWidth: 16, polish: 0.15 },
  calm: 0.85,
  quality: 50,
  motif: (view) => {
    const { width, height } = view;
    const wide = view.name === 'desktop';
    const sheen = gradient(
      [0, 0],
      [width, height],
      [
        [0, '#e0566e', 0.2],
        [0.4, '#e0566e', 0],
        [0.62, '#000000', 0.18],
        [1, '#e0566e', 0.14],
      ],
    );
    // The glow in the cloth's own colour dims the damask behind each mask, so it must come before
    // the mask and after the pattern.
    const masks = besideBoard(view).map(
      (end) =>
        glow([end[0], end[1] - 10], 270, 210, { color: '#4f0d1c', opacity: 0.95 }) +
        relief(place(mask, [end[0], end[1] + 20], { scale: wide ? 1 : 0.92 }), { edge: 3, polish: 0.35 }),
    );
    // The rectangle's fill refers to the gradient in sheen.definition, so the two must stay
    // together.
    return `${damask(view)}${sheen.definition}<rect width="${short(width)}" height="${short(height)}" fill="${sheen.fill}"/>${masks.join('')}`;
  },
  ornament: buttons,
};
