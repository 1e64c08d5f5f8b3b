/*
 * Paints a pond scene for the cloth and a salon with a gilded mural around it, both built on one
 * golden heron. The heron, reeds, ripples and lily lamp are strings made once on load, with their
 * feet at 0, 0, and are then scaled, placed or mirrored for each view. The mural is laid out from
 * the size of the wall, while lamps and wall herons have fixed places in pairs on either side of
 * the middle. Later markup covers earlier, which the scenes rely on for depth.
 */
import { besideBoard, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, type Point } from '../lib/shapes';

/**
 * A gradient in the shorthand used for fills here, from pale to dark gold. Thin strokes take a
 * plain colour instead.
 */
const gold = 'slant #fff0bd #e2bb62@35 #a87a2c';

/**
 * Each index moves the root 7 to the right and 3 down and draws the tip in, from -132 to -90 over
 * the four feathers. Later ones overlap earlier ones, and the dark edge keeps gold on gold apart.
 */
const feather = (index: number): string =>
  `<path d="M${-6 + index * 7} ${-196 + index * 3}Q${-70 - index * 5} ${-170 + index * 16} ${-132 + index * 14}
    ${-84 + index * 9}Q${-40 + index * 4} ${-104 + index * 8} ${30 - index * 2} ${-140 + index * 6}Z"
    fill="${gold}" stroke="#0e4a4f" stroke-width="3"/>`;

/** A heron that stands on 0, 0 and looks to the right: 330 high. */
const heron = `
  <g fill="none" stroke="#d1a549" stroke-linecap="round" stroke-linejoin="round">
    <path d="M-8 -112L4 -58L-4 0M-26 0H18" stroke-width="6"/><path d="M20 -116L46 -74L14 -56" stroke-width="6"/></g>
  <path d="M62 -176Q72 -112 8 -100Q-70 -96 -128 -62Q-96 -150 -30 -190Q30 -222 62 -176Z" fill="${gold}"/>
  <path d="M34 -160Q96 -198 44 -240Q6 -272 42 -312L64 -306Q36 -270 74 -234Q112 -186 58 -138Z" fill="${gold}"/>
  ${draw(4, feather)}
  <path d="M38 -314Q52 -334 76 -322L164 -304L74 -298Q50 -296 38 -314Z" fill="${gold}"/>
  <path d="M48 -322Q6 -340 -44 -306M50 -318Q14 -322 -18 -288" stroke="#f3d58c" stroke-width="5" fill="none"/>
  <circle cx="64" cy="-314" r="4.5" fill="#072629"/>`;

/** A blade of reed that leans, and its cattail. */
const reed = (x: number, height: number, lean: number): string =>
  `<path d="M${x} 0Q${x + lean * 0.2} ${-height * 0.6} ${x + lean} ${-height}" stroke="#c79a44" stroke-width="6"
    fill="none"/>
  <path d="M${x + lean} ${-height}l${lean * 0.16} -58" stroke="#a3702c" stroke-width="17" stroke-linecap="round"/>`;

/**
 * Unlike the reed this is a filled shape: 16 wide at the foot, with both sides meeting in one tip
 * at x + lean.
 */
const blade = (x: number, height: number, lean: number): string =>
  `<path d="M${x - 7} 0Q${x} ${-height * 0.7} ${x + lean} ${-height}Q${x + 16} ${-height * 0.6} ${x + 9} 0Z"
    fill="#b98f3f"/>`;

/**
 * Feet stay left of -110 or right of 118 or so, which leaves the middle free for the heron's legs.
 */
const reeds = `${reed(-150, 250, -26)}${reed(-112, 310, -10)}${reed(150, 230, 30)}${blade(-176, 190, -70)}
  ${blade(-130, 220, 34)}${blade(120, 170, -24)}${blade(172, 200, 60)}`;

/**
 * Lines get shorter as they go down, from 420 wide at the first to 198 at the fourth.
 */
