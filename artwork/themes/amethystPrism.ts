/*
 * Draws a violet felt with a fan of crystals and a rainbow at each end, and cut facets along the
 * rail. Crystals are computed in their own axes, along and across, and then turned into points on
 * the cloth. Each gradient returns a definition with its fill, and both go into the output
 * together. Fixed seeds feed separate generators for crystals and facets, so the order of random
 * calls within each decides the picture.
 */
import { mix } from '../lib/color';
import { alongRim, atEnds, type Felt, type FeltView } from '../lib/felt';
import { glow, gradient } from '../lib/light';
import { polygon, type Point } from '../lib/shapes';
import { seededRandom } from '../sounds/signal';

const spectrum = ['#ff7aa8', '#ffb26b', '#ffe98a', '#7ff0b5', '#6cc4ff', '#b58bff'];

/** A crystal that grows from the rim: three faces, each with a light of its own. */
function crystal(foot: Point, tip: Point, width: number): string {
  // The across vector is the along vector turned a quarter and cut to the width. A foot at 0, 60
  // with its tip at 0, -340 and width 80 puts at(0.8, -0.5) at -40, -260. Foot and tip must
  // differ, or the division by length gives NaN.
  const [alongX, alongY] = [tip[0] - foot[0], tip[1] - foot[1]];
  const length = Math.hypot(alongX, alongY);
  const [acrossX, acrossY] = [(-alongY / length) * width, (alongX / length) * width];
  const at = (along: number, across: number): Point => [
    foot[0] + alongX * along + acrossX * across,
    foot[1] + alongY * along + acrossY * across,
  ];
  const face = (corners: readonly Point[], near: string, far: string): string => {
    const light = gradient(foot, tip, [
      [0, near],
      [1, far],
    ]);
    return `${light.definition}<path fill="${light.fill}" d="${polygon(corners)}"/>`;
  };
  // Neighboring faces repeat each other's corners at -0.12 and 0.26; change them in both faces, or
  // a gap opens.
  const shoulder = 0.8;
  return `${face([at(0, -0.5), at(shoulder, -0.5), at(1, 0), at(shoulder + 0.03, -0.12), at(0, -0.12)], '#3c2356', '#7d52ab')}
    ${face([at(0, -0.12), at(shoulder + 0.03, -0.12), at(1, 0), at(shoulder - 0.05, 0.26), at(0, 0.26)], '#5a3682', '#c295ec')}
    ${face([at(0, 0.26), at(shoulder - 0.05, 0.26), at(1, 0), at(shoulder - 0.1, 0.5), at(0, 0.5)], '#2c1840', '#5a3682')}`;
}

/** A cluster opens like a fan; the longest stand in the middle. */
function geode(reach: number): string {
  const random = seededRandom('geode');
  const crystals = Array.from({ length: 11 }, (_crystal, index) => {
    // Runs from -0.5 to 0.5. The outermost crystals lean about 54 degrees and have their length
    // cut to 0.65.
    const share = index / 10 - 0.5;
    const length = reach * (0.5 + random() * 0.5) * (1 - Math.abs(share) * 0.7);
    const lean = share * 1.9;
    const foot: Point = [share * reach * 1.25, 60 - Math.abs(share) * reach * 0.3];
    const tip: Point = [foot[0] + Math.sin(lean) * length, foot[1] - Math.cos(lean) * length];
    return { drawn: crystal(foot, tip, reach * (0.16 + random() * 0.1)), length };
  });
  // Longest first, so short crystals stand in front. Sorting waits until all are built, which
  // keeps the random sequence independent of it.
  return crystals
    .sort((one, other) => other.length - one.length)
    .map(({ drawn }) => drawn)
    .join('');
}

/** Light that went into the crystal white. */
function rainbow(reach: number): string {
  const rays = spectrum.map((color, index) => {
    // Six neighboring wedges share their edges and span -0.345 to 0.345 radians. Their color has
    // faded out at 1.9 reaches, before the wedges end, so no hard edge shows.
    const [from, to] = [index - 3, index - 2].map((edge) => edge * 0.115) as [number, number];
    const end = (angle: number): Point => [Math.sin(angle) * reach * 2.1, -Math.cos(angle) * reach * 2.1];
    const light = gradient(
      [0, 0],
      [0, -reach * 1.9],
      [
        [0.25, color, 0.4],
        [1, color, 0],
      ],
    );
    return `${light.definition}<path fill="${light.fill}" d="${polygon([[0, -reach * 0.3], end(from), end(to)])}"/>`;
  });
  return `<g style="mix-blend-mode:screen">${rays.join('')}</g>`;
}

/** Cut like a stone along the whole rim. */
function facets(view: FeltView): string {
  const count = view.name === 'desktop' ? 64 : 56;
  // Both rings need the same count, because their points are paired by index.
  const [outer, inner] = [alongRim(view, 2, count), alongRim(view, view.rail - 6, count)];
  const random = seededRandom('facets');
  return outer
    .map(({ point }, index) => {
      // Wraps round, so the last facet joins the first.
      const next = (index + 1) % count;
      // The power favors dark tones, and 0.75 caps the lightest.
      const tone = (): string => mix('#24113a', '#b98be0', random() ** 1.5 * 0.75);
      const corners: readonly Point[] = [point, outer[next]!.point, inner[next]!.point, inner[index]!.point];
      // Corners run outer, next outer, next inner, inner. The cutting diagonal alternates between
      // facets, and the even counts keep that up across the seam.
      const split = index % 2 ? [0, 1, 2, 0, 2, 3] : [0, 1, 3, 1, 2, 3];
      const triangle = (start: number): string =>
        `<path fill="${tone()}" d="${polygon(split.slice(start, start + 3).map((corner) => corners[corner]!))}"/>`;
      return triangle(0) + triangle(3);
    })
    .join('');
}

export const amethystPrismFelt: Felt = {
  name: 'amethyst-prism',
  cloth: ['#43265f', '#2a163e', '#150a20'],
  rail: { tones: ['#5b3a7e', '#3c2356', '#24113a'], trim: '#d9c2f2', trimWidth: 7, polish: 0.4 },
  calm: 0.72,
  motif: (view) => {
    const reach = view.name === 'desktop' ? 430 : 360;
    return atEnds(
      view,
      glow([0, 0], reach * 1.5, reach * 1.3, { color: '#8a52c4', opacity: 0.6 }) + rainbow(reach) + geode(reach),
    );
  },
  ornament: (view) => `<g opacity=".8">${facets(view)}</g>`,
};
