/*
 * Draws a palm-house theme as strings of SVG: a felt with motif and rim ornament, and a room with
 * surroundings and plants. A Frond holds the measures of a leaf; frondOutline and spineOf turn
 * them into blade and rib, and drawFrond stacks the two for felt, palms and ferns alike. The pot,
 * ferns and basket are built once as the module loads, so they must stand below the helpers they
 * call. The two exports hand over functions that take a view and pick their layout by its name.
 */
import { alongRim, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { furnishedRoom, shine, standing } from '../lib/scenery';
import { around, at, draw, place, repeat, type Point } from '../lib/shapes';

interface Frond {
  length: number;
  /** How far its tip bends down, as a share of its length. */
  droop: number;
  /**
   * Counts pairs: each index gives one leaflet on either side of the spine.
   */
  leaflets: number;
  /** Length of the longest leaflet, as a share of the frond's. */
  reach: number;
}

/** A palm leaf that grows from 0, 0 to the right, as one outline. */
function frondOutline({ length, droop, leaflets, reach }: Frond): string {
  // Runs from 0 at the stalk to 1 at the tip. The curve first lifts a little, crosses the axis
  // again at 0.45 and ends 0.55 * droop * length below it: 105.6 for the woven frond.
  const spine = (way: number): Point => [length * way, droop * length * (way * way - 0.45 * way)];
  const leaflet = (index: number, side: -1 | 1): string => {
    // Roots start at 8% of the spine and step by 0.9 / leaflets, while each base is 0.8 / leaflets
    // wide. That leaves a thin gap between neighbours and keeps the last base short of 0.98.
    const way = 0.08 + (0.9 * index) / leaflets;
    const root = spine(way);
    const next = spine(way + 0.8 / leaflets);
    // Leaflets are longest at way 0.385, where the sine peaks, and shrink towards both ends. The
    // cap at 1 keeps the sine from turning negative, which the fractional power would make NaN.
    const size = length * reach * Math.sin(Math.PI * Math.min(1, way * 0.78 + 0.2)) ** 0.8;
    // Opens each leaflet from the local direction of the spine, by about 1.1 radians near the
    // stalk and 0.56 at the last of 13, so they close up towards the tip.
    const slope = Math.atan2(next[1] - root[1], next[0] - root[0]) + side * (1.15 - way * 0.65);
    const tip: Point = [root[0] + size * Math.cos(slope), root[1] + size * Math.sin(slope) + size * 0.12];
    return `M${at(root)}Q${at([(root[0] + tip[0]) / 2 - side * 4, (root[1] + tip[1]) / 2 - 6])} ${at(tip)}Q${at([
      (next[0] + tip[0]) / 2 + 4,
      (next[1] + tip[1]) / 2 + 4,
    ])} ${at(next)}Z`;
  };
  return draw(leaflets, (index) => leaflet(index, -1) + leaflet(index, 1));
}

/**
 * The same parabola as the spine in frondOutline, written as one quadratic curve: control height
 * -0.225 and end height 0.55 give way * way - 0.45 * way. Change both together, or the rib leaves
 * the blade.
 */
const spineOf = ({ length, droop }: Frond): string =>
  `M0 0Q${length * 0.5} ${-droop * length * 0.225} ${length} ${droop * length * 0.55}`;

const drawFrond = (frond: Frond, leaf: string, spine: string): string =>
  `<path d="${frondOutline(frond)}" fill="${leaf}"/><path d="${spineOf(frond)}" stroke="${spine}" stroke-width="5"
    fill="none"/>`;

// The felt: palm leaves woven into the cloth reach in from both ends, within a white iron rim.

const woven: Frond = { length: 640, droop: 0.3, leaflets: 13, reach: 0.38 };

const spray = (turns: readonly number[]): string =>
  turns
    .map((turn, index) => {
      const tone = index % 2 ? '#2f8356' : '#3f9a68';
      // Steeper leaves are smaller: a turn of -66 gives 0.75, one of 18 gives 0.93. As drawMotif
      // lists the steep ones first, the long ones lie on top.
      const scale = 1 - Math.abs(turn) / 260;
      return place(drawFrond(woven, tone, '#8fcf9f'), [0, 0], { turn, scale });
    })
    .join('');

function drawMotif({ name, width, height }: FeltView): string {
  const isWide = name === 'desktop';
  const [start, end]: [Point, Point] = isWide
    ? [
        [70, 560],
        [width - 70, 420],
      ]
    : [
        [480, 60],
        [650, height - 90],
      ];
  // Fronds grow to the right, so a quarter turn sends them down from the top of the upright
  // layout. The second spray gets another 180 and grows back towards the first.
  const turn = isWide ? 0 : 90;
  const scale = isWide ? 0.95 : 0.82;
  const leaves = spray([-66, 58, -22, 18]);
  return `<g opacity=".44">${place(leaves, start, { turn, scale })}${place(leaves, end, { turn: turn + 180, scale })}
    </g>`;
}

const rivets = (view: FeltView): string =>
  alongRim(view, view.rail * 0.5, 64)
    .map(
      ({ point: [x, y] }) => `<circle cx="${x}" cy="${y}" r="8.5" fill="#f6f7ec"/>
      <circle cx="${x}" cy="${y + 4}" r="8.5" fill="#1c3a2c" opacity=".35"/>`,
    )
    .join('');

// The room: palms under a vault of iron and glass, on a green morning.

function drawVault({ width, floor, name }: RoomView): string {
  const center: Point = [width / 2, floor * 0.94];
  const radius = name === 'desktop' ? 640 : 470;
  const flatness = name === 'desktop' ? 0.62 : 0.9;
  // Fifteen turns from 0.5 to 1 in steps of 1/28: half a circle with both ends included.
  const spokes = repeat(15, (index) => 0.5 + index / 28);
  const iron = spokes
    .map((turn) => `M${at(around(center, turn, radius * 0.2, flatness))}L${at(around(center, turn, radius, flatness))}`)
    .join('');
  const arch = (size: number, thickness: number): string =>
    `<ellipse cx="${center[0]}" cy="${center[1]}" rx="${radius * size}" ry="${radius * size * flatness}"
      stroke-width="${thickness}"/>`;
  const panes = draw(Math.ceil(width / 92), (index) => `M${index * 92 + 20} -40V${floor}`);
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 60}" fill="down #5f9a83 #a9cfa0 #5f9a74"/>
    ${foliage(width, floor)}
    <path d="${panes}M-40 ${floor * 0.34}H${width + 40}M-40 ${floor * 0.7}H${width + 40}" stroke="#1d4a37"
    stroke-width="6" fill="none"/>
    <ellipse cx="${center[0]}" cy="${center[1]}" rx="${radius}" ry="${radius * flatness}" fill="round #f3f8cf
    #b9dba6@50 #6fa98a"/>
    <g stroke="#16402f" fill="none">${arch(1, 20)}${arch(0.6, 8)}${arch(0.2, 10)}<path d="${iron}" stroke-width="8"/>
    </g>`;
}

/** Trees outside, seen through the glass. */
const foliage = (width: number, floor: number): string =>
  draw(16, (index) => {
    // Multiples of 0.618, less their whole part, scatter the trees without randomness, so each
    // drawing is alike. Index 1 lands at 0.618 of the width with size 107, index 2 at 0.236 with
    // size 84.
    const [x, size] = [((index * 0.618) % 1) * width, 70 + ((index * 37) % 60)];
    return `<ellipse cx="${x}" cy="${floor - size * 0.3}" rx="${size * 1.1}" ry="${size}"
      fill="${index % 2 ? '#4f8f63' : '#6fae79'}" opacity=".6"/>`;
  });

/** Encaustic tiles that lead towards the far wall. */
function drawTiles({ width, height, floor, vanishing: [x, y] }: RoomView): string {
  const rays = draw(25, (index) => {
    const foot = x + (index - 12) * width * 0.13;
    // How far along its way from the vanishing point a ray meets the floor's edge. With y 200,
    // floor 500 and height 1000 it is 300 / 800 = 0.375, and the ray is drawn from there on.
    const share = (floor - y) / (height - y);
    return `M${x + (foot - x) * share} ${floor}L${foot} ${height}`;
  });
  const rows = draw(9, (index) => {
    // Index 0 is the bottom edge, and later rows crowd towards the vanishing point. With the same
    // numbers, index 5 lies at 520 and is kept, while index 6 lies at 486, above the floor, and is
    // dropped.
    const line = y + (height - y) / (1 + index * 0.3);
    return line > floor ? `M-40 ${line}H${width + 40}` : '';
  });
  return `<rect x="-40" y="${floor}" width="${width + 80}" height="${height}" fill="down #a39c80 #6f6d58@30 #3a3d33"/>
    <path d="${rays}${rows}" stroke="#2c3028" stroke-opacity=".4" stroke-width="5" fill="none"/>`;
}

const pot = `<path d="M-72 -128H72L52 0H-52Z" fill="across #7d3d22 #d9825a@34 #5e2b18"/>
  <rect x="-82" y="-146" width="164" height="30" rx="6" fill="across #8f4829 #eda27c@34 #6b321c"/>`;

const palmLeaf: Frond = { length: 330, droop: 0.75, leaflets: 12, reach: 0.42 };

function drawPalm(tones: readonly [string, string, string]): string {
  const turns = [-90, -122, -58, -176, -4, -146, -34, -104];
  const crown = turns
    .map((turn, index) => {
      // Past the vertical, a turned leaf would bend upwards. Flipping it before the turn makes it
      // droop on the left as on the right.
      const isLeft = turn < -90;
      const leaf = drawFrond(palmLeaf, tones[Math.min(2, Math.floor(index / 3))]!, index < 3 ? '#4f8f63' : '#b6dca0');
      const flipped = isLeft ? `<g transform="scale(1 -1)">${leaf}</g>` : leaf;
      return place(flipped, [0, -320], { turn, scale: 0.85 + (index % 3) * 0.12 });
    })
    .join('');
  // The trunk ends at -130, within the pot's rim, so the pot must come last to hide the cut.
  return `<path d="M-16 -130Q-26 -240 -8 -326H12Q10 -230 18 -130Z" fill="across #3a2c1c #8a6d48
    #2f2417"/>${crown}${pot}`;
}

