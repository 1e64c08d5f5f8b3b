/*
 * Draws a night skyline theme: towers in thin outline on the felt, a line of light in the rail,
 * and a room high above a city. The felt works from a fixed table of towers that is turned into
 * outlines and windows once, at load time. The room instead computes its towers and lamps from an
 * index and the size of the view, so they fill any width and still look the same on each drawing.
 */
import { atEnds, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred } from '../lib/light';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, type Point } from '../lib/shapes';

const glass = '#8fe0ff';

/**
 * The ground is y 0 and x is the left wall. The height counts up to the top of the walls; what it
 * ends in is added above that, for a mast another 70.
 */
interface Tower {
  x: number;
  width: number;
  height: number;
  /** What it ends in. */
  top?: 'mast' | 'slope' | 'steps';
}

// The felt: the skyline drawn in threads of light; it grows from both ends.

const skyline: readonly Tower[] = [
  { x: -330, width: 62, height: 190 },
  { x: -258, width: 70, height: 300, top: 'slope' },
  { x: -178, width: 54, height: 240 },
  { x: -114, width: 76, height: 410, top: 'steps' },
  { x: -28, width: 60, height: 500, top: 'mast' },
  { x: 42, width: 70, height: 350 },
  { x: 122, width: 58, height: 440, top: 'slope' },
  { x: 190, width: 74, height: 270, top: 'steps' },
  { x: 274, width: 56, height: 200 },
];

/**
 * The path arrives at the top of the left wall and must leave at the top of the right one, because
 * towerOutline simply drops to the ground from there.
 */
const roofOf = ({ x, width, height, top }: Tower): string => {
  // The peak is above the left wall. A tower 70 wide and 300 high rises to 349 there and slopes
  // down to 300 on the right.
  if (top === 'slope') return `L${x} ${-height - width * 0.7}L${x + width} ${-height}`;
  if (top === 'steps') {
    const [wide, narrow] = [width * 0.2, width * 0.15];
    // The shares 0.2, 0.15, 0.3, 0.15 and 0.2 add up to the full width, and the two steps up are
    // matched by two down. Change one share and the right wall would no longer stand where it
    // should.
    return `h${wide}v-22h${narrow}v-22h${width * 0.3}v22h${narrow}v22h${wide}`;
  }
  // Up 70 and back again encloses no area, so the mast is visible through its stroke alone.
  if (top === 'mast') return `h${width / 2}v-70v70h${width / 2}`;
  return `h${width}`;
};

/**
 * The path is left open at the bottom. SVG still fills it as if closed, but draws no line along
 * the ground.
 */
const towerOutline = (tower: Tower): string => `M${tower.x} 0V${-tower.height}${roofOf(tower)}V0`;

/** Some windows are lit, always the same ones. */
const windows = ({ x, width, height }: Tower): string =>
  draw(Math.floor(height / 30) * 3, (index) => {
    const [column, floor] = [index % 3, Math.floor(index / 3)];
    // A window is lit when the sum divides by 4. In the tower of width 62, the first window of the
    // top row gives 62 and stays dark, while the third gives 10 + 62 = 72 and is lit.
    if ((column * 5 + floor * 7 + width) % 4) return '';
    return `<rect x="${x + 9 + (column * (width - 18)) / 3}" y="${-height + 16 + floor * 30}" width="${width / 5}"
      height="13"/>`;
  });

const threadSkyline = `<g transform="scale(1.12)"><path d="${skyline.map(towerOutline).join('')}" fill="#0d1624"
  fill-opacity=".6" stroke="${glass}" stroke-width="4" stroke-linejoin="round"/>
  <g fill="#ffce7a">${skyline.map(windows).join('')}</g></g>`;

/** The towers stand on the near rim; on a telephone they are mirrored at the far one, as in water. */
function drawSkylines(view: FeltView): string {
  // This is the inner side of the rail along the lower edge, where the towers have their feet.
  const ground = view.edge.y + view.edge.height - view.rail;
  if (view.name === 'mobile') return atEnds(view, threadSkyline);
  // The drawing scales by 1.12 itself, and by 0.94 here, so the skyline reaches about 347 to each
  // side. With its middle 430 from the edge, it stays inside the view.
  return [430, view.width - 430]
    .map((x, index) => place(index ? mirrored(threadSkyline) : threadSkyline, [x, ground], { scale: 0.94 }))
    .join('');
}

const drawMotif = (view: FeltView): string =>
  `<g opacity=".5">${drawSkylines(view)}</g>${rimShape(
    view,
    view.rail + 26,
    `fill="none" stroke="${glass}"
    stroke-opacity=".5" stroke-width="4"`,
  )}`;

/** A line of light let into the rail. */
const lightLine = (view: FeltView): string => {
  const line = (width: number, color: string): string =>
    rimShape(
      view,
      view.rail * 0.5,
      `fill="none"
    stroke="${color}" stroke-width="${width}"`,
    );
  // The wide blurred line lies below and the narrow sharp one on top, so the light seems to spread
  // from its middle.
  return `${blurred(line(18, '#2fa8e0'), 9)}${line(5, '#d5f5ff')}`;
};

// The room: forty-one floors up, above the lights.

