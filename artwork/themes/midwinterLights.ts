/*
 * Builds the SVG text for a snowy evening theme and exports it as a felt for the table and a room
 * around it. Artwork that doesn't depend on the view, such as the crystal, the tree and the stall,
 * is assembled into strings once at load; functions that take a view then place and scale those
 * strings. Painting order is depth, so whatever comes later in a string covers what came before.
 * Variety comes from arithmetic on the index instead of chance, so the same layout repeats its
 * tilts, lit windows and flakes.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { relief } from '../lib/light';
import type { RoomView } from '../lib/room';
import { drawFloor, furnishedRoom, shine, standing } from '../lib/scenery';
import { around, draw, place, repeat, type Point } from '../lib/shapes';

const gold = '#f5d98a';
/**
 * Readers pick a colour with a remainder of 4, so a longer list needs those divisors changed too,
 * and a shorter one would yield undefined, which the non-null marks hide from the type checker.
 */
const bulbs = ['#ffd76a', '#ff6a5c', '#fff3cf', '#ff9d3c'];

// The felt: a snow crystal in gold thread on each end, inside a garland of fir.

const arm = `<path d="M0 -34V-236M0 -92L-40 -128M0 -92L40 -128M0 -136L-56 -186M0 -136L56 -186M0 -186L-30 -214M0 -186
  L30 -214"/>
  <path d="M0 -262L11 -244L0 -226L-11 -244Z" fill="${gold}"/>`;

/**
 * The hexagon offsets 1/12 and -1/4 differ by 1/3, which is two whole steps of 1/6, so the corners
 * of both rings lie in the same directions.
 */
const crystal = `<g fill="none" stroke="${gold}" stroke-width="10" stroke-linecap="round">
  ${draw(6, (index) => `<g transform="rotate(${index * 60})">${arm}</g>`)}
  <path d="M${repeat(6, (index) =>
    around([0, 0], index / 6 + 1 / 12, 66)
      .map(Math.round)
      .join(' '),
  ).join('L')}Z"/>
  <path d="M${repeat(6, (index) =>
    around([0, 0], index / 6 - 1 / 4, 30)
      .map(Math.round)
      .join(' '),
  ).join('L')}Z"/></g>`;

const drawMotif = (view: FeltView): string => {
  const scale = view.name === 'desktop' ? 0.98 : 0.86;
  return `<g opacity=".42">${besideBoard(view)
    .map((point) => place(crystal, point, { scale }))
    .join('')}</g>
    ${rimShape(
      view,
      view.rail + 30,
      `fill="none" stroke="${gold}" stroke-opacity=".4" stroke-width="5"
      stroke-dasharray="2 18" stroke-linecap="round"`,
    )}`;
};

/** A twig of fir that lies along the rail. */
const twig = (size: number): string =>
  draw(6, (index) => {
    // Six arrowheads overlap from front to back, each wider than the last. For size 100 the first
    // has its tip at 62 and reaches 30 to each side; the sixth has its tip at -58 and reaches
    // 67.5.
    const [x, length] = [size * (0.62 - index * 0.24), size * (0.3 + index * 0.075)];
    return `<path d="M${x} 0L${x - length * 0.7} ${-length}L${x - size * 0.2} 0L${x - length * 0.7} ${length}Z"/>`;
  });

/** The rail is a garland, with a lamp on every fifth twig. */
function garland(view: FeltView): string {
  const twigs = alongRim(view, view.rail * 0.46, view.name === 'desktop' ? 130 : 100);
  const greens = ['#2c6b45', '#1d5236', '#3b8054'];
  // The tilt varies from -15 to 14 degrees around the rail's own direction: twigs 0, 1 and 2 get
  // -15, 2 and -11. Since 47 and 30 share no factor, thirty twigs pass before the tilts repeat.
  const fir = twigs.map(({ point, turn }, index) =>
    place(`<g fill="${greens[index % 3]}">${twig(view.rail * 0.82)}</g>`, point, {
      turn: turn + ((index * 47) % 30) - 15,
    }),
  );
  // After the filter the index counts lamps, not twigs. 130 twigs give 26 lamps and 100 give 20;
  // neither count ends on the first colour, so no two neighbours match where the ring closes.
  const lamps = twigs
    .filter((_twig, index) => index % 5 === 0)
    .map(
      ({ point }, index) => `${shine(point, 46, bulbs[index % 4]!, 0.75)}
      <circle cx="${point[0]}" cy="${point[1]}" r="11" fill="round #ffffff ${bulbs[index % 4]}@60"/>`,
    );
  return `${relief(fir.join(''), { edge: 5, height: 0.7 })}${lamps.join('')}`;
}

// The room: a village square after the snow, when the stalls are lit.

interface House {
  x: number;
  width: number;
  height: number;
  wall: string;
}