const fern: Frond = { length: 150, droop: 0.5, leaflets: 8, reach: 0.34 };

/**
 * Nine fronds fan from 20 to 160 degrees, evenly about straight down; those past 90 are flipped
 * for the same reason as the palm's.
 */
const hangingFern = draw(9, (index) => {
  const turn = 20 + index * 17.5;
  const leaf = drawFrond(fern, index % 2 ? '#2d7148' : '#3f8f5b', '#9fd095');
  return place(turn > 90 ? `<g transform="scale(1 -1)">${leaf}</g>` : leaf, [0, 0], { turn });
});

const basket = `<path d="M-44 0L0 -160L44 0" stroke="#1d3a2a" stroke-width="4" fill="none"/>${hangingFern}
  <path d="M-48 -6H48Q40 44 0 46Q-40 44 -48 -6Z" fill="across #4a3a26 #a98d5c #3a2d1c"/>`;

const pottedFern = `${place(hangingFern, [0, -150], { turn: 180, scale: 1.1 })}${pot}`;

function drawPlants({ name }: RoomView): string {
  const [sunny, shady] = [drawPalm(['#174d31', '#2a7848', '#3f9a5c']), drawPalm(['#123f29', '#23683f', '#37895a'])];
  return name === 'desktop'
    ? `${place(basket, [600, 10], { scale: 0.66 })}${place(basket, [1010, 4], { scale: 0.66 })}
      ${standing(sunny, [150, 640], { scale: 1.2, foot: 90 })}
      ${standing(shady, [1460, 660], { scale: 1.25, foot: 90 })}`
    : `${standing(sunny, [90, 560], { scale: 0.86, foot: 90 })}
      ${standing(pottedFern, [700, 1590], { scale: 0.9, foot: 90 })}
      ${standing(shady, [730, 570], { scale: 0.9, foot: 90 })}`;
}

export const glasshouseFelt: Felt = {
  name: 'glasshouse',
  cloth: ['#23704c', '#185639', '#0e3a27'],
  rail: { tones: ['#f3f4e6', '#b9c4ae', '#7d8c78'], trim: '#e7dcb0', polish: 0.3 },
  motif: drawMotif,
  ornament: rivets,
};

export const glasshouseRoom = furnishedRoom({
  name: 'glasshouse',
  night: '#0d2a1e',
  lamp: '#f1f3c0',
  // Order matters: the tiles cover the lower part of the vault's ellipses, and the light falls
  // over both.
  surroundings: (view) =>
    drawVault(view) +
    drawTiles(view) +
    shine([view.width / 2, view.floor * 0.4], view.width * 0.4, '#f4ffd8', 0.35, 0.7),
  things: drawPlants,
});
