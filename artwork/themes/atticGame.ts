/*
 * Draws an attic theme as SVG strings: a patchwork quilt and a line of stitches for the felt, and
 * a room under the rafters with a round window, luggage, a rocking horse and strings of lamps. The
 * quilt is put together once at load time from a small set of patches, and drawMotif adds the clip
 * shape those patches refer to. For the room, drawRoof paints wall, gable, window, rafters and
 * floor from back to front, and drawFurniture picks fixed positions by view.
 */
import { atEnds, rimShape, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, drawWall, furnishedRoom, hangingLine, shine, standing } from '../lib/scenery';
import { around, at, draw, place, polygon, polyline, repeat, type Point } from '../lib/shapes';

const lamp = '#f4cf8d';

// The felt: a patchwork quilt, sewn on at both ends.

const PATCH = 132;

/**
 * Each print is drawn around the middle of a patch that reaches from -66 to 66, and may run over
 * the edge because drawPatch clips it. In the first, nine dots form a 3 by 3 grid: index 5 gives
 * column 2 and row 1, so its dot sits at 40, 0. The star alternates between radius 50 and 20.
 */
const patches: readonly (readonly [ground: string, print: string])[] = [
  [
    '#6c5f92',
    draw(
      9,
      (index) => `<circle cx="${(index % 3) * 40 - 40}" cy="${Math.floor(index / 3) * 40 - 40}" r="9"
    fill="#b5a8d6"/>`,
    ),
  ],
  ['#8a5a72', draw(5, (index) => `<path d="M${index * 28 - 56} -66V66" stroke="#c48f9f" stroke-width="9"/>`)],
  [
    '#46608a',
    `<path d="M${draw(
      10,
      (index) => `${index ? 'L' : ''}
    ${at(around([0, 0], index / 10 - 0.25, index % 2 ? 20 : 50))}`,
    )}Z" fill="#a9bfe0"/>`,
  ],
  ['#9a7a4a', `<path d="M-66 -66L66 66M66 -66L-66 66M0 -66V66M-66 0H66" stroke="#c9aa72" stroke-width="8"/>`],
  ['#4f7a72', `<path d="M-30 -8A30 30 0 1 0 12 -44A36 36 0 0 1 -30 -8Z" fill="#a3cdbf"/>`],
  ['#57497c', `<path d="M-46 0L0 -46L46 0L0 46Z" fill="#8477a8"/><path d="M-20 0L0 -20L20 0L0 20Z" fill="${lamp}"/>`],
];

/**
 * The index may be larger than the list, since it wraps round, but must not be negative. The print
 * is cut by the clip shape with the id "patch", which is defined in drawMotif, so this markup
 * depends on being drawn along with it.
 */
const drawPatch = (index: number): string => {
  const [ground, print] = patches[index % patches.length]!;
  const half = PATCH / 2;
  return `<rect x="${-half}" y="${-half}" width="${PATCH}" height="${PATCH}" fill="${ground}"/>
    <g clip-path="url(#patch)">${print}</g>
    <rect x="${-half + 9}" y="${-half + 9}" width="${PATCH - 18}" height="${PATCH - 18}" fill="none" stroke="#efe6ff"
    stroke-opacity=".6" stroke-width="4" stroke-dasharray="13 9"/>`;
};

/** Rows of patches that end in steps, like an unfinished quilt. */
const quilt = draw(5, (row) => {
  // The last row is empty. Keep one count for each row drawn.
  const count = [9, 8, 6, 3, 0][row]!;
  return draw(count, (column) => {
    // Steps of 2 through six patches would repeat just three kinds in a row. The extra 1 from the
    // fourth column on switches to the other three: the bottom row gets 0, 2, 4, 1, 3, 5, 1, 3, 5.
    const kind = column * 2 + row * 3 + (column > 2 ? 1 : 0);
    // Centres each row: nine patches run from -4 to 4 patch widths. Rows climb, as y falls by a
    // patch each time.
    return place(drawPatch(kind), [(column - (count - 1) / 2) * PATCH, -row * PATCH - 20]);
  });
});

/**
 * The clip shape stands outside atEnds so that its id is defined once, although the quilt is used
 * at both ends.
 */
const drawMotif = (view: FeltView): string =>
  `<clipPath id="patch"><rect x="${-PATCH / 2}" y="${-PATCH / 2}" width="${PATCH}" height="${PATCH}"/></clipPath>
  <g opacity=".45">${atEnds(view, `<g transform="scale(.86)">${quilt}</g>`)}</g>`;

const stitches = (view: FeltView): string =>
  rimShape(
    view,
    view.rail * 0.72,
    `fill="none" stroke="${lamp}" stroke-opacity=".8" stroke-width="5"
    stroke-dasharray="22 15"`,
  );

