/*
 * Draws a bakery theme as SVG strings: wheat and towel stripes on the cloth, a plaited loaf as the
 * rail, and a bakehouse with a glowing oven, a rack of loaves and sacks of flour. Small pieces
 * such as grain, ear, strand and loaves are repeated to build the larger ones, and ear serves both
 * the felt's sheaf and the mark on a sack. The room's walls, oven and floor are computed from the
 * view, while the furniture stands at fixed points for each layout.
 */
import { alongRim, atEnds, rimShape, type Felt, type FeltView } from '../lib/felt';
import { relief } from '../lib/light';
import { onFloor, type RoomView } from '../lib/room';
import { drawFloor, drawWall, furnishedRoom, shine, standing } from '../lib/scenery';
import { draw, place, polygon, type Point } from '../lib/shapes';

// The felt: ears of wheat on linen, inside a plaited loaf.

const grain = (side: -1 | 1, height: number): string =>
  `<path d="M0 ${-height}q${side * 50} -16 ${side * 38} -74q${side * -40} 12 ${side * -38} 74Z" stroke="#414e5a"
    stroke-width="6"/>`;

/**
 * Seven pairs of grains climb the stem in steps of 34, the right one 14 higher than the left, and
 * a single grain closes the top. With its beard an ear is length + 350 high. Stem and beard have
 * no stroke colour of their own and the grains no fill, so the caller must wrap the ear in a group
 * that sets both.
 */
const ear = (length: number): string =>
  `<path d="M0 0V${-length}" stroke-width="7" fill="none"/>
  ${draw(7, (index) => grain(-1, length + index * 34) + grain(1, length + index * 34 + 14))}
  <path d="M0 ${-length - 236}q-14 -46 0 -76q14 30 0 76Z"/>
  <path d="M-20 ${-length - 200}l-26 -110M20 ${-length - 200}l26 -110M0 ${-length - 290}v-60" stroke-width="3.5"
  fill="none"/>`;

/**
 * The outer ears come first, so the upright one lies on top. Turns and lengths are matched by
 * index: the last turn, 0, gets the longest stem, 200.
 */
const sheaf = `<g fill="#e6c48e" stroke="#e6c48e">${[-48, 46, -24, 23, 0]
  .map((turn, index) => `<g transform="rotate(${turn})">${ear([130, 140, 170, 165, 200][index]!)}</g>`)
  .join('')}</g><path d="M-52 -64Q0 -40 52 -64L46 -90Q0 -68 -46 -90Z" fill="#b5533c"/>`;

/** The cloth is a linen towel: a red stripe between two pale ones. */
const towelStripes = (view: FeltView): string =>
  (
    [
      [48, 7, '#b9bcb4'],
      [68, 17, '#b5483c'],
      [88, 7, '#b9bcb4'],
    ] as const
  )
    .map(([inset, width, color]) =>
      rimShape(
        view,
        view.rail + inset,
        `fill="none" stroke="${color}"
      stroke-opacity=".4" stroke-width="${width}"`,
      ),
    )
    .join('');

/**
 * All points scale with width, so the strand keeps its shape on a rail of another size.
 */
const strand = (width: number): string =>
  `<path d="M${-width} ${width * 0.5}Q${-width * 0.9} ${-width * 0.62} ${width * 0.5} ${-width * 0.62}Q${width * 1.2}
    ${-width * 0.5} ${width} ${width * 0.1}Q${width * 0.2} ${width * 0.8} ${-width} ${width * 0.5}Z"/>`;

/** The rail is a loaf: strands that cross from one side to the other. */
function plait(view: FeltView): string {
  // Both counts are even, so inner and outer strands still alternate where the last one meets the
  // first around the rim.
  const count = view.name === 'desktop' ? 118 : 96;
  const strands = alongRim(view, view.rail * 0.5, count).map(({ point, turn }, index) => {
    const isInner = index % 2 === 0;
    const side = isInner ? 1 : -1;
    // The strand is shifted and tilted in its own frame first and turned along the rim afterwards.
    // The other way round, the shift would no longer point across the rail.
    const moved = place(strand(view.rail * 0.52), [0, side * view.rail * 0.2], { turn: side * -24 });
    return place(moved, point, { turn });
  });
  const baked = strands.map(
    (markup, index) => `<g fill="${['#d98f45', '#c67a34', '#e3a259'][index % 3]}"
    stroke="#7c431a" stroke-width="4">${markup}</g>`,
  );
  return relief(baked.join(''), { edge: 8, height: 0.8, polish: 0.22 });
}

