/*
 * Draws a seaside patio as strings of SVG: a felt with a ring of painted tiles, and the room
 * around the table. The tile pictures, the tree, the flowers and the lantern are built once, when
 * the module loads, and the drawing functions place them for the view they are given. A view whose
 * name is not 'desktop' gets the second set of positions. The two exports pass the drawing
 * functions on uncalled, under one shared name.
 */
import { alongRim, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, furnishedRoom, shine, standing } from '../lib/scenery';
import { seededRandom } from '../sounds/signal';
import { around, draw, place, type Point } from '../lib/shapes';

const [coral, cream] = ['#e8654f', '#f6ead2'];

// The felt: a ring of painted tiles.

const SIDE = 124;

/**
 * Four petals a quarter turn apart, with their roots at 0, 0. The half value is the offset of the
 * curve's control point, so a petal reaches only half of it to each side: 34 gives a petal 34
 * wide, not 68.
 */
const petals = (length: number, half: number, turn: number): string =>
  draw(
    4,
    (index) => `<path d="M0 0Q${half} ${-length * 0.55} 0 ${-length}Q${-half} ${-length * 0.55} 0 0Z"
    transform="rotate(${index * 90 + turn})"/>`,
  );

const tileGround = (color: string): string =>
  `<rect x="${-SIDE / 2 + 3}" y="${-SIDE / 2 + 3}" width="${SIDE - 6}" height="${SIDE - 6}" rx="5" fill="${color}"/>`;

/**
 * The centres lie at 58 from the middle, just inside the clip at 59, so about a quarter of each
 * ring survives as an arc around the corner.
 */
const corners = (radius: number, color: string): string =>
  draw(4, (index) => {
    // Index 0 to 3 gives upper left, upper right, lower left, lower right.
    const [x, y] = [index % 2 ? 1 : -1, index > 1 ? 1 : -1];
    return `<circle cx="${x * (SIDE / 2 - 4)}" cy="${y * (SIDE / 2 - 4)}" r="${radius}" fill="none" stroke="${color}"
      stroke-width="6"/>`;
  });

/**
 * Works only in markup that also holds the clip path with the id "tile", which drawMotif writes.
 */
const clippedTile = (ground: string, picture: string): string => `${tileGround(ground)}
  <g clip-path="url(#tile)">${picture}</g>`;

/** Duller than the flowers in the room: white texts lie on them. */
const glaze = '#c2b797';

/**
 * Within a picture the later shapes cover the earlier ones, so the corner arcs come first and the
 * heart of the flower last. The order of the list is the order around the table.
 */
const tiles: readonly string[] = [
  clippedTile(
    '#7fa3a8',
    `${corners(34, '#1c5f94')}<g fill="#1c5f94">${petals(50, 34, 0)}</g>
    <g fill="#c9942c">${petals(40, 18, 45)}</g><circle r="11" fill="${coral}"/>`,
  ),
  clippedTile(
    '#17708c',
    `${corners(30, glaze)}<g fill="${glaze}">${petals(44, 22, 45)}</g>
    <circle r="20" fill="#c9942c"/><circle r="9" fill="${coral}"/>`,
  ),
  clippedTile(
    '#a07a2c',
    `<g fill="#17708c">${petals(60, 44, 45)}</g><g fill="${glaze}">${petals(36, 20, 0)}</g>
    <circle r="9" fill="${coral}"/>`,
  ),
  clippedTile(
    '#17708c',
    `${corners(40, '#c9942c')}<g fill="${coral}">${petals(46, 30, 0)}</g>
    <g fill="${glaze}">${petals(26, 14, 45)}</g>`,
  ),
];

const drawMotif = (view: FeltView): string => {
  // Both counts are multiples of the four tiles, so the last tile of the ring is the fourth
  // picture and the first follows it again. A count such as 38 would break the sequence where the
  // ring closes.
  const count = view.name === 'desktop' ? 40 : 32;
  const ring = alongRim(view, view.rail + SIDE * 0.56, count).map(({ point, turn }, index) =>
    place(tiles[index % tiles.length]!, point, { turn, scale: 0.98 }),
  );
  // The same inset of 3 as in tileGround: 62 - 3 = 59 to each side. If the two differ, the picture
  // spills over its ground or stops short of it.
  const half = SIDE / 2 - 3;
  return `<clipPath id="tile"><rect x="${-half}" y="${-half}" width="${half * 2}" height="${half * 2}" rx="5"/>
    </clipPath><g opacity=".4">${ring.join('')}</g>`;
};

