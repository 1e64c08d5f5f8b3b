/*
 * Builds a felt theme with a slatted sun at each end, lines of light beside the rail and a neon
 * tube on it. Both drawing functions use gradients, which come as a definition and a fill that
 * refers to it, so the two must end up in the same picture.
 */
import { besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, glow, gradient } from '../lib/light';
import { draw, place } from '../lib/shapes';
import { short } from '../lib/svg';

const pink = '#ff3ca6';
const cyan = '#28ddff';

/** The sun of an evening that never ends. The lower it stands, the wider the gaps. */
function sun(radius: number): string {
  const light = gradient(
    [0, -radius],
    [0, radius],
    [
      [0, '#d08a3e'],
      [0.45, '#c7406f'],
      [1, '#7d1f8c'],
    ],
  );
  const gaps = draw(7, (index) => {
    // With a radius of 205 the second gap starts near 28 and is about 8 high. The last starts near
    // 187 and is about 24 high, so it runs past the edge and trims the foot of the sun.
    const y = radius * (-0.02 + index * 0.155);
    return `<rect x="${-radius}" y="${short(y)}" width="${radius * 2}" height="${short(5 + index * 3.2)}"/>`;
  });
  // White in a mask shows and black hides, so the cloth and the glow are seen through the gaps.
  // The glow itself is not masked.
  return `${light.definition}${glow([0, 0], radius * 1.9, radius * 1.9, { color: '#b02c96', opacity: 0.65 })}
    <mask id="gaps"><circle r="${radius}" fill="#fff"/><g fill="#000">${gaps}</g></mask>
    <circle r="${radius}" fill="${light.fill}" mask="url(#gaps)"/>`;
}

/** Lines of light that run along with the rail, and come closer to one another the further they are from the player. */
function tracks(view: FeltView): string {
  // Width and opacity fall with the index, from 5 and 0.55 to 2 and 0.19. The formulas have room
  // for one more line; a sixth would get width 0 and a negative opacity.
  return [40, 62, 90, 124]
    .map((inset, index) =>
      rimShape(
        view,
        view.rail + inset,
        `fill="none" stroke="${cyan}" stroke-width="${5 - index}" stroke-opacity="${short(0.55 - index * 0.12, 2)}"`,
      ),
    )
    .join('');
}

export const synthwaveSunsetFelt: Felt = {
  name: 'synthwave-sunset',
  cloth: ['#2c1f72', '#1a1350', '#0c0828'],
  rail: { tones: ['#35206a', '#1d1142', '#10092a'], trim: pink, trimWidth: 6, polish: 0.8 },
  calm: 0.6,
  motif: (view) => {
    const radius = view.name === 'desktop' ? 205 : 175;
    return (
      tracks(view) +
      besideBoard(view)
        .map((end) => place(sun(radius), end))
        .join('')
    );
  },
  ornament: (view) => {
    const { width } = view;
    const neon = gradient(
      [0, 0],
      [width, 0],
      [
        [0, pink],
        [0.35, '#b06bff'],
        [0.65, cyan],
        [1, pink],
      ],
    );
    const tube = (stroke: string, thickness: number): string =>
      rimShape(view, view.rail * 0.5, `fill="none" stroke="${stroke}" stroke-width="${thickness}"`);
    // Three strokes share one path: a blurred halo, the coloured tube 12 wide, and a white core
    // that leaves 4 of the colour on either side.
    return `${neon.definition}<g opacity=".9">${blurred(tube(neon.fill, 22), 14)}</g>${tube(neon.fill, 12)}
      <g opacity=".75">${tube('#ffffff', 4)}</g>`;
  },
};
