/*
 * Puts a bicycle with tulips on the felt, lays bricks along the rail and draws a row of gabled
 * houses mirrored in a canal. The houses come from a small table that `drawRow` repeats across the
 * view, and `drawHouse` fits a gable outline to the width of each one. `drawCanal` builds that row
 * once and uses the markup twice, upright and as a reflection. The tulip is shared as well: it
 * fills the basket of the bicycle and the flower boat in the room.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, relief } from '../lib/light';
import type { RoomView } from '../lib/room';
import { furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, repeat, type Point } from '../lib/shapes';

const clay = '#c7694a';
const cream = '#f3d3a0';

// The felt: a bicycle with tulips in its basket, inside a wall of clinker.

const tulip = (x: number, y: number, turn: number, color: string): string =>
  `<g transform="translate(${x} ${y}) rotate(${turn})"><path d="M0 0V-40" stroke="#7f9a6a" stroke-width="6"/>
    <path d="M-15 -60L-18 -88L-8 -76L0 -92L8 -76L18 -88L15 -60Q0 -30 -15 -60Z" fill="${color}" stroke="none"/></g>`;

/**
 * Each of the six lines is a whole diameter, so the wheel shows twelve spokes, 30 degrees apart.
 * Index 3 gives the upright one, from y 90 to -90. Colour and the thickness of the tyre are
 * inherited from the group around the bicycle.
 */
const wheel = (x: number): string =>
  `<circle cx="${x}" cy="0" r="94"/>
    <path d="${draw(
      6,
      (index) =>
        `M${x} 0m${(Math.cos((index * Math.PI) / 6) * 90).toFixed(1)} ${(Math.sin((index * Math.PI) / 6) * 90).toFixed(1)}
        L${(x - Math.cos((index * Math.PI) / 6) * 90).toFixed(1)}
        ${(-Math.sin((index * Math.PI) / 6) * 90).toFixed(1)}`,
    )}" stroke-width="3"/>`;

/** It rides to the right. */
const bicycle = `<g fill="none" stroke="${cream}" stroke-width="10" stroke-linecap="round" stroke-linejoin="round">
  ${tulip(128, -176, -18, clay)}${tulip(152, -180, 4, '#e0a04a')}${tulip(176, -174, 22, clay)}
  ${wheel(-140)}${wheel(140)}<path d="M-140 0L-10 8L-50 -132M-140 0L-42 -104M-10 8L96 -120M-46 -96Q20 -60 100 -104M140 0
    L92 -158"/>
  <path d="M-84 -138H-18Q-30 -152 -52 -152Q-74 -152 -84 -138Z" fill="${cream}"/><path d="M92 -158Q86 -186 56 -186H30"/>
  <circle cx="-10" cy="8" r="20"/><path d="M-10 8L14 34M4 36H26"/>
  <path d="M110 -176H194L182 -112H122Z" fill="#4a3a3c" stroke-width="8"/>
  <path d="M116 -152H188M136 -172L140 -116M166 -172L164 -116" stroke-width="5"/></g>`;

const drawMotif = (view: FeltView): string => {
  // Exactly two places are used. The assertions below rely on `besideBoard` returning at least
  // two, and further ones would be ignored. The shift by 50 allows for a bicycle that reaches much
  // higher above its axles than below them.
  const [first, second] = besideBoard(view).map(([x, y]): Point => [x, y + 50]);
  const scale = view.name === 'desktop' ? 0.9 : 0.84;
  return `<g opacity=".46">${place(bicycle, first!, { scale })}
    ${place(view.name === 'desktop' ? mirrored(bicycle) : bicycle, second!, { scale })}</g>
    ${rimShape(view, view.rail + 30, `fill="none" stroke="${cream}" stroke-opacity=".4" stroke-width="5"`)}`;
};

const bricks = (view: FeltView): string => {
  const count = view.name === 'desktop' ? 104 : 84;
  const tones = ['#b85f42', '#9c4a34', '#c9775a', '#a8553c', '#8a4030'];
  // A brick spans -25 to 21, so its 46 units leave room for a joint before the next. Multiplying
  // by 7 steps through the five tones in the order 0, 2, 4, 1, 3, so neighbours differ.
  const laid = alongRim(view, view.rail * 0.46, count).map(({ point, turn }, index) =>
    place(
      `<rect x="-25" y="${-view.rail * 0.42}" width="46" height="${view.rail * 0.84}" rx="6"
      fill="${tones[(index * 7) % 5]}"/>`,
      point,
      { turn },
    ),
  );
  return relief(laid.join(''), { edge: 4, height: 0.8 });
};

