// Cuts the marks that throwables leave on their targets: node scripts/run.mjs artwork/stains.ts
// Each is a silhouette, through which the table shows the throwable's colour.
import { tableReactionList, type StainMotion } from '../src/table/throwables/tableReactionCatalog';
import { drawing, reportPictures, short, writePicture } from './lib/svg';
import { seededRandom } from './sounds/signal';

type Random = () => number;

const SIZE = 100;
const CENTER = SIZE / 2;

type Point = readonly [x: number, y: number];

const CIRCLE = 2 * Math.PI;
const middle: Point = [CENTER, CENTER];

/** Clockwise from 3 o'clock. */
function around([x, y]: Point, angle: number, distance: number): Point {
  // The y axis of SVG points down, which is why growing angles run clockwise.
  return [x + distance * Math.cos(angle), y + distance * Math.sin(angle)];
}

/** Radii around a point, from 12 o'clock on. */
function outline(radii: readonly number[], center = middle): Point[] {
  // Taking off a quarter turn moves the start from 3 to 12 o'clock. The radii share the circle
  // evenly, so their count sets the number of corners.
  return radii.map((radius, index) => around(center, (index / radii.length - 0.25) * CIRCLE, radius));
}

const at = ([x, y]: Point): string => `${short(x)} ${short(y)}`;

/** A closed line that bends towards each point without a corner. */
function soft(points: readonly Point[]): string {
  // The curve passes through the midpoints and uses the points themselves only as handles.
  // Neighbouring bends share a tangent at each midpoint, hence no corner, and the shape stays a
  // little inside the given radii.
  const halfway = points.map(([x, y], index): Point => {
    const [nextX, nextY] = points[(index + 1) % points.length]!;
    return [(x + nextX) / 2, (y + nextY) / 2];
  });
  const bends = points.map((point, index) => `Q${at(point)} ${at(halfway[index]!)}`);
  // The last midpoint lies between the last and the first point, so starting there lets the first
  // bend go round the first point and closes the line smoothly.
  return `<path d="M${at(halfway.at(-1)!)}${bends.join('')}Z"/>`;
}

function disc([x, y]: Point, radius: number): string {
  return `<circle cx="${short(x)}" cy="${short(y)}" r="${short(radius)}"/>`;
}

const between = (random: Random, least: number, most: number): number => least + random() * (most - least);
const repeat = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: count }, (_item, index) => make(index));

/** Drops that have flown off, all around. */
function drops(random: Random, count: number, nearest: number, largest: number): string {
  const turn = random() * CIRCLE;
  return repeat(count, (index) => {
    // Each drop strays by at most a quarter of its slot, so neighbours keep half a slot between
    // them: with 6 drops, at least 30 of 60 degrees.
    const angle = turn + ((index + between(random, -0.25, 0.25)) / count) * CIRCLE;
    // The limit keeps drops on the canvas: with a largest radius of 3, the centre lies at most
    // 44.5 out and the edge at most 47.5, below the 50 to the border. `nearest` has to stay below
    // that limit.
    return disc(around(middle, angle, between(random, nearest, 46 - largest / 2)), between(random, 1.4, largest));
  }).join('');
}

function heart([x, y]: Point, size: number): string {
  const point = (dx: number, dy: number): string => at([x + dx * size, y + dy * size]);
  return (
    `<path d="M${point(0, 0.9)}C${point(-1.5, -0.1)} ${point(-0.75, -1)} ${point(0, -0.35)}` +
    `C${point(0.75, -1)} ${point(1.5, -0.1)} ${point(0, 0.9)}Z"/>`
  );
}

function sparkle(center: Point, size: number): string {
  // Four tips from 12 o'clock on, the sideways ones shorter.
  const tips = outline([size, size * 0.7, size, size * 0.7], center);
  // Using the centre as the handle of every bend pulls the sides inwards and leaves the tips
  // sharp.
  return `<path d="M${at(tips[3]!)}${tips.map((tip) => `Q${at(center)} ${at(tip)}`).join('')}Z"/>`;
}

