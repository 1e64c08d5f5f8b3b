/*
 * Draws a felt of moonlit water as SVG: stars over the cloth, a moon with wavy rings at each of
 * the chosen points, and a month of small moons along the rail. The motif lays down the stars
 * first, then the rings and the moon of each point. The ornament is independent of it and goes
 * through the phases once around the table.
 */
import { alongRim, besideBoard, endsOf, type Felt, type FeltView } from '../lib/felt';
import { blurred, glow, gradient, relief } from '../lib/light';
import { around, at, draw, place, softLine, type Point } from '../lib/shapes';
import { short } from '../lib/svg';
import { seededRandom } from '../sounds/signal';

const glimmer = '#3be1d7';

/** The moon as it stands after a share of its month, in a circle of 24. */
function moonPhase(share: number): string {
  // The half width of the line between light and dark: 24 at new moon, 0 at the quarters, -24 at
  // full moon. Its sign tells a crescent from a fuller moon.
  const bulge = 24 * Math.cos(share * 2 * Math.PI);
  const isWaxing = share < 0.5;
  // Sweep flags of the two arcs. The outer one runs down the lit side, right while waxing and left
  // while waning; the inner one returns on the same side for a crescent and on the other for a
  // fuller moon. At a share of 0.125 the bulge is 17, which leaves a crescent 7 wide.
  const [outer, inner] = isWaxing ? [1, bulge > 0 ? 0 : 1] : [0, bulge > 0 ? 1 : 0];
  return `<circle r="25" fill="#06222e"/>
    <path fill="#d9fbf6" d="M0 -24A24 24 0 0 ${outer} 0 24A${short(Math.abs(bulge))} 24 0 0 ${inner} 0 -24Z"/>`;
}

/** Waves that the moon draws after it: each ring is a little more restless than the last. */
function tide(center: Point, reach: number): string {
  const rings = draw(11, (ring) => {
    const radius = reach * (0.3 + ring * 0.085);
    const points = Array.from({ length: 73 }, (_point, step): Point => {
      // The swell is at most 3 on the innermost ring and 36 on the outermost.
      const swell = Math.sin(step * 0.52 + ring * 0.9) * (3 + ring * 1.5) + Math.sin(step * 0.21 - ring) * ring * 1.8;
      return around(center, step / 72, radius + swell);
    });
    return `<path d="${softLine(points)}" stroke-width="${short(8 - ring * 0.45)}" stroke-opacity="${short(0.52 - ring * 0.046, 3)}"/>`;
  });
  // The rings are drawn twice: blurred as a glow, then sharp on top.
  return `<g fill="none" stroke="${glimmer}"><g opacity=".5">${blurred(rings, 9)}</g>${rings}</g>`;
}

function moon(center: Point, radius: number): string {
  const light = gradient(
    [center[0] - radius, center[1] - radius],
    [center[0] + radius, center[1] + radius],
    [
      [0, '#7fcfc8'],
      [1, '#1f7d83'],
    ],
  );
  // Place and size as shares of the radius. Each sea stays within the disc (the farthest reaches
  // about 0.72), so no clip is needed.
  const seas: readonly (readonly [number, number, number])[] = [
    [-0.3, -0.25, 0.3],
    [0.25, 0.1, 0.24],
    [-0.15, 0.42, 0.2],
    [0.42, -0.4, 0.14],
  ];
  const drawn = seas
    .map(
      ([x, y, size]) => `<circle cx="${center[0] + x * radius}" cy="${center[1] + y * radius}" r="${size * radius}"/>`,
    )
    .join('');
  // The gradient's definition has to go out with the shapes, or the fill refers to nothing.
  return `${light.definition}${glow(center, radius * 3, radius * 3, { color: glimmer, opacity: 0.55, blend: 'screen' })}
    <circle cx="${center[0]}" cy="${center[1]}" r="${radius}" fill="${light.fill}" opacity=".62"/>
    <g fill="#1b7f86" opacity=".35">${drawn}</g>`;
}

const stars = ({ width, height }: FeltView): string => {
  // Seeded anew at each call, so redrawing does not move the stars.
  const random = seededRandom('celestial');
  // A line of almost no length with round caps shows as a dot 5 across.
  return `<path stroke="#c9fff6" stroke-linecap="round" stroke-width="5" opacity=".4"
    d="${draw(90, () => `M${at([random() * width, random() * height])}h.01`)}"/>`;
};

export const celestialTideFelt: Felt = {
  name: 'celestial-tide',
  cloth: ['#0d4456', '#072a3a', '#03141f'],
  rail: { tones: ['#23566a', '#123444', '#0a1f2b'], trim: glimmer, trimWidth: 6, polish: 0.5 },
  calm: 0.8,
  quality: 54,
  motif: (view) => {
    const wide = view.name === 'desktop';
    const ends = wide ? endsOf(view, 190) : besideBoard(view);
    return `${stars(view)}${ends.map((end) => tide(end, wide ? 560 : 480) + moon(end, wide ? 104 : 92)).join('')}`;
  },
  ornament: (view) => {
    const count = 28;
    // Day 0 has a share of 0.5, the full moon, and day 14 comes to 1 % 1 = 0, the new moon on the
    // opposite side of the ring.
    const month = alongRim(view, view.rail * 0.5, count).map(({ point, turn }, day) =>
      place(moonPhase((day / count + 0.5) % 1), point, { turn, scale: view.rail / 92 }),
    );
    return relief(month.join(''), { edge: 2, height: 0.6 });
  },
};