// The room: a patio above the sea, late in the afternoon.

const arch = (half: number, height: number): string => `M${-half} 0V${-height}A${half} ${half} 0 0 1 ${half}
  ${-height}V0Z`;

/**
 * The origin is the middle of the deck: the hull goes down to 14 and the sails up to -66.
 */
const boat = `<path d="M-40 0H40L28 14H-28Z" fill="${cream}"/>
  <path d="M0 -4V-66L38 -8ZM-5 -8V-50L-30 -8Z" fill="#fffaf0"/>`;

function drawPatio(view: RoomView): string {
  const { width, floor, name } = view;
  const isWide = name === 'desktop';
  const horizon = floor * (isWide ? 0.34 : 0.55);
  // The spring is the height at which the straight sides end. A half circle with the radius half
  // stands on it, so the top of an arch is at spring + half above the floor.
  const [half, spring] = isWide ? [150, floor * 0.66] : [108, floor * 0.62];
  const places = isWide ? [0.14, 0.38, 0.62, 0.86] : [0.17, 0.5, 0.83];
  // A clip path takes shapes but no groups, so the shift is written on each path itself.
  const openings = places
    .map(
      (share) => `<path d="${arch(half, spring)}" transform="translate(${width * share}
    ${floor})"/>`,
    )
    .join('');
  // The frame is drawn 9 outside the opening with a stroke of 20, so it reaches 1 over the edge of
  // the clipped view (149 to 169 from the middle on the desktop) and leaves no gap.
  const edges = places
    .map((share) =>
      place(
        `<path d="${arch(half + 9, spring)}" fill="none" stroke="#b5683f"
      stroke-width="20"/>`,
        [width * share, floor],
      ),
    )
    .join('');
  // Painted from back to front. The sun's centre is 20 above the horizon and its radius is 44, so
  // the sea, drawn after it, hides the lowest 24. The view is clipped to the arches, and the
  // frames follow outside the clip. The cross lines of the floor move apart as they come nearer:
  // 12, 45, 108 and 201 below its edge for the first four rows.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="across #b98158 #e9b988@45 #d99a66
    #96603e"/>
    <clipPath id="arches">${openings}</clipPath><g clip-path="url(#arches)">
      <rect x="-40" y="-40" width="${width + 80}" height="${horizon + 42}" fill="down #4f9dbb #a9cfc4@50 #ffd99a"/>
      <circle cx="${width * 0.4}" cy="${horizon - 20}" r="44" fill="#fff6d2"/>
      <rect x="-40" y="${horizon}" width="${width + 80}" height="${floor}" fill="down #5fc0c4 #1f7f9a@50 #125d78"/>
      <path d="M${width * 0.4 - 50} ${horizon + 14}h100M${width * 0.4 - 34} ${horizon + 34}h70M${width * 0.4 - 44}
      ${horizon + 56}h80" stroke="#fff0c0" stroke-width="8"/>
      ${place(boat, [width * 0.63, horizon + 16], { scale: 1 })}</g>${edges}
    ${drawFloor(
      view,
      'down #d08a5a #94563a@28 #4a2a1e',
      `<path d="${boardSeams(view, 18)}" stroke="#f0c59a"
    stroke-opacity=".3" stroke-width="5"/>
      ${draw(
        7,
        (row) => `<path d="M-40 ${floor + 12 + row * row * 15 + row * 18}H${width + 40}" stroke="#f0c59a"
      stroke-opacity=".3" stroke-width="5"/>`,
      )}`,
    )}`;
}

/**
 * Rooted at 0, 0 with its tip at -size, so the turn swings it around its root.
 */
const leaf = (turn: number, size: number, tone: string): string =>
  `<path d="M0 0Q${size * 0.34} ${-size * 0.5} 0 ${-size}Q${-size * 0.34} ${-size * 0.5} 0 0Z" fill="${tone}"
    transform="rotate(${turn})"/>`;

/** A lemon tree in a painted pot. */
const lemonTree = `
  <path d="M-9 -150L-6 -300H8L11 -150Z" fill="#7a5334"/>
  <circle cy="-376" r="100" fill="#225f38"/>
  ${draw(76, (index) => {
    const tone = ['#2f7a45', '#46985a', '#225f38'][index % 3]!;
    return place(leaf((index * 97) % 360, 56, tone), around([0, -380], index * 0.381966, 14 * Math.sqrt(index)));
  })}
  ${draw(9, (index) => {
    const [x, y] = around([0, -372], index * 0.381966 + 0.1, 30 * Math.sqrt(index) + 8);
    return `<ellipse cx="${x}" cy="${y}" rx="14" ry="18" fill="slant #fff09a #f0c22c@50 #c08a1a"/>`;
  })}
  <path d="M-78 -150H78L58 0H-58Z" fill="across #125d78 #4fb8cc@36 #0e4a60"/>
  <rect x="-88" y="-166" width="176" height="26" rx="6" fill="across #d9a02c #ffe08a@36 #a8741c"/>
  ${draw(
    5,
    (index) => `<g transform="translate(${-52 + index * 26} -78)"
  fill="${index % 2 ? coral : cream}">${petals(19, 10, 0)}</g>`,
  )}`;

/** Flowers that spill over the wall; they hang down from 0, 0. */
const chance = seededRandom('bougainvillea');
const bougainvillea = draw(150, (index) => {
  // Each flower takes two numbers from the shared generator, first the place across and then the
  // drop. Another call in between, or a change of order, moves the flowers that follow.
  const way = chance();
  // The longest hang is 190, at 0.65 of the width; it shrinks to 92.5 at the left edge and 137.5
  // at the right. The power of 1.3 draws the flowers upwards: 0.5 becomes about 0.41.
  const drop = chance() ** 1.3 * (190 - 150 * Math.abs(way - 0.65));
  const tone = ['#d6386a', '#f0608a', '#b02a5c', '#3f8a4c'][index % 4]!;
  return `<g transform="translate(${way * 360 - 180} ${drop - 24})"
    fill="${tone}">${[0, 120, 240].map((turn) => leaf(turn + index * 40, 32, tone)).join('')}</g>`;
});

/**
 * Twelve points alternate between the radii 66 and 34, which makes a star of six rays. The M is
 * already written before the first point, so only the later ones get an L.
 */
const starLantern = `<path d="M0 -260V-60" stroke="#4a2a1e" stroke-width="4"/>
  <path d="M${draw(
    12,
    (index) => `${index ? 'L' : ''}
  ${around([0, 0], index / 12 - 0.25, index % 2 ? 34 : 66)
    .map((value) => value.toFixed(1))
    .join(' ')}`,
  )}Z"
  fill="round #fffbe0 #ffc95e@50 #c9702c" stroke="#7a4526" stroke-width="4"/>`;

/**
 * The shine is added outside the scaled group, so its radius has to be scaled here: 220 * 0.62 is
 * about 136.
 */
const litLantern = (point: Point, scale: number): string =>
  place(starLantern, point, { scale }) + shine(point, 220 * scale, '#ffc060', 0.55);

/**
 * The pot's base is at y 0 in its drawing, so the point given for a tree is the spot where the pot
 * stands.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(lemonTree, [150, 620], { scale: 0.98, foot: 80 })}${place(bougainvillea, [1420, 0], { scale: 1.3 })}
      ${litLantern([560, 64], 0.62)}${litLantern([1040, 64], 0.62)}
      ${standing(lemonTree, [1500, 650], { scale: 0.86, foot: 80 })}`
    : `${standing(lemonTree, [80, 560], { scale: 0.78, foot: 80 })}
      ${standing(lemonTree, [730, 1600], { scale: 0.9, foot: 80 })}
      ${place(bougainvillea, [660, 0], { scale: 1.25 })}
      ${litLantern([250, 200], 0.8)}`;

export const casaMarisolFelt: Felt = {
  name: 'casa-marisol',
  cloth: ['#17788f', '#0f5b71', '#093e4f'],
  rail: { tones: ['#f0a878', '#c2683f', '#74351d'], trim: cream, polish: 0.15 },
  calm: 0.3,
  quality: 50,
  motif: drawMotif,
};

export const casaMarisolRoom = furnishedRoom({
  name: 'casa-marisol',
  night: '#2a1710',
  lamp: '#ffc48a',
  surroundings: drawPatio,
  things: drawFurniture,
});
