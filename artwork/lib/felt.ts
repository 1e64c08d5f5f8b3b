import { mix } from './color';
import { defineInlinePaints } from './inlinePaint';
import { blurred, glow, gradient, relief } from './light';
import { toWebp } from './raster';
import { place, type Point } from './shapes';
import { drawing, short, writePicture, type Picture } from './svg';

/** A felt is painted twice: for a table that lies across the screen, and for one that stands upright on a telephone. */
export interface FeltView {
  readonly name: 'desktop' | 'mobile';
  readonly width: number;
  readonly height: number;
  /** The table's outer edge, as the client cuts it. Its side shows below. */
  readonly edge: Edge;
  /** How wide the rail is around the cloth. */
  readonly rail: number;
  /** Where the board and the pot lie: no motif speaks here. */
  readonly calm: { readonly center: Point; readonly radiusX: number; readonly radiusY: number };
}

interface Edge {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  readonly radiusX: number;
  readonly radiusY: number;
}

const desktop: FeltView = {
  name: 'desktop',
  width: 2405,
  height: 1006,
  edge: { x: 60, y: 45, width: 2285, height: 880, radiusX: 462, radiusY: 440 },
  rail: 74,
  calm: { center: [1202, 490], radiusX: 700, radiusY: 330 },
};

const mobile: FeltView = {
  name: 'mobile',
  width: 1124,
  height: 1593,
  edge: { x: 67, y: 32, width: 990, height: 1497, radiusX: 495, radiusY: 500 },
  rail: 58,
  calm: { center: [562, 760], radiusX: 400, radiusY: 480 },
};

const feltViews: readonly FeltView[] = [desktop, mobile];

export interface Felt {
  readonly name: string;
  /** Under the lamp, at a distance from it, and at the rim. */
  readonly cloth: readonly [lit: string, plain: string, shaded: string];
  readonly rail: Rail;
  /** Lies on the cloth, under the lamp and the shadow of the rail. */
  motif(view: FeltView): string;
  /** How rough the cloth is, from 0 for silk and stone to 1 for baize. Baize costs 20 kB. */
  readonly nap?: number;
  /** How much of the motif the cloth covers in the middle: 1 hides it. */
  readonly calm?: number;
  /** Lies on the rail: studs, seams, inlays. */
  ornament?(view: FeltView): string;
  /** Of the picture, from 0 to 100. */
  readonly quality?: number;
}

export interface Rail {
  /** From the far side of the table to the near one. */
  readonly tones: readonly [far: string, middle: string, near: string];
  /** The line where the cloth begins. */
  readonly trim: string;
  readonly trimWidth?: number;
  /** 0 is suede, 1 is polished metal. */
  readonly polish?: number;
  /** How dark its shadow on the cloth is. */
  readonly shade?: number;
}

/** The line at some distance inside the table's edge, as a shape to fill or to stroke. */
export function rimShape({ edge }: FeltView, inset: number, attributes = ''): string {
  const { x, y, width, height, radiusX, radiusY } = edge;
  return `<rect x="${x + inset}" y="${y + inset}" width="${width - 2 * inset}" height="${height - 2 * inset}"
    rx="${Math.max(0, radiusX - inset)}" ry="${Math.max(0, radiusY - inset)}" ${attributes}/>`;
}

/** The two places at some distance from the ends of the cloth: left and right, or top and bottom. */
export function endsOf(view: FeltView, inset: number): readonly [Point, Point] {
  const { x, y, width, height } = view.edge;
  const depth = view.rail + inset;
  const [middleX, middleY] = [x + width / 2, y + height / 2];
  return view.name === 'desktop'
    ? [
        [x + depth, middleY],
        [x + width - depth, middleY],
      ]
    : [
        [middleX, y + depth],
        [middleX, y + height - depth],
      ];
}

/** Lays something that is drawn around 0, 0 and grows upwards on both ends of the cloth, growing towards the middle. */
export function atEnds(view: FeltView, markup: string, inset = 0): string {
  const [first, second] = endsOf(view, inset);
  const [turn, turnBack] = view.name === 'desktop' ? [90, -90] : [180, 0];
  return place(markup, first, { turn }) + place(markup, second, { turn: turnBack });
}

