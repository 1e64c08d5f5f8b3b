/*
 * Draws a salt marsh as SVG markup: creeks and a wedge of geese for the felt, and a boathouse
 * porch at sunset for the room. The shapes that don't depend on the view are built once as strings
 * around their own origin, and the functions then place them for the desktop or the other layout.
 * In the room, drawPorch paints the marsh first and builds the porch over it, while drawFurniture
 * adds the loose things. Fills that begin with words such as "down" or "across" are a shorthand
 * and not plain SVG paint, so their form matters.
 */
import { besideBoard, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { boardSeams, furnishedRoom, shine, standing } from '../lib/scenery';
import { draw, place, softLine, type Point } from '../lib/shapes';

const sand = '#e4d3ad';

// The felt: tidal creeks that wind in from both ends, and geese on their way.

interface Creek {
  points: readonly Point[];
  /**
   * Width of the water. It must stay above 11, because the strip of sky in creekBed is that much
   * narrower; the thinnest creek, at 13, keeps a strip of 2.
   */
  width: number;
}

/**
 * The first creek is the main one and the others start close to its bends, as [0, -120] does near
 * [0, -160]. Moving a bend means moving its branch along with it.
 */
const creeks: readonly Creek[] = [
  {
    points: [
      [-480, -110],
      [-350, -220],
      [-230, -90],
      [-350, 60],
      [-230, 210],
      [-70, 130],
      [-130, -40],
      [0, -160],
      [140, -70],
      [60, 70],
      [170, 190],
      [60, 320],
      [120, 440],
    ],
    width: 34,
  },
  {
    points: [
      [-225, 150],
      [-240, 270],
      [-120, 300],
      [-90, 390],
    ],
    width: 18,
  },
  {
    points: [
      [0, -120],
      [-30, -230],
      [90, -260],
      [110, -350],
    ],
    width: 18,
  },
  {
    points: [
      [100, -115],
      [190, -190],
      [150, -280],
      [230, -370],
    ],
    width: 13,
  },
];

/**
 * Draws the whole network at one change of width, so creekBed can stack it in layers: the main
 * creek is 51 wide in sand, 34 in water and 23 in sky. Finishing a layer before the next keeps the
 * sand of a branch from cutting across the water it joins.
 */
const drawCreeks = (extra: number): string =>
  creeks.map(({ points, width }) => `<path d="${softLine(points)}" stroke-width="${width + extra}"/>`).join('');

/** Banks of sand, water, and the sky in it. */
const creekBed = `<g fill="none" stroke-linecap="round" stroke-linejoin="round">
  <g stroke="${sand}">${drawCreeks(17)}</g><g stroke="#47625d">${drawCreeks(0)}</g>
  <g stroke="#6d8b83" transform="translate(0 -4)">${drawCreeks(-11)}</g></g>`;

const goose = '<path d="M-44 -16Q-20 -22 0 0Q20 -22 44 -16Q20 -8 5 12L0 30L-5 12Q-20 -8 -44 -16Z"/>';

const skein = draw(9, (index) => {
  // Ranks run 0, 1, 1, 2, 2 and so on, which gives a leader and four pairs. Birds 1 and 2 both fly
  // at y 56, at x 38 and -38.
  const rank = Math.ceil(index / 2);
  return place(goose, [rank * 38 * (index % 2 ? 1 : -1), rank * 56], { scale: 0.8 });
});

function drawMotif(view: FeltView): string {
  // The second creek bed gets a further half turn, so the two ends of the table mirror each other
  // through its centre.
  const [first, second] = besideBoard(view);
  const isWide = view.name === 'desktop';
  const [scale, turn] = isWide ? [1.05, 0] : [0.95, 90];
  // These are fixed table coordinates and don't follow the width or height of the view.
  const birds: Point = isWide ? [760, 640] : [800, 1010];
  // The opacity sits on the group, so the layers of a creek cover one another fully before the
  // whole is faded. Set on the paths, it would let the sand shine through the water.
  return `<g opacity=".34">${place(creekBed, first, { scale, turn })}
    ${place(creekBed, second, { scale, turn: turn + 180 })}</g>
    <g fill="${sand}" opacity=".32">${place(skein, birds, { scale: isWide ? 0.9 : 0.7, turn: 58 })}</g>`;
}

// The room: the porch of a boathouse, open to the marsh at sunset.

const horizonOf = ({ floor, name }: RoomView): number => floor * (name === 'desktop' ? 0.46 : 0.62);

function drawMarsh(view: RoomView): string {
  const { width, floor } = view;
  const horizon = horizonOf(view);
  const bank = (index: number): string => {
    const y = horizon + 10 + index * (floor - horizon) * 0.2;
    // The remainder scatters the banks without a random source: the third one, index 2, comes to
    // 1.04 and wraps round to 0.04 of the width.
    const x = ((index * 0.47 + 0.1) % 1) * width;
    return `<ellipse cx="${x}" cy="${y}" rx="${width * 0.34}" ry="${9 + index * 7}"
      fill="${index % 2 ? '#5f6340' : '#77774e'}"/>`;
  };
  // The order makes the sunset. The sun's centre is 26 above the horizon and its radius 58, so the
  // water painted next hides the lowest 32 units. The reeds come last and stand in front of the
  // banks.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${horizon + 42}" fill="down #6c6f86 #b98a86@45
    #f0a878@78 #ffd9a0"/>
    ${draw(
      5,
      (index) => `<ellipse cx="${width * ((index * 0.37 + 0.12) % 1)}" cy="${horizon * (0.2 + index * 0.12)}"
    rx="${width * 0.2}" ry="${7 + (index % 3) * 4}" fill="#ffcfa0" opacity=".55"/>`,
    )}
    <circle cx="${width * 0.5}" cy="${horizon - 26}" r="58" fill="#fff0cc"/>
    <rect x="-40" y="${horizon}" width="${width + 80}" height="${floor}" fill="down #ffd2a0 #d6937a@25 #7d7a83"/>
    ${draw(5, bank)}
    ${draw(
      60,
      (index) => `<path d="M${(index / 60) * width} ${floor + 20}q${index % 2 ? 9 : -7} -50
    ${index % 3 ? 14 : -16} ${-76 - ((index * 29) % 48)}" stroke="${index % 4 ? '#4b4c2f' : '#8d7c4c'}"
    stroke-width="6" fill="none"/>`,
    )}`;
}

function drawPorch(view: RoomView): string {
  const { width, height, floor, name } = view;
  // Shares of the width mark the middle of a post, hence the 17 taken off for half its thickness.
  // The posts run 6 units below the floor line, where the deck covers their ends.
  const posts = (name === 'desktop' ? [0.05, 0.285, 0.715, 0.95] : [0.03, 0.97]).map(
    (share) => `<rect x="${width * share - 17}" y="-40" width="34" height="${floor + 46}" fill="across #2d271e
      #8c7d66@36 #352e24"/>`,
  );
  // The deck follows the marsh and the posts, so it also hides the feet of the reeds, which start
  // 20 below the floor line. The railing at 0.76 of the floor height carries the duck that
  // drawFurniture puts at 0.77; move them together.
  return `${drawMarsh(view)}${posts.join('')}
    <rect x="-40" y="-40" width="${width + 80}" height="${name === 'desktop' ? 58 : 100}" fill="down #3d352a #6a5d4a"/>
    <rect x="-40" y="${floor * 0.76}" width="${width + 80}" height="18" fill="down #b5a488 #4a4133"/>
    <rect x="-40" y="${floor}" width="${width + 80}" height="${height}" fill="down #a08d73 #6d5f4c@25 #332e27"/>
    <path d="${boardSeams(view, 22)}" stroke="#1e1a15" stroke-opacity=".55" stroke-width="6" fill="none"/>`;
}