const ripples = draw(
  4,
  (index) => `<path d="M${-210 + index * 34} ${16 + index * 19}H${210 - index * 40}"
  stroke="#e2bb62" stroke-opacity=".7" stroke-width="5"/>`,
);

// The felt: a heron in gold leaf among reeds, before a low sun.

const pondScene = `<circle cx="10" cy="-170" r="205" fill="#2f8f8b" opacity=".55"/>
  <circle cx="10" cy="-170" r="205" fill="none" stroke="#e2bb62" stroke-width="5"/>
  ${reeds}${ripples}${heron}`;

function drawMotif(view: FeltView): string {
  const [first, second] = besideBoard(view);
  const scale = view.name === 'desktop' ? 1.22 : 0.98;
  // The scene stands on 0, 0 but its sun is centred 170 above that. Lowering it by 165 times the
  // scale, about 201 on the desktop, brings the middle of the sun close to the given point.
  const low = ([x, y]: Point): Point => [x, y + 165 * scale];
  // The second scene is mirrored, so the two herons look opposite ways. One opacity on the whole
  // group fades it as a single picture, and overlapping parts don't show through each other.
  return `<g opacity=".42">${place(pondScene, low(first), { scale })}
    ${place(mirrored(pondScene), low(second), { scale })}</g>`;
}

// The room: a salon with a mural of gold leaf, and lamps like water lilies.

const goldLeaf = (width: number, floor: number): string => {
  const size = 94;
  // The leaves start at -30, so one more column, and below one more row, is needed to reach the
  // far edge.
  const columns = Math.ceil(width / size) + 1;
  return draw(columns * Math.ceil(floor / size + 1), (index) => {
    // A step to the right moves the tone by 7, which is 3 of 4, so two leaves side by side never
    // share a tone.
    const tone = ['#0f5152', '#135b5a', '#0c4647', '#17625f'][(index * 7 + Math.floor(index / columns) * 3) % 4];
    // Leaves are one unit larger than their grid and overlap, so no hairline shows between them.
    return `<rect x="${(index % columns) * size - 30}" y="${Math.floor(index / columns) * size - 30}"
      width="${size + 1}" height="${size + 1}" fill="${tone}"/>`;
  });
};

function drawMural({ width, height, floor, name }: RoomView): string {
  const isWide = name === 'desktop';
  const sun: Point = [width / 2, floor * (isWide ? 0.5 : 0.56)];
  const radius = isWide ? 235 : 190;
  // Seven lines bound six panels; the first and the last lie on the picture's edges. The path is
  // painted twice, dark at 9 and gold at 3, which leaves a dark rim of 3 on both sides.
  const panels = draw(7, (index) => `M${(width / 6) * index} -40V${floor}`);
  // The ledge is painted after the reeds and hides their feet, and the floor begins at floor + 4,
  // just where the ledge ends. The floor is as tall as the whole view and simply runs out at the
  // bottom. Steps of 0.618, wrapped at 1, scatter the lily pads without randomness: 0.08, 0.70,
  // 0.32, 0.93 of the width.
  return `${goldLeaf(width, floor)}
    <circle cx="${sun[0]}" cy="${sun[1]}" r="${radius}" fill="round #fff0bd #f0cb74@50 #c2923c"/>
    ${draw(
      5,
      (index) => `<path d="M${sun[0] - radius * 1.5 + index * 36}
    ${floor * 0.8 + index * 12}H${sun[0] + radius * 1.4 - index * 28}" stroke="#e2bb62" stroke-opacity=".8"
    stroke-width="5"/>`,
    )}
    ${draw(14, (index) => {
      const stem = reed(0, 190 + ((index * 53) % 90), index % 2 ? 26 : -22);
      return place(stem, [width * (0.03 + index * 0.072), floor]);
    })}
    <path d="${panels}" stroke="#072629" stroke-width="9"/><path d="${panels}" stroke="#e2bb62" stroke-width="3"/>
    <rect x="-40" y="${floor - 16}" width="${width + 80}" height="20" fill="#c2923c"/>
    <rect x="-40" y="${floor + 4}" width="${width + 80}" height="${height}" fill="down #1c6664 #0c4143@30 #062a2d"/>
    <ellipse cx="${sun[0]}" cy="${floor + 40}" rx="${radius * 2.4}" ry="${height * 0.5}" fill="round #e2bb62/.4
    #e2bb62/0"/>
    ${draw(
      6,
      (index) => `<ellipse cx="${width * ((index * 0.618 + 0.08) % 1)}"
    cy="${height * (0.72 + (index % 3) * 0.1)}" rx="92" ry="26" fill="#1f7672" opacity=".7"/>`,
    )}`;
}

