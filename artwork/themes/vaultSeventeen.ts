/*
 * Builds the markup of one theme as SVG strings and exports it as two objects, a felt and a room.
 * The dial, the bolt and the door are drawn around the point 0,0 and then set down with a position
 * and a scale or turn. The dial, the door and the trolley are built once, while the module loads,
 * so what they call must stand above them; the functions run later, with the view they are given.
 * Fills such as 'down #f2f6f8 #8d9aa3 #4a555c' are a shorthand and not plain SVG paint.
 */
import { alongRim, besideBoard, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { boardSeams, furnishedRoom, shine, standing } from '../lib/scenery';
import { around, at, draw, place, type Point } from '../lib/shapes';
import { textOutline, measureText } from '../lib/text';

const gold = '#d9b25a';

/**
 * Half the measured width is taken off to the left, so the text is centred on x = 0 whatever its
 * letters; a height of 66 starts it at y = -33. Measuring and drawing share one style, or the
 * centring would drift.
 */
const numberOutline = (text: string, height: number): string => {
  const style = { typeface: 'serif', height } as const;
  return textOutline(text, -measureText(text, style) / 2, -height / 2, style);
};

// The felt: a combination dial at each end, and bolts around a rail of steel.

const dialMark = (index: number): string =>
  `<path d="M0 -300V${index % 5 ? -278 : -258}" stroke="#c8d2d8" stroke-width="${index % 5 ? 4 : 8}"
    transform="rotate(${index * 6})"/>`;

/**
 * Sixty marks at 6 degrees fill the circle, and each fifth one is 42 long instead of 22. The five
 * spokes stand 72 degrees apart. The hub comes after them and hides their inner ends, and the
 * number goes on top.
 */
const dial = `
  <circle r="322" fill="none" stroke="#8d9aa3" stroke-width="8"/>${draw(60, dialMark)}
  <circle r="236" fill="#1d2428" fill-opacity=".5" stroke="${gold}" stroke-width="7"/>
  ${draw(
    5,
    (index) => `<g transform="rotate(${index * 72})"><path d="M-15 -60L-11 -196H11L15 -60Z" fill="#9fabb3"/>
  <circle cy="-196" r="25" fill="${gold}"/></g>`,
  )}
  <circle r="78" fill="#59656d" stroke="#c8d2d8" stroke-width="7"/>
  <path d="${numberOutline('17', 66)}" fill="${gold}"/>`;

function drawMotif(view: FeltView): string {
  const [first, second] = besideBoard(view);
  const scale = view.name === 'desktop' ? 0.9 : 0.74;
  // The opacity sits on the group, so each dial fades as one picture and its overlapping parts do
  // not show through each other.
  return `<g opacity=".5">${place(dial, first, { scale })}${place(dial, second, { scale })}</g>`;
}

/**
 * Each bolt is drawn at 0,0 and then moved and turned to its place on the rim. It can call
 * hexagon, declared further down, because it runs only after the module has loaded.
 */
const bolts = (view: FeltView): string =>
  alongRim(view, view.rail * 0.5, 36)
    .map(({ point, turn }) =>
      place(
        `<circle cy="4" r="20" fill="#000" opacity=".45"/>
      <path d="${hexagon(18)}" fill="down #f2f6f8 #8d9aa3 #4a555c"/><circle r="8" fill="#59656d"/>`,
        point,
        { turn },
      ),
    )
    .join('');

/**
 * The M stands before the loop, so corner 0 adds no letter and the other five add an L; Z closes
 * the last side.
 */
const hexagon = (radius: number): string =>
  `M${draw(
    6,
    (corner) => `${corner ? 'L' : ''}
  ${at(around([0, 0], corner / 6, radius))}`,
  )}Z`;

// The room: behind the round door, among numbered boxes.

const BOX = { width: 96, height: 62 };

/** A wall of deposit boxes; a few stand open and glow. */
function drawBoxes({ width, floor }: RoomView): string {
  // The grid starts at -30, so one more column than fits is needed to reach the right edge. A
  // width of 1920 gives 21 columns, the last from 1890 to 1986.
  const columns = Math.ceil(width / BOX.width) + 1;
  const rows = Math.ceil(floor / BOX.height) + 1;
  return draw(columns * rows, (index) => {
    const [column, row] = [index % columns, Math.floor(index / columns)];
    const [x, y] = [column * BOX.width - 30, row * BOX.height - 30];
    // A fixed rule instead of chance, so the same boxes are open in each drawing. Row 0 opens
    // column 3 (21 % 17 = 4) and row 1 opens column 12 (89 % 17 = 4); within a row the pattern
    // repeats after 17 columns.
    const isOpen = (column * 7 + row * 5) % 17 === 4;
    const front = isOpen ? 'round #ffe6a0 #d9a040 #5a3c14' : 'slant #93a1aa #5f6c75@40 #39444b';
    return `<rect x="${x + 4}" y="${y + 4}" width="${BOX.width - 8}" height="${BOX.height - 8}" rx="4" fill="${front}"/>
      ${
        isOpen
          ? ''
          : `<rect x="${x + 34}" y="${y + 16}" width="28" height="12" rx="2" fill="${gold}"/>
      <circle cx="${x + 48}" cy="${y + 42}" r="6" fill="#20272b"/>`
      }`;
  });
}

function drawStrongroom(view: RoomView): string {
  const { width, height, floor } = view;
  const middle = width / 2;
  // Painted from back to front: boxes, the darkening at both sides, the lamp strip, then the
  // floor. The floor must follow the boxes, since their last row can hang below the floor line,
  // and the gold strip then covers the edge where the two meet.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 60}" fill="#20272b"/>${drawBoxes(view)}
    <rect x="-40" y="-40" width="${width + 80}" height="${floor + 60}" fill="across #0d1113/.75 #0d1113/0@30
    #0d1113/0@70 #0d1113/.75"/>
    <rect x="${middle - width * 0.2}" y="${floor * 0.02}" width="${width * 0.4}" height="16" rx="8" fill="#fff4d2"/>
    <rect x="-40" y="${floor}" width="${width + 80}" height="${height}" fill="down #75828b #414c53@28 #20272b"/>
    <path d="${boardSeams(view, 14)}M-40 ${floor + 70}H${width + 40}M-40 ${floor + 210}H${width + 40}M-40
    ${height * 0.8}H${width + 40}" stroke="#14181b" stroke-opacity=".7" stroke-width="6" fill="none"/>
    <rect x="-40" y="${floor - 8}" width="${width + 80}" height="14" fill="${gold}"/>`;
}

/** The round door, swung open: 300 across its radius. */
const vaultDoor = `
  <circle r="318" fill="#0d1113"/><circle r="304" fill="slant #f0f5f7 #8d9aa3@30 #4d5960@62 #a8b4bb"/>
  <circle r="262" fill="slant #4d5960 #77858e@50 #b9c5cc"/><circle r="246" fill="slant #a8b4bb #69767f@45 #39444b"/>
  ${draw(
    24,
    (index) => `<circle cx="${Math.cos((index * Math.PI) / 12) * 283}"
  cy="${Math.sin((index * Math.PI) / 12) * 283}" r="11" fill="slant #fff #59656d"/>`,
  )}
  ${draw(
    8,
    (index) => `<g transform="rotate(${index * 45 + 22.5})">
  <rect x="-20" y="-236" width="40" height="86" rx="7" fill="across #4d5960 #dfe8ec@40 #59656d"/>
    <rect x="-28" y="-168" width="56" height="22" rx="4" fill="${gold}"/></g>`,
  )}
  <circle r="128" fill="slant #dfe8ec #77858e@50 #39444b"/>
  <g fill="none" stroke="${gold}"><circle r="96" stroke-width="17"/><path d="M0 -130V130M-113 -65L113 65M-113 65L113
  -65" stroke-width="15" stroke-linecap="round"/></g>
  <circle r="34" fill="round #fff0c4 #d9b25a #6d4f1c"/>`;

/**
 * Its base lies on y = 0, so a position means the middle of its underside. The trolley stacks
 * fifteen in rows of 5, 4, 3, 2 and 1: index 6 is the second bar of row 1, at x = 88 - 132 = -44
 * and y = -96 - 28 = -124.
 */
const ingot = `<path d="M-42 0L-34 -26H34L42 0Z" fill="down #fff0b8 #e0b04a@35 #9a6d20"/>
  <path d="M-34 -26H34" stroke="#fffbe6" stroke-width="3"/>`;

/** Gold bars on a trolley. */
const trolley = `
  ${draw(15, (index) => {
    const row = [0, 0, 0, 0, 0, 1, 1, 1, 1, 2, 2, 2, 3, 3, 4][index]!;
    const first = [0, 5, 9, 12, 14][row]!;
    return place(ingot, [(index - first) * 88 - (4 - row) * 44, -96 - row * 28]);
  })}
  <rect x="-240" y="-96" width="480" height="18" fill="down #c8d2d8 #59656d"/>
  <path d="M-226 -78V-34M226 -78V-34" stroke="#8d9aa3" stroke-width="13" fill="none"/>
  <circle cx="-190" cy="-24" r="24" fill="#14181b"/><circle cx="190" cy="-24" r="24" fill="#14181b"/>
  <circle cx="-190" cy="-24" r="9" fill="#8d9aa3"/><circle cx="190" cy="-24" r="9" fill="#8d9aa3"/>`;

/**
 * These positions are written out for two layouts and do not follow the size of the view. The
 * shine comes last, so that it lies over the bars.
 */
const drawTreasure = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${place(vaultDoor, [1440, 190], { scale: 0.92 })}${standing(trolley, [215, 330], { scale: 0.72, foot: 250 })}
      ${shine([215, 220], 240, '#ffd676', 0.4)}`
    : `${place(vaultDoor, [690, 290], { scale: 0.7 })}${standing(trolley, [670, 1590], { scale: 0.72, foot: 250 })}
      ${standing(trolley, [130, 430], { scale: 0.56, foot: 250 })}
      ${shine([130, 330], 200, '#ffd676', 0.4)}`;

const lampLight = ({ width, floor }: RoomView): string => {
  const lamp: Point = [width / 2, floor * 0.05];
  return shine(lamp, width * 0.4, '#ffe9b0', 0.42, 0.6);
};

export const vaultSeventeenFelt: Felt = {
  name: 'vault-seventeen',
  cloth: ['#46535b', '#333e45', '#1d2428'],
  rail: { tones: ['#dfe7eb', '#87949d', '#465058'], trim: gold, polish: 0.9 },
  motif: drawMotif,
  ornament: bolts,
};

export const vaultSeventeenRoom = furnishedRoom({
  name: 'vault-seventeen',
  night: '#0f1316',
  lamp: '#ffe6b0',
  // Later markup paints over earlier markup, so the light has to follow the wall it falls on.
  surroundings: (view) => drawStrongroom(view) + lampLight(view),
  things: drawTreasure,
});