const stormLantern = `
  <path d="M-46 -150Q0 -260 46 -150" stroke="#20201c" stroke-width="6" fill="none"/>
  <path d="M-26 -172H26L38 -146H-38Z" fill="#3c4a42"/><path d="M-38 -146Q-54 -90 -34 -44H34Q54 -90 38 -146Z"
  fill="round #fffbe0 #ffc566@45 #c77d3a/.7"/>
  <path d="M-48 -146V-44M48 -146V-44" stroke="#3c4a42" stroke-width="7"/>
  <path d="M-52 -44H52L46 0H-46Z" fill="across #1f2924 #66796d@38 #1a221e"/>`;

/** A wicker chair seen from its side; it looks to the left. */
const wickerChair = `
  <path d="M-110 0L-96 -140M100 0L92 -140" stroke="#6d4c2a" stroke-width="17"/>
  <path d="M-128 -190Q0 -214 124 -190L112 -118H-116Z" fill="down #d9ae72 #7a5530"/>
  <path d="M60 -176Q84 -400 150 -420Q196 -420 180 -330L128 -130Z" fill="across #b5854c #e8c48c@45 #7a5530"/>
  <path d="M-128 -246Q-40 -276 78 -250" stroke="#c99a5c" stroke-width="22" fill="none" stroke-linecap="round"/>
  <path d="M-118 -240V-170" stroke="#9a7040" stroke-width="14"/>
  ${draw(
    6,
    (row) => `<path d="M${76 + row * 3} ${-180 - row * 36}L${142 + row * 7} ${-168 - row * 40}"
  stroke="#6d4c2a" stroke-opacity=".55" stroke-width="6"/>`,
  )}
  <path d="M-112 -212Q0 -236 108 -212L104 -186H-110Z" fill="#5e7a72"/>`;

