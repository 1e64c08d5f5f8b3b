/*
 * Draws dunes seen from above as SVG, with an oasis between them, at the ends of the table, and a
 * stitched leather rail. Lengths in the dunes are mostly shares of one reach, so the whole scene
 * grows with the view. The ridges are painted from the farthest to the nearest, each over the one
 * before.
 */
import { alongRim, atEnds, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, glow, gradient, relief } from '../lib/light';
import { around, draw, place, repeat, softLine, softShape, tapered, type Point } from '../lib/shapes';

interface Ridge {
  /** How far from the end of the table. */
  distance: number;
  /**
   * Shifts the waves of the crest, so that the ridges do not run parallel.
   */
  phase: number;
  /**
   * Used at both ends of the slope's gradient, with the shaded tone between them.
   */
  lit: string;
  shaded: string;
}

/** Seen from high above: each ridge catches the evening sun, and throws its shadow on the next. */
function ridge(reach: number, { distance, phase, lit, shaded }: Ridge): string {
  const half = reach * 1.3;
  const crest = Array.from({ length: 21 }, (_point, step): Point => {
    // Steps 0 to 20 run from -half to half, with step 10 in the middle.
    const across = (step / 10 - 1) * half;
    const swing = Math.sin(step * 0.62 + phase) * 0.085 + Math.sin(step * 0.27 + phase * 2) * 0.06;
    // Negative y leads away from the end of the table. The swing moves the crest by at most 0.145
    // of the reach.
    return [across, -reach * (distance + swing)];
  });
  const line = softLine(crest);
  const sand = gradient(
    [0, -reach * (distance + 0.1)],
    [0, -reach * (distance - 0.24)],
    [
      [0, lit],
      [0.45, shaded],
      [1, lit],
    ],
  );
  // The shadow comes first, so the ridge's own sand covers the part on its near side and the rest
  // falls on the ridge behind. The sand is closed 200 beyond the origin, well below the crest.
  return `${sand.definition}${blurred(`<path d="${line}" fill="none" stroke="#1d0f06" stroke-opacity=".55" stroke-width="34"/>`, 13)}
    <path fill="${sand.fill}" d="${line}V200H${-half}Z"/>
    <path fill="none" stroke="#ffd9a0" stroke-opacity=".4" stroke-width="4" d="${line}"/>`;
}

const ridges: readonly Ridge[] = [
  { distance: 1, phase: 0.5, lit: '#7d4d26', shaded: '#4a2b15' },
  { distance: 0.78, phase: 2.9, lit: '#9c6332', shaded: '#5b361c' },
  { distance: 0.33, phase: 4.4, lit: '#b0763c', shaded: '#6d4421' },
  { distance: 0.1, phase: 1.6, lit: '#bd8245', shaded: '#7a4e27' },
];

/** A palm from above: leaves around a heart, and their shadow on the sand. */
const palm = ((): string => {
  const leaves = draw(8, (index) => {
    // Each leaf turns by a further 0.05 of a circle, 18 degrees, on its way out to 44, which bends
    // it.
    const bend = [0, 0.35, 0.7, 1].map((way): Point => around([0, 0], index / 8 + way * 0.05, way * 44));
    return `<path d="${tapered(bend, 17, 2)}"/>`;
  });
  return `<g fill="#1f1208" opacity=".4" transform="translate(9 14)">${leaves}</g><g fill="#3f7a4c">${leaves}</g>
    <circle r="6" fill="#87552a"/>`;
})();

/** The water of which every traveller dreams, in the widest valley. */
function oasis(reach: number): string {
  const middle: Point = [reach * 0.1, -reach * 0.55];
  // The sine varies the radius between 0.20 and 0.26 of the reach, for an uneven shore.
  const shore = repeat(12, (index) => around(middle, index / 12, reach * (0.23 + 0.03 * Math.sin(index * 2.1)), 0.52));
  const water = gradient(
    [0, middle[1] - reach * 0.12],
    [0, middle[1] + reach * 0.12],
    [
      [0, '#2ca7a0'],
      [1, '#0f5f61'],
    ],
  );
  // Offset from the middle of the water, in shares of the reach, and then the scale. The first
  // value also sets the turn: -0.25 * 200 is -50 degrees.
  const palms: readonly (readonly [number, number, number])[] = [
    [-0.25, -0.05, 1.15],
    [-0.17, 0.1, 0.85],
    [0.26, -0.02, 1],
    [0.2, 0.1, 0.75],
    [0.02, -0.15, 0.8],
  ];
  return `${water.definition}${glow(middle, reach * 0.48, reach * 0.26, { color: '#2f6b45', opacity: 0.7 })}
    <path d="${softShape(shore)}" fill="${water.fill}" stroke="#d3a669" stroke-opacity=".6" stroke-width="5"/>
    ${glow([middle[0] - reach * 0.06, middle[1] - reach * 0.04], reach * 0.1, reach * 0.03, { color: '#c9fff2', opacity: 0.5 })}
    ${palms.map(([x, y, scale]) => place(palm, [middle[0] + x * reach, middle[1] + y * reach], { scale, turn: x * 200 })).join('')}`;
}

/**
 * The oasis follows the second ridge, so the third, drawn later, can cover its near edge. It lies
 * at 0.55 of the reach, between 0.78 and 0.33; a ridge added earlier in the list would shift this
 * index.
 */
const dunes = (reach: number): string =>
  ridges.map((each, index) => ridge(reach, each) + (index === 1 ? oasis(reach) : '')).join('');

const stitches = (view: FeltView): string =>
  alongRim(view, view.rail * 0.26, view.name === 'desktop' ? 150 : 120)
    .map(({ point, turn }) => place('<rect x="-13" y="-3" width="26" height="6" rx="3"/>', point, { turn }))
    .join('');

export const desertMirageFelt: Felt = {
  name: 'desert-mirage',
  cloth: ['#71451f', '#4b2c16', '#2a170b'],
  nap: 0.25,
  rail: { tones: ['#c08a54', '#96633a', '#5f3c22'], trim: '#2ca7a0', trimWidth: 12, polish: 0.12 },
  calm: 0.7,
  motif: (view) => atEnds(view, dunes(view.name === 'desktop' ? 560 : 470)),
  // Groove and stitches use the same inset, 0.26 of the rail; change both, or the thread leaves
  // its groove.
  ornament: (view) =>
    `${rimShape(view, view.rail * 0.26, 'fill="none" stroke="#3a2212" stroke-opacity=".35" stroke-width="9"')}
    ${relief(`<g fill="#f3dcb2">${stitches(view)}</g>`, { edge: 1.5 })}`,
};
