/*
 * Builds SVG markup for a night under cherry trees: one motif for the ends of a felt, and one
 * whole room. In both, grow turns a start and a heading into limbs, wood draws those limbs, and
 * blooms scatters blossoms over the same limbs. One random generator is handed through growing and
 * blooming in turn, so an extra draw anywhere changes what comes after it. Markup is joined from
 * back to front, and what stands later covers what stands earlier.
 */
import { atEnds, type Felt } from '../lib/felt';
import { grow, type Limb } from '../lib/growth';
import { blurred, glow, gradient, relief } from '../lib/light';
import type { Room, RoomView } from '../lib/room';
import { shadeCorners } from '../lib/scenery';
import { draw, place, tapered, type Point } from '../lib/shapes';
import { short } from '../lib/svg';
import { seededRandom } from '../sounds/signal';

const night = '#0a0820';
/**
 * The petal grows upwards from the origin, with its notch at y -28 between two lobes at -34.
 * Because its foot is at the origin, turning it in steps of 72 degrees closes a ring of five.
 */
const petal = 'M0 0C-13 -7 -16 -24 -7 -34L0 -28L7 -34C16 -24 13 -7 0 0Z';

/** Five petals with a notch each, and the dark heart of a cherry blossom. */
const blossom = (color: string, heart: string): string =>
  `<g fill="${color}">${draw(5, (index) => `<path d="${petal}" transform="rotate(${index * 72})"/>`)}</g>
  <circle r="8" fill="${heart}"/>`;

type Tone = readonly [petals: string, heart: string];

const nearTones: readonly Tone[] = [
  ['#f2a0cf', '#a12f78'],
  ['#e278b8', '#8b2566'],
  ['#c85fa6', '#731d57'],
];
/** On the felt, where amounts lie over them. */
const feltTones: readonly Tone[] = [
  ['#bb5f9f', '#7a2a66'],
  ['#a94f92', '#6b2159'],
];
/** In the shade of the night. */
const farTones: readonly Tone[] = [
  ['#8e4790', '#5a2464'],
  ['#77397f', '#4a1d56'],
  ['#a3549c', '#64286a'],
];

interface Bloom {
  /**
   * Scales the blossom and also its scatter around the joint: at 1.15 a blossom strays up to 23
   * units each way.
   */
  size: number;
  /** How many of the joints bear a blossom. */
  density: number;
  /**
   * Needs at least one entry, since the pick in blooms is unpacked without a check.
   */
  tones: readonly Tone[];
}

/** Blossoms sit on the thin wood, in bunches towards the tips. */
function blooms(limbs: readonly Limb[], random: () => number, { size, density, tones }: Bloom): string {
  // Limbs of order 0 stay bare, and so does the first point of the others. The filter finishes
  // before the map starts, so the density draws for the joints come first, then five draws for
  // each blossom that is left.
  return limbs
    .filter(({ order }) => order > 0)
    .flatMap(({ points }) => points.slice(1))
    .filter(() => random() < density)
    .map(([x, y]) => {
      const [color, heart] = tones[Math.floor(random() * tones.length)]!;
      const spot: Point = [x + (random() - 0.5) * 40 * size, y + (random() - 0.5) * 40 * size];
      // A turn below 72 degrees is enough, because the blossom looks the same after every fifth of
      // a circle.
      return place(blossom(color, heart), spot, { turn: random() * 72, scale: size * (0.6 + random() * 0.6) });
    })
    .join('');
}

const wood = (limbs: readonly Limb[], color: string): string =>
  `<path fill="${color}" d="${limbs.map(({ points, widths }) => tapered(points, ...widths)).join('')}"/>`;

function bough(reach: number): string {
  // Feeds the limbs, the drifting petals and then both passes of blooms, in that order. Changing
  // the number of petals therefore moves the blossoms too.
  const random = seededRandom('bough');
  const limbs = grow({
    from: [-reach * 0.72, -20],
    heading: -34,
    length: reach * 1.3,
    width: 24,
    bend: 17,
    spread: 48,
    forks: 0.75,
    random,
  });
  const drifting = draw(9, () => {
    const spot: Point = [(random() - 0.2) * reach, -reach * (0.2 + random() * 0.85)];
    return place(`<path d="${petal}" fill="#b661a6" opacity=".6"/>`, spot, { turn: random() * 360, scale: 0.7 });
  });
  // The dim blossoms go down first and the brighter ones over them. Each pass chooses its joints
  // afresh, so one joint may bear two blossoms.
  return `${relief(wood(limbs, '#3d2140'), { edge: 3 })}${drifting}
    ${relief(blooms(limbs, random, { size: 1.15, density: 0.3, tones: farTones }), { edge: 2, height: 0.7 })}
    ${relief(blooms(limbs, random, { size: 0.95, density: 0.14, tones: feltTones }), { edge: 2, height: 0.7 })}`;
}

export const sakuraNightFelt: Felt = {
  name: 'sakura-night',
  cloth: ['#322a68', '#1e1946', '#0e0b25'],
  rail: { tones: ['#3a1f45', '#22122d', '#150b1d'], trim: '#e768b3', trimWidth: 8, polish: 0.9 },
  calm: 0.55,
  motif: (view) => {
    const reach = view.name === 'desktop' ? 560 : 500;
    return atEnds(view, glow([0, -60], reach, reach, { color: '#a04ab0', opacity: 0.4 }) + bough(reach));
  },
};