const farTower = (index: number, { width, floor }: RoomView): string => {
  // Multiples of 0.618034 without their whole part spread evenly and keep neighbours in the list
  // far apart. With a width of 1600, towers 0, 1 and 2 start near -60, 1028 and 356.
  const [x, size] = [((index * 0.618034) % 1) * width * 1.1 - 60, 46 + ((index * 29) % 54)];
  const height = floor * (0.34 + ((index * 0.417) % 1) * 0.62);
  const tone = index % 3 ? '#16283f' : '#1f3a58';
  const lights = draw(14, (light) => {
    // Remainders 0, 1 and 2 out of five are lit, so about two windows in five stay dark.
    if ((light * 7 + index * 3) % 5 > 2) return '';
    const color = (light + index) % 4 ? '#ffce7a' : glass;
    return `<rect x="${x + 8 + (light % 2) * size * 0.46}" y="${floor - height + 14 + Math.floor(light / 2) * 30}"
      width="${size * 0.28}" height="12" fill="${color}" opacity=".85"/>`;
  });
  return `<rect x="${x}" y="${floor - height}" width="${size}" height="${height}" fill="${tone}"/>${lights}`;
};

/** Street lamps far below, out of focus. */
const lightDots = ({ width, floor }: RoomView): string =>
  draw(46, (index) => {
    // The lamps keep to the lowest third or so, from 0.66 of the floor height down to the floor
    // line.
    const [x, y] = [((index * 0.755) % 1) * width, floor * (0.66 + ((index * 0.57) % 1) * 0.34)];
    const color = ['#ffce7a', glass, '#ff9a5a', '#fff0d0'][index % 4];
    return `<circle cx="${x}" cy="${y}" r="${6 + (index % 4) * 3}" fill="${color}"
      opacity="${index % 2 ? 0.55 : 0.35}"/>`;
  });

function drawSuite(view: RoomView): string {
  const { width, floor, name } = view;
  const bay = name === 'desktop' ? 270 : 215;
  const bays = Math.ceil(width / bay);
  // Rounding up the number of bays puts the outer posts on or beyond the edges. For a width of
  // 1600 and bays of 270 there are 6 bays, and the posts run from -10 to 1610 with one exactly in
  // the middle.
  const frames = draw(bays + 1, (index) => `M${width / 2 + (index - bays / 2) * bay} -40V${floor}`);
  const moon: Point = [width * 0.62, floor * 0.2];
  // Moon, towers, lamps and window frames go from far to near, so a tower may cover the moon. The
  // frames use one path twice, wide and dark, then thin and light, which gives them an edge. The
  // last strip lies over the seam between window and floor.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #0b1626 #1d3d5e@55 #6b7f96@92
    #c99a78"/>
    <circle cx="${moon[0]}" cy="${moon[1]}" r="34" fill="#eef6ff"/>
    ${draw(30, (index) => farTower(index, view))}${lightDots(view)}
    <path d="${frames}" stroke="#0a0f18" stroke-width="15"/><path d="${frames}" stroke="#4a6d8c" stroke-width="3"/>
    ${drawFloor(
      view,
      'down #38506a #1a2738@25 #0c121c',
      `<path d="${boardSeams(view, 14)}" stroke="#8fe0ff"
    stroke-opacity=".14" stroke-width="4"/>`,
    )}
    <rect x="-40" y="${floor - 5}" width="${width + 80}" height="8" fill="#ffce7a"/>`;
}

/** A low sofa; its back is to the left. It has no legs: at the edge of the picture one would stand alone. */
const sofa = `
  <path d="M-190 -44H206V0H-190Z" fill="down #101b29 #070c13"/>
  <path d="M-200 -40V-170Q-200 -196 -170 -196H-128Q-104 -196 -104 -170V-110H190Q216 -110 216 -84V-40Z" fill="down
  #5c7f9e #26405a@55 #16283a"/>
  <path d="M-104 -128H196Q214 -128 214 -108V-88H-104Z" fill="down #7fa2bf #3a5f80"/>
  <path d="M46 -128V-88" stroke="#26405a" stroke-width="5"/>
  <rect x="-78" y="-188" width="84" height="74" rx="14" fill="slant #ffce7a #b5803a" transform="rotate(-12 -40 -150)"/>`;

/** A lamp on a long brass bow. */
const arcLamp = `
  <path d="M-66 0Q0 -22 66 0Z" fill="#eef2f5"/><path d="M0 -10V-330Q0 -520 190 -500" stroke="#d9b273"
  stroke-width="10" fill="none"/>
  <path d="M128 -452Q136 -510 192 -512Q248 -510 256 -452Z" fill="slant #ffeabf #d9b273@40 #7d5a2a"/>
  <ellipse cx="192" cy="-452" rx="64" ry="13" fill="#fff6df"/>`;

/**
 * The glow is placed by hand and not tied to the lamp. The shade opens 192 to the right of the
 * foot and 452 above it before scaling, so a lamp that is moved or resized needs new numbers for
 * its light as well.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(sofa, [190, 500], { scale: 0.95, foot: 230 })}
      ${standing(arcLamp, [122, 610], { scale: 1, foot: 70 })}${shine([315, 175], 300, '#ffce7a', 0.55)}
      ${standing(mirrored(sofa), [1430, 510], { scale: 0.98, foot: 230 })}`
    : `${standing(arcLamp, [50, 560], { scale: 0.8, foot: 70 })}${shine([200, 215], 260, '#ffce7a', 0.55)}
      ${standing(mirrored(sofa), [690, 540], { scale: 0.9, foot: 230 })}
      ${standing(sofa, [120, 1600], { scale: 1, foot: 230 })}`;

export const towerFortyOneFelt: Felt = {
  name: 'tower-forty-one',
  cloth: ['#2d3d50', '#1f2b3a', '#121a25'],
  rail: { tones: ['#51606f', '#2a343f', '#12171e'], trim: '#6fa8c4', polish: 0.6 },
  motif: drawMotif,
  ornament: lightLine,
};

export const towerFortyOneRoom = furnishedRoom({
  name: 'tower-forty-one',
  night: '#080d16',
  lamp: '#7fb9e6',
  surroundings: drawSuite,
  things: drawFurniture,
});