/** Two crossed oars with painted blades. */
const oars = [-1, 1]
  .map(
    (side) => `<g transform="rotate(${side * 24})"><rect x="-7" y="-230" width="14" height="400" fill="across
    #8a6338 #e0b87c #7a5530"/>
    <path d="M-24 -230Q-32 -330 0 -350Q32 -330 24 -230Z" fill="${sand}"/>
    <path d="M-28 -290H28L26 -256H-26Z" fill="#b5533c"/></g>`,
  )
  .join('');

/** A carved duck on the railing. */
const decoy = `<path d="M-70 -20Q-56 -64 0 -58Q30 -54 40 -74Q34 -104 62 -108Q86 -108 86 -88L112 -80L86 -74Q84 -30 40
  -8Q-20 6 -70 -20Z" fill="slant #8a6a48 #5c4530@60 #33271c"/>
  <path d="M40 -74Q34 -104 62 -108Q86 -108 86 -88L86 -74Z" fill="#33594a"/>
  <circle cx="68" cy="-92" r="5" fill="#f6e3b0"/><path d="M40 -66Q60 -58 84 -66" stroke="${sand}" stroke-width="6"
  fill="none"/>`;

/**
 * The light belongs in the glass, 95 units above the lantern's foot. The glow is placed in room
 * units, so that distance is scaled by hand: at 0.68 it is about 65.
 */
const litLantern = (point: Point, scale: number): string =>
  `${place(stormLantern, point, { scale })}${shine([point[0], point[1] - 95 * scale], 300 * scale, '#ffbe66', 0.55)}`;

/**
 * Each layout has its own fixed places. Only the duck is tied to the floor line, because it has to
 * stay on the railing.
 */
const drawFurniture = (view: RoomView): string =>
  view.name === 'desktop'
    ? `${place(oars, [1470, 250], { scale: 0.72 })}${litLantern([570, 122], 0.68)}${litLantern([1030, 122], 0.68)}
      ${place(decoy, [170, view.floor * 0.77], { scale: 0.95 })}
      ${standing(wickerChair, [1430, 690], { scale: 0.86, foot: 130 })}`
    : `${litLantern([150, 330], 0.9)}${place(decoy, [640, view.floor * 0.77], { scale: 0.95 })}
      ${litLantern([690, 210], 0.7)}
      ${standing(wickerChair, [650, 1590], { scale: 0.9, foot: 130 })}`;

export const saltmarshClubFelt: Felt = {
  name: 'saltmarsh-club',
  cloth: ['#5b6645', '#454e36', '#2c3323'],
  rail: { tones: ['#c2b196', '#8d7e68', '#4d4438'], trim: '#e8b58a', polish: 0.05 },
  motif: drawMotif,
};

export const saltmarshClubRoom = furnishedRoom({
  name: 'saltmarsh-club',
  night: '#211d1b',
  lamp: '#ffcf9a',
  surroundings: drawPorch,
  things: drawFurniture,
});