/** A full moon over still water. */
function moonlight({ width, height, floor }: RoomView): string {
  const sky = gradient(
    [0, 0],
    [0, floor],
    [
      [0, '#0d0a26'],
      [0.6, '#2a1d58'],
      [1, '#6c3a7e'],
    ],
  );
  const water = gradient(
    [0, floor],
    [0, height],
    [
      [0, '#5a3474'],
      [0.18, '#2a1d54'],
      [1, '#0c0a22'],
    ],
  );
  // The disc ends at 0.46 + 0.3 = 0.76 of the floor line, which keeps it clear of the water.
  const moon: Point = [width * 0.5, floor * 0.46];
  const radius = floor * 0.3;
  const random = seededRandom('shimmer');
  const shimmer = draw(70, (index) => {
    const way = index / 70;
    const spread = radius * (0.5 + way * 1.6);
    // Two draws added together favour the middle, so the glints gather under the moon and thin out
    // sideways.
    const x = moon[0] + (random() + random() - 1) * spread;
    // The power packs the glints towards the far shore: halfway through the count, way 0.5 gives
    // only 0.35 of the water's depth.
    const y = floor + 8 + (height - floor) * way ** 1.5;
    return `<ellipse cx="${short(x)}" cy="${short(y)}" rx="${short(radius * (0.2 + random() * 0.5))}" ry="${short(1.5 + way * 4)}"/>`;
  });
  // The sky reaches one unit below the floor line and the water is painted over it, so no seam can
  // show.
  return `${sky.definition}${water.definition}<rect width="${width}" height="${floor + 1}" fill="${sky.fill}"/>
    ${glow(moon, radius * 3.4, radius * 3, { color: '#e9a8e0', opacity: 0.6, blend: 'screen' })}
    <circle cx="${moon[0]}" cy="${moon[1]}" r="${radius}" fill="#ffe9ef"/>
    ${glow([moon[0] + radius * 0.35, moon[1] + radius * 0.2], radius * 0.7, radius * 0.6, { color: '#e0a9cd', opacity: 0.5 })}
    <rect y="${floor}" width="${width}" height="${height - floor}" fill="${water.fill}"/>
    <g fill="#f7c7e4" opacity=".3">${shimmer}</g>`;
}

/** Hills on the far shore, the farther the paler. */
function shore({ width, floor }: RoomView): string {
  const hill = (rise: number, phase: number, color: string): string => {
    const points = Array.from({ length: 25 }, (_point, index) => {
      // The bracket stays between 0.2 and 1, so a hill with rise 0.3 stands 0.06 to 0.3 of the
      // floor height above the shore and does not dip below it.
      const y = floor - floor * rise * (0.6 + 0.4 * Math.sin(index * 0.55 + phase) * Math.cos(index * 0.21));
      return `L${((index / 24) * width).toFixed(0)} ${y.toFixed(0)}`;
    });
    return `<path fill="${color}" d="M0 ${floor}${points.join('')}V${floor}Z"/>`;
  };
  return hill(0.3, 1, '#4c2c6c') + hill(0.17, 3.4, '#2c1b4c');
}

function lantern([x, y]: Point, size: number): string {
  const paper = `<path fill="#ffc98f" d="M-22 -30C-34 -12 -34 12 -22 30H22C34 12 34 -12 22 -30Z"/>
    <path fill="none" stroke="#d9793f" stroke-width="2" d="M-29 -14H29M-31 0H31M-29 14H29"/>
    <path fill="#2a1230" d="M-14 -37H14V-30H-14ZM-14 30H14V37H-14Z"/>
    <path stroke="#2a1230" stroke-width="2" d="M0 -37V-400"/>`;
  // The glow is given in room units and has to be multiplied by size here, while place scales the
  // paper.
  return (
    glow([x, y], 130 * size, 130 * size, { color: '#ff9f5a', opacity: 0.7, blend: 'screen' }) +
    place(paper, [x, y], { scale: size })
  );
}

/** Cherry trees lean in from both sides: a far row in the shade, a near one in the light of the lanterns. */
function overhang(view: RoomView): string {
  const random = seededRandom('overhang');
  const { width, height, floor } = view;
  const size = view.name === 'desktop' ? 0.8 : 0.75;
  const tree = (x: number, y: number, length: number): readonly Limb[] => {
    // 196 is 180 plus 16, the mirror image of the heading on the left, so both sides lean inwards.
    const heading = x < width / 2 ? -16 : 196;
    return grow({ from: [x, y], heading, length, width: 22, bend: 16, spread: 44, forks: 0.7, random });
  };
  const far = [tree(-20, floor * 0.9, width * 0.42), tree(width + 20, floor * 0.8, width * 0.42)].flat();
  const near = [
    tree(-20, floor * 0.32, width * 0.34),
    tree(width + 20, floor * 0.26, width * 0.36),
    tree(-20, height * 0.97, width * 0.3),
    tree(width + 20, height * 0.99, width * 0.3),
  ].flat();
  return `${blurred(wood(far, '#1f1236') + blooms(far, random, { size, density: 0.6, tones: farTones }), 2.5)}
    ${wood(near, '#170c26')}${blooms(near, random, { size, density: 0.35, tones: farTones })}
    ${blooms(near, random, { size: size * 0.9, density: 0.3, tones: nearTones })}`;
}

export const sakuraNightRoom: Room = {
  name: 'sakura-night',
  night: night,
  calm: 0.4,
  paint: (view) => {
    const { width, floor } = view;
    const lanterns: readonly (readonly [Point, number])[] = [
      [[width * 0.12, floor * 0.62], 1],
      [[width * 0.88, floor * 0.56], 1.1],
      [[width * 0.23, floor * 0.3], 0.7],
      [[width * 0.77, floor * 0.28], 0.7],
    ];
    // Only the distance is blurred as a whole. The lanterns hang in front of the trees, and the
    // shaded corners come last so that they darken everything.
    return `${blurred(moonlight(view) + shore(view), 1.5)}${overhang(view)}
      ${lanterns.map(([point, size]) => lantern(point, size)).join('')}${shadeCorners(view, night)}`;
  },
};