/**
 * The petal grows straight up from 0, 0 and turns around that foot, so several of them make a
 * flower. The lamp lists the outermost first, and the upright one ends up in front. The control
 * points lie 34 out, but the curve reaches just 17 to each side.
 */
const petal = (turn: number, length: number): string =>
  `<path d="M0 0Q-34 ${-length * 0.6} 0 ${-length}Q34 ${-length * 0.6} 0 0Z" fill="down #fff4cf #ffc766@60 #c77d2c"
    transform="rotate(${turn})"/>`;

/** A lamp of bent brass whose shades are lilies. */
const lilyLamp = `
  <path d="M-62 0Q0 -40 62 0Z" fill="down #e2bb62 #6d4c1a"/>
  <path d="M0 -14C-30 -200 40 -300 -20 -470M4 -200C50 -260 90 -300 96 -390M-2 -260C-60 -300 -96 -320 -104 -372"
  stroke="#c2923c" stroke-width="11" fill="none"/>
  ${[
    [-20, -470, 1],
    [96, -390, 0.8],
    [-104, -372, 0.72],
  ]
    .map(([x, y, scale]) => place([-58, 58, -30, 30, 0].map((turn) => petal(turn, 104)).join(''), [x!, y!], { scale }))
    .join('')}`;

/**
 * The light is placed in picture units and has to repeat the scale: 470 is the height of the
 * tallest flower, so at 0.95 the glow sits 446 above the foot.
 */
const litLamp = (point: Point, scale: number): string =>
  `${standing(lilyLamp, point, { scale, foot: 80 })}
    ${shine([point[0], point[1] - 470 * scale], 330 * scale, '#ffd27a', 0.6)}`;

/**
 * Pairs mirror around the middle: 330 and 1270 add up to 1600, 190 and 620 to 810. The right heron
 * is flipped so that both look towards the sun. At 0.78 a heron is about 257 high and just fits
 * above its foot at 262.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${place(heron, [330, 262], { scale: 0.78 })}${place(mirrored(heron), [1270, 262], { scale: 0.78 })}
      ${litLamp([140, 590], 0.95)}${litLamp([1460, 590], 0.95)}`
    : `${place(heron, [190, 390], { scale: 0.8 })}${place(mirrored(heron), [620, 390], { scale: 0.8 })}
      ${litLamp([70, 560], 0.72)}${litLamp([740, 560], 0.72)}`;

export const gildedHeronFelt: Felt = {
  name: 'gilded-heron',
  cloth: ['#14646a', '#0e4a4f', '#083236'],
  rail: { tones: ['#f0cf82', '#a87a2c', '#5a3c12'], trim: '#e2bb62', polish: 0.8 },
  motif: drawMotif,
};

/**
 * Wall and furniture are separate functions, so the lamps and the wall herons can be moved without
 * touching the mural.
 */
export const gildedHeronRoom = furnishedRoom({
  name: 'gilded-heron',
  night: '#052225',
  lamp: '#f0cb74',
  surroundings: drawMural,
  things: drawFurniture,
});
