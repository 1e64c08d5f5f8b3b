/*
 * Builds a felt and a matching room in the style of an ancient forum. The felt lays a mosaic
 * beside the board and a meander along the rim, and veins the rail like marble. The room is
 * painted from the back forwards: sky, hills, trees, temple, columns and floor, with a bust and
 * jars standing in front. Fixed pieces are strings made once at load, drawn around their own
 * origin, while the functions only place and scale them for the given view.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { grow } from '../lib/growth';
import { blurred } from '../lib/light';
import type { RoomView } from '../lib/room';
import { drawFloor, furnishedRoom, shine, standing } from '../lib/scenery';
import { around, draw, place, polygon, tapered, type Point } from '../lib/shapes';
import { seededRandom } from '../sounds/signal';

const stone = '#e5dccd';
const origin: Point = [0, 0];

// The felt: the whirl of a mosaic floor, framed by a meander.

const TURNS = 24;
/**
 * Each radius is the inner edge of one ring of triangles and the place where the tips of the ring
 * before it end. The last one serves only for tips.
 */
const rings = [58, 84, 112, 142, 176, 214, 256] as const;

/** Triangles that grow outwards, each ring turned a little further. */
const whirl = rings
  .slice(0, -1)
  .map((inner, ring) =>
    draw(TURNS, (index) => {
      // Each ring starts half a step later than the one inside it, and the tips lean to 0.9 of a
      // step instead of the middle, which makes the whirl. In ring 2, triangle 0 stands on steps 1
      // to 2 at radius 112 and points to step 1.9 at radius 142.
      const turn = index + ring * 0.5;
      return polygon([
        around(origin, turn / TURNS, inner),
        around(origin, (turn + 1) / TURNS, inner),
        around(origin, (turn + 0.9) / TURNS, rings[ring + 1]!),
      ]);
    }),
  )
  .join('');

/**
 * The six pieces in the centre share their outer points at radius 48 and meet at the origin, so
 * together they read as one star. It stays clear of the first ring of triangles at 58.
 */
const rosette = `<g fill="${stone}"><path d="${whirl}"/>
  <path d="${draw(6, (index) =>
    polygon([
      around(origin, index / 6, 48),
      around(origin, (index + 0.5) / 6, 18),
      around(origin, (index + 1) / 6, 48),
      origin,
    ]),
  )}"/></g>
  <g fill="none" stroke="${stone}"><circle r="268" stroke-width="9"/><circle r="284" stroke-width="4"/></g>`;

/** One hook of the meander; the lines above and below join them. */
const hook = '<path d="M-20 22V-10H12V8H-4" fill="none"/>';

function drawMotif(view: FeltView): string {
  const isWide = view.name === 'desktop';
  const inset = view.rail + 46;
  const hooks = alongRim(view, inset, isWide ? 92 : 68).map(({ point, turn }) => place(hook, point, { turn }));
  const edges = [-25, 25].map((away) => rimShape(view, inset + away, 'fill="none"')).join('');
  const mosaics = besideBoard(view).map((point) => place(rosette, point, { scale: isWide ? 0.82 : 0.72 }));
  // The opacity belongs to the groups, not to the strokes, so places where hooks and lines overlap
  // do not turn darker.
  return `<g stroke="${stone}" stroke-width="7" opacity=".42">${hooks.join('')}${edges}</g><g opacity=".36">
    ${mosaics.join('')}</g>`;
}

/** The rail is marble. */
const veins = (view: FeltView): string => {
  const random = seededRandom('forum');
  return alongRim(view, view.rail * 0.45, view.name === 'desktop' ? 40 : 34)
    .flatMap(({ point, turn }) =>
      grow({
        from: point,
        heading: turn + 20 + random() * 40,
        length: 190,
        width: 15,
        random,
        orders: 1,
        forks: 0.3,
        bend: 24,
      }),
    )
    .filter(({ points }) => points.length > 2)
    .map(({ points, widths }) => `<path d="${tapered(points, widths[0], widths[1])}" fill="#8a8478" opacity=".5"/>`)
    .join('');
};

/**
 * Veins are 190 long and could run out over the cloth, so a mask cuts them. Its white stroke is
 * centred at 0.46 of the rail and 0.8 of it wide, which shows the part from 0.06 to 0.86. The id
 * `rail` has to stay unique within the finished picture.
 */