// The room: gables over the water, when the windows are lit.

type Gable = 'steps' | 'bell' | 'neck';

/**
 * Sizes before scaling. The height ends at the eaves; the gable adds another 50 to 58 on top and
 * takes the colour of the wall.
 */
interface House {
  width: number;
  height: number;
  wall: string;
  gable: Gable;
}

const houses: readonly House[] = [
  { width: 118, height: 178, wall: '#7a3c34', gable: 'steps' },
  { width: 100, height: 206, wall: '#3f4a66', gable: 'bell' },
  { width: 112, height: 168, wall: '#a8674a', gable: 'neck' },
  { width: 96, height: 192, wall: '#5a3440', gable: 'steps' },
  { width: 122, height: 160, wall: '#47604f', gable: 'bell' },
  { width: 104, height: 200, wall: '#8a4a3a', gable: 'neck' },
  { width: 110, height: 176, wall: '#34405c', gable: 'steps' },
];

/**
 * Across, the numbers are shares of the width; upwards they are fixed units. `scaleAcross` tells
 * them apart by their spelling: a share must be 0, 1 or start with a point. For a house 100 wide
 * `Q.24 -4` becomes `Q24.0 -4`, but `Q0.24` would stay as it is, and a height of 1 after a space
 * would be taken for a share.
 */
const gables: Readonly<Record<Gable, string>> = {
  steps: 'M0 2V-18H.16V-34H.32V-50H.68V-34H.84V-18H1V2Z',
  bell: 'M0 2Q.24 -4 .26 -34Q.28 -58 .5 -58Q.72 -58 .74 -34Q.76 -4 1 2Z',
  neck: 'M0 2Q.26 -2 .28 -14V-42L.5 -58L.72 -42V-14Q.74 -2 1 2Z',
};

/** Widths in the outlines of the gables are shares of the house's width. */
const scaleAcross = (outline: string, width: number): string =>
  outline.replace(
    /([MHQL ])(\.\d+|0|1)(?= -?\d| ?[VHQLZ])/g,
    (_whole, before: string, share: string) => `${before}${(Number(share) * width).toFixed(1)}`,
  );

function drawHouse({ width, height, wall, gable }: House, index: number): string {
  const windows = draw(9, (item) => {
    const [column, row] = [item % 3, Math.floor(item / 3)];
    // In any row and any column of the nine, exactly one window is dark. For index 0 the dark ones
    // form the diagonal; the index shifts that pattern from house to house.
    const isLit = (column * 2 + row + index) % 3 !== 0;
    return `<rect x="${width * (0.12 + column * 0.29)}" y="${-height + 14 + row * 48}" width="${width * 0.2}"
      height="34" fill="${isLit ? '#ffcf80' : '#1b2440'}" stroke="#f3e3c8" stroke-width="4"/>`;
  });
  // The outline of the gable dips 2 below the eaves, and the wall painted after it hides that
  // lower edge. The door comes last and covers part of the middle window on low houses.
  return `<path d="${scaleAcross(gables[gable], width)}" transform="translate(0 ${-height})" fill="${wall}"
    stroke="#f3e3c8" stroke-width="5"/>
    <rect y="${-height}" width="${width}" height="${height}" fill="${wall}"/>${windows}
    <rect x="${width * 0.38}" y="-40" width="${width * 0.24}" height="40" fill="#1d2c3c"/>`;
}

function drawRow({ width, name }: RoomView): string {
  const scale = name === 'desktop' ? 1 : 1.04;
  let x = -20;
  // Every house counts as 104 wide here. Their true widths average nearly 109, and the running
  // total never falls behind that estimate, so the row reaches the right edge despite starting at
  // -20.
  return repeat(Math.ceil(width / (104 * scale)) + 1, (index) => {
    const house = houses[index % houses.length]!;
    const markup = place(drawHouse(house, index), [x, 0], { scale });
    // `x` is carried from one call to the next, so the houses must be made in order, and it may
    // move on only after the current one is placed.
    x += house.width * scale;
    return markup;
  }).join('');
}

