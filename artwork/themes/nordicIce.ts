/*
 * Draws an icy felt as SVG text: blurred cracks across the cloth, frost ferns over them at both
 * ends, and a rail of birch. The felt holds two functions that build these layers from a view. The
 * ferns follow plain arithmetic, while the birch marks and the cracks each take their numbers from
 * a generator seeded with a fixed word. An extra call to such a generator shifts the numbers that
 * later marks receive, so it alters the picture from there on.
 */
import { alongRim, atEnds, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, glow, gradient, relief } from '../lib/light';
import { draw, place, softLine, tapered, type Point } from '../lib/shapes';
import { short } from '../lib/svg';
import { seededRandom } from '../sounds/signal';

const frost = '#d7f1f8';

/** Frost on a window grows like a fern: fronds on both sides of a bent stem, and leaflets on each frond. */
function fern(length: number, bend: number): string {
  const stem = (way: number): Point => [Math.sin(way * 1.3) * bend * length, -way * length];
  const fronds = draw(13, (index) => {
    const way = 0.1 + (index / 13) * 0.88;
    const [x, y] = stem(way);
    // Fronds are longest around 0.4 of the way up, where the sine peaks and the reach is 0.36 of
    // the length; the top one comes down to about 0.115.
    const reach = length * 0.34 * Math.sin(Math.PI * (0.18 + way * 0.8)) + length * 0.02;
    return [-1, 1]
      .map((side) => {
        const points = Array.from({ length: 5 }, (_point, step): Point => {
          const out = step / 4;
          return [x + side * reach * out * 0.86, y - reach * out * (0.3 + out * 0.5)];
        });
        const leaflets = [0.3, 0.5, 0.7].map((out) => {
          // The same curve as the frond's own points, so each leaflet starts on its frond; the two
          // formulas must change together.
          const [fromX, fromY] = [x + side * reach * out * 0.86, y - reach * out * (0.3 + out * 0.5)];
          const size = reach * 0.24 * (1.1 - out);
          return tapered(
            [
              [fromX, fromY],
              [fromX + side * size * 0.15, fromY - size],
              [fromX + side * size * 0.4, fromY - size * 1.7],
            ],
            5,
            1,
          );
        });
        return tapered(points, 7, 1) + leaflets.join('');
      })
      .join('');
  });
  // The pieces from tapered are bare path data, so stem, fronds and leaflets join into a single
  // path element.
  return `<path d="${tapered([0, 0.25, 0.5, 0.75, 1].map(stem), 11, 2)}${fronds}"/>`;
}

function window(reach: number): string {
  const cold = gradient(
    [0, 0],
    [0, -reach],
    [
      [0, frost, 0.78],
      [0.5, frost, 0.42],
      [1, frost, 0.06],
    ],
  );
  // A fern's foot is shifted by x times 0.55 of the reach: 0.64 at reach 500 puts it 176 to the
  // side. For the outer ferns x and turn share a sign, so they lean outwards.
  const ferns: readonly (readonly [x: number, turn: number, size: number, bend: number])[] = [
    [0, 4, 1, 0.08],
    [-0.3, -34, 0.82, -0.12],
    [0.32, 36, 0.86, 0.12],
    [-0.62, -66, 0.62, -0.1],
    [0.64, 64, 0.6, 0.1],
  ];
  // Each fern lies in the shared light of the whole, so the gradient is laid over them as a mask.
  const drawn = ferns
    .map(([x, turn, size, bend]) => place(fern(reach * size, bend), [x * reach * 0.55, 20], { turn }))
    .join('');
  const id = `fern${short(reach, 0)}`;
  return `${cold.definition}${glow([0, 0], reach, reach * 0.55, { color: frost, opacity: 0.3 })}
    <mask id="${id}"><g fill="#fff">${drawn}</g></mask>
    <rect x="${-reach * 1.2}" y="${-reach * 1.2}" width="${reach * 2.4}" height="${reach * 1.4}" fill="${cold.fill}" mask="url(#${id})"/>`;
}

/** Birch: pale, with dark marks that lie across. */
function birch(view: FeltView): string {
  const random = seededRandom('birch');
  // The filter passes over the whole rim before the first mark is shaped, so a different number of
  // points also changes the random values that shape the marks.
  const marks = alongRim(view, view.rail * 0.5, view.name === 'desktop' ? 130 : 110)
    .filter(() => random() < 0.5)
    .map(({ point: [x, y], turn }) => {
      // A quarter turn from the rail's direction, so the shift moves a mark across the rail,
      // between 0.17 and 0.83 of its width.
      const outwards = ((turn - 90) * Math.PI) / 180;
      const shift = (random() - 0.5) * view.rail * 0.66;
      const spot: Point = [x + Math.cos(outwards) * shift, y + Math.sin(outwards) * shift];
      const length = 9 + random() * 24;
      return place(`<ellipse rx="${short(length)}" ry="${short(2 + random() * 2.6)}"/>`, spot, { turn });
    });
  return `<g fill="#46423f" opacity=".62">${marks.join('')}</g>`;
}

/** Long cracks deep in the ice. */
function cracks({ width, height }: FeltView): string {
  const random = seededRandom('cracks');
  const lines = draw(5, (index) => {
    const y = height * (0.15 + index * 0.18);
    return softLine(
      Array.from({ length: 9 }, (_point, step): Point => [(step / 8) * width, y + (random() - 0.5) * 150]),
    );
  });
  return `<g opacity=".16">${blurred(`<path d="${lines}" fill="none" stroke="${frost}" stroke-width="8"/>`, 3)}</g>`;
}

export const nordicIceFelt: Felt = {
  name: 'nordic-ice',
  cloth: ['#3d6376', '#294757', '#182d39'],
  rail: { tones: ['#f4f1ea', '#d9d5cc', '#9a9890'], trim: '#7fb9cc', trimWidth: 9, polish: 0.1 },
  calm: 0.7,
  quality: 46,
  motif: (view) => cracks(view) + atEnds(view, window(view.name === 'desktop' ? 500 : 430)),
  ornament: (view) =>
    birch(view) + relief(rimShape(view, view.rail - 8, 'fill="none" stroke="#8a8078" stroke-width="8"'), { edge: 2 }),
};