const insideRail = (view: FeltView): string =>
  `<mask id="rail">${rimShape(
    view,
    view.rail * 0.46,
    `fill="none" stroke="#fff" stroke-width="${view.rail * 0.8}"`,
  )}</mask><g mask="url(#rail)">
      ${blurred(veins(view), 3)}</g>`;

// The room: a colonnade at noon, with the hills behind it.

const column = `
  <path d="M-30 0V-440H30V0Z" fill="across #a8997f #fffaf0@34 #e3d7c3@60 #8f8068"/>
  <path d="M-16 -6V-436M-2 -6V-436M12 -6V-436" stroke="#b5a68c" stroke-opacity=".7" stroke-width="4"/>
  <path d="M-44 0H44V-20H-44ZM-40 -20H40V-34H-40Z" fill="across #b5a68c #fffaf0@40 #8f8068"/>
  <path d="M-50 -474H50V-456H-50Z" fill="#f3ead8"/>
  <path d="M-44 -456H44Q58 -450 54 -434Q44 -422 32 -434H-32Q-44 -422 -54 -434Q-58 -450 -44 -456Z"
    fill="across #c9bda9 #fffaf0@40 #a39478"/>`;

/**
 * `y` is the foot and `size` the full height; the widths follow from the height, so trees of
 * different size keep their proportions.
 */
const cypress = (x: number, y: number, size: number): string =>
  `<path d="M${x} ${y - size}Q${x + size * 0.2} ${y - size * 0.4} ${x + size * 0.1} ${y}H${x - size * 0.1}
    Q${x - size * 0.2} ${y - size * 0.4} ${x} ${y - size}Z" fill="across #2c4f3c #4a7552@40 #24402f"/>`;

const temple = `
  <path d="M-210 0H210V-16H-210ZM-196 -16H196V-30H-196Z" fill="#e8dcc6"/>
  ${draw(
    6,
    (index) => `<rect x="${-180 + index * 68}" y="-150" width="22" height="120"
    fill="across #fffaf0 #c4b294"/>`,
  )}
  <path d="M-200 -150H200V-176H-200Z" fill="#f3ead8"/><path d="M-212 -176L0 -246L212 -176Z" fill="#e3d5bc"/>
  <path d="M-150 -182L0 -230L150 -182Z" fill="#a4503a"/>`;

