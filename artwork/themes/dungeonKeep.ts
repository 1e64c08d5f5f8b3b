/*
 * Builds a table and a room in a dungeon of violet light: two glowing dice on flagstones, a chain
 * around the rail, and a vault with a barred gate, torches, armour and a chest. The die, torch,
 * chest and armour are fixed markup made once on load, each around its own 0, 0, and then placed
 * per view. Walls and floor are computed from the size of the view, while the furniture stands at
 * fixed coordinates for desktop and mobile. Painting order does the covering, so what stands in
 * front comes later.
 */
import { alongRim, besideBoard, type Felt, type FeltView } from '../lib/felt';
import { glow, relief } from '../lib/light';
import type { RoomView } from '../lib/room';
import { drawFloor, furnishedRoom, shine, standing } from '../lib/scenery';
import { divide, scatter, shrink } from '../lib/cells';
import { around, at, draw, place, polygon, repeat, type Point } from '../lib/shapes';
import { textOutline } from '../lib/text';
import { seededRandom } from '../sounds/signal';

const violet = '#9a6bff';

// The felt: a die of twenty sides, cut from a stone that glows, let into the flags of the floor.

const outer = repeat(6, (index) => around([0, 0], index / 6 - 0.25, 220));
/**
 * The three inner corners point the same way as outer corners 0, 2 and 4; taking off a quarter
 * turn puts the first of each straight up.
 */
const inner = repeat(3, (index) => around([0, 0], index / 3 - 0.25, 124));

/**
 * Ten faces, the half of the die one can see: the bright triangle in the middle and three more
 * around each of its corners. Together they fill the hexagon without gap or overlap. The number
 * beside each face is its opacity.
 */
const faces: readonly (readonly [readonly Point[], number])[] = [
  [inner, 0.62],
  ...inner.flatMap((corner, index): (readonly [readonly Point[], number])[] => {
    // Outer neighbours on both sides of the corner, wrapping around: corner 0 takes 5, 0 and 1,
    // corner 2 takes 3, 4 and 5.
    const before = outer[(index * 2 + 5) % 6]!;
    const middle = outer[index * 2]!;
    const after = outer[index * 2 + 1]!;
    // The last of the three leans on the next inner corner and closes the gap to the next group.
    // Opacity changes with the corner so that the sides look lit differently: 0.34, 0.24 and 0.44
    // at the first, 0.46, 0.34 and 0.30 at the third.
    return [
      [[corner, before, middle], 0.34 + index * 0.06],
      [[corner, middle, after], 0.24 + index * 0.05],
      [[corner, after, inner[(index + 1) % 3]!], 0.44 - index * 0.07],
    ];
  }),
];

const TWENTY = { typeface: 'sans', height: 62 } as const;

/**
 * Edges are one path over the finished faces, since a stroke on each face would be half covered by
 * the neighbour painted after it. The number comes last and lies on top.
 */
const die = `${faces
  .map(([corners, light]) => `<path d="${polygon(corners)}" fill="${violet}" fill-opacity="${light.toFixed(2)}"/>`)
  .join('')}
  <path d="${faces.map(([corners]) => polygon(corners)).join('')}" fill="none" stroke="#c9b0ff" stroke-width="7"
    stroke-linejoin="round"/><path d="${textOutline('20', -56, -31, TWENTY)}" fill="#d9c8ff"/>`;

function drawMotif(view: FeltView): string {
  const { width, height } = view;
  // Each slab is drawn smaller than its cell, and the cloth that shows between them makes the
  // joints. The fixed seed keeps the pattern the same from one drawing to the next.
  const slabs = divide(scatter(seededRandom('flagstones'), width, height, 210), width, height).map(
    (cell, index) => `<path d="${polygon(shrink(cell, 6))}" fill="${['#463f50', '#37313f', '#3f3949'][index % 3]}"/>`,
  );
  // The glow goes under its die, and the two dice lean opposite ways.
  const dice = besideBoard(view).map(
    (point, index) =>
      `${glow(point, 330, 320, { color: violet, opacity: 0.22, blend: 'screen' })}
      ${place(die, point, { scale: view.name === 'desktop' ? 1 : 0.9, turn: index ? 9 : -9 })}`,
  );
  return `<g opacity=".5">${slabs.join('')}</g><g opacity=".43">${dice.join('')}</g>`;
}

/** An iron chain lies on the rail: one link flat, one on its edge. */
const chain = (view: FeltView): string => {
  // The count has to be even: links alternate, and an odd count would put two flat ones side by
  // side where the chain closes.
  const count = view.name === 'desktop' ? 100 : 80;
  // Links are drawn for a rail of 74 and scale with it. Their spacing follows from the count, so a
  // change to either needs a look at the other.
  const size = view.rail / 74;
  const links = alongRim(view, view.rail * 0.46, count).map(({ point, turn }, index) =>
    place(
      index % 2
        ? '<rect x="-36" y="-7" width="72" height="14" rx="7" fill="#8d8696"/>'
        : '<rect x="-40" y="-19" width="80" height="38" rx="19" fill="none" stroke="#a39cab" stroke-width="12"/>',
      point,
      { turn, scale: size },
    ),
  );
  return relief(links.join(''), { edge: 4, height: 0.9, polish: 0.35 });
};

