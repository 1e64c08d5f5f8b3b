/*
 * Draws a saloon theme as strings of SVG: a hide with a branded skull at both ends and a stitched
 * rail, and a barroom open to the prairie. The felt's parts are placed beside the board or along
 * the rim. The room is built from back to front: drawBarroom sets posts, panelling and floor over
 * drawPrairie, and drawFurniture adds back bar, barrels and chandelier. Those pieces are constants
 * made as the module loads, so the bottle and lamp helpers must come before them.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { relief } from '../lib/light';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, type Point } from '../lib/shapes';

// The felt: hide with the mark of a longhorn burnt into both ends, and a saddler's seam on the rail.

const halfSkull = `M0 -104Q34 -112 58 -92Q160 -70 216 -124Q262 -172 262 -262Q320 -150 252 -76Q182 -10 66 -40Q66 0 52
  28L38 132Q26 164 0 166Z`;

/**
 * The half starts and ends at x = 0, so its mirror image joins it without a gap. The skull names
 * no fill and takes the dark one from the group in drawMotif, while eyes, nostrils and brow mark
 * bring their own.
 */
const brand = `<path d="${halfSkull}"/><g transform="scale(-1 1)"><path d="${halfSkull}"/></g>
  <g fill="#8a5c36"><path d="M20 -38Q52 -48 54 -18Q46 6 24 0Q14 -14 20 -38ZM-20 -38Q-52 -48 -54 -18Q-46 6 -24 0Q-14
  -14 -20 -38Z"/>
  <path d="M8 104L22 138L6 146ZM-8 104L-22 138L-6 146ZM0 -80L9 -30L0 10L-9 -30Z"/></g>`;

const drawMotif = (view: FeltView): string => {
  const scale = view.name === 'desktop' ? 0.95 : 0.85;
  // The skull reaches from -262 at the horns to 166 at the muzzle, so its middle lies 48 above its
  // origin. Moving it down by 40 brings it roughly to the middle of its place at either scale.
  const marks = besideBoard(view).map(([x, y]) => place(brand, [x, y + 40], { scale }));
  return `<g fill="#2a170b" opacity=".8">${marks.join('')}</g>
    <g fill="none" stroke="#e9c795" stroke-opacity=".5" stroke-width="6" stroke-dasharray="26 15">
    ${rimShape(view, view.rail + 44)}</g>`;
};

const concho = `<circle r="25" fill="round #ffffff #b9c0c4@50 #6d757a"/>
  <circle r="17" fill="none" stroke="#5a6167" stroke-width="3"/>
  ${draw(8, (index) => `<path d="M0 -6L4 -17L0 -22L-4 -17Z" fill="#4a5157" transform="rotate(${index * 45})"/>`)}`;

const seams = (view: FeltView): string => {
  // The inset is a share of the rail, so the seams at 0.2 and 0.78 keep to both sides of the
  // conchos at 0.48 whatever the rail's width.
  const stitch = (inset: number): string =>
    rimShape(view, inset, 'fill="none" stroke="#f3dcb0" stroke-width="5" stroke-dasharray="20 13"');
  const silver = alongRim(view, view.rail * 0.48, 22).map(({ point, turn }) => place(concho, point, { turn }));
  // Just the conchos pass through relief; the stitches are added as plain dashed lines.
  return `${stitch(view.rail * 0.2)}${stitch(view.rail * 0.78)}${relief(silver.join(''), { edge: 3, polish: 0.4 })}`;
};

// The room: bottles on one side, the prairie on the other, and a wagon wheel overhead.

const mesa = (x: number, y: number, size: number, tone: string): string =>
  `<path d="M${x - size} ${y}L${x - size * 0.62} ${y - size * 0.46}H${x + size * 0.4}L${x + size * 0.52}
    ${y - size * 0.3}H${x + size * 0.74}L${x + size * 1.1} ${y}Z" fill="${tone}"/>`;

/**
 * The width of 19 is set outside the scaled part but still shrinks with it: at scale 0.55 the
 * stems are about 10 thick.
 */
const cactus = (x: number, y: number, scale: number): string =>
  `<g fill="none" stroke="#4f2a1c" stroke-width="19" stroke-linecap="round" stroke-linejoin="round">
    ${place('<path d="M0 0V-120M0 -46H-30V-84M0 -34H32V-96"/>', [x, y], { scale })}</g>`;