// The room: under the roof, with the moon in the round window.

const roundWindow = (radius: number): string => `
  <circle r="${radius + 20}" fill="#6d5a4a"/><circle r="${radius}" fill="down #1f2a5c #4f5f9c@60 #a99bc4"/>
  <circle cx="${radius * 0.3}" cy="${-radius * 0.3}" r="${radius * 0.32}" fill="#fff6d8"/>
  <circle cx="${radius * 0.43}" cy="${-radius * 0.37}" r="${radius * 0.28}" fill="#35417a"/>
  ${draw(
    12,
    (index) => `<circle cx="${Math.cos(index * 2.4) * radius * 0.8}"
  cy="${Math.sin(index * 2.4) * radius * 0.6}" r="${2 + (index % 3)}" fill="#fff"/>`,
  )}
  <path d="M${-radius} 0H${radius}M0 ${-radius}V${radius}" stroke="#6d5a4a" stroke-width="11"/>`;

/** Rafters that lean together over the room. */
function drawRoof(view: RoomView): string {
  const { width, floor, name } = view;
  const middle = width / 2;
  const eaves = floor * 0.9;
  // The tip lies above the picture, so the gable is seen with its top cut off.
  const gable: Point[] = [
    [middle, -floor * 0.55],
    [middle + width * 0.34, floor],
    [middle - width * 0.34, floor],
  ];
  // Rafters are closer together at the top than at the foot, which makes them lean. The first pair
  // starts in the middle and ends 0.34 of the width to either side; the next starts at 0.117 and
  // ends at 0.47.
  const rafter = (index: number, side: -1 | 1): string => {
    const reach = 0.34 + index * 0.13;
    return `M${middle + side * width * (reach - 0.34) * 0.9} -60L${middle + side * width * reach} ${eaves}`;
  };
  const rafters = draw(6, (index) => rafter(index, -1) + rafter(index, 1));
  const boards = draw(12, (row) => `M-40 ${row * floor * 0.08}H${width + 40}`);
  const window: Point = [middle, floor * (name === 'desktop' ? 0.24 : 0.42)];
  // The rafters are stroked twice along the same path, 32 wide in dark and 18 wide in brown, which
  // leaves a dark edge of 7 on both sides. They follow the window and its shine so that they stand
  // in front of them.
  return `${drawWall(view, 'down #2e2842 #4d4468')}<path d="${boards}" stroke="#211c33" stroke-width="4"/>
    <path d="${polygon(gable)}" fill="#5d5279"/>${draw(
      20,
      (index) => `<path d="M${middle + (index - 10) * 56}
    ${floor}V${-40 + Math.abs(index - 10) * 52}" stroke="#463d62" stroke-width="4"/>`,
    )}
    ${place(roundWindow(name === 'desktop' ? 92 : 112), window)}${shine(window, 330, '#a9b5f0', 0.45)}
    <path d="${rafters}" stroke="#2b1f1a" stroke-width="32"/><path d="${rafters}" stroke="#7a5c46" stroke-width="18"/>
    ${drawFloor(
      view,
      'down #7d6253 #4a3a3c@28 #1d1822',
      `<path d="${boardSeams(view, 22)}" stroke="#1a1420"
    stroke-opacity=".6" stroke-width="5"/>`,
    )}`;
}

/** Small lamps on a wire between two nails. */
function fairyLights(from: Point, to: Point, sag: number, count: number): string {
  const pointAt = hangingLine(from, to, sag);
  const wire = polyline(repeat(21, (step) => pointAt(step / 20)));
  const lamps = draw(count, (index) => {
    // The half step keeps lamps off the nails: eight lamps hang from 1/16 to 15/16 of the wire.
    // Two strings can therefore share a nail without two lamps in one spot.
    const [x, y] = pointAt((index + 0.5) / count);
    return `${shine([x, y + 12], 46, '#ffc870', 0.75)}<ellipse cx="${x}" cy="${y + 12}" rx="8" ry="11"
      fill="#fff3c9"/>`;
  });
  return `<path d="${wire}" stroke="#15111f" stroke-width="4" fill="none"/>${lamps}`;
}

/**
 * The origin is the middle of the bottom edge, so cases stack by moving up. In luggage each case
 * sits 2 above the top of the one below: 112 high gives -114, then 92 more gives -208. Change a
 * height and everything above it must shift. Lower cases are drawn first, so the next one hides
 * their handles.
 */
const suitcase = (width: number, height: number, tone: string): string =>
  `<rect x="${-width / 2}" y="${-height}" width="${width}" height="${height}" rx="12" fill="${tone}"/>
  <path d="M${-width * 0.28} ${-height}V0M${width * 0.28} ${-height}V0" stroke="#2b1f1a" stroke-opacity=".55"
  stroke-width="17"/>
  <rect x="-30" y="${-height - 16}" width="60" height="20" rx="9" fill="none" stroke="#2b1f1a" stroke-width="8"/>
  <rect x="-15" y="${-height * 0.6}" width="30" height="17" fill="#d9b36a"/>`;

/** Three suitcases, and a gramophone on top. */
const luggage = `
  ${place(suitcase(290, 112, 'down #9a6a4a #5a3a28'), [0, 0])}
  ${place(suitcase(240, 92, 'down #5f7a86 #33464f'), [-12, -114])}
  ${place(suitcase(200, 76, 'down #a85a52 #5e2c2c'), [12, -208])}
  <g transform="translate(6 -286)"><path d="M-76 0V-46H76V0Z" fill="down #a87a4a #5a3a22"/>
  <ellipse cx="-6" cy="-50" rx="66" ry="13" fill="#1d1822"/>
  <path d="M34 -52Q84 -70 60 -130" stroke="#d9b36a" stroke-width="11" fill="none"/>
  <path d="M66 -116Q30 -150 -92 -232Q-104 -130 -30 -112Q20 -104 50 -124Z" fill="slant #fff0b8 #d9a94e@40 #7a5220"/>
  <ellipse cx="-94" cy="-178" rx="20" ry="60" fill="#6d4a1e" transform="rotate(-14 -94 -178)"/></g>`;

const smallLuggage = `${place(suitcase(270, 108, 'down #a85a52 #5e2c2c'), [0, 0])}
  ${place(suitcase(210, 84, 'down #5f7a86 #33464f'), [-14, -110])}`;

/** A rocking horse; it looks to the left. */
const rockingHorse = `
  <path d="M-190 -40Q0 50 190 -40" stroke="#b5533c" stroke-width="20" fill="none" stroke-linecap="round"/>
  <path d="M-100 -14L-62 -130M110 -16L72 -130M-60 -4L-40 -130M66 -6L48 -130" stroke="#d9c3a2" stroke-width="21"/>
  <path d="M-100 -130Q-110 -190 -60 -198H60Q116 -196 112 -128Q0 -96 -100 -130Z" fill="down #fbeed6 #b59a7c"/>
  <path d="M-104 -140Q-96 -220 -140 -262L-206 -228Q-222 -250 -206 -268L-148 -318L-136 -346L-120 -316Q-60 -280 -50
  -190Z" fill="slant #fbeed6 #d9c3a2@60 #a88d6f"/>
  <path d="M-124 -320Q-50 -300 -36 -200Q-64 -220 -70 -240Q-86 -236 -88 -262Q-104 -260 -106 -288Q-124 -292 -124 -320Z"
  fill="#5a3a28"/><path d="M110 -180Q176 -170 160 -80Q132 -110 106 -140Z" fill="#5a3a28"/>
  <path d="M-40 -202H44L50 -140Q4 -128 -46 -140Z" fill="#b5533c"/><circle cx="-160" cy="-280" r="7" fill="#2b1f1a"/>
  <path d="M-206 -240L-150 -300L-96 -190" stroke="#b5533c" stroke-width="8" fill="none"/>`;

/**
 * On the desktop the two strings of lamps leave 690 to 910 free, about as wide as the frame of the
 * round window, 2 * 112 = 224. In the other layout they share the nail at [405, 60].
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(luggage, [155, 560], { scale: 0.9, foot: 160 })}
      ${standing(rockingHorse, [1452, 400], { scale: 0.84, foot: 200 })}
      ${fairyLights([-20, 20], [690, 10], 70, 11)}${fairyLights([910, 10], [1620, 20], 70, 11)}`
    : `${standing(luggage, [100, 520], { scale: 0.74, foot: 160 })}
      ${standing(smallLuggage, [670, 1590], { scale: 0.86, foot: 160 })}
      ${standing(rockingHorse, [690, 500], { scale: 0.66, foot: 200 })}
      ${fairyLights([-20, 90], [405, 60], 60, 8)}${fairyLights([405, 60], [830, 90], 60, 8)}`;

export const atticGameFelt: Felt = {
  name: 'attic-game',
  cloth: ['#4f4572', '#3b3358', '#241f38'],
  rail: { tones: ['#8a6a52', '#5a4335', '#2b1f1a'], trim: lamp, polish: 0.15 },
  motif: drawMotif,
  ornament: stitches,
};

export const atticGameRoom = furnishedRoom({
  name: 'attic-game',
  night: '#15111f',
  lamp: '#d9b6ff',
  surroundings: drawRoof,
  things: drawFurniture,
});