// The room: behind the shop, when the first loaves are in the oven.

const BRICK = { width: 74, height: 30 };

function drawBricks({ width, floor }: RoomView): string {
  // The two spare columns make up for the rows starting left of the picture, at -30 or at -67.
  // With width 1600 there are 24 columns, and an odd row ends at 1709; with 22 it would stop at
  // 1561.
  const columns = Math.ceil(width / BRICK.width) + 2;
  return draw(columns * Math.ceil(floor / BRICK.height), (index) => {
    const [column, row] = [index % columns, Math.floor(index / columns)];
    // The tone shifts by 3 to the next column and by 1 to the next row, modulo 4, so bricks beside
    // each other or in the same column of adjoining rows differ.
    const tone = ['#8f5637', '#a3663f', '#7d4930', '#99603f'][(column * 3 + row * 5) % 4];
    const x = column * BRICK.width - (row % 2 ? 37 : 0) - 30;
    return `<rect x="${x}" y="${row * BRICK.height}" width="${BRICK.width - 5}" height="${BRICK.height - 5}" rx="3"
      fill="${tone}"/>`;
  });
}

/**
 * The origin is the middle of the base. The arch adds 0.78 of half the width to the straight
 * sides: 172 and 112 give a height of about 246. The ring of bricks in the oven is squeezed by the
 * same 0.78 to follow the curve.
 */
const vault = (half: number, height: number): string => `M${-half} 0V${-height}A${half} ${half * 0.78} 0 0 1 ${half}
  ${-height}V0Z`;