/** What lies outside, between the posts of the porch. */
function drawPrairie({ width, floor, name }: RoomView): string {
  // Sky, sun and mesas are painted before the ground, which hides whatever falls below this line.
  // The sun's centre is 22 above it, so it appears to be setting.
  const horizon = floor * (name === 'desktop' ? 0.5 : 0.62);
  return `<rect x="-40" y="-40" width="${width + 80}" height="${horizon + 42}" fill="down #8c3b3a #d9693a@45
    #ffb04f@80 #ffe09a"/>
    <circle cx="${width * 0.42}" cy="${horizon - 22}" r="${name === 'desktop' ? 60 : 72}" fill="#fff3c4"/>
    ${mesa(width * 0.22, horizon, 150, '#a8492f')}${mesa(width * 0.6, horizon, 190, '#a8492f')}
    ${mesa(width * 0.74, horizon + 5, 110, '#843626')}
    <rect x="-40" y="${horizon}" width="${width + 80}" height="${floor}" fill="down #c8793f #7a4325"/>
    ${cactus(width * 0.31, horizon + 40, 0.8)}${cactus(width * 0.52, horizon + 26, 0.55)}
    ${cactus(width * 0.1, horizon + 50, 1)}`;
}

function drawBarroom(view: RoomView): string {
  const { width, floor, name } = view;
  // Shares of the width, at which the posts are centred. The desktop list ends at 0.755 and leaves
  // the right side free of posts.
  const posts = (name === 'desktop' ? [0.012, 0.2, 0.385, 0.57, 0.755] : [0.02, 0.33, 0.67]).map(
    (share) => `<rect x="${width * share - 18}" y="-40" width="36" height="${floor + 42}" fill="across #2a170c
      #94602f@40 #2f1a0d"/>`,
  );
  // The panelling ends at 1.02 of the floor line, and the floor is painted over the excess, so
  // wall and floor meet without a gap.
  return `${drawPrairie(view)}${posts.join('')}
    <rect x="-40" y="-40" width="${width + 80}" height="62" fill="down #2a170c #6d4320"/>
    <rect x="-40" y="${floor * 0.8}" width="${width + 80}" height="${floor * 0.22}" fill="down #7c4a26 #3a2010"/>
    ${drawFloor(
      view,
      'down #8a5630 #55331b@30 #24140a',
      `<path d="${boardSeams(view, 26)}" stroke="#1a0d06"
    stroke-opacity=".6" stroke-width="5"/>`,
    )}`;
}

/**
 * Stands on y = 0 and rises to -height. Shoulder, label and highlight are shares of the height,
 * but the width stays 34, so taller bottles look slimmer.
 */
const bottle = (tone: string, height: number): string =>
  `<path d="M-17 0V${-height * 0.58}Q-17 ${-height * 0.7} -7 ${-height * 0.76}V${-height}H7V${-height * 0.76}Q17
    ${-height * 0.7} 17 ${-height * 0.58}V0Z" fill="${tone}"/>
  <rect x="-17" y="${-height * 0.46}" width="34" height="${height * 0.26}" fill="#f0dcb0"/>
  <path d="M-11 -6V${-height * 0.55}" stroke="#fff" stroke-opacity=".5" stroke-width="4"/>`;

/**
 * The 6 in drawBottleOnShelf is the length of this list, so the two change together.
 */
const tones = ['#7a3d16', '#35592f', '#a8662a', '#5a2018', '#94803a', '#2d4a4c'];

function drawBottleOnShelf(index: number, row: number): string {
  // Heights run from 74 to 97. Shelves are 112 apart and 13 thick, which leaves 99 free, so the
  // tallest bottle clears the board above by 2.
  const height = 74 + ((index * 31 + row * 17) % 24);
  // Steps of 5 in a list of 6 go back by one each time, so neighbours differ in colour: the lowest
  // shelf starts 0, 5, 4, 3. Eight bottles, 44 apart, run from -154 to 154 and are centred on the
  // bar.
  return place(bottle(tones[(index * 5 + row * 2) % 6]!, height), [-154 + index * 44, -140 - row * 112]);
}