const houses: readonly House[] = [
  { x: -0.02, width: 0.13, height: 0.62, wall: '#5a4a5c' },
  { x: 0.12, width: 0.12, height: 0.74, wall: '#6a4440' },
  { x: 0.25, width: 0.14, height: 0.58, wall: '#3f5a72' },
  { x: 0.4, width: 0.11, height: 0.7, wall: '#77553f' },
  { x: 0.52, width: 0.13, height: 0.6, wall: '#4f5670' },
  { x: 0.66, width: 0.12, height: 0.76, wall: '#6d3f45' },
  { x: 0.79, width: 0.13, height: 0.6, wall: '#455f66' },
  { x: 0.92, width: 0.12, height: 0.7, wall: '#5f4a44' },
];

function drawHouse({ x, width, height, wall }: House, view: RoomView): string {
  // Off the desktop the row is stretched 1.7 times around the middle of the view, which pushes the
  // outer houses past the edges: the first one then ends at -0.163 of the width, out of sight.
  const stretch = view.name === 'desktop' ? 1 : 1.7;
  const left = (x - 0.5) * view.width * stretch + view.width / 2;
  const [across, top] = [width * view.width * stretch, view.floor * (1 - height)];
  const roof = top - across * 0.42;
  const windows = draw(6, (index) => {
    const [column, row] = [index % 3, Math.floor(index / 3)];
    // Zero means a dark window, which happens once in each row of three. For x 0.12 the added term
    // is 6, so column 0 is dark above and column 2 below. The house at -0.02 adds -1, and a result
    // of -1 still counts as lit.
    const lit = (column + row + Math.round(x * 50)) % 3;
    return `<rect x="${left + across * (0.14 + column * 0.28)}" y="${top + 18 + row * 62}" width="${across * 0.17}"
      height="40" rx="3" fill="${lit ? '#ffc768' : '#22344c'}"/>`;
  });
  return `<rect x="${left}" y="${top}" width="${across}" height="${view.floor - top}" fill="${wall}"/>${windows}
    <path d="M${left - 12} ${top + 8}L${left + across / 2} ${roof}L${left + across + 12} ${top + 8}
      Q${left + across * 0.7} ${top - 6} ${left + across / 2} ${top + 6}T${left - 12} ${top + 8}Z"
      fill="down #f2f7fc #a9c3dd"/>`;
}