/** The middles of the two free places beside the board, for motifs that stand upright. */
export const besideBoard = ({ name }: FeltView): readonly [Point, Point] =>
  name === 'desktop'
    ? [
        [425, 485],
        [1980, 485],
      ]
    : [
        [562, 325],
        [562, 1190],
      ];

/** How far inside the table's edge a point lies; below 0 it lies outside. */
export function depthAt({ edge }: FeltView, [x, y]: Point): number {
  const { width, height, radiusX, radiusY } = edge;
  const beyond = (distance: number, half: number, radius: number): number =>
    (Math.abs(distance) - half + radius) / radius;
  const across = beyond(x - edge.x - width / 2, width / 2, radiusX);
  const down = beyond(y - edge.y - height / 2, height / 2, radiusY);
  return (1 - Math.hypot(Math.max(0, across), Math.max(0, down))) * Math.min(radiusX, radiusY);
}

export interface RimPlace {
  readonly point: Point;
  /** In degrees: away from the middle of the table is up. */
  readonly turn: number;
}

/** Equally spaced places on the line at some distance inside the table's edge, clockwise from the top. */
export function alongRim(view: FeltView, inset: number, count: number): readonly RimPlace[] {
  const line = traceRim(view, inset);
  const lengths = line.map((point, index) => distance(point, line[(index + 1) % line.length]!));
  const total = lengths.reduce((sum, length) => sum + length, 0);
  const places: RimPlace[] = [];
  let passed = 0;
  line.forEach((from, index) => {
    const to = line[(index + 1) % line.length]!;
    const length = lengths[index]!;
    while (places.length < count && (places.length / count) * total < passed + length) {
      const share = ((places.length / count) * total - passed) / length;
      const point: Point = [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
      places.push({ point, turn: (Math.atan2(to[1] - from[1], to[0] - from[0]) * 180) / Math.PI });
    }
    passed += length;
  });
  return places;
}

const distance = ([x, y]: Point, [toX, toY]: Point): number => Math.hypot(toX - x, toY - y);

const STEPS_PER_CORNER = 90;

function traceRim({ edge }: FeltView, inset: number): readonly Point[] {
  const radiusX = edge.radiusX - inset;
  const radiusY = edge.radiusY - inset;
  const [left, right] = [edge.x + edge.radiusX, edge.x + edge.width - edge.radiusX];
  const [top, bottom] = [edge.y + edge.radiusY, edge.y + edge.height - edge.radiusY];
  const corner = (x: number, y: number, start: number): Point[] =>
    Array.from({ length: STEPS_PER_CORNER + 1 }, (_step, step) => {
      const angle = ((start + step / STEPS_PER_CORNER) * Math.PI) / 2;
      return [x + radiusX * Math.cos(angle), y + radiusY * Math.sin(angle)];
    });
  const middle: Point = [edge.x + edge.width / 2, edge.y + inset];
  return [
    middle,
    ...corner(right, top, 3),
    ...corner(right, bottom, 0),
    ...corner(left, bottom, 1),
    ...corner(left, top, 2),
  ];
}

function drawFelt(felt: Felt, view: FeltView): string {
  const { width, height } = view;
  const [lit, plain, shaded] = felt.cloth;
  const { center, radiusX, radiusY } = view.calm;
  return drawing(
    width,
    height,
    `<defs>
      <radialGradient id="cloth" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="1"
        gradientTransform="translate(${width / 2} ${height * 0.4}) scale(${width * 0.5} ${height * 0.56})">
        <stop stop-color="${lit}"/><stop offset=".5" stop-color="${plain}"/><stop offset="1" stop-color="${shaded}"/>
      </radialGradient>
      <clipPath id="inside">${rimShape(view, view.rail)}</clipPath>
    </defs>
    <rect width="${width}" height="${height}" fill="url(#cloth)"/>
    ${felt.nap ? drawNap(felt.nap, view) : ''}
    <g clip-path="url(#inside)">
      ${defineInlinePaints(felt.motif(view))}
      ${glow(center, radiusX * 1.25, radiusY * 1.25, { color: mix(lit, plain, 0.5), opacity: felt.calm ?? 0.6 })}
      ${shadeOfRail(view, felt.rail.shade ?? 0.62)}
    </g>
    ${drawRail(felt.rail, view)}${defineInlinePaints(felt.ornament?.(view) ?? '')}${drawSide(felt.rail, view)}`,
  );
}

function drawNap(roughness: number, { width, height }: FeltView): string {
  return `<filter id="nap" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">
      <feTurbulence type="fractalNoise" baseFrequency=".25" numOctaves="2" seed="4"/>
      <feColorMatrix values="0 0 0 0 1 0 0 0 0 1 0 0 0 0 1 1.6 0 0 0 -.6"/>
    </filter><rect width="${width}" height="${height}" filter="url(#nap)" opacity="${short(roughness / 10, 3)}"/>`;
}

/** The rail stands higher than the cloth, and the lamp hangs over the far side. */
function shadeOfRail(view: FeltView, opacity: number): string {
  const { rail } = view;
  const ring = rimShape(
    view,
    rail,
    `fill="none" stroke="#000" stroke-width="${rail * 0.9}" transform="translate(0 8)"`,
  );
  return `<g opacity="${opacity}">${blurred(ring, rail * 0.32)}</g>`;
}

function drawRail({ tones, trim, trimWidth = 9, polish = 0.25 }: Rail, view: FeltView): string {
  const { rail, edge } = view;
  const [far, middle, near] = tones;
  const leather = gradient(
    [0, edge.y],
    [0, edge.y + edge.height],
    [
      [0, far],
      [0.5, middle],
      [1, near],
    ],
  );
  const metal = gradient(
    [edge.x, edge.y],
    [edge.x + edge.width * 0.4, edge.y + edge.height],
    [
      [0, mix(trim, '#ffffff', 0.35)],
      [0.5, mix(trim, '#000000', 0.4)],
      [1, mix(trim, '#ffffff', 0.1)],
    ],
  );
  const ring = (from: number, to: number, color: string): string =>
    rimShape(view, (from + to) / 2, `fill="none" stroke="${color}" stroke-width="${short(to - from)}"`);
  return `${leather.definition}${metal.definition}
    ${ring(rail - 2, rail + trimWidth, metal.fill)}
    ${relief(ring(-rail * 0.12, rail - 1, leather.fill), { edge: rail * 0.17, polish })}`;
}

/** Below the edge of its top one sees how thick the table is. */
function drawSide({ tones }: Rail, view: FeltView): string {
  const { width, height, edge } = view;
  const side = gradient(
    [0, height * 0.5],
    [0, height],
    [
      [0, mix(tones[0], '#000000', 0.35)],
      [0.4, mix(tones[2], '#000000', 0.6)],
      [1, '#050406'],
    ],
  );
  const outside = `M0 0H${width}V${height}H0Z${roundedPath(edge)}`;
  return `${side.definition}<path fill-rule="evenodd" fill="${side.fill}" d="${outside}"/>`;
}

function roundedPath({ x, y, width, height, radiusX, radiusY }: Edge): string {
  const arc = (toX: number, toY: number): string => `a${radiusX} ${radiusY} 0 0 1 ${toX} ${toY}`;
  const [across, down] = [width - 2 * radiusX, height - 2 * radiusY];
  return `M${x + radiusX} ${y}h${across}${arc(radiusX, radiusY)}v${down}${arc(-radiusX, radiusY)}
    h${-across}${arc(-radiusX, -radiusY)}v${-down}${arc(radiusX, -radiusY)}Z`;
}

const QUALITY = 64;

export const writeFelt = (felt: Felt): Picture[] =>
  feltViews.map((view) =>
    writePicture(
      `table-appearance/${felt.name}-${view.name}.webp`,
      toWebp(drawFelt(felt, view), view.width, felt.quality ?? QUALITY),
    ),
  );