/** The back bar: three shelves of bottles before a mirror. */
const backBar = `
  <path d="M-210 0V-470Q0 -560 210 -470V0Z" fill="across #3a1f0e #7c4a26@50 #3a1f0e"/>
  <path d="M-184 -130V-452Q0 -520 184 -452V-130Z" fill="slant #e0a565 #a06a3a@40 #5a3820"/>
  ${draw(
    3,
    (row) => `${draw(8, (index) => drawBottleOnShelf(index, row))}
    <rect x="-190" y="${-140 - row * 112}" width="380" height="13" fill="down #b57a42 #4a2813"/>`,
  )}
  <rect x="-226" y="-128" width="452" height="24" fill="down #c98c4e #5a3219"/>
  <rect x="-210" y="-104" width="420" height="104" fill="down #55301a #2a170c"/>`;

/**
 * The staves are 24 apart at both ends, but their control points are 33 apart, so the outer ones
 * bow outwards with the sides.
 */
const barrel = `
  <path d="M-84 0Q-116 -110 -84 -220H84Q116 -110 84 0Z" fill="across #4a2a14 #b57a42@38 #3a1f0e"/>
  ${draw(
    6,
    (index) => `<path d="M${-60 + index * 24} 0Q${-82 + index * 33} -110 ${-60 + index * 24} -220"
  stroke="#2a170c" stroke-opacity=".6" stroke-width="4" fill="none"/>`,
  )}
  <path d="M-92 -36H92M-92 -184H92" stroke="#59524c" stroke-width="17"/>
  <ellipse cy="-220" rx="84" ry="20" fill="down #c98c4e #7c4a26"/>`;

const oilLamp = `<path d="M-13 0H13L18 -18H-18Z" fill="#b08d57"/><path d="M-15 -18Q-25 -44 -9 -74H9Q25 -44 15 -18Z"
  fill="down #fffbe0 #ffc45e"/>`;

/** A wagon wheel on chains, with an oil lamp on each spoke. */
const chandelier = `
  <path d="M0 -260L-190 0M0 -260L190 0M0 -260V20" stroke="#20130a" stroke-width="6"/>
  <g fill="none" stroke="#5f3a1e"><ellipse rx="230" ry="40" stroke-width="22"/>
  <path d="M-230 0H230M-160 -28L160 28M-160 28L160 -28M0 -40V40" stroke-width="13"/></g>
  <ellipse rx="230" ry="40" fill="none" stroke="#b57a42" stroke-width="5" transform="translate(0 -8)"/>
  <ellipse rx="32" ry="15" fill="#3a2010"/>
  ${[-226, -136, 0, 136, 226].map((x) => place(oilLamp, [x, Math.abs(x) > 200 ? -10 : 24])).join('')}`;

/**
 * The chains rise 260 * scale above the point. At y 170 and scale 0.85 they end at -51, above the
 * picture; a lower wheel would show them hanging from nothing.
 */
const litChandelier = (point: Point, scale: number): string =>
  place(chandelier, point, { scale }) + shine(point, 420 * scale, '#ffb14f', 0.6, 0.6);

/**
 * The single bottle stands on the desktop barrel: the lid's centre is at 640 - 220 * 0.98, about
 * 424, and the bottle at 428. It is drawn after the barrel and has to move with it.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(backBar, [1420, 500], { scale: 1, foot: 220 })}
      ${standing(barrel, [140, 640], { scale: 0.98, foot: 110 })}
      ${place(mirrored(bottle('#35592f', 92)), [120, 428])}${litChandelier([800, 76], 0.85)}`
    : `${standing(backBar, [680, 520], { scale: 0.78, foot: 220 })}
      ${standing(barrel, [70, 540], { scale: 0.8, foot: 110 })}
      ${litChandelier([330, 170], 0.85)}${standing(barrel, [90, 1590], { scale: 0.9, foot: 110 })}`;

export const highPlainsSaloonFelt: Felt = {
  name: 'high-plains-saloon',
  cloth: ['#9a5230', '#73391f', '#45200f'],
  rail: { tones: ['#6d3f20', '#472611', '#221106'], trim: '#efd09a', polish: 0.2 },
  motif: drawMotif,
  ornament: seams,
  quality: 56,
};

/**
 * The lamp colour repeats the glow in litChandelier; they are separate values and don't follow
 * each other.
 */
export const highPlainsSaloonRoom = furnishedRoom({
  name: 'high-plains-saloon',
  night: '#1a0d06',
  lamp: '#ffb14f',
  surroundings: drawBarroom,
  things: drawFurniture,
});
