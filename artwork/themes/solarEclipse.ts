import { alongRim, depthAt, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, gradient, relief } from '../lib/light';
import { place, polygon, type Point } from '../lib/shapes';
import { short } from '../lib/svg';
import { seededRandom } from '../sounds/signal';

const sun = '#ffad32';

/** The cloth itself is the dark disc, and the sun's corona streams out from behind it, up to the rail. */
function corona(view: FeltView): string {
  const random = seededRandom('corona');
  const count = view.name === 'desktop' ? 190 : 160;
  const disc = discOf(view);
  const streams = alongRim(disc, 8, count).map(({ point: [x, y], turn }) => {
    const outwards = ((turn - 90 + (random() - 0.5) * 26) * Math.PI) / 180;
    const room = depthAt(view, [x, y]) - view.rail;
    const reach = room * (0.35 + random() ** 2 * 0.95);
    const half = 7 + random() * 15;
    const [acrossX, acrossY] = [-Math.sin(outwards) * half, Math.cos(outwards) * half];
    const tip: Point = [x + Math.cos(outwards) * reach, y + Math.sin(outwards) * reach];
    return polygon([[x + acrossX, y + acrossY], tip, [x - acrossX, y - acrossY]]);
  });
  const ring = (width: number, color: string): string =>
    rimShape(disc, 0, `fill="none" stroke="${color}" stroke-width="${width}"`);
  const { fill, definition } = burning(view);
  return `${definition}<mask id="burning"><rect width="${view.width}" height="${view.height}" fill="${fill}"/></mask>
    <g mask="url(#burning)"><g opacity=".8">${blurred(ring(110, '#a04a0c'), 44)}</g>
    <path fill="${sun}" opacity=".3" d="${streams.join('')}"/>
    ${blurred(`<path fill="#ffcf7a" opacity=".5" d="${streams.filter((_stream, index) => index % 3 === 0).join('')}"/>`, 5)}
    ${blurred(ring(34, '#ff8a1e'), 14)}${ring(9, '#ffe3ae')}</g>`;
}

/** It burns at the ends of the table, and leaves the texts between them in peace. */
function burning({ name, width, height }: FeltView): { fill: string; definition: string } {
  return gradient([0, 0], name === 'desktop' ? [width, 0] : [0, height], [
    [0.14, '#ffffff'],
    [0.34, '#3c3c3c'],
    [0.66, '#3c3c3c'],
    [0.86, '#ffffff'],
  ]);
}

/** The disc as a table within the table: at the ends it leaves the corona more room than between the texts and the rail. */
function discOf(view: FeltView): FeltView {
  const { x, y, width, height, radiusX, radiusY } = view.edge;
  const [wide, narrow] = [view.rail + 205, view.rail + 72];
  const [sides, ends] = view.name === 'desktop' ? [wide, narrow] : [narrow, wide];
  return {
    ...view,
    edge: {
      x: x + sides,
      y: y + ends,
      width: width - 2 * sides,
      height: height - 2 * ends,
      radiusX: radiusX - narrow,
      radiusY: radiusY - narrow,
    },
  };
}

/** The first ray that comes back: it makes the ring a ring with a stone. */
function diamond(view: FeltView): string {
  const [x, y] = alongRim(discOf(view), 0, 100)[view.name === 'desktop' ? 20 : 7]!.point;
  const ray = (length: number, width: number, turn: number): string =>
    place(
      `<path d="M0 ${-length}Q${width} ${-width} ${length} 0Q${width} ${width} 0 ${length}Q${-width} ${width} ${-length} 0Q${-width} ${-width} 0 ${-length}Z"/>`,
      [x, y],
      { turn },
    );
  return `<g fill="#ffd588">${blurred(`<circle cx="${short(x)}" cy="${short(y)}" r="34"/>`, 18)}</g>
    <g fill="#fff6dd">${ray(92, 6, 0)}${ray(44, 6, 45)}<circle cx="${short(x)}" cy="${short(y)}" r="13"/></g>`;
}

/** The moon's own face, just dark enough to be seen. */
function disc(view: FeltView): string {
  const { width, height } = view;
  const night = gradient(
    [0, 0],
    [width * 0.2, height],
    [
      [0, '#2a2017'],
      [0.5, '#19130e'],
      [1, '#120d0a'],
    ],
  );
  return `${night.definition}${rimShape(discOf(view), 3, `fill="${night.fill}"`)}`;
}

export const solarEclipseFelt: Felt = {
  name: 'solar-eclipse',
  cloth: ['#2a1c10', '#1c130c', '#140c07'],
  rail: { tones: ['#5a3a1c', '#33210f', '#1d1208'], trim: '#e08a25', trimWidth: 8, polish: 0.9 },
  calm: 0.2,
  quality: 54,
  motif: (view) => corona(view) + disc(view) + diamond(view),
  ornament: (view) => {
    const rays = alongRim(view, view.rail * 0.48, view.name === 'desktop' ? 96 : 76).map(({ point, turn }, index) =>
      place(`<path d="M-7 ${index % 2 ? 12 : 20}L0 ${index % 2 ? -12 : -20}L7 ${index % 2 ? 12 : 20}Z"/>`, point, {
        turn,
      }),
    );
    return relief(`<g fill="#c07f2f">${rays.join('')}</g>`, { edge: 2, polish: 0.5 });
  },
};