/** The mouth of the oven, with loaves before the embers. */
const oven = `
  <path d="${vault(226, 118)}" fill="#5c3825"/>
  ${draw(
    15,
    (index) => `<path d="M0 -176V-226" stroke="#c98a5a" stroke-width="40" transform="translate(0 -118)
  scale(1 .78) translate(0 0) rotate(${-88 + index * 12.6})"/>`,
  )}
  <path d="${vault(172, 112)}" fill="down #5a1c0a #d9551c@45 #ffb545@80 #fff0a8"/>
  <path d="M-120 -20Q-96 -110 -74 -54Q-60 -130 -30 -60Q-10 -150 18 -56Q44 -120 62 -50Q88 -100 120 -20Z" fill="down
  #ffe07a/.2 #fff6c8"/>
  ${[-92, 0, 92]
    .map(
      (x) => `<path d="M${x - 44} 0Q${x - 44} -40 ${x} -42Q${x + 44} -40 ${x + 44} 0Z" fill="down
  #d98f45 #7c431a"/>`,
    )
    .join('')}
  <rect x="-250" y="0" width="500" height="24" fill="down #c9b299 #7d6a58"/>`;

function drawBakehouse(view: RoomView): string {
  const { width, height, floor, name } = view;
  // The oven and both of its glows take their position from this point, so they move together.
  const mouth: Point = [width / 2, floor * (name === 'desktop' ? 0.82 : 0.78)];
  const tiles = draw(20 * 9, (index) => {
    const [column, row] = [(index % 20) - 10, Math.floor(index / 20)];
    // Half of the tiles are skipped and the floor shows through instead. Columns start at -10, but
    // a remainder of -1 counts as true too, so the pattern holds on both sides.
    if ((column + row) % 2) return '';
    // Squaring makes the rows grow in depth from one to the next: the first takes 1/81 of the
    // floor and the last 17/81. Neighbouring tiles compute the same corners, so they meet exactly.
    const corner = (across: number, away: number): Point => onFloor(view, across * 0.36, (away / 9) ** 2);
    return polygon([
      corner(column, row),
      corner(column + 1, row),
      corner(column + 1, row + 1),
      corner(column, row + 1),
    ]);
  });
  return `${drawWall(view, '#4a2c1d')}${drawBricks(view)}
    ${place(oven, mouth, { scale: name === 'desktop' ? 1.02 : 0.92 })}
    ${drawFloor(view, 'down #a8805c #6d4c36@28 #33231a', `<path d="${tiles}" fill="#2e1d14" opacity=".5"/>`)}
    ${shine([mouth[0], mouth[1] - 60], width * 0.42, '#ff8a35', 0.6, 0.8)}
    ${shine([mouth[0], floor + 60], width * 0.4, '#ff9d4d', 0.35, (height / width) * 0.5)}`;
}

/**
 * Each loaf rests on y 0, so rack can set it straight on a shelf. The rack steps through the three
 * kinds with index + row, which gives neighbours on a shelf and loaves above one another different
 * shapes.
 */
const loaves = [
  `<path d="M-46 0Q-54 -44 0 -48Q54 -44 46 0Z" fill="down #eaae66 #a3602a"/>
    <path d="M-20 -40L-8 -16M2 -44L14 -18M24 -38L34 -14" stroke="#fbe3b8" stroke-width="6"/>`,
  `<ellipse cy="-22" rx="42" ry="24" fill="down #d98f45 #8a4c1e"/>
    <path d="M-22 -34Q0 -44 22 -34M-26 -22Q0 -32 26 -22" stroke="#fbe3b8" stroke-width="5" fill="none"/>`,
  `<path d="M-50 -4Q-44 -34 0 -34Q44 -34 50 -4Q0 8 -50 -4Z" fill="down #f0bd78 #b06c30"/>
    <path d="M-30 -24L-18 -8M-6 -28L4 -8M18 -26L28 -8" stroke="#7c431a" stroke-width="5"/>`,
];

/** A rack on wheels, full of loaves. */
const rack = `
  ${draw(
    5,
    (row) => `${draw(3, (index) => place(loaves[(index + row) % 3]!, [-104 + index * 104, -78 - row * 92]))}
  <rect x="-170" y="${-78 - row * 92}" width="340" height="11" fill="down #eef0ee #8d9694"/>`,
  )}
  <path d="M-170 -16V-520M170 -16V-520M-170 -516H170" stroke="#b9c0be" stroke-width="13" fill="none"/>
  <circle cx="-150" cy="-14" r="14" fill="#2a211c"/><circle cx="150" cy="-14" r="14" fill="#2a211c"/>`;

/** A sack of flour, and another behind it. */
const sacks = `
  <path d="M20 0Q-6 -110 40 -190Q30 -220 60 -232H130Q158 -220 148 -190Q200 -110 176 0Z" fill="across #b59a74
  #e3cda6@40 #96794f"/>
  <path d="M-140 0Q-170 -110 -120 -196Q-134 -226 -104 -238H-26Q4 -226 -8 -196Q44 -110 16 0Z" fill="across #c9ae84
  #fbeed2@40 #a88b5f"/>
  <path d="M-124 -196Q-64 -180 -6 -196" stroke="#a3412c" stroke-width="9" fill="none"/>
  <g transform="translate(-62 -40) scale(.34)" fill="#a3412c" stroke="#a3412c">${ear(40)}</g>`;

/**
 * The origin lies at the lamp and not at the top of the cord, so litBulb can use one point for
 * bulb and glow. The cord is 300 long before scaling: at 0.8 it reaches 240 up, so a bulb at y 210
 * still has its end 30 above the picture. Hung lower than 240, the loose end would show.
 */
const bulb = `<path d="M0 -300V-44" stroke="#1c120c" stroke-width="5"/>
  <path d="M-62 10Q-56 -36 -14 -44H14Q56 -36 62 10Z" fill="across #e9e4d8 #ffffff@36 #a39c8c"/>
  <circle cy="16" r="20" fill="#fff6cf"/>`;

const litBulb = (point: Point, scale: number): string =>
  place(bulb, point, { scale }) + shine(point, 230 * scale, '#ffd08a', 0.5);

const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(rack, [1455, 600], { scale: 1, foot: 180 })}
      ${standing(sacks, [130, 610], { scale: 1.05, foot: 160 })}${litBulb([1190, 56], 0.8)}`
    : `${standing(rack, [700, 560], { scale: 0.86, foot: 180 })}
      ${standing(sacks, [80, 520], { scale: 0.78, foot: 160 })}
      ${litBulb([120, 210], 0.8)}${standing(sacks, [130, 1590], { scale: 0.95, foot: 160 })}`;

export const backOfTheBakeryFelt: Felt = {
  name: 'back-of-the-bakery',
  cloth: ['#566573', '#414e5a', '#28313a'],
  rail: { tones: ['#c67a34', '#a3602a', '#6d3c17'], trim: '#f6e3c5' },
  // The stripes stay outside the faded group because they bring their own opacity. Their insets
  // are added to the rail's width, which puts them on the cloth.
  motif: (view) =>
    `${towelStripes(view)}<g opacity=".3">${atEnds(
      view,
      `<g transform="scale(.92)">${sheaf}
    </g>`,
      -20,
    )}</g>`,
  ornament: plait,
  quality: 44,
};

export const backOfTheBakeryRoom = furnishedRoom({
  name: 'back-of-the-bakery',
  night: '#20130c',
  lamp: '#ffa55a',
  surroundings: drawBakehouse,
  things: drawFurniture,
});