const drawSquare = (view: RoomView): string => {
  const { width, floor } = view;
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #0e1c3c #27476f@60 #5a7fa3"/>
    ${houses.map((house) => drawHouse(house, view)).join('')}
    ${drawFloor(view, 'down #b9d0e6 #6f93b8@22 #24405f')}`;
};

const flakes = ({ width, height }: RoomView): string =>
  draw(
    70,
    (index) => `<circle cx="${((index * 0.618) % 1) * width}" cy="${((index * 0.377) % 1) * height}"
    r="${2 + (index % 4) * 1.4}" fill="#fff" opacity="${index % 3 ? 0.5 : 0.8}"/>`,
  );

/**
 * A bough peaks 1.06 times half above its y. The tree lists its boughs from the lowest up, so each
 * covers the tip of the one beneath: the first peaks at about -242, well above the next one's y of
 * -160.
 */
const bough = (y: number, half: number): string =>
  `<path d="M0 ${y - half * 1.06}Q${half * 0.4} ${y - half * 0.4} ${half} ${y - 12}
    Q${half * 0.84} ${y + 12} ${half * 0.6} ${y}Q${half * 0.42} ${y + 26} ${half * 0.2} ${y + 6}
    Q0 ${y + 30} ${-half * 0.2} ${y + 6}Q${-half * 0.42} ${y + 26} ${-half * 0.6} ${y}
    Q${-half * 0.84} ${y + 12} ${-half} ${y - 12}Q${-half * 0.4} ${y - half * 0.4} 0 ${y - half * 1.06}Z"
    fill="across #12382c #2f7a55@44 #0e2c22"/>
  <path d="M${-half} ${y - 12}Q${-half * 0.5} ${y - half * 0.3} ${-half * 0.18} ${y - half * 0.72}
    Q${-half * 0.3} ${y - half * 0.26} ${-half * 0.62} ${y - 8}Z" fill="#e6f0f9" opacity=".85"/>`;

/** The tree in the square; its lights hang in rows. */
const tree = `
  <rect x="-20" y="-60" width="40" height="60" fill="#4a2c1c"/>
  ${[
    [-60, 172],
    [-160, 142],
    [-256, 112],
    [-344, 82],
    [-424, 54],
  ]
    .map(([y, half]) => bough(y!, half!))
    .join('')}
  ${draw(34, (index) => {
    const row = Math.floor(index / 7);
    const half = 150 - row * 29;
    const x = ((index % 7) / 6 - 0.5) * 2 * half * 0.86;
    return `<circle cx="${x}" cy="${-76 - row * 94 - (x * x) / (half * 5)}" r="${9 - row * 0.7}"
      fill="${bulbs[(index * 3) % 4]}"/>`;
  })}
  <path d="M0 -540L11 -508L44 -506L18 -486L28 -454L0 -472L-28 -454L-18 -486L-44 -506L-11 -508Z" fill="#fff0b8"/>`;

/** A stall that sells something hot. */
const stall = `
  <path d="M-170 0V-300M170 0V-300" stroke="#5a3824" stroke-width="18"/>
  <rect x="-160" y="-280" width="320" height="170" fill="down #ffdc96 #c9803c"/>
  ${draw(
    6,
    (index) => `<path d="M${-122 + index * 48} -118v-36q0 -12 14 -12t14 12v36Z"
    fill="${index % 2 ? '#c4313a' : '#f3ead8'}"/>`,
  )}
  <rect x="-190" y="-122" width="380" height="122" fill="down #8d5a38 #4a2c1c"/>
  <path d="M-190 -110H190M-150 -110V0M-75 -110V0M0 -110V0M75 -110V0M150 -110V0" stroke="#3a2214" stroke-width="6"/>
  ${draw(
    8,
    (index) => `<path d="M${-216 + index * 54} -286L${-180 + index * 45} -372H${-135 + index * 45}
    L${-162 + index * 54} -286Q${-189 + index * 54} -250 ${-216 + index * 54} -286Z"
    fill="${index % 2 ? '#f6eede' : '#c4313a'}"/>`,
  )}
  <path d="M-190 -364Q-170 -400 -90 -394Q0 -410 90 -394Q176 -400 190 -364Q90 -380 0 -372T-190 -364Z" fill="#f4f9fd"/>`;

/** Lamps on a wire between two houses. */
function lampsOnWire(from: Point, to: Point, sag: number, count: number): string {
  // The control point drops by twice the sag because a quadratic curve passes halfway between its
  // chord and that point. From (250, -10) to (800, 18) with sag 46 it lies at (525, 96), and the
  // wire passes (525, 50), 46 below the chord.
  const [middleX, middleY] = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2 + sag * 2];
  const lamps = repeat(count, (index): Point => {
    // Half steps keep the lamps off both ends, so two wires that share an end don't stack lamps
    // there.
    const way = (index + 0.5) / count;
    const weigh = (start: number, middle: number, end: number): number =>
      (1 - way) ** 2 * start + 2 * way * (1 - way) * middle + way ** 2 * end;
    return [weigh(from[0], middleX, to[0]), weigh(from[1], middleY, to[1]) + 10];
  });
  return `<path d="M${from.join(' ')}Q${middleX} ${middleY} ${to.join(' ')}" fill="none" stroke="#0c1626"
    stroke-width="4"/>
    ${lamps
      .map(
        (point, index) => `${shine(point, 54, bulbs[index % 4]!, 0.6)}
      <ellipse cx="${point[0]}" cy="${point[1]}" rx="8" ry="11" fill="${bulbs[index % 4]}"/>`,
      )
      .join('')}`;
}

/**
 * Places are fixed numbers for each layout, so a change to the view's size won't move them. The
 * two wires must share their inner end, such as (800, 18), to look like one line, and the flakes
 * come last to fall in front.
 */
const drawFurniture = (view: RoomView): string =>
  view.name === 'desktop'
    ? `${lampsOnWire([250, -10], [800, 18], 46, 11)}${lampsOnWire([800, 18], [1330, -10], 46, 11)}
      ${standing(tree, [148, 640], { scale: 1.02, foot: 150 })}${shine([148, 400], 330, '#ffd27a', 0.16)}
      ${standing(stall, [1440, 560], { scale: 0.92, foot: 220 })}${shine([1440, 390], 330, '#ffb45a', 0.5)}
      ${flakes(view)}`
    : `${lampsOnWire([-20, 120], [500, 96], 40, 9)}${lampsOnWire([500, 96], [840, 60], 30, 6)}
      ${standing(tree, [92, 560], { scale: 0.8, foot: 150 })}${shine([92, 380], 260, '#ffd27a', 0.16)}
      ${standing(stall, [690, 500], { scale: 0.72, foot: 220 })}${shine([690, 370], 260, '#ffb45a', 0.5)}
      ${flakes(view)}`;

export const midwinterLightsFelt: Felt = {
  name: 'midwinter-lights',
  cloth: ['#1f5a45', '#12382c', '#08211a'],
  rail: { tones: ['#1f5a3c', '#143f2a', '#0a2318'], trim: '#c4313a', trimWidth: 13 },
  motif: drawMotif,
  ornament: garland,
  quality: 44,
};

export const midwinterLightsRoom = furnishedRoom({
  name: 'midwinter-lights',
  night: '#0a1526',
  lamp: '#ffdca0',
  surroundings: drawSquare,
  things: drawFurniture,
});
