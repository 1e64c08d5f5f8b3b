/*
 * Draws a diner at night as a felt and a room. The felt puts a milkshake before a pointed star on
 * either side of the board and rings the rail with chrome ribs. The room shows a window onto
 * distant lights above a chequered floor, with a glowing sign and furniture in front. Pieces are
 * drawn around the origin with their feet or centre there, and the functions for each view only
 * choose place and scale. The named colours at the top are shared by both halves.
 */
import { besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred } from '../lib/light';
import { onFloor, type RoomView } from '../lib/room';
import { drawFloor, furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { around, draw, place, polygon, repeat, type Point } from '../lib/shapes';
import { measureText, textOutline } from '../lib/text';

const [cherry, cream, mint] = ['#e33b4e', '#f7f3e8', '#58b8a8'];

// The felt: a milkshake with two straws, before a star of the atomic age.

const sparkle = (count: number, outer: number, inner: number): string =>
  polygon(
    repeat(count * 2, (index) =>
      around([0, 0], index / (count * 2) - 0.25, index % 2 ? inner : index % 4 ? outer * 0.7 : outer),
    ),
  );

/**
 * The straws come first so that cream and glass cover their lower ends.
 */
const milkshake = `
  <path d="M14 -96L52 -236L84 -244M-2 -96L20 -220" fill="none" stroke="#c2303f" stroke-width="13"
    stroke-linecap="round"/>
  <path d="M-74 -86Q-100 -120 -62 -138Q-60 -178 -16 -172Q10 -206 44 -172Q82 -168 74 -132Q100 -112 74 -86Z"
    fill="#a3b5a6"/><path d="M-62 -112Q-20 -94 20 -114T74 -110" fill="none" stroke="#6d8f82" stroke-width="7"/>
  <circle cx="-22" cy="-186" r="23" fill="#c2303f"/><path d="M-20 -206Q-20 -240 4 -250" fill="none" stroke="#3f7a5a"
    stroke-width="6"/>
  <path d="M-84 -88H84L52 110Q50 128 22 132V164H58Q70 166 70 184H-70Q-70 166 -58 164H-22V132Q-50 128 -52 110Z"
    fill="#a0626a"/>
  <path d="M-84 -88H84L80 -64H-80Z" fill="#a3b5a6"/>
  <path d="M-46 -60L-30 116M-16 -60L-10 122M16 -60L10 122M46 -60L30 116" stroke="#a3b5a6" stroke-width="6"
    opacity=".7"/>`;

const drawMotif = (view: FeltView): string => {
  const scale = view.name === 'desktop' ? 1 : 0.88;
  // The second treat is mirrored, so the straws of the two lean in opposite directions. Both need
  // `besideBoard` to return at least two points, which the assertions below take for granted.
  const [first, second] = besideBoard(view);
  const treat = `<path d="${sparkle(14, 290, 66)}" fill="${mint}" opacity=".3"/><g transform="translate(0 26)">
    ${milkshake}</g>`;
  return `<g opacity=".46">${place(treat, first!, { scale })}${place(mirrored(treat), second!, { scale })}</g>
    ${rimShape(view, view.rail + 34, `fill="none" stroke="${cherry}" stroke-opacity=".7" stroke-width="9"`)}`;
};

/** Ribbed chrome, as around a counter. */
const ribs = (view: FeltView): string =>
  [0.16, 0.36, 0.56, 0.76]
    .map(
      (share) => `${rimShape(
        view,
        view.rail * share,
        'fill="none" stroke="#3c474b" stroke-opacity=".75" stroke-width="6"',
      )}
        ${rimShape(view, view.rail * share + 6, 'fill="none" stroke="#fff" stroke-opacity=".8" stroke-width="4"')}`,
    )
    .join('');

// The room: the only light that is still on in the street.

const neon = (markup: string, color: string, width: number): string =>
  `<g fill="none" stroke-linejoin="round" stroke-linecap="round">
    <g stroke="${color}" stroke-width="${width * 2.6}" opacity=".7">${blurred(markup, width)}</g>
    <g stroke="${color}" stroke-width="${width}">${markup}</g>
    <g stroke="#fff" stroke-opacity=".75" stroke-width="${width * 0.36}">${markup}</g></g>`;

const WORD = { typeface: 'caption', height: 62, tracking: 0.14 } as const;
/**
 * Measuring and drawing must use the same settings, or the word slips off centre. The -31 is half
 * the height of 62 and has to change with it.
 */
const word = `<path d="${textOutline('DINER', -measureText('DINER', WORD) / 2, -31, WORD)}"/>`;

const sign = `${neon(word, cherry, 5)}${neon('<path d="M-196 48H196M-196 -48H196"/>', '#6ff0dc', 6)}`;

function drawCounterRoom(view: RoomView): string {
  const { width, floor, name } = view;
  const isWide = name === 'desktop';
  // The window's edges and sill are shares of the view, and the lights, glass and frame below all
  // build on these three values.
  const [left, right, sill] = [width * (isWide ? 0.24 : 0.14), width * (isWide ? 0.76 : 0.86), floor * 0.66];
  // There are 22 columns, numbered -11 to 10 to lie evenly about the middle, and 12 rows.
  const checks = draw(22 * 12, (index) => {
    const [column, row] = [(index % 22) - 11, Math.floor(index / 22)];
    // A negative odd sum leaves -1, which still counts as true, so the pattern continues unbroken
    // left of the middle. An empty string adds nothing to the path.
    if ((column + row) % 2) return '';
    // The power spaces the rows unevenly: the second argument falls from 1 to about 0.77 over the
    // first row but only from 0.05 to 0 over the last. Neighbouring squares compute shared corners
    // from the same numbers, so they meet exactly.
    const corner = (across: number, down: number): Point =>
      onFloor(view, across * (isWide ? 0.34 : 0.5), 1 - (down / 12) ** 0.6);
    return polygon([
      corner(column, row),
      corner(column + 1, row),
      corner(column + 1, row + 1),
      corner(column, row + 1),
    ]);
  });
  // Multiplying by a fraction and keeping the remainder scatters the lights without a random
  // generator, so they stay the same on every drawing. Heights run from 0.4 to 0.96 of the sill.
  // Size and colour both depend on the index modulo 3, so each colour has one size.
  const lights = draw(
    22,
    (index) =>
      `<circle cx="${left + ((index * 0.618) % 1) * (right - left)}" cy="${sill * (0.4 + ((index * 0.37) % 1) * 0.56)}"
      r="${8 + (index % 3) * 5}" fill="${['#ffcf80', '#ff8a6a', '#8fd0ff'][index % 3]}" opacity=".5"/>`,
  );
  // Order matters here: the lights lie on the glass, the window frame crosses them, and the floor
  // is painted last.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #2b8a80 #1c6a64"/>
    ${draw(
      Math.ceil(width / 46),
      (index) =>
        `<path d="M${index * 46} ${floor * 0.7}V${floor}" stroke="#d9eee6" stroke-opacity=".4" stroke-width="5"/>`,
    )}
    <rect x="${left}" y="-40" width="${right - left}" height="${sill + 40}" fill="down #0a1626 #1d3350"/>${lights}
    <path d="M${left} -40V${sill}H${right}V-40M${left + (right - left) / 3} -40V${sill}
      M${right - (right - left) / 3} -40V${sill}" fill="none" stroke="#dfe6e8" stroke-width="13"/>
    <rect x="-40" y="${floor * 0.7}" width="${width + 80}" height="14" fill="down #ffffff #8a969a"/>
    <rect x="-40" y="${floor * 0.78}" width="${width + 80}" height="10" fill="${cherry}"/>
    <rect x="-40" y="${floor - 18}" width="${width + 80}" height="18" fill="#10201f"/>
    ${drawFloor(view, 'down #dcd8cc #8f9a96@30 #27403f', `<path d="${checks}" fill="#0f2b2b" opacity=".82"/>`)}`;
}

/** It plays records for a coin. */
const jukebox = `
  <path d="M-130 0V-300Q-130 -450 0 -450Q130 -450 130 -300V0Z" fill="across #5a1c20 #c9464a@40 #5a1c20"/>
  <path d="M-104 -20V-296Q-104 -422 0 -422Q104 -422 104 -296V-20" fill="none" stroke="#ffb52c" stroke-width="17"/>
  <path d="M-82 -20V-292Q-82 -398 0 -398Q82 -398 82 -292V-20" fill="none" stroke="#5ff0d0" stroke-width="11"/>
  <path d="M-66 -230V-290Q-66 -382 0 -382Q66 -382 66 -290V-230Z" fill="down #fff0c8 #f2a45a"/>
  <ellipse cy="-262" rx="48" ry="17" fill="#16181c"/><ellipse cy="-262" rx="16" ry="6" fill="${cherry}"/>
  <rect x="-66" y="-222" width="132" height="34" fill="#f7f3e8"/>
  <path d="M-58 -211H58M-58 -199H58" stroke="#5a6a70" stroke-width="5" stroke-dasharray="17 8"/>
  ${draw(6, (index) => `<path d="M${-55 + index * 22} -170V-40" stroke="#f0d9a8" stroke-width="9"/>`)}
  <rect x="-140" y="-20" width="280" height="20" fill="down #eef3f4 #6d7a80"/>`;

const stool = `<path d="M-60 0H60L20 -20H-20Z" fill="across #6d7a80 #fff@40 #6d7a80"/>
  <rect x="-12" y="-180" width="24" height="164" fill="across #6d7a80 #ffffff@40 #5a666b"/>
  <ellipse cy="-92" rx="54" ry="10" fill="none" stroke="#c9d3d6" stroke-width="8"/>
  <path d="M-84 -216Q-84 -178 0 -176Q84 -178 84 -216Z" fill="across #8f9a9e #fff@40 #6d7a80"/>
  <path d="M-86 -216Q-86 -250 0 -252Q86 -250 86 -216Q0 -196 -86 -216Z" fill="across #8a1c2c #ff6070@40 #a32838"/>`;

/** A bench for two with a high back. */
const booth = `
  <path d="M-190 0V-320Q-190 -350 -160 -350H160Q190 -350 190 -320V0Z" fill="across #7a1826 #d9405a@45 #8a1c2c"/>
  ${draw(6, (index) => `<path d="M${-150 + index * 60} -336V-130" stroke="#5a0f1c" stroke-width="7"/>`)}
  <path d="M-190 -318H190" stroke="${cream}" stroke-width="16"/>
  <path d="M-200 -130H200V-70H-200Z" fill="down #f06078 #a32838"/>
  <rect x="-190" y="-70" width="380" height="70" fill="#10201f"/>`;

/**
 * The origin is the opening of the shade, with the cord rising 300 above it. Hung at y 66 with
 * scale 0.85, the cord starts at -189, beyond the top of the picture.
 */
const lamp = `<path d="M0 -300V-50" stroke="#10201f" stroke-width="5"/>
  <path d="M-16 -50H16Q26 -26 74 0H-74Q-26 -26 -16 -50Z" fill="across #8a1c2c #ff7080@40 #8a1c2c"/>
  <ellipse cy="2" rx="50" ry="10" fill="#fff4cf"/>`;
/**
 * The glow's radius follows the lamp's scale, so a lamp at 0.85 gets 195.5 and the two keep their
 * proportion.
 */
const litLamp = (point: Point, scale: number): string =>
  place(lamp, point, { scale }) + shine(point, 230 * scale, '#ffd99a', 0.5);

/**
 * Later pieces cover earlier ones, so the stools stand in front of the booth. The layout for other
 * views leaves out the hanging lamps.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${place(sign, [800, 66], { scale: 0.98 })}${litLamp([340, 66], 0.85)}${litLamp([1260, 66], 0.85)}
      ${standing(jukebox, [140, 580], { scale: 0.96, foot: 140 })}${shine([140, 360], 300, '#ffb55a', 0.35)}
      ${standing(booth, [1500, 520], { scale: 0.9, foot: 200 })}
      ${standing(stool, [1420, 770], { scale: 0.8, foot: 80 })}
      ${standing(stool, [1250, 800], { scale: 0.8, foot: 80 })}`
    : `${place(sign, [405, 152], { scale: 0.72 })}${standing(jukebox, [76, 500], { scale: 0.72, foot: 140 })}
      ${standing(booth, [740, 480], { scale: 0.7, foot: 200 })}
      ${standing(stool, [110, 1580], { scale: 0.9, foot: 80 })}
      ${standing(stool, [290, 1600], { scale: 0.9, foot: 80 })}`;

export const midnightDinerFelt: Felt = {
  name: 'midnight-diner',
  cloth: ['#1a756d', '#0f5550', '#08302e'],
  rail: { tones: ['#f2f6f7', '#b5c0c4', '#5d6a70'], trim: cherry, trimWidth: 12, polish: 0.7 },
  motif: drawMotif,
  ornament: ribs,
  quality: 56,
};

export const midnightDinerRoom = furnishedRoom({
  name: 'midnight-diner',
  night: '#081618',
  lamp: '#9fe0d0',
  surroundings: drawCounterRoom,
  things: drawFurniture,
});