function drawCanal(view: RoomView): string {
  const { width, height, floor, name } = view;
  const row = drawRow(view);
  const quay = floor - 14;
  const half = name === 'desktop' ? 190 : 170;
  // The opening rises to 42 above the origin and the deck to 56, which leaves 14 of masonry at the
  // crown. The posts follow the curve of the railing: the middle one starts at -60, the outer ones
  // at -30.
  const bridge = `<path d="M${-half} 20Q${-half * 0.9} -30 0 -56Q${half * 0.9} -30 ${half} 20H${half * 0.66}
    A${half * 0.66} 62 0 0 0 ${-half * 0.66} 20Z" fill="down #b5765a #6d3f38"/>
    <path d="M${-half} -14Q0 -108 ${half} -14" fill="none" stroke="#1b2440" stroke-width="6"/>
    ${draw(
      9,
      (index) => `<path d="M${-half + 24 + index * (half - 24) * 0.25}
      ${-30 - (1 - ((index - 4) / 4) ** 2) * 30}v32" stroke="#1b2440" stroke-width="4"/>`,
    )}`;
  // Taking the fraction of a multiple scatters the glints without chance. Index 1 lies at 0.618 of
  // the width.
  const glints = draw(
    26,
    (index) =>
      `<path d="M${((index * 0.618) % 1) * width}
      ${floor + 30 + ((index * 0.37) % 1) * height * 0.5}h${50 + (index % 4) * 26}" stroke="#ffc98a" stroke-opacity=".3"
        stroke-width="5"/>`,
  );
  // The reflection is the row flipped at the floor line and stretched by 1.2, so a wall of 200
  // reaches 240 down. It has to follow the water and precede the edge of the quay, which covers
  // the gap of 14 between the feet of the houses and the mirror line.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}"
    fill="down #1f2a52 #6a4a72@40 #d97f5c@76 #ffc98a"/>${place(row, [0, quay])}
    <rect x="-40" y="${quay}" width="${width + 80}" height="${height}" fill="down #5a4a66 #2b3a5a@30 #141c34"/>
    <g opacity=".42">${blurred(`<g transform="translate(0 ${floor}) scale(1 -1.2)">${row}</g>`, 6)}</g>
    <rect x="-40" y="${quay - 4}" width="${width + 80}" height="20" fill="down #c9a080 #5a3a3a"/>
    ${place(bridge, [width / 2, quay + 10])}${glints}`;
}

const streetLamp = `<path d="M-24 0H24L12 -34H-12Z" fill="#16203a"/>
  <path d="M0 -20V-400" stroke="#16203a" stroke-width="14"/><path d="M-40 -360H40" stroke="#16203a" stroke-width="8"/>
  <path d="M-26 -400H26L42 -486H-42Z" fill="down #ffe3a0 #ffb84f"/><path d="M-50 -486H50L0 -530Z" fill="#16203a"/>
  <path d="M0 -400V-486" stroke="#16203a" stroke-width="5"/>`;

/** A boat full of flowers. */
const flowerBoat = `
  ${draw(30, (index) =>
    tulip(
      -170 + index * 11.6,
      -58 - (index % 3) * 10,
      ((index * 37) % 30) - 15,
      ['#e8553c', '#ffc24a', '#e88aa0'][index % 3]!,
    ),
  )}
  <path d="M-240 -76Q0 -40 240 -76Q210 6 150 10H-150Q-210 6 -240 -76Z" fill="down #2f6a5a #16382f"/>
  <path d="M-240 -76Q0 -40 240 -76" fill="none" stroke="${cream}" stroke-width="10"/>`;

/**
 * The glass spans 400 to 486 above the foot, so the glow sits at 440 times the scale. For [126,
 * 560] at 0.98 that is y 128.8.
 */
const litLamp = (point: Point, scale: number): string =>
  `${standing(streetLamp, point, { scale, foot: 70 })}
    ${shine([point[0], point[1] - 440 * scale], 280 * scale, '#ffb85a', 0.62)}`;

const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${litLamp([126, 560], 0.98)}${standing(flowerBoat, [1440, 640], { scale: 0.94, foot: 260 })}
      ${litLamp([1450, 420], 0.78)}${standing(mirrored(flowerBoat), [190, 800], { scale: 0.74, foot: 260 })}`
    : `${litLamp([60, 480], 0.74)}${litLamp([760, 470], 0.7)}
      ${standing(flowerBoat, [190, 1570], { scale: 0.82, foot: 260 })}`;

export const canalQuarterFelt: Felt = {
  name: 'canal-quarter',
  cloth: ['#3f5278', '#2b3a5a', '#182238'],
  rail: { tones: ['#7a4a3c', '#4f2c26', '#2a1614'], trim: cream },
  motif: drawMotif,
  ornament: bricks,
  quality: 54,
};

export const canalQuarterRoom = furnishedRoom({
  name: 'canal-quarter',
  night: '#121a30',
  lamp: '#f0a868',
  surroundings: drawCanal,
  things: drawFurniture,
});