// The room: under the keep, where somebody has left a light on.

const archway = (half: number, height: number): string =>
  `M${-half} 0V${-height}Q${-half} ${-height - half * 0.9} 0 ${-height - half * 1.3}
    Q${half} ${-height - half * 0.9} ${half} ${-height}V0Z`;

function drawVault(view: RoomView): string {
  const { width, floor, name } = view;
  const isWide = name === 'desktop';
  const [across, down] = [92, 44];
  // Two spare columns make up for the start left of the picture, at -30 or, in the shifted rows,
  // at -76.
  const columns = Math.ceil(width / across) + 2;
  const stones = draw(columns * Math.ceil(floor / down), (index) => {
    // One running index covers the whole wall: the remainder is the column, the quotient the row.
    const [column, row] = [index % columns, Math.floor(index / columns)];
    // Odd rows shift by half a stone. A step sideways moves the shade by 3 of 4, so neighbours in
    // a row never match.
    return `<rect x="${column * across - (row % 2 ? 46 : 0) - 30}" y="${row * down}" width="${across - 6}"
      height="${down - 6}" rx="7" fill="${['#5d5668', '#6d6578', '#524b5c', '#645c6f'][(column * 3 + row * 5) % 4]}"/>`;
  });
  const [half, height] = isWide ? [130, 110] : [120, 170];
  // Seven bars evenly spaced, with half a gap at either side: for a half width of 130 they run
  // from -111 to 111. They rise to the peak of the arch, and the clip path trims them to its
  // curve.
  const bars = draw(7, (index) => `M${-half + (index + 0.5) * (half / 3.5)} 0V${-height - half * 1.3}`);
  // The larger arch lies behind and shows as a stone frame, 26 wide at the sides. The clip path is
  // found by its id, so nothing else in the picture may be called gate.
  const gate = `<path d="${archway(half + 26, height)}" fill="#3a3442"/>
    <path d="${archway(half, height)}" fill="round #d9c2ff #7a4ae0@45 #1d1233"/>
    <clipPath id="gate"><path d="${archway(half, height)}"/></clipPath><g clip-path="url(#gate)">
    <path d="${bars}M${-half} -52H${half}M${-half} -112H${half}M${-half} -172H${half}" stroke="#1a1620"
      stroke-width="13"/></g>`;
  // Joints lie 14, 46, 106 and 194 below the wall, each gap 28 wider than the last, which makes
  // the floor seem to come nearer.
  const slabs = draw(
    7,
    (row) =>
      `<path d="M-40 ${floor + 14 + row * row * 14 + row * 18}H${width + 40}" stroke="#17141c" stroke-opacity=".6"
      stroke-width="8"/>`,
  );
  // Lines fan out from a tenth of the width apart at the wall to half the width at the front; the
  // seventh runs straight down.
  const columnsOfFloor = draw(
    13,
    (index) =>
      `M${at([width / 2 + (index - 6) * width * 0.1, floor])}
      L${at([width / 2 + (index - 6) * width * 0.5, view.height])}`,
  );
  // The dark ground shows as mortar between the stones. The last row of stones may hang below the
  // wall's foot, so the floor is painted after it.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="#332e3b"/>${stones}
    ${place(gate, [width / 2, floor])}${shine([width / 2, floor - 120], 380, violet, 0.55)}
    ${drawFloor(
      view,
      'down #5f586b #3a3444@28 #17141c',
      `${slabs}
      <path d="${columnsOfFloor}" stroke="#17141c" stroke-opacity=".5" stroke-width="7"/>`,
    )}`;
}

/**
 * Paints such as 'across #3a2418 #8a5c34@40 #3a2418' are a shorthand that SVG itself doesn't know;
 * they must be turned into gradients before a browser sees them, so keep their form.
 */
const torch = `
  <path d="M-11 96L-17 -20H17L11 96Z" fill="across #3a2418 #8a5c34@40 #3a2418"/>
  <path d="M-30 -46H30L21 -6H-21Z" fill="across #4a4452 #a39cab@40 #3a3442"/>
  <path d="M-11 40H11" stroke="#8d8696" stroke-width="13"/>
  <path d="M-30 -44Q-50 -94 -18 -128Q-18 -98 -4 -94Q-10 -146 18 -176Q16 -130 34 -112Q42 -120 40 -132Q58 -84 30 -44Z"
    fill="down #ff6a1c #ffb03c@55 #fff3b8"/>`;

/**
 * The light is set in picture units, not inside the placed torch, so its height and reach are
 * scaled by hand: at 0.7 it sits 63 above the point, within the flame.
 */
const litTorch = (point: Point, scale: number): string =>
  place(torch, point, { scale }) + shine([point[0], point[1] - 90 * scale], 330 * scale, '#ff9a3c', 0.7);

/** A chest that was not locked. */
const chest = `
  <path d="M-150 -150Q-160 -270 -110 -286H110Q160 -270 150 -150Z" fill="across #3a2014 #8a5430@40 #4a2a18"/>
  <path d="M-130 -160Q-134 -244 -98 -258H98Q134 -244 130 -160Z" fill="#241410"/>
  ${draw(34, (index) => {
    const way = ((index * 0.618) % 1) * 2 - 1;
    return `<ellipse cx="${way * 128}" cy="${-152 - (1 - way * way) * 62 * ((index * 0.37) % 1)}" rx="23" ry="13"
      fill="${['#ffd35a', '#e8a92c', '#fff0a8'][index % 3]}" stroke="#a8741c" stroke-width="3"/>`;
  })}
  <path d="M-26 -212L-8 -238H18L36 -212L5 -176Z" fill="#d94a6a"/>
  <path d="M66 -190L78 -208H98L110 -190L88 -166Z" fill="${violet}"/>
  <path d="M-156 -148H156L146 0H-146Z" fill="across #4a2a18 #a3683c@40 #5a3420"/>
  <path d="M-152 -74H152" stroke="#3a2014" stroke-width="6"/>
  <path d="M-104 -148V0M104 -148V0M-156 -140H156" stroke="#8d8696" stroke-width="19"/>
  <path d="M-26 -152H26V-100L0 -82L-26 -100Z" fill="#d9a83c"/><circle cy="-122" r="9" fill="#241410"/>`;

/** A knight's armour, with nobody in it. */
const armour = `
  <path d="M-56 0L-46 -190H-6V0ZM56 0L46 -190H6V0Z" fill="across #5a5565 #cfcad6@45 #5a5565"/>
  <path d="M-62 -100H-2M62 -100H2" stroke="#4a4452" stroke-width="11"/>
  <path d="M-66 -170L-50 -250H50L66 -170L0 -150Z" fill="across #6d6778 #c2bccb@40 #5a5565"/>
  <path d="M-74 -370Q0 -400 74 -370L58 -244Q0 -222 -58 -244Z" fill="across #6d6778 #f0ecf5@38 #7a7486@70 #4f4a59"/>
  <path d="M0 -384V-236" stroke="#4f4a59" stroke-width="6"/>
  <path d="M-70 -372Q-124 -360 -118 -300L-112 -196H-84L-74 -296ZM70 -372Q124 -360 118 -300L112 -196H84L74 -296Z"
    fill="across #6d6778 #d9d4e0@45 #5a5565"/>
  <path d="M-46 -398V-446Q-42 -500 0 -502Q42 -500 46 -446V-398L0 -376Z" fill="across #6d6778 #f5f2f8@38 #5a5565"/>
  <path d="M-42 -450H42M0 -450V-390" stroke="#1a1620" stroke-width="11"/>
  <path d="M0 -498Q-60 -560 -96 -500Q-60 -520 -30 -490Z" fill="#7a4ae0"/>`;

/**
 * Nothing here follows the floor line: if a view changes its size or floor, these places must be
 * moved too. The light over the chest lies about 190 of the chest's own units above its foot,
 * among the coins.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${litTorch([480, 136], 0.7)}${litTorch([1120, 136], 0.7)}
      ${standing(armour, [142, 590], { scale: 0.94, foot: 100 })}${litTorch([286, 120], 0.62)}
      ${standing(chest, [1450, 590], { scale: 0.88, foot: 190 })}${shine([1450, 420], 220, '#ffd35a', 0.4)}`
    : `${litTorch([220, 190], 0.74)}${litTorch([640, 190], 0.74)}
      ${standing(armour, [74, 490], { scale: 0.68, foot: 100 })}
      ${standing(chest, [170, 1580], { scale: 0.84, foot: 190 })}${shine([170, 1420], 200, '#ffd35a', 0.4)}`;

export const dungeonKeepFelt: Felt = {
  name: 'dungeon-keep',
  cloth: ['#4a4354', '#342f3c', '#1c1922'],
  rail: { tones: ['#4a4452', '#2e2a35', '#141217'], trim: violet, trimWidth: 8, polish: 0.2 },
  motif: drawMotif,
  ornament: chain,
  quality: 52,
};

/**
 * The two drawing functions are handed over uncalled, so they must work for either view.
 */
export const dungeonKeepRoom = furnishedRoom({
  name: 'dungeon-keep',
  night: '#0e0c12',
  lamp: '#b08ae0',
  surroundings: drawVault,
  things: drawFurniture,
});