function drawForum(view: RoomView): string {
  const { width, floor, name } = view;
  const isWide = name === 'desktop';
  const ground = floor * 0.86;
  // Gaps between the joints widen towards the viewer: the first lines lie 8, 34, 84 and 158 below
  // the floor's edge, each gap 24 larger than the last.
  const slabs = draw(9, (row) => `M-40 ${floor + 8 + row * row * 12 + row * 14}H${width + 40}`);
  // Both sets of columns leave the middle open, where the temple stands.
  const columns = (isWide ? [0.2, 0.36, 0.64, 0.8] : [0.16, 0.84]).map((share) =>
    place(column, [width * share, floor + 12], { scale: isWide ? 0.62 : 0.86 }),
  );
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #3f6ba3 #7fa9d0@50 #dbe6ea"/>
    <path d="M-40 ${ground}Q${width * 0.2} ${floor * 0.42} ${width * 0.42} ${ground * 0.82}
      T${width + 40} ${floor * 0.52}V${floor}H-40Z" fill="#8fa3a8"/>
      <path d="M-40 ${floor}V${ground * 0.9}Q${width * 0.5} ${ground * 0.72} ${width + 40} ${ground * 0.94}V${floor}Z"
        fill="#93985f"/>
    ${[0.27, 0.3, 0.7, 0.745, 0.5 - 0.17]
      .map((share, index) => cypress(width * share, ground + 20, 120 + index * 14))
      .join('')}
    ${place(temple, [width / 2, ground + 14], { scale: isWide ? 0.78 : 0.8 })}
    ${columns.join('')}<rect x="-40" y="-40" width="${width + 80}" height="${isWide ? 52 : 40}"
      fill="down #a8997f #efe4d0"/>
    ${drawFloor(
      view,
      'down #d9c7ab #a38a72@24 #57443a',
      `<path d="${slabs}" stroke="#7a3424" stroke-opacity=".35"
      stroke-width="7"/>`,
    )}`;
}

/** A painted jar with two handles. */
const jar = `
  <path d="M-56 -300Q-132 -290 -112 -190M56 -300Q132 -290 112 -190" fill="none" stroke="#8a3c26" stroke-width="17"/>
  <path d="M-46 0H46L34 -26Q118 -90 122 -180Q110 -260 44 -280L40 -340H56V-362H-56V-340H-40L-44 -280Q-110 -260 -122 -180
    Q-118 -90 -34 -26Z" fill="across #6d2a1a #d9784a@38 #7a3420"/>
  <path d="M-121 -196Q0 -172 121 -196L122 -166Q0 -142 -122 -166Z" fill="#241410"/>
  <path d="M-84 -80Q0 -62 84 -80L74 -66Q0 -46 -74 -66Z" fill="#241410"/>
  ${draw(
    7,
    (index) => `<path d="M${-72 + index * 24} -${234 - Math.abs(index - 3) * 3}l11 -28l11 28Z"
    fill="#241410"/>`,
  )}
  ${draw(
    6,
    (index) => `<path d="M${-92 + index * 34} -${166 + Math.abs(index - 2.5) * -2}v-14h18v8h-8" fill="none"
    stroke="#e8a878" stroke-width="5"/>`,
  )}`;

/** A laurelled head on its pillar; it looks to the right. */
const bust = `
  <path d="M-84 0H84V-26H70V-230H84V-258H-84V-230H-70V-26H-84Z" fill="across #a8997f #fffaf0@36 #94856a"/>
  <path d="M-100 -258Q-104 -330 -42 -350Q-34 -400 -52 -430Q-80 -470 -68 -530Q-52 -586 18 -582Q70 -574 72 -530L70 -510
    Q84 -486 88 -466L66 -458Q74 -450 70 -444L62 -438L68 -431L60 -424Q68 -416 64 -406Q56 -392 32 -394Q22 -380 34 -350
    Q98 -332 98 -258Z" fill="slant #fffdf6 #ddd0ba@55 #9c8d74"/>
  <path d="M-100 -258Q-66 -322 0 -306T98 -258Z" fill="#c4b69c"/>
  <path d="M-40 -258Q-20 -300 30 -310M0 -258Q20 -290 60 -298" stroke="#a39478" stroke-width="6" fill="none"/>
  <path d="M44 -502Q54 -510 68 -504M50 -492H62" stroke="#94856a" stroke-width="6" fill="none"/>
  <path d="M-2 -500Q-20 -500 -14 -478Q-8 -458 4 -470" stroke="#94856a" stroke-width="6" fill="none"/>
  ${draw(
    11,
    (index) => `<circle cx="${-58 + ((index * 31) % 62)}" cy="${-462 - index * 9}" r="17"
    fill="${index % 2 ? '#d4c6ad' : '#efe5d3'}"/>`,
  )}
  ${draw(
    10,
    (index) => `<ellipse rx="23" ry="9" fill="${index % 2 ? '#7fa864' : '#557f48'}"
    transform="translate(${-66 + index * 14.5} ${-496 - index * 5}) rotate(${index % 2 ? -58 : 22})"/>`,
  )}`;

/**
 * These positions are fixed numbers for each layout, whereas the surroundings are computed from
 * the view. If a view's size changes, they must be moved by hand.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(bust, [140, 610], { scale: 0.92, foot: 120 })}
      ${standing(jar, [1450, 610], { scale: 1.02, foot: 120 })}${shine([1200, 40], 460, '#fff0c8', 0.3)}`
    : `${standing(bust, [74, 520], { scale: 0.66, foot: 120 })}${standing(jar, [730, 520], { scale: 0.76, foot: 120 })}
      ${standing(jar, [110, 1590], { scale: 0.72, foot: 120 })}`;

export const marbleForumFelt: Felt = {
  name: 'marble-forum',
  cloth: ['#86392b', '#65261c', '#3d140f'],
  rail: { tones: ['#fbf6ea', '#d8cdb9', '#8f8470'], trim: '#c9a45c', polish: 0.35 },
  motif: drawMotif,
  ornament: insideRail,
  quality: 46,
};

export const marbleForumRoom = furnishedRoom({
  name: 'marble-forum',
  night: '#2a2424',
  lamp: '#fff0d0',
  surroundings: drawForum,
  things: drawFurniture,
});