/** A blob from which the wet has run outwards, each run ending in a drop. */
function spill(random: Random, count: number): string {
  const runs = repeat(count, (index) => {
    const angle = ((index + between(random, -0.3, 0.3)) / count) * CIRCLE;
    // The farthest drop reaches 42 + 6.5 = 48.5 from the middle, just inside the canvas.
    const end = around(middle, angle, between(random, 27, 42));
    const width = short(between(random, 3, 6));
    const line = `<path d="M50 50L${at(end)}" stroke="#000" stroke-width="${width}"/>`;
    return line + disc(end, between(random, 3, 6.5));
  });
  return soft(outline(repeat(12, () => between(random, 20, 28)))) + runs.join('');
}

/** Smaller ones around the middle, each at its own size. */
function satellites(random: Random, distance: number, make: (place: Point) => string): string {
  // The stray is up to one radian, less than the 1.26 between two places, so the five keep their
  // order around the circle but may come close.
  return repeat(5, (index) => make(around(middle, (index / 5) * CIRCLE + random(), distance))).join('');
}

function ring(random: Random, radius: number, width: number): string {
  // One dash and one gap, repeated around the circle. Round caps lengthen each dash by half the
  // line width at both ends, so a gap of 8 in a line of width 5 shows as 3.
  const gaps = `${short(between(random, 26, 60))} ${short(between(random, 8, 16))}`;
  const line = `stroke="#000" stroke-width="${width}" stroke-linecap="round" stroke-dasharray="${gaps}"`;
  return `<circle cx="50" cy="50" r="${radius}" fill="none" ${line}/>`;
}

/** What has run down from a blob. */
function run(random: Random, x: number): string {
  const [width, end] = [between(random, 5, 8), between(random, 68, 94)];
  const place = `x="${short(x - width / 2)}" y="40" width="${short(width)}" height="${short(end - 40)}"`;
  return `<rect ${place} rx="${short(width / 2)}"/>`;
}

/**
 * The `Record` type makes the compiler ask for a drawing whenever a new motion is added.
 */
const stains: Record<StainMotion, (random: Random) => string> = {
  splash: (random) => spill(random, 9) + drops(random, 6, 38, 3),
  burst: (random) => {
    // Odd points reach out and even ones stay in, giving twelve arms that `soft` rounds off.
    const radii = repeat(24, (index) => (index % 2 ? between(random, 31, 43) : between(random, 15, 18)));
    return soft(outline(radii)) + drops(random, 7, 40, 2.8);
  },
  blast: (random) => {
    const radii = repeat(26, (index) => (index % 2 ? between(random, 16, 24) : between(random, 32, 48)));
    // Straight lines keep the thirteen spikes pointed, where `burst` bends them.
    return `<path d="M${outline(radii).map(at).join('L')}Z"/>${drops(random, 8, 36, 2.4)}`;
  },
  drip: (random) => {
    const pool = soft(
      outline(
        repeat(11, () => between(random, 22, 33)),
        [CENTER, 36],
      ),
    );
    const runs = repeat(4, (index) => run(random, 30 + index * 13 + between(random, -3, 3)));
    return pool + runs.join('') + drops(random, 4, 40, 2.6);
  },
  scatter: (random) => {
    // A step of 2.4 radians, about 137.5 degrees, is close to the golden angle, so the pieces
    // spiral out from 20 to 41 without lining up in spokes.
    const pieces = repeat(11, (index) => disc(around(middle, index * 2.4, 20 + index * 2.1), between(random, 3, 7)));
    return disc(middle, between(random, 13, 17)) + pieces.join('');
  },
  shimmer: (random) => sparkle(middle, 40) + satellites(random, 32, (place) => sparkle(place, between(random, 7, 13))),
  ripple: (random) =>
    soft(outline(repeat(9, () => between(random, 15, 21)))) + ring(random, 30, 5) + ring(random, 42, 3),
  pulse: (random) => heart(middle, 27) + satellites(random, 39, (place) => heart(place, between(random, 4, 8))),
};

// The id seeds each stain, so its shape survives reordering the list but changes when the id does.
// The file takes its name from the end of the asset's URL, so two entries with the same ending
// would write to the same path.
reportPictures(
  tableReactionList.map(({ id, assetUrl, stainMotion }) => {
    const fileName = assetUrl.slice(assetUrl.lastIndexOf('/') + 1);
    return writePicture(`poker/stains/${fileName}`, drawing(SIZE, SIZE, stains[stainMotion](seededRandom(id))));
  }),
);
